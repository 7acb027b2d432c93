import { useCommand } from "~/ui/writes/useCommand";

/** May be applied more than once. */
export type ChangesTo<Item> = (current: Item) => Partial<Item>;

type WholeRecord<Item> = {
  lastRead: Item | undefined;
  /** Makes the change to what the device holds by then, and sends the result. */
  send(change: (fresh: Item) => Item): Promise<unknown>;
  /** A `storedRecord`. */
  thenRead: { read(): Promise<unknown> };
};

/** A record that the device takes only whole. Its changes show from the moment they are asked for, so no control has to wait. */
export function useWholeRecord<Item extends object>({ lastRead, send, thenRead }: WholeRecord<Item>) {
  const { run, underWay } = useCommand<ChangesTo<Item>>();
  const withChanges = (item: Item, changesTo: ChangesTo<Item>): Item => ({ ...item, ...changesTo(item) });

  return {
    shown: lastRead && underWay.reduce(withChanges, lastRead),
    write: (changesTo: ChangesTo<Item>, messages: { success: string; failure: string }) =>
      run({ asked: changesTo, send: () => send((fresh) => withChanges(fresh, changesTo)), thenRead, ...messages }),
  };
}
