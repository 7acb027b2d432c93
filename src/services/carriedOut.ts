import { isRefusal } from "./failure";
import { holds } from "./isSameData";
import { waitSeconds } from "./waitSeconds";

const ASK_AGAIN_SECONDS = [3, 5];

/** A device mostly goes on for some seconds as if it had not been asked. */
async function isToldLate(isDone: () => Promise<boolean>) {
  for (const seconds of ASK_AGAIN_SECONDS) {
    if (await isDone()) return true;
    await waitSeconds(seconds);
  }
  return isDone();
}

/**
 * Sends what can't be sent twice. An answer can be lost on its way although the service has done what it was asked:
 * unless it has refused, `isDone` finds out. Where that gets no answer either, the next try with the same `wasLost` begins with it.
 * Where a device must tell, `toldBy` is "device", and that try waits for it. Rejects with the failure of `send`.
 */
export async function carriedOut<Result>(
  send: () => Promise<Result>,
  isDone: () => Promise<boolean>,
  wasLost = { current: false },
  toldBy: "cloud" | "device" = "cloud",
): Promise<Result | undefined> {
  const isDoneNow = () => isDone().catch(() => false);
  if (wasLost.current && (await (toldBy === "device" ? isToldLate(isDoneNow) : isDoneNow()))) return;
  try {
    return await send();
  } catch (failure) {
    wasLost.current ||= !isRefusal(failure);
    if (!wasLost.current || !(await isDoneNow())) throw failure;
  }
}

/** As `carriedOut`, for what the service would take a second time: `find` looks for the one that was made. */
export async function createdOnce<Made>(send: () => Promise<Made>, find: () => Promise<Made | undefined>, wasLost: { current: boolean }) {
  let found: Made | undefined;
  async function isMade() {
    found = await find();
    return found !== undefined;
  }
  return (await carriedOut(send, isMade, wasLost)) ?? found;
}

/** For a list that is sent whole: an earlier try may have put the item there although its answer was lost. */
export const changedOnce = <Item extends object>(list: Item[], item: Partial<Item>, change: (list: Item[]) => Item[]) =>
  list.some((other) => holds(other, item)) ? list : change(list);
