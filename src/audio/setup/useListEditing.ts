import type { StoredRecord } from "~/services/storedRecord";
import { useCommand } from "~/ui/writes/useCommand";
import { useWaitSeconds } from "~/ui/writes/useWaitSeconds";

/** Fields to write. A field that is sent whole for the sake of one entry is given as a function, which may be applied more than once. */
export type Changes<Item> = Partial<Item> | ((current: Item) => Partial<Item>);

type Slot = { id: number; isActive?: boolean };

type List<Item, Answer> = {
  answer: Answer | undefined;
  itemsOf(answer: Answer): Item[];
  stored: StoredRecord<Answer>;
  send(id: number, fields: Partial<Item>): Promise<unknown>;
};

/** Between two looks for a new entry. Together they make the minute that a device may take. */
const NEW_ENTRY_SECONDS = [2, 3, 5, 10, 20, 20];

/** Looks until the device tells of a new entry. `wait` is that of `useWaitSeconds`. */
export async function untilTold<Entry>(look: () => Promise<Entry | undefined>, wait: (seconds: number) => Promise<boolean>) {
  for (const seconds of NEW_ENTRY_SECONDS) {
    const entry = await look();
    if (entry || !(await wait(seconds))) return entry;
  }
  return look();
}

type Messages = { success?: string; onSaved?(): void; failure: string };

/** The zones or sources of a device, with writes that go out in order and show from the moment they are asked for. */
export function useListEditing<Item extends Slot, Answer>({ answer, itemsOf, stored, send }: List<Item, Answer>) {
  const { run, underWay } = useCommand<{ id: number; changes: Changes<Item> }>();
  const wait = useWaitSeconds();

  function withAskedChanges(item: Item) {
    const shown = { ...item };
    for (const { id, changes } of underWay) {
      if (id === item.id) Object.assign(shown, typeof changes === "function" ? changes(shown) : changes);
    }
    return shown;
  }

  function sendInTurn(id: number, changes: Changes<Item>) {
    if (typeof changes !== "function") return stored.write(() => send(id, changes));
    return stored.change(async (fresh) => {
      const current = itemsOf(fresh).find((item) => item.id === id);
      if (!current) throw new Error(`The device no longer lists number ${id}`);
      return send(id, changes(current));
    });
  }

  /** A slot brought into use has none of its fields until the device lists it. */
  const readUntilListed = (id: number) => untilTold(async () => itemsOf(await stored.read()).find((item) => item.id === id), wait);

  const items = answer ? itemsOf(answer).map(withAskedChanges) : [];
  return {
    items,
    /** -1 while there is none. */
    lastId: Math.max(-1, ...items.map(({ id }) => id)),
    isAdding: underWay.some(({ changes }) => "isActive" in changes),
    /** Answers whether the write succeeded. */
    write: (id: number, changes: Changes<Item>, { onSaved, ...messages }: Messages) =>
      run({
        asked: { id, changes },
        send: () => sendInTurn(id, changes).then(onSaved),
        thenRead: "isActive" in changes ? { read: () => readUntilListed(id) } : stored,
        ...messages,
      }),
  };
}
