import { isSameData } from "./isSameData";
import { lateWrites, readKey } from "./lateReports";
import { settle } from "./settle";
import { store } from "./store";
import { type ReadEndpoint, storedRecord } from "./storedRecord";
import { waitSeconds } from "./waitSeconds";

/** All that a device may report before it has carried out an order: what it was told last, and its states before that. */
function statesBefore(key: string, shown: unknown) {
  const states = [shown];
  for (const { before, after } of lateWrites(key).toReversed()) states.push(settle(states.at(-1), after, before));
  return states;
}

const PAUSES_S = [1, 2, 3, 4, 10, 20, 20];

/** Sends an order whose outcome only the device knows, such as a reset, and reads until it reports another state than before. */
export async function orderAndFollow<Read extends ReadEndpoint>(
  endpoint: Read,
  argument: Read["Types"]["QueryArg"],
  send: () => Promise<unknown>,
) {
  const { write, read } = storedRecord(endpoint, argument);
  const key = readKey(endpoint.name, argument);
  const earlier = await write(async () => {
    const { data } = endpoint.select(argument as never)(store.getState() as never);
    const states = statesBefore(key, data);
    await send();
    return states;
  });
  /** An answer also has what was written since the order, which tells nothing of its outcome. */
  const withLaterWrites = (state: unknown) => lateWrites(key).reduce((now, { before, after }) => settle(now, before, after), state);
  for (const seconds of [0, ...PAUSES_S]) {
    await waitSeconds(seconds);
    // It may restart, and be away for a while.
    const answer = await read().catch(() => withLaterWrites(earlier[0]));
    if (!earlier.some((state) => isSameData(withLaterWrites(state), answer))) return;
  }
}
