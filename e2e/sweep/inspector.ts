import type { BrowserContextOptions, Page } from "playwright-core";
import { installAxe, wcagViolations } from "../axe";
import { hearComplaints, screens } from "../browser";
import { drawnParts, FAILURE_WORDS, linkedAddresses, missingValues, routeRows, shownValues, unfoldCards, visibleFaults } from "./inPage";
import { watchLayoutShift } from "./layoutShift";
import { createLoader } from "./loader";
import { popupFaults } from "./popups";
import { watchActivity } from "./settle";

/** `landedOn` differs from the address asked for after a redirect. `look` is the same for screens that show the same. */
export type Findings = { landedOn: string; faults: string[]; links: string[]; rows: string[]; values: string[]; look: string[] };

export type Inspect = (address: string, accessToken?: string) => Promise<Findings>;

/** Between them, both widths and both themes. */
export const views = {
  "light desktop": { ...screens.desktop, colorScheme: "light" },
  "dark phone": { ...screens.phone, colorScheme: "dark" },
} satisfies Record<string, BrowserContextOptions>;

/** Tabs that change the screen without changing its address. */
const UNROUTED_TABS = "main button[role=tab]:enabled";

/** Makes the page an inspector of one address after another. Those that share `seenPopups` open each menu and dialog once. */
export async function createInspector(page: Page, seenPopups = new Set<string>()): Promise<Inspect> {
  const complaints: string[] = [];
  /** With whose token the application is running and has shown no fault. */
  let soundFor: string | undefined;
  hearComplaints(page, (complaint) => complaints.push(`in the console: ${complaint}`));
  const settle = await watchActivity(page);
  const jumps = await watchLayoutShift(page);
  await installAxe(page);
  const load = await createLoader(page);

  const screenFaults = async () => [
    ...(await page.evaluate(visibleFaults, FAILURE_WORDS)),
    ...(await page.evaluate(missingValues)),
    ...(await wcagViolations(page)),
  ];

  async function examineScreen(findings: Findings) {
    let awaited = await settle();
    if (!awaited && (await page.evaluate(unfoldCards))) awaited = await settle();
    if (awaited) findings.faults.push(`waits for ever for ${awaited}`);

    const faults = await screenFaults();
    if (faults.length > 0) {
      // A poll may start a fade while the rules are at work: a fault counts when it is still there at a second look.
      if (!awaited) await settle();
      findings.faults.push(...(await screenFaults()).filter((fault) => faults.some((first) => kindOf(first) === kindOf(fault))));
    }
    findings.links.push(...(await page.evaluate(linkedAddresses)));
    findings.rows.push(...(await page.evaluate(routeRows)));
    const values = await page.evaluate(shownValues);
    findings.values.push(...values);
    findings.look.push(await page.evaluate(drawnParts), ...values);
  }

  async function examine(address: string, accessToken: string, loadsAnew: boolean) {
    const findings: Findings = { landedOn: address, faults: [], links: [], rows: [], values: [], look: [] };
    try {
      await jumps();
      await load(address, accessToken, loadsAnew);
      await settle();
      findings.faults.push(...(await jumps()));
      await examineScreen(findings);
      findings.landedOn = new URL(page.url()).hash.slice(1);

      const tabs = page.locator(UNROUTED_TABS);
      for (let index = 0; index < (await tabs.count()); index++) {
        if ((await tabs.nth(index).getAttribute("aria-selected")) === "true") continue;
        await tabs.nth(index).dispatchEvent("click");
        await examineScreen(findings);
      }
      findings.faults.push(...(await popupFaults(page, settle, seenPopups)));
    } catch (failure) {
      findings.faults.push(`could not be examined: ${failure}`);
    }
    return findings;
  }

  // Going on within the application is three times as quick as loading it, but a fault may then be left over from the last screen.
  return async (address, accessToken = "") => {
    const goesOn = soundFor === accessToken;
    let findings = await examine(address, accessToken, !goesOn);
    if (goesOn && findings.faults.length > 0) findings = await examine(address, accessToken, true);
    const faults = [...new Set([...findings.faults, ...complaints.splice(0)])];
    soundFor = faults.length === 0 ? accessToken : undefined;
    return { ...findings, faults };
  };
}

const kindOf = (fault: string) => fault.split(":")[0];
