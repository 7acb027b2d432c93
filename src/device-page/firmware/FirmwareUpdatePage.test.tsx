/*
 * Follows a firmware update from the details card through the question and the queued job to the
 * new version, and then its side roads: reapplying, a refused job, no package, a system update,
 * release notes and canceling. The tests change a device or an answer of the simulated service
 * before they open the page, because the page reads both as it opens. Afterwards they compare the
 * address, the texts and the bodies that were posted.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { DevicesActions } from "~/services/facades/DevicesActions";
import { queueFirmwareJob } from "~service/devices/firmwareJobs";
import type { Device } from "~service/world";
import { setBrowserZone } from "~test/clock";
import { openDevicePage, PIER_DEVICES } from "~test/devicePage";
import { controlTime, currentPath, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";
import { formatReleaseNotes } from "./formatReleaseNotes";

const QUEUE = "POST /v1/devices/firmwareupdate";
const outdated = { hasFirmwareUpdate: true, updateType: "FIRMWARE" };
/**
 * The selector passes over a disabled button, so waiting for this one also means waiting until it
 * can be pressed.
 */
const applyButton = () => screen.findByText("Apply Updates", { selector: "button:not([disabled])" });
/**
 * The versions stand in elements of their own between non-breaking spaces, so no single text node
 * holds the sentence. This compares the text of the whole paragraph, with those spaces made
 * ordinary.
 */
const paragraph = (text: string) =>
  screen.findByText((_, element) => element?.tagName === "P" && element.textContent?.replaceAll("\u00a0", " ") === text);

it("leads from the details card through the update to the new version", async () => {
  controlTime();
  changeDevice("router-1", outdated);
  const { user } = openDevicePage("router-1/details");
  await user.click(await screen.findByText("2.1.8"));
  await paragraph("Would you like to update from firmware 2.1.8 to 2.2.0?");
  expect(screen.getByText("Size: 17.5 MB")).toBeVisible();

  await user.click(await applyButton());
  // Holds back the next reading of the details, so that the page can be observed between the
  // queuing of the job and the arrival of the new record. It must be set up before Confirm, which
  // leads to that reading.
  const readAgain = service.hold("GET /v1/devices/details");
  await user.click(await screen.findByText("Confirm"));
  await waitFor(() => expect(currentPath()).toBe(`${PIER_DEVICES}/router-1/details`));
  await screen.findByText("Firmware");
  // While the job is under way the version is plain text and no longer a button that leads to the
  // update.
  await waitFor(() => expect(screen.getByText("2.1.8").closest("button")).toBeNull());
  readAgain();

  // Long enough for the simulated job to finish and for the page to read the device again. The
  // version is then a button once more, although no update is left.
  await passTime(46_000);
  expect((await screen.findByText("2.2.0")).closest("button")).not.toBeNull();
  expect(service.world.devices.get("router-1")?.hasFirmwareUpdate).toBe(false);
});

// In the first row the upgrade has the installed version 1.0 but also an address, so the page
// offers to reapply while the dialog asks about an update and the new address is posted. In the
// second row the upgrade has no address, so it does not count and the current package's "old" is
// posted.
it.each([
  {
    upgrade: { version: "1.0", url: "new" },
    title: "Update Firmware?",
    url: "new",
    failure: "Unable to update firmware. Please try again.",
  },
  { upgrade: { version: "2.0" }, title: "Reapply Firmware?", url: "old", failure: "Unable to reapply firmware. Please try again." },
])("offers to reapply, asks $title, and stays when the job is refused", async ({ upgrade, title, url, failure }) => {
  service.answer("GET /v1/firmware", { current: { version: "1.0", url: "old" }, upgrade });
  service.refuse(QUEUE);
  const { user } = openDevicePage("router-1/update-firmware");
  await paragraph("Would you like to reapply firmware 1.0?");
  await user.click(await applyButton());
  await screen.findByText(title);
  await user.click(screen.getByText("Confirm"));

  await screen.findByText(failure);
  expect(service.bodies(QUEUE)).toEqual([{ deviceId: "router-1", url }]);
  // After the refusal the page is still there and its button can be pressed again.
  await applyButton();
});

// The update page is the first one opened here, so leaving it falls back to the device's own
// address.
it("shows the queued job on the device's page when there is no screen to go back to", async () => {
  changeDevice("router-1", outdated);
  const { user } = openDevicePage("router-1/update-firmware");
  await user.click(await applyButton());
  await user.click(await screen.findByText("Confirm"));
  expect(await screen.findByText("Device Firmware Update Queued")).toBeVisible();
});

it("offers only OK where there is no package", async () => {
  openDevicePage("amplifier-1/update-firmware");
  await screen.findByText("OK");
  expect(screen.getByText("No release notes available.")).toBeVisible();
  expect(screen.queryByText(/Apply Updates|Would you like/)).toBeNull();
});

it("sends a controller's system update on to its own page", async () => {
  changeDevice("controller-1", { hasFirmwareUpdate: true, updateType: "KT_OS" });
  openDevicePage("controller-1/update-firmware");
  await waitFor(() => expect(currentPath()).toBe(`${PIER_DEVICES}/controller-1/update-keystead`));
});

// The notes name the device's id twice. The first, inside the link, is filled in; the second stays
// as an unknown tag, which the sanitiser drops together with the script and the onclick, so the
// text ends in "of ". The application's own prefix is cut from the link, which leaves an address
// that begins with "#/".
it("fills each placeholder once before sanitising, and follows a link to the application's own screens", async () => {
  const address = "https://app.development.velmora.invalid/#/customers/<customerId>/<locationId>/device/<deviceId>/activities";
  const releaseNotes = `<p><a href="${address}" onclick="steal()">Log</a> of <deviceId></p><script>steal()</script>`;
  service.answer("GET /v1/firmware", { upgrade: { releaseNotes } });
  const { user } = openDevicePage("router-1/update-firmware");
  const link = await screen.findByText("Log");
  expect(link.closest("div")?.innerHTML).toBe(`<p><a href="#${PIER_DEVICES}/router-1/activities">Log</a> of </p>`);
  await user.click(link);
  expect(currentPath()).toBe(`${PIER_DEVICES}/router-1/activities`);
});

// Midnight UTC on February 11 is still the afternoon of February 10 in Los Angeles, so converting
// to the browser's zone would name the wrong day.
it("names the day of a release that has no hour, also in the west", () => {
  setBrowserZone("America/Los_Angeles");
  expect(formatReleaseNotes({ releaseDate: "2025-02-11T00:00:00Z" }, { deviceId: "router-1" }).date).toBe("February 11, 2025");
});

it("lets a job be canceled only while it waits", async () => {
  service.signIn();
  const device = changeDevice("switch-1", outdated) as Device;
  queueFirmwareJob(service.world, device);
  await DevicesActions.cancelFirmwareUpdate("switch-1");
  // A minute would have been enough for the job to run. The old version afterwards shows that
  // canceling really took it out of the queue.
  service.world.clock.advance(60_000);
  expect(device).toMatchObject({ firmware: "1.3.10", firmwareUpdateStatus: "NONE", ...outdated });

  queueFirmwareJob(service.world, device);
  // After 10 s the second job no longer waits, and the service answers the cancellation with a
  // conflict.
  service.world.clock.advance(10_000);
  await expect(DevicesActions.cancelFirmwareUpdate("switch-1")).rejects.toThrow("409");
});
