import { expect, test } from "vitest";
import { openSignedIn } from "./browser";

/** Runs in the page: what has the keyboard, if the form's foot stands over it. */
function hiddenFocus() {
  const focused = document.activeElement;
  const foot = document.querySelector(".FormPage__footer");
  if (!focused?.closest("form") || !foot || foot.contains(focused)) return undefined;
  return focused.getBoundingClientRect().bottom > foot.getBoundingClientRect().top ? focused.outerHTML : undefined;
}

test("the keyboard reaches no field behind the foot of a form", async () => {
  const { page } = await openSignedIn({ viewport: { width: 1000, height: 420 } });
  await page.goto("/#/customers/harbour/pier-7/device/pdu-1/configure-ip-settings");
  await page.getByRole("radio").first().focus();
  const hidden: (string | undefined)[] = [];
  for (let stop = 0; stop < 8; stop++) {
    await page.keyboard.press("Tab");
    // It is scrolled in the next frame.
    await page.evaluate(() => new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(resolve))));
    hidden.push(await page.evaluate(hiddenFocus));
  }
  expect(hidden.filter(Boolean)).toEqual([]);
});
