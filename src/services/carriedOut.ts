import { isRefusal } from "./failure";

/**
 * Sends what can't be sent twice. An answer can be lost on its way although the service has done what it was asked:
 * unless it has refused, `isDone` finds out. Rejects with the failure of `send`.
 */
export async function carriedOut<Result>(send: () => Promise<Result>, isDone: () => Promise<boolean>): Promise<Result | undefined> {
  try {
    return await send();
  } catch (failure) {
    if (isRefusal(failure) || !(await isDone().catch(() => false))) throw failure;
  }
}
