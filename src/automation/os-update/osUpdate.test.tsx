/*
 * Tests the OS update page from end to end against a simulated service, along with the device
 * matching and the name's warnings. Most tests open the page of one controller, go through the
 * dialog and then check which requests the service received or what the screen shows. Changes to
 * the simulated devices and backups are made directly, before or during a test, and refused, held
 * or replaced answers stand in for failures and slow loads.
 */
import { act, screen, waitFor } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { apiClient } from "~/services/apiClient";
import { locationDevicesQuery } from "~/services/devices/useLocationDevices";
import { getDevicesV1 } from "~/services/slices/devices.slice";
import { storedRecord } from "~/services/storedRecord";
import { backupsOf } from "~service/automation/projectBackups";
import { setBrowserClock, setBrowserZone } from "~test/clock";
import { columnTexts } from "~test/grid";
import { clickWhenOpen } from "~test/projects";
import { controlTime, currentPath, passTime, renderInApp } from "~test/render";
import { changeDevice, service } from "~test/service";
import { openWorkspace } from "~test/workspace";
import { DeviceName } from "./DeviceName";
import { getKeysteadUpdaterestrictionsV1 } from "./osUpdate.slice";
import { matchDevice } from "./updateRules";

const DEVICES = "/customers/quarrington/quarrington-hall/device";
const open = (deviceId = "quarrington-main") => openWorkspace(`${DEVICES}/${deviceId}/update-keystead`).user;
const backups = () => backupsOf(service.world, "quarrington-main");
/**
 * A successful start leads to the primary's details page, even when the update page was opened for
 * a secondary.
 */
const arrived = () => waitFor(() => expect(currentPath()).toBe(`${DEVICES}/quarrington-main/details`));

it("matches no device by an empty address", () => {
  const devices = [
    { lanAddress: "", macAddress: "" },
    { lanAddress: "10.0.0.2", macAddress: "AA:BB" },
  ];
  // The first device has an empty address and an empty MAC address. Compared without a check for
  // emptiness, both would match: "" equals "", and each uuid contains "". The second is found
  // because "AA:BB" without colons is part of "ks-AABB".
  expect(matchDevice({ bindings: [{ address: "", uuid: "ks-AABB" }] }, devices)).toBe(devices[1]);
  expect(matchDevice({ bindings: [{ address: "10.0.0.9", uuid: "ks-CCDD" }] }, devices)).toBeUndefined();
});

describe("starting the update", () => {
  // A stored backup is deleted only when the storage is full and a new backup is wanted, so the
  // other two cases expect no deletion.
  it.each([
    { isFull: false, backupProject: true, deleted: [] },
    { isFull: true, backupProject: false, deleted: [] },
    { isFull: true, backupProject: true, deleted: [{ deviceId: "quarrington-main", backupId: "backup-2" }] },
  ])("storage full: $isFull, backup wanted: $backupProject", async ({ isFull, backupProject, deleted }) => {
    const user = open();
    await clickWhenOpen(user, "Continue");
    // The storage fills up only after Continue was clicked, so the page has already loaded by
    // then.
    if (isFull) backups().takeManual();
    if (!backupProject) await user.click(screen.getByLabelText("Include Keystead project backup"));
    await user.click(screen.getByText("Begin Updates"));
    await arrived();
    expect(service.bodies("DELETE /v1/keystead/backup")).toEqual(deleted);
    // The equality check ignores undefined fields but would fail on an extra updateSecondaries:
    // true, so this also proves that the primary's update does not set the flag.
    expect(service.bodies("POST /v1/keystead/update")).toEqual([
      { deviceId: "quarrington-main", backupProject, osVersion: "3.5.0", url: "https://firmware.example/KS-5/3.5.0.bin" },
    ]);
  });

  it("moves from a secondary to the primary, and updates the secondaries alone when the primary is up to date", async () => {
    // The primary has nothing to install while its secondary still has, which is the case that
    // sets isForSecondariesOnly.
    changeDevice("quarrington-main", { hasFirmwareUpdate: false });
    const user = open("quarrington-second");
    await screen.findByText("Redirecting to primary controller firmware update page");
    await clickWhenOpen(user, "Continue");
    await user.click(screen.getByText("Begin Updates"));
    await arrived();
    expect(service.bodies("POST /v1/keystead/update")).toMatchObject([{ osVersion: "", url: "", updateSecondaries: true }]);
    // The page was opened for this secondary but the request went to the primary, so its waiting
    // state shows that the flag reached the secondaries.
    expect(service.world.devices.get("quarrington-second")?.firmwareUpdateStatus).toBe("WAITING");
  });

  it("asks about offline devices first, and sends nothing after a failed deletion", async () => {
    // The browser's zone differs from the site's on purpose. The backup of 02:30 UTC on July 4
    // falls on July 4 in Tokyo but on July 3 at the site, so the texts below hold only if the
    // site's zone is used.
    setBrowserZone("Asia/Tokyo");
    changeDevice("quarrington-second", { connected: false, connectionState: "STATE4" });
    backups().takeManual();
    for (const backup of backups().backups) backup.createdAt = "2026-07-04T02:30:00Z";
    service.refuse("DELETE /v1/keystead/backup");
    const user = open();
    await clickWhenOpen(user, "Continue");
    expect(columnTexts("updateVersion")).toEqual(["3.5.0", "Disconnected. Cannot update this device."]);
    expect(screen.getByText("There is 1 offline device. Offline devices will not be updated.")).toBeInTheDocument();
    // The page and the dialog's first step both have a button named Continue. This click is meant
    // for the dialog's, which leads on to the backup step.
    await clickWhenOpen(user, "Continue", 1);
    expect(screen.getByText(/^Last Backup: Jul 3, 2026/)).toBeInTheDocument();
    expect(screen.getByText(/The oldest backup from Jul 3, 2026 will be deleted/)).toBeInTheDocument();
    await user.click(screen.getByText("Begin Updates"));
    await screen.findByText("Unable to update Keystead OS. Please try again.");
    // The deletion comes before the update and was refused, so the update must not have been sent
    // at all.
    expect(service.requests("POST /v1/keystead/update")).toEqual([]);
    await waitFor(() => expect(screen.queryByText("Start OS Update?")).toBeNull());
  });
});

it("tells on the controller's page how the update goes, from its start to its end", async () => {
  // 17:10 UTC is already July 16 in Tokyo, while the completion message below expects about 10:10
  // AM on July 15, the site's time.
  setBrowserClock({ zone: "Asia/Tokyo", now: "2026-07-15T17:10:00Z" });
  const user = open();
  await clickWhenOpen(user, "Continue");
  // Holds back the fresh device details, so that the queued state seen after arrival can come only
  // from the cache patch made when the update started.
  const readAgain = service.hold("GET /v1/devices/details");
  await user.click(screen.getByText("Begin Updates"));
  await arrived();
  await screen.findByText("Controller Update Queued");
  expect(screen.queryByText("Keystead Update")).toBeNull();
  readAgain();
  await screen.findByText("The project is locked.");

  await passTime(34_000);
  // The last digit of the minute is left open, as time passes while the update runs.
  await screen.findByText(/^System update to version 3.5.0 completed successfully on July 15, 2026 10:1\d AM/);
  await screen.findByText("refresh navigators");
  expect(screen.getByText("Keystead OS version").closest("tr")).toHaveTextContent("3.5.0");
  expect(screen.queryByText("The project is locked.")).toBeNull();
});

describe("what blocks it", () => {
  it("a running update, after which there is nothing left to install", async () => {
    controlTime();
    open();
    await screen.findByText("View full release notes.");
    const update = { deviceId: "quarrington-main", osVersion: "3.5.0", url: "https://firmware.example/KS-5/3.5.0.bin" };
    // Posted past the page's own mutation, so no cache patch or tag tells the page of it. It has
    // to notice the running update by itself.
    await apiClient.post("/v1/keystead/update", update);
    await passTime(20_000);
    await screen.findByText("Update In Progress");
    expect(screen.getByText("Continue")).toBeDisabled();
    await passTime(30_000);
    await waitFor(() => expect(screen.queryByText("Continue")).toBeNull());
  });

  it.each([
    { place: `${DEVICES}/quarrington-main`, text: "A driver is too old." },
    { place: "/customers/ashgrove/new-build/device/new-build-main", text: "Secondary Controller" },
    { place: "/customers/ashgrove/studio/device/studio-main", text: "Register Controller" },
  ])("$text", async ({ place, text }) => {
    // Set in each of the three cases, though it matters only to the first, whose page belongs to
    // this device.
    changeDevice("quarrington-main", { updateRestrictions: ["A driver is too old.", "Another"] });
    // The last part of the path is the device's id. Giving it an update makes sure that Continue
    // is missing because of the block and not because there is nothing to install.
    changeDevice(place.split("/").at(-1) ?? "", { hasFirmwareUpdate: true });
    openWorkspace(`${place}/update-keystead`);
    await screen.findByText(text);
    expect(screen.queryByText("Continue")).toBeNull();
  });

  it("a primary that could not be read, although its secondary could", async () => {
    // Only the primary's firmware read fails. It is online, so its row is dropped, and
    // loadUpdateRows then answers with an empty list although the secondary was read.
    service.intercept("GET /v1/firmware", ({ query }, pass) => (query.deviceId === "quarrington-main" ? Response.error() : pass()));
    open();
    await screen.findByText("Error getting device data. No device data available");
  });

  it("an empty answer, until it is read again", async () => {
    // An answer without updateDevices counts as an empty list, which gives undefined and therefore
    // a different message from the test above.
    const stop = service.answer("GET /v1/keystead/updatedevices", {});
    const user = open();
    await screen.findByText("Error getting device data. No update devices found");
    stop();
    await user.click(screen.getByText("Reload"));
    await screen.findByText("Continue");
  });
});

it("keeps the newer rows when an older load ends last", async () => {
  let release = () => {};
  // A promise runs its executor at once, so release already holds the resolver when the next line
  // is reached.
  const released = new Promise<void>((resolve) => (release = resolve));
  service.intercept("GET /v1/keystead/updaterestrictions", ({ query }, pass) => (query.version === "3.5.0" ? released.then(pass) : pass()));
  open();
  // One request for each of the two controllers is now held, so the first load cannot finish.
  await waitFor(() => expect(service.requests("GET /v1/keystead/updaterestrictions")).toHaveLength(2));
  // With 3.5.0 installed the service offers 3.6.0, whose restrictions are not held, so the second
  // load can overtake the first.
  for (const deviceId of ["quarrington-main", "quarrington-second"]) changeDevice(deviceId, { firmware: "3.5.0" });
  await act(() => storedRecord(getDevicesV1, locationDevicesQuery("quarrington-hall")).read());
  await waitFor(() => expect(columnTexts("updateVersion")).toEqual(["3.6.0", "3.6.0"]));
  release();
  // Waits for the old restrictions to arrive, which gives the older load the chance to overwrite
  // the rows before the last checks. If it won, they would no longer show 3.6.0.
  await act(() => storedRecord(getKeysteadUpdaterestrictionsV1, { deviceId: "quarrington-second", version: "3.5.0" }).read());
  expect(screen.queryByLabelText("Loading")).toBeNull();
  expect(columnTexts("updateVersion")).toEqual(["3.6.0", "3.6.0"]);
});

// The second case has both a connection state and an over-current flag, and expects the text for
// the flag.
it.each([
  { connectionState: "STATE2", warning: "This device was not detected by the Velmora Pro Agent." },
  { connectionState: "STATE3", ocpState: true, warning: "This device is in Over Current Protection mode." },
  {
    connectionState: "STATE1",
    poe: { notifyPoe: true, requiredName: "PoE+", requiredPower: "30W" },
    warning: "This device is not fully powered, it requires PoE+ 30W",
  },
] as const)("a name warns: $warning", async ({ warning, ...device }) => {
  renderInApp(<DeviceName name="Hall" {...device} />);
  await screen.findByLabelText(warning);
});
