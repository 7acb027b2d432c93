import { isOutcomeUnknown } from "./failure";

/**
 * Sends what would exist twice if it were sent twice, and can't simply be deleted again: a customer, a location, an invitation, a
 * registration. When a try has got no answer, the next one with the same `wasLost` looks first for what it may have made.
 */
export async function carriedOut<Made>(
  send: () => Promise<Made>,
  find: () => Promise<Made | undefined>,
  wasLost: { current: boolean },
): Promise<Made> {
  const found = wasLost.current && (await find().catch(() => undefined));
  if (found) return found;
  try {
    return await send();
  } catch (failure) {
    wasLost.current ||= isOutcomeUnknown(failure);
    throw failure;
  }
}
