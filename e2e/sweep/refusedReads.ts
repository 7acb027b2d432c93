import type { Page } from "playwright-core";
import { isExcused } from "./excuses";
import { FAILURE_WORDS, missingValues, offeredSaves, shownValues, unfoldCards } from "./inPage";
import { createLoader } from "./loader";
import { watchActivity } from "./settle";

/** What the shell, the workspace and the device's frame read. Without them no screen would be reached. */
const FRAME_READS = [
  /^v1\/(users\/(preferences|mydetails)|companies|banners)$/,
  /^v2\/users\/notifications\/count$/,
  /^v2\/customers\?filter=customerId/,
  /^v3\/locations\?customerId=[^&]+&locationId=/,
  /^v1\/(locations\/(header|summary)|systemsubscriptions\/subscriptionPlan|automation\/controllers|keystead\/status)\b/,
  /^v1\/locations\/[^/]+\/discovered-devices$/,
  /^v2\/accounts\/automation\b/,
  /^v1\/(devices\/details|accounts\/dealermappings|accounts\/dealermappingsforlocation)\b/,
  /^v1\/voltaro\/status\?.*from-device-details/,
  /^v2\/devices\/networksettings\b/,
];

/** A device's frame reads the zones too, for the times in its details. Only a page that sets the time needs them itself. */
const isForFrame = (path: string, address: string) => path === "v1/timezones" && /\/device\/(?!.*time)/.test(address);

const REFUSING_HEADER = "x-refuse-reads";
/** Not a status after which a call is tried again. */
const REFUSED = 422;

/** Stands before the local service, and refuses the own reads of the pages that `createRefusedInspector` has prepared. */
export function refuseOwnReads({ method, headers, url }: Request): Response | undefined {
  const [, path] = url.split("/api/");
  if (!path || method !== "GET" || !headers.has(REFUSING_HEADER) || FRAME_READS.some((read) => read.test(path))) return undefined;
  return Response.json({ message: { code: REFUSED, description: "The read failed." } }, { status: REFUSED });
}

type HeardWindow = typeof window & { hasSaidFailure?: boolean };

/** Runs in the page. A snackbar may be gone by the time the screen has settled, and a dialog stands outside it. */
function listenForFailure(failureWords: string) {
  new MutationObserver(() => {
    const alerts = [...document.querySelectorAll("[role=alert], [role=dialog]")];
    if (alerts.some(({ textContent }) => new RegExp(failureWords, "i").test(textContent))) (window as HeardWindow).hasSaidFailure = true;
  }).observe(document, { childList: true, subtree: true });
}

/** What a screen may show in place of a value. */
const NO_VALUE = /^(.*: )?(reload|retry|[-–—]*)$/i;

/** Answers what is wrong with a screen whose own reads are refused. `soundValues` is what it showed while they were answered. */
export type InspectRefused = (address: string, accessToken: string, soundValues: string[]) => Promise<string[]>;

export async function createRefusedInspector(page: Page): Promise<InspectRefused> {
  const errors: string[] = [];
  const refused = new Set<string>();
  page.on("pageerror", (error) => errors.push(String(error)));
  page.on("response", (response) => response.status() === REFUSED && refused.add(new URL(response.url()).pathname.replace("/api/", "")));
  await page.setExtraHTTPHeaders({ [REFUSING_HEADER]: "yes" });
  await page.addInitScript(listenForFailure, FAILURE_WORDS);
  const settle = await watchActivity(page);
  const load = await createLoader(page);
  const isFailure = (text: string) => new RegExp(FAILURE_WORDS, "i").test(text);

  return async (address, accessToken, soundValues) => {
    await load(address, accessToken, true);
    errors.length = 0;
    refused.clear();
    let awaited = await settle();
    if (!awaited && (await page.evaluate(unfoldCards))) awaited = await settle();
    for (const path of refused) if (isForFrame(path, address)) refused.delete(path);
    if (refused.size === 0) return [];

    const news = (await page.evaluate(shownValues)).filter((value) => !soundValues.includes(value));
    const isSaid = news.some(isFailure) || (await page.evaluate(() => (window as HeardWindow).hasSaidFailure));
    const invented = news.filter((value) => !isFailure(value) && !NO_VALUE.test(value));
    const faults = [
      ...errors,
      ...(awaited ? [`waits for ever for ${awaited}`] : []),
      ...(isSaid ? [] : ["says nothing"]),
      ...(invented.length > 0 ? [`invents ${JSON.stringify(invented)}`] : []),
      ...(await page.evaluate(missingValues)),
      ...(await page.evaluate(offeredSaves)).map((button) => `offers "${button}"`),
    ];
    return faults.map((fault) => `${fault}, without ${[...refused].sort().join(" ")}`).filter((line) => !isExcused(address, line));
  };
}
