/*
 * Drives the disk page as a user would, against a test service that records requests and can be
 * told to refuse them or to report late. Each test opens a recorder's page by its path, acts
 * through visible texts and roles, and then checks the page or the recorded bodies. Whatever
 * shapes the service, such as a refusal, a delay or a flag, is set before the page is opened, so
 * that the first reads already meet it.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { flagsOf } from "~service/outside/flags";
import { findCard, HANDED_OFF_DEVICES, openCamera } from "~test/cameras";
import { columnTexts, gridRow } from "~test/grid";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";

const FORMAT = "PUT /v1/oculin/formatdisk";
const RAID_RECORDER = "/customers/lookout/lookout-yard/device/raid-recorder";

it("formats a disk only after the confirmation, and shows it free afterwards", async () => {
  controlTime();
  const { user } = openCamera("recorder-1/configure");
  await user.click(await screen.findByRole("link", { name: /Disk Management/ }));
  await screen.findByText("12 / 4096");
  // Cancel comes first, so the single body expected below also proves that cancelling sent
  // nothing.
  for (const answer of ["Cancel", "Confirm"]) {
    await user.click(within(gridRow("disk-1")).getByText("FORMAT DISK"));
    await screen.findByText("Format HDD1?");
    await user.click(screen.getByText(answer));
  }
  await screen.findByText("HDD1's disk formatted");
  expect(service.bodies(FORMAT)).toEqual([{ deviceId: "recorder-1", diskId: "disk-1" }]);
  await screen.findByText("Formatting");
  // The clock is moved by hand here. After these 15 seconds disk-1 has gone from 12 to 4096 free,
  // while disk-2 keeps its 2650.
  await passTime(15_000);
  await waitFor(() => expect(columnTexts("capacity")).toEqual(["4096 / 4096", "2650 / 4096"]));
});

it("offers no second format while the recorder still reports the state of before", async () => {
  service.pace.reportSeconds = 20;
  const { user } = openCamera("recorder-1/configure-disk-management");
  const button = async (disk: string) => {
    // Waiting for the old figures makes sure that the button is judged while the list still shows
    // the disk as it was before the format.
    await screen.findByText("12 / 4096");
    return within(gridRow(disk)).getByRole("button", { name: "FORMAT DISK" });
  };
  await user.click(await button("disk-1"));
  await user.click(await screen.findByText("Confirm"));
  await screen.findByText("HDD1's disk formatted");
  await waitFor(async () => expect(await button("disk-1")).toBeDisabled());
  // The block belongs to the one disk that was told to format, not to the whole list.
  expect(await button("disk-2")).toBeEnabled();
});

it("tells of a failed format on a phone's card", async () => {
  service.refuse(FORMAT);
  const { user } = openCamera("recorder-1/configure-disk-management", { phone: true });
  await user.click((await findCard("HDD2")).getByText("FORMAT DISK"));
  await user.click(await screen.findByText("Confirm"));
  await screen.findByText("HDD2's disk format failed");
});

it("formats nothing after the handoff", async () => {
  openCamera(`${HANDED_OFF_DEVICES}/handed-off-recorder/configure-disk-management`);
  await screen.findByText("Device features have been limited following customer handoff.");
  for (const button of await screen.findAllByText("FORMAT DISK")) expect(button).toBeDisabled();
});

it.each([true, false])("shows the RAID card only with its flag (%s)", async (isOn) => {
  flagsOf(service.world).oculin64ChannelNVR = isOn;
  openCamera(`${RAID_RECORDER}/configure-disk-raid-management`);
  await screen.findByRole("heading", { name: isOn ? "Disk Management & RAID Configuration" : "Disk Management" });
  // A query returns null for a missing switch where a get would throw, so one line serves both
  // rows.
  expect(screen.queryByRole("switch", { name: "RAID" }) !== null).toBe(isOn);
});
