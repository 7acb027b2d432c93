import { credentialHeaders, readAddress } from "./connection";
import { isPageClosing } from "./page";
import { hearServiceTime } from "./serviceClock";

/** Longer than a slow line needs for a screen's code. What is asked later is read anew. */
const KEPT_MS = 20_000;

const answers = new Map<string, Promise<Response>>();

export const forgetReadsAhead = () => answers.clear();

/** The service's time of an answer that was kept for a while would set the clock back. */
function withoutDate({ body, status, statusText, headers }: Response) {
  const kept = new Headers(headers);
  kept.delete("Date");
  return new Response(body, { status, statusText, headers: kept });
}

/** Sends a read while the code that will ask for it is still on its way. Answers with the body, if that is there and usable. */
export async function readAhead<Body>(path: string, params: object): Promise<Body | undefined> {
  const address = readAddress(path, params);
  const answer = answers.get(address) ?? fetch(address, { headers: { ...credentialHeaders(address), "Cache-Control": "no-cache" } });
  answers.set(address, answer);
  // Since then it may have been taken, and the same read sent ahead again.
  setTimeout(() => answers.get(address) === answer && answers.delete(address), KEPT_MS);
  try {
    const response = await answer;
    hearServiceTime(response.headers.get("Date"));
    return response.ok ? await response.clone().json() : undefined;
  } catch {
    return undefined;
  }
}

/** `fetch` for both doors: the first to ask for what was read ahead gets that answer. */
export async function fetchUnlessAhead(input: RequestInfo | URL, init?: RequestInit): Promise<Response> {
  const { url, method } = input instanceof Request ? input : new Request(input, init);
  const answer = method === "GET" ? answers.get(url) : undefined;
  if (answer) answers.delete(url);
  const ahead = await answer?.catch(() => undefined);
  return ahead ? withoutDate(ahead) : fetch(input, isPageClosing() ? { ...init, keepalive: true } : init);
}
