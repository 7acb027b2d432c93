// biome-ignore-all lint/performance/useDomNodeTextContent: only the text that is drawn names a button

import type { Page } from "playwright-core";
import { wcagViolations } from "../axe";

const POPUP = "[role=dialog], [role=alertdialog], [role=menu], [role=listbox], .MuiPopover-paper";

type OpenerWindow = typeof window & { openers?: Map<string, HTMLElement> };

/** Runs in the page. Of the openers with one name, such as the menus of a list's rows, the first stands for all: "Locations of …" is one name. */
function findOpeners(): string[] {
  const openers = new Map<string, HTMLElement>();
  for (const element of document.querySelectorAll<HTMLElement>("main button:enabled, main [role=button], main [role=combobox]")) {
    const name = (element.ariaLabel ?? (element.innerText.trim() || element.id)).replace(/ of .*/, " of …");
    const opens = element.ariaHasPopup || /^(add|change|create|edit|new|rename)\b/i.test(name);
    if (opens && !openers.has(name) && element.ariaDisabled !== "true" && element.checkVisibility({ visibilityProperty: true })) {
      openers.set(name, element);
    }
  }
  (window as OpenerWindow).openers = openers;
  return [...openers.keys()];
}

/** Runs in the page. */
function press(name: string) {
  const opener = (window as OpenerWindow).openers?.get(name);
  // A select opens by the press itself.
  if (opener?.role === "combobox") opener.dispatchEvent(new MouseEvent("mousedown", { bubbles: true, cancelable: true }));
  else opener?.click();
}

/**
 * Opens the screen's menus, lists and dialogs one after the other, and answers what `look` finds wrong with them: unless told
 * otherwise, which rules of WCAG A or AA they break. What is in `seen` was opened on an earlier screen.
 */
export async function popupFaults(
  page: Page,
  settle: () => Promise<unknown>,
  seen: Set<string>,
  look = () => wcagViolations(page, POPUP),
): Promise<string[]> {
  const faults: string[] = [];
  const address = page.url();
  for (const name of await page.evaluate(findOpeners)) {
    if (seen.has(name)) continue;
    seen.add(name);
    await page.evaluate(press, name);
    await settle();
    if (page.url() !== address) {
      // It was a link in disguise.
      await page.goBack({ waitUntil: "commit" });
      await settle();
      return faults;
    }
    if ((await page.locator(POPUP).count()) === 0) continue;
    const found = await look();
    // So that a second look opens it again.
    if (found.length > 0) seen.delete(name);
    faults.push(...found.map((fault) => `behind "${name}": ${fault}`));
    await page.keyboard.press("Escape");
    await settle();
  }
  return faults;
}
