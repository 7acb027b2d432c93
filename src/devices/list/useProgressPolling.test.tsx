/*
 * Checks when the device list is polled quickly and when that stops, by moving a controlled clock
 * and counting the list's reads.
 */
import { screen, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { expectReturnFromReboot } from "~/services/devices/rebootingDevices";
import { openDeviceList } from "~test/deviceList";
import { gridRow } from "~test/grid";
import { controlTime, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";

const shows = (health: string) => within(gridRow("outdated-pdu")).findByLabelText(health);
const reads = () => service.requests("GET /v1/devices").length;

/**
 * Counts by difference, so reads made before the call do not matter.
 */
async function readsWithin(ms: number) {
  const before = reads();
  await passTime(ms);
  return reads() - before;
}

it("shows a rebooted device's return within seconds, and then slows down again", async () => {
  controlTime();
  const { user, choose } = await openDeviceList();
  await choose("outdated-pdu", "Reboot Device");
  await user.click(await screen.findByText("Confirm"));
  await screen.findByText("Device reboot signal was sent.");
  await passTime(6000);
  await shows("Critical");

  await passTime(10_000);
  await passTime(12_000);
  await shows("Healthy");
  // Polling every ten seconds would give about six reads in this minute, while the regular
  // two-minute read does not fall into it.
  expect(await readsWithin(60_000)).toBe(0);
});

it("waits for a device that goes down late, but not for ever", async () => {
  controlTime();
  expectReturnFromReboot("outdated-pdu");
  await openDeviceList();
  await passTime(11_000);
  // The device was still online for the first 11 seconds, so a poll that finds it online must not
  // end the waiting.
  changeDevice("outdated-pdu", { connectionState: "STATE4" });
  await passTime(11_000);
  await shows("Critical");
  expect(await readsWithin(11_000)).toBeGreaterThan(0);

  await passTime(220_000);
  changeDevice("outdated-pdu", { name: "Still away" });
  // Just over two minutes, enough for one regular read to bring the new name after the quick
  // polling has ended.
  await passTime(121_000);
  await screen.findByText("Still away");
  expect(await readsWithin(30_000)).toBe(0);
});

it("does not hurry for a job that waits for an offline device", async () => {
  controlTime();
  changeDevice("offline-switch", { firmwareUpdateStatus: "WAITING" });
  await openDeviceList();
  expect(await readsWithin(60_000)).toBe(0);
});
