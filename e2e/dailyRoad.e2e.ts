/*
 * Walks one user's whole day, from signing in to signing out, for each entry of ways. The steps
 * come from roadLegs and must run in this order, since each starts on the screen where the last
 * one ended. Between them the test looks into the service's world to see that a click had its
 * effect there.
 */
import type { Locator } from "playwright-core";
import { expect, test } from "vitest";
import { outletsOf } from "~service/power/outlets";
import { openBrowser, screens } from "./browser";
import { controlsOf } from "./controls";
import { ways } from "./hands";
import { NOTE, roadLegs, walk } from "./roadLegs";

test.each(ways)("the daily road $way", async ({ hand, screen, colorScheme }) => {
  const { page, world } = await openBrowser({ ...screen, colorScheme });
  const { button, field } = controlsOf(page);
  const road = roadLegs(page, hand);
  await page.goto("/");

  await walk(road.signIn, road.findCustomer, road.openCustomer, road.openLocation, road.listDevices);
  if (screen === screens.desktop) await expectInSight(button("Update Button"));

  await walk(road.openDevice, road.switchOutlet);
  expect(outletsOf(world, "outdated-pdu")[3].isOn).toBe(false);

  await walk(road.seeUpdate, road.updateFirmware);
  await expectInSight(page.getByText("Device Firmware Update Queued"));
  // The update runs on the service's clock, so moving it by a minute finishes the update without a
  // real wait.
  world.clock.advance(60_000);
  expect(world.devices.get("outdated-pdu")?.firmware).toBe("2.9.0");

  await walk(road.openDeviceNotes, road.writeDeviceNote);
  // Save must hold the focus before the page is reloaded.
  await button("Save").and(page.locator(":focus")).waitFor();
  await page.reload();
  await field("Notes").getByText(NOTE).waitFor();

  await walk(road.backToLocation, road.openLocationNotes, road.writeLocationNote, road.signOut);
  expect(await page.evaluate(() => localStorage.accessToken)).toBeFalsy();
});

/** Runs in the page: seen without scrolling, and covered by nothing. */
function isHit(element: Element) {
  const { x, y, width, height } = element.getBoundingClientRect();
  // A hit on a child counts as well. For a point outside the viewport elementFromPoint gives null,
  // and contains(null) is false.
  return element.contains(document.elementFromPoint(x + width / 2, y + height / 2));
}

const expectInSight = (locator: Locator) => expect.poll(() => locator.evaluate(isHit)).toBe(true);
