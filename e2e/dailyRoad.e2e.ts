import type { Locator } from "playwright-core";
import { expect, test } from "vitest";
import { outletsOf } from "~service/outlets";
import { SAMPLE_PASSWORD } from "~service/seed/people";
import { openBrowser, screens } from "./browser";
import { finger, keyboard, mouse } from "./hands";

const NOTE = "Replaced the fuse of the winch.";

test.each([
  { way: "by mouse", hand: mouse, screen: screens.desktop, colorScheme: "light" },
  { way: "by finger on a dark phone", hand: finger, screen: screens.phone, colorScheme: "dark" },
  { way: "by keyboard alone", hand: keyboard, screen: screens.desktop, colorScheme: "dark" },
] as const)("the daily road $way", async ({ hand: { press, write }, screen, colorScheme }) => {
  const { page, world } = await openBrowser({ ...screen, colorScheme });
  const isPhone = screen === screens.phone;
  const button = (name: string) => page.getByRole("button", { name, exact: true });
  const link = (name: string) => page.getByRole("link", { name, exact: true });
  const heading = (name: string) => page.getByRole("heading", { name, exact: true });

  await page.goto("/");
  await write(page.getByLabel("Email"), "dealer@velmora.example");
  await write(page.getByLabel("Password", { exact: true }), SAMPLE_PASSWORD);
  await press(button("Log In"));

  await heading("Existing Customers").waitFor();
  await link("Seven Oaks Dental").waitFor();
  await write(page.getByRole("searchbox").last(), "harbour");
  await link("Seven Oaks Dental").waitFor({ state: "detached" });
  await press(link("Harbour Marina"));
  await press(link("Boathouse"));
  await link("Total: 5").waitFor();

  await press(link("Devices"));
  if (!isPhone) await expectInSight(button("Update Button"));
  await press(link("Winch power"));

  if (isPhone) await press(button("4 Amplifier"));
  await press(page.getByRole("switch", { name: "Amplifier" }));
  await press(button("Turn Off"));
  await page.getByRole("switch", { name: "Amplifier", checked: false, disabled: false }).waitFor();
  expect(outletsOf(world, "outdated-pdu")[3].isOn).toBe(false);

  await press(page.getByRole("alert").getByText("Update", { exact: true }));
  await press(button("Apply Updates"));
  await press(button("Confirm"));
  await expectInSight(page.getByText("Device Firmware Update Queued"));
  world.clock.advance(60_000);
  expect(world.devices.get("outdated-pdu")?.firmware).toBe("2.9.0");

  await press(link("Notes"));
  await write(page.getByRole("textbox", { name: "Notes" }), NOTE);
  await press(button("Save"));
  await page.getByText("The notes for this device have been updated.").waitFor();
  await button("Save").and(page.locator(":focus")).waitFor();
  await page.reload();
  await page.getByRole("textbox", { name: "Notes" }).getByText(NOTE).waitFor();

  await press(button("toggle account menu"));
  await press(page.getByRole("menuitem", { name: "Logout" }));
  await button("Log In").waitFor();
  expect(await page.evaluate(() => localStorage.accessToken)).toBeFalsy();
});

/** Seen without scrolling, and covered by nothing. */
async function expectInSight(locator: Locator) {
  const isHit = (element: Element) => {
    const { x, y, width, height } = element.getBoundingClientRect();
    return element.contains(document.elementFromPoint(x + width / 2, y + height / 2));
  };
  await expect.poll(() => locator.evaluate(isHit), { timeout: 20_000 }).toBe(true);
}
