import { lacksSecret, tellAwaited } from "./lateReports";
import { waitSeconds } from "./waitSeconds";

const ASK_AGAIN_SECONDS = 2;
const awaited = new Set<object>();

/**
 * Reads until the device reports the secrets that were written elsewhere, of which nothing is kept but that. A form or list that
 * started earlier would send the old ones back.
 */
export async function readWithSecrets<Answer>(key: string, read: () => Promise<Answer>): Promise<Answer> {
  const wait = {};
  try {
    let answer = await read();
    while (lacksSecret(key)) {
      awaited.add(wait);
      tellAwaited(true);
      await waitSeconds(ASK_AGAIN_SECONDS);
      answer = await read();
    }
    return answer;
  } finally {
    if (awaited.delete(wait)) tellAwaited(awaited.size > 0);
  }
}
