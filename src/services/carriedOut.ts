import { isRefusal } from "./failure";

/**
 * Sends what can't be sent twice. An answer can be lost on its way although the service has done what it was asked:
 * unless it has refused, `isDone` finds out. Where that gets no answer either, the next try with the same `wasLost` begins with it.
 * Rejects with the failure of `send`.
 */
export async function carriedOut<Result>(
  send: () => Promise<Result>,
  isDone: () => Promise<boolean>,
  wasLost = { current: false },
): Promise<Result | undefined> {
  const isDoneNow = () => isDone().catch(() => false);
  if (wasLost.current && (await isDoneNow())) return;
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
