import type { Locator } from "playwright-core";
import { screens } from "./browser";

/** One way of working the application, so that a walk is written once for all of them. */
export type Hand = { press(control: Locator): Promise<void>; write(field: Locator, text: string): Promise<void> };

export const mouse: Hand = { press: (control) => control.click(), write: (field, text) => field.fill(text) };

const finger: Hand = { ...mouse, press: (control) => control.tap() };

const keyboard: Hand = {
  async press(control) {
    await reach(control);
    await control.page().keyboard.press((await control.getAttribute("type")) === "checkbox" ? "Space" : "Enter");
  },
  async write(field, text) {
    await reach(field);
    await field.page().keyboard.type(text);
  },
};

/** Between them they take a road through both widths and both themes. */
export const ways = [
  { way: "by mouse", hand: mouse, screen: screens.desktop, colorScheme: "light" },
  { way: "by finger on a dark phone", hand: finger, screen: screens.phone, colorScheme: "dark" },
  { way: "by keyboard alone", hand: keyboard, screen: screens.desktop, colorScheme: "dark" },
] as const;

const MOST_KEYS = 60;

/** Fails when no key leads to the control. */
async function reach(control: Locator) {
  const page = control.page();
  await control.and(page.locator(":not(:disabled)")).waitFor();
  for (let pressed = 0; pressed < MOST_KEYS; pressed++) {
    const key = await control.evaluate(keyTowards);
    if (!key) return;
    await page.keyboard.press(key);
  }
  throw new Error(`The keyboard does not reach ${control}`);
}

/** Runs in the page. A grid and a menu are one tab stop each, and the arrows move inside them. */
function keyTowards(control: Element) {
  const focused = document.activeElement ?? document.body;
  if (focused === control) return undefined;
  if (control.role === "option") return focused.getAttribute("aria-activedescendant") === control.id ? undefined : "ArrowDown";
  if (control.closest("[role=menu]")?.contains(focused)) return "ArrowDown";
  if (control.closest("[role=grid]")?.contains(focused)) {
    const [rows, columns] = ["aria-rowindex", "aria-colindex"].map((index) => {
      const [to, from] = [control, focused].map((element) => Number(element.closest(`[${index}]`)?.getAttribute(index)));
      return to - from;
    });
    if (rows) return rows > 0 ? "ArrowDown" : "ArrowUp";
    return columns > 0 ? "ArrowRight" : "ArrowLeft";
  }
  return focused.compareDocumentPosition(control) & Node.DOCUMENT_POSITION_PRECEDING ? "Shift+Tab" : "Tab";
}
