/*
 * Checks that a value just written is not lost to an older one that the service still reports. The
 * first tests write through the stored records directly, while the later ones work the pages as a
 * user would and open them again. A restore and a factory reset are the counterpart: after them
 * the service's answer has to count again, even if it is the old one.
 */
import { screen, waitFor } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { expect, it } from "vitest";
import { interfacesOf } from "~service/devices/networkInterfaces.routes";
import { openDevicePage, PIER_DEVICES } from "~test/devicePage";
import { send } from "~test/endpoints";
import { lateCase, losesNothing } from "~test/lateReports";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";
import { restoreDevices } from "../backups/restore.slice";
import { requestReset } from "../factory-reset/resetAddress";
import { storedRebootSchedule } from "../reboot-schedule/autoRebootSchedule.slice";
import { storedNetworkKeys } from "./network-key/networkKey.slice";

/**
 * Two keys of full length that differ in every digit, so a mix-up of the first and second write
 * shows at once.
 */
const [first, second] = ["A", "B"].map((digit) => digit.repeat(32));

it.each([
  lateCase({
    deviceId: "router-1",
    stored: storedRebootSchedule,
    write: "putAutoRebootSchedule",
    // The second write changes only the time. That `enabled` is still true in the end proves that
    // it was built on the first write and not on an older report.
    body: (fresh, time) => ({ ...fresh, ...(time === 1 ? { enabled: true } : { time: "04:30" }) }),
    held: { enabled: true, time: "04:30" },
  }),
  lateCase({
    deviceId: "controller-1",
    stored: storedNetworkKeys,
    write: "putDevicesNetworkkeyV1",
    // The second write leaves the location alone, so the device must end with the second key and
    // the location with the first.
    body: (_fresh, time) => (time === 1 ? { networkKey: first, saveToLocation: true } : { networkKey: second, saveToLocation: false }),
    held: { deviceNetworkKey: second, locationNetworkKey: first },
  }),
])("$write, twice in a row, loses nothing", losesNothing);

it.each([
  { order: "a restore", give: () => restoreDevices({ backupId: "first", deviceIds: ["router-1"], locationId: "pier-7" }) },
  { order: "a factory reset", give: () => requestReset("/v1/devices/factoryreset", "router-1") },
])("$order ends what was written before it", async ({ give }) => {
  service.signIn();
  service.answer("POST /v1/devices/config/bulkrestore", {});
  const schedule = storedRebootSchedule("router-1");
  const before = await schedule.read();
  await schedule.change((fresh) => send("putAutoRebootSchedule", { ...fresh, time: "04:30" }));
  // From here on the service repeats the schedule from before the write, as a late report would.
  // The read that follows must still give 04:30.
  service.answer("GET /v1/devices/autorebootschedule", before);
  expect(await schedule.read()).toMatchObject({ time: "04:30" });

  await give();
  // The service's answer has not changed since the last read. Only the restore or reset in between
  // makes it count.
  expect(await schedule.read()).toEqual(before);
});

/**
 * Waits until the button is enabled, because a click on a disabled one does nothing and the test
 * would fail later, at a less telling place.
 */
async function save(user: UserEvent) {
  const button = screen.getByText("Save").closest("button") as HTMLElement;
  await waitFor(() => expect(button).toBeEnabled());
  await user.click(button);
}

it.each([
  {
    page: "switch-1/ip-settings",
    // Static comes first, since the address field is disabled under DHCP. Without the clearing,
    // the new address would be added to the old one.
    async change(user: UserEvent) {
      await user.click(await screen.findByLabelText("Static"));
      await user.clear(screen.getByLabelText(/Device IP Address/));
      await user.type(screen.getByLabelText(/Device IP Address/), "192.168.1.9");
    },
    saved: "Settings saved",
    isShown: async () => expect(await screen.findByLabelText(/Device IP Address/)).toHaveValue("192.168.1.9"),
  },
  {
    page: "managed-access-point-1/ip-settings",
    // Changes the assignment alone, so the radio button is what shows whether the save was kept.
    async change(user: UserEvent) {
      await user.click(await screen.findByLabelText("Static"));
    },
    confirm: "Confirm",
    saved: "Settings saved",
    isShown: async () => expect(await screen.findByLabelText("Static")).toBeChecked(),
  },
  {
    page: "pdu-1/configure-time-settings",
    async change(user: UserEvent) {
      await user.click(await screen.findByRole("combobox"));
      await user.click(screen.getByText("(GMT-10-00) Hawaii"));
    },
    saved: "Your time settings have been saved successfully.",
    isShown: async () => expect(await screen.findByRole("combobox")).toHaveTextContent("Hawaii"),
  },
])("$page, opened again at once, starts from what was saved", async ({ page, change, confirm, saved, isShown }) => {
  // The delay has to be set before the page opens. The page is then opened again right after the
  // success message, well within those 20 seconds.
  service.pace.reportSeconds = 20;
  const { user, goTo } = openDevicePage(page);
  await change(user);
  await save(user);
  // The managed access point alone asks first, since saving rebuilds its network.
  if (confirm) await user.click(await screen.findByText(confirm));
  await screen.findByText(saved);
  await goTo(`${PIER_DEVICES}/${page}`);
  await isShown();
});

it.each(["stayed open", "was opened again", "was loaded anew"])(
  "network interfaces show what a job has saved, when their page %s",
  async (how) => {
    // A controlled clock lets the test step through the polling and the late report without really
    // waiting.
    controlTime();
    service.pace.reportSeconds = 20;
    const { user, goTo, reload } = openDevicePage("pdu-1/network-interfaces");
    await user.click(await screen.findByLabelText("Wireless"));
    await user.type(screen.getByLabelText("SSID Name"), "Harbour Staff");
    await user.type(screen.getByLabelText("Passphrase"), "pier-seven");
    await save(user);
    await screen.findByText(/Do not disconnect from the ethernet/);
    // The way leads over another page, so that the form is taken down and built anew.
    if (how === "was opened again") for (const page of ["configure", "network-interfaces"]) await goTo(`${PIER_DEVICES}/pdu-1/${page}`);
    if (how === "was loaded anew") reload();
    await screen.findByText(/Do not disconnect from the ethernet/);
    // The running job is kept in localStorage to outlast a reload, but only by its ids and its
    // kind. The passphrase must not be stored with it.
    expect(JSON.stringify(localStorage)).not.toContain("pier-seven");
    // The form asks about the job every two seconds, so this leaves room for several polls.
    await passTime(8000);
    await screen.findByText("Updated IP Settings");
    // Only the tab that has sent it knows the passphrase. Any other waits for the device to report it.
    await passTime(how === "was loaded anew" ? 22_000 : 0);
    expect(await screen.findByLabelText("Wireless")).toBeChecked();
    expect(screen.getByLabelText("Passphrase")).toHaveValue("pier-seven");
    // Looks past the page at what the service holds: exactly two interfaces, with the first
    // switched off and the second on.
    expect(interfacesOf(service.world, "pdu-1").interfaces).toMatchObject([{ enabled: false }, { enabled: true }]);
  },
);
