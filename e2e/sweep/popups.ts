import type { Page } from "playwright-core";
import { wcagViolations } from "../axe";

const POPUP = "[role=dialog], [role=alertdialog], [role=menu], [role=listbox], .MuiPopover-paper";

type OpenerWindow = typeof window & { openers?: HTMLElement[] };

/** Runs in the page. One opener of a name stands for all, such as the menus of a list's rows. */
function findOpeners(): string[] {
  const names = new Set<string>();
  const openers = [...document.querySelectorAll<HTMLElement>("main button:enabled, main [role=button], main [role=combobox]")].filter(
    (element) => {
      const name = element.ariaLabel ?? (element.innerText.trim() || element.id);
      const opens = element.ariaHasPopup || /^(add|change|create|edit|new|rename)\b/i.test(name);
      if (!opens || names.has(name) || !element.checkVisibility({ visibilityProperty: true }) || element.ariaDisabled === "true")
        return false;
      return names.add(name);
    },
  );
  (window as OpenerWindow).openers = openers;
  return [...names];
}

/** Runs in the page. */
function pressOpener(index: number) {
  const opener = (window as OpenerWindow).openers?.[index];
  const press = { bubbles: true, cancelable: true, button: 0 };
  // A select opens by the press itself.
  if (opener?.role === "combobox") opener.dispatchEvent(new MouseEvent("mousedown", press));
  else opener?.click();
  return Boolean(opener?.isConnected);
}

/** Opens the menus, lists and dialogs of the screen one after the other, and answers what is wrong with them. */
export async function popupFaults(page: Page, settle: () => Promise<string | undefined>): Promise<string[]> {
  const faults: string[] = [];
  const address = page.url();
  for (const [index, name] of (await page.evaluate(findOpeners)).entries()) {
    if (!(await page.evaluate(pressOpener, index))) continue;
    await settle();
    if (page.url() !== address) {
      await page.goBack({ waitUntil: "commit" });
      await settle();
      break;
    }
    if ((await page.locator(POPUP).count()) === 0) continue;
    faults.push(...(await wcagViolations(page, POPUP)).map((fault) => `behind "${name}": ${fault}`));
    await page.keyboard.press("Escape");
    await page.waitForFunction((popup) => !document.querySelector(popup), POPUP, { timeout: 2000 }).catch(() => {});
  }
  return faults;
}
