/*
 * Opens device settings pages against a simulated service and works them as a user would. A test
 * first prepares the service (a refused read, a fixed answer, a held request), because the pages
 * read as soon as they open. It then opens a page by its path, edits, saves, and waits for the
 * text that marks the end of the write. What arrived is checked in one of two places: the request
 * bodies that the service recorded, or the state of its world, which shows what the device now
 * holds. The network interface tests also control time, since a save there is a job that the page
 * follows.
 */
import { screen, waitFor, within } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { describe, expect, it } from "vitest";
import { wallTimeIn } from "~/services/time-zones/siteClock";
import { networkChangesOf } from "~service/devices/deviceNetwork.routes";
import { interfacesOf } from "~service/devices/networkInterfaces.routes";
import { networkKeysOf } from "~service/devices/networkKey.routes";
import { deviceTime, timeZoneOf } from "~service/devices/timeSettings.routes";
import { browserClocks, setBrowserClock } from "~test/clock";
import { openDevicePage, PIER_DEVICES } from "~test/devicePage";
import { controlTime, currentPath, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";
import { editedInterface } from "./ip/ipSettings";

/**
 * Looked up anew at each call, so that no test holds a button from an earlier render. It throws
 * when there is no Save, so a test for its absence uses queryByText.
 */
const saveButton = () => screen.getByText("Save").closest("button") as HTMLElement;

/**
 * Waits first, because Save is disabled until the form is loaded and valid. It returns after the
 * click, not after the write: callers must still wait for the outcome.
 */
async function save(user: UserEvent) {
  await waitFor(() => expect(saveButton()).toBeEnabled());
  await user.click(saveButton());
}

/**
 * Without the clear, the typed text would be added to what the field already holds.
 */
async function retype(user: UserEvent, field: HTMLElement, text: string) {
  await user.clear(field);
  await user.type(field, text);
}

// A form drawn without the stored values could save blanks over them, so a failed read must leave
// nothing to save.
it.each([
  { page: "switch-1/ip-settings", read: "GET /v2/devices/networksettings" },
  { page: "pdu-1/network-interfaces", read: "GET /v1/networking/pdu-1/interfaces" },
  { page: "controller-1/network-key", read: "GET /v1/devices/networkkey" },
  { page: "pdu-1/configure-time-settings", read: "GET /v1/timezones" },
  { page: "router-1/configure-auto-reboot-schedule", read: "GET /v1/devices/autorebootschedule" },
])("$page offers no Save after a failed read", async ({ page, read }) => {
  service.refuse(read);
  openDevicePage(page);
  // Save is also absent while the page is loading; waiting for Reload makes sure that the read has
  // failed by now.
  await screen.findByText("Reload");
  expect(screen.queryByText("Save")).toBeNull();
});

describe("IP settings", () => {
  const stored = { ipAddress: "10.0.0.2", dhcpEnabled: false };

  it.each([
    {
      case: "DHCP keeps both servers",
      dnsServers: ["1.1.1.1", "8.8.8.8"],
      values: { dhcpEnabled_1: "dhcp" },
      sent: ["1.1.1.1", "8.8.8.8"],
    },
    { case: "an emptied server goes empty", dnsServers: ["1.1.1.1", "8.8.8.8"], values: { dnsServer2_1: "" }, sent: ["1.1.1.1", ""] },
    { case: "none is invented", dnsServers: ["1.1.1.1"], values: { dnsServer1_1: "9.9.9.9", dnsServer2_1: "" }, sent: ["9.9.9.9"] },
    { case: "the marker stays", dnsServers: ["1.1.1.1", "NOT_SUPPORTED"], values: {}, sent: ["1.1.1.1", "NOT_SUPPORTED"] },
  ])("$case", ({ dnsServers, values, sent }) => {
    // toMatchObject ignores further properties, but compares arrays with their length, so an extra
    // server would fail here.
    expect(editedInterface({ ...stored, dnsServers }, 1, values)).toMatchObject({ ipAddress: "10.0.0.2", dnsServers: sent });
  });

  it("names a wrong address, and saves a right one", async () => {
    const { user } = openDevicePage("switch-1/configure-ip-settings");
    await user.click(await screen.findByLabelText("Static"));
    // German and French phones have a comma in the place of the point.
    expect(screen.getByLabelText(/Device IP Address/)).not.toHaveAttribute("inputmode", "decimal");
    // Four numbers in range; the leading zero in "01" is what makes it wrong.
    await retype(user, screen.getByLabelText(/Device IP Address/), "192.168.01.9");
    await screen.findByText("Must be a valid IPv4 address");
    expect(saveButton()).toBeDisabled();

    await retype(user, screen.getByLabelText(/Device IP Address/), "192.168.1.9");
    await save(user);
    await screen.findByText("Settings saved");
    // The subnet mask was not typed here: the save must carry along the value that the form
    // started with.
    expect([...networkChangesOf(service.world, "switch-1").interfaces.values()]).toMatchObject([
      { dhcpEnabled: false, ipAddress: "192.168.1.9", subnetMask: "255.255.248.0" },
    ]);
    expect(currentPath()).toBe(`${PIER_DEVICES}/switch-1/configure`);
  });

  it("sends a second interface that goes back to DHCP, behind the configurable one", async () => {
    // The two differ in isConfigurable, which decides the order of sending, not the order in which
    // the device lists them.
    const second = { ...stored, name: "eth1", macAddress: "B", state: "up" };
    const first = { ...second, name: "eth0", macAddress: "A", isConfigurable: true };
    // The configurable interface comes last and a null stands between; the body below has it first
    // and the null gone.
    service.answer("GET /v2/devices/networksettings", { interfaces: [second, null, first] });
    service.answer("PUT /v1/quorin/network", {});
    // The platform decides the route: for this one the write goes to /v1/quorin/network.
    changeDevice("switch-1", { platform: "Quorin Cast" });
    const { user } = openDevicePage("switch-1/ip-settings");
    // Both interfaces have a DHCP choice, so the search stays within the group labelled eth1.
    await user.click(within(await screen.findByLabelText("eth1")).getByLabelText("DHCP"));
    await save(user);
    await screen.findByText("Settings saved");
    expect(service.bodies("PUT /v1/quorin/network")).toEqual([
      { deviceId: "switch-1", interfaces: [first, { ...second, dhcpEnabled: true }] },
    ]);
  });

  it("sends no choice that an interface doesn't report, and lends it no other's address", async () => {
    const first = { ...stored, name: "eth0", macAddress: "A", isConfigurable: true, state: "up" };
    // Neither dhcpEnabled nor an address: the form must keep "not reported" apart from "static".
    const second = { name: "eth1", macAddress: "B", state: "up" };
    service.answer("GET /v2/devices/networksettings", { interfaces: [first, second] });
    service.answer("PUT /v2/devices/networksettings", {});
    const { user } = openDevicePage("switch-1/ip-settings");
    const fields = within(await screen.findByLabelText("eth1"));
    for (const choice of ["DHCP", "Static"]) expect(fields.getByLabelText(choice)).not.toBeChecked();
    expect(fields.getByLabelText(/Device IP Address/)).toHaveValue("");
    await save(user);
    await screen.findByText("Settings saved");
    // Saved untouched, both go back as they came. toEqual would fail on an added dhcpEnabled:
    // false or an empty ipAddress.
    expect(service.bodies("PUT /v2/devices/networksettings")).toEqual([{ deviceId: "switch-1", interfaces: [first, second] }]);
  });

  it("changes a managed access point through its controller, and only after asking", async () => {
    const { user } = openDevicePage("managed-access-point-1/ip-settings");
    await user.click(await screen.findByLabelText("Static"));
    await save(user);
    await user.click(within(await screen.findByRole("dialog")).getByText("Cancel"));
    // The dialog must be gone before the second save, or the search for Confirm could find the old
    // one.
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
    // Cancelling must send nothing at all, not merely leave the device unchanged.
    expect(service.requests("PUT /v1/orb/networksettings")).toEqual([]);

    await save(user);
    await user.click(await screen.findByText("Confirm"));
    await screen.findByText("Settings saved");
    expect([...networkChangesOf(service.world, "managed-access-point-1").interfaces.values()]).toMatchObject([{ dhcpEnabled: false }]);
  });

  it("leaves a recorder's camera alone", async () => {
    // Set before opening, as the page locks its fields by what it reads of the device.
    changeDevice("camera-1", { model: "OCL-520", nvrConnected: true });
    openDevicePage("camera-1/ip-settings");
    await screen.findByTestId("nvr-connected-alert");
    expect(screen.getByLabelText("Static")).toBeDisabled();
    expect(saveButton()).toBeDisabled();
  });
});

describe("network interfaces", () => {
  // Leaves a filled wireless form that is not yet saved. Time is controlled before the page opens,
  // so that its timers run on the controlled clock. Save stays disabled between the two fields,
  // because a WPA2 network needs a passphrase. The passphrase decides how the job ends:
  // "pier-seven" joins, "wrong-words" fails.
  async function goWireless(passphrase: string) {
    controlTime();
    const view = openDevicePage("pdu-1/network-interfaces");
    await view.user.click(await screen.findByLabelText("Wireless"));
    await view.user.type(screen.getByLabelText("SSID Name"), "Harbour Staff");
    expect(saveButton()).toBeDisabled();
    await view.user.type(screen.getByLabelText("Passphrase"), passphrase);
    return view;
  }
  // Reads what the device holds, not what the form shows, so a draft doesn't count.
  const enabledTypes = () => interfacesOf(service.world, "pdu-1").interfaces.flatMap(({ enabled, type }) => (enabled ? type : []));

  it("tests without saving, then saves across a reload", async () => {
    const { user, reload } = await goWireless("pier-seven");
    // The second button belongs to the wireless card; the wired one is off by now, and its button
    // disabled.
    await user.click(screen.getAllByText("Test Configuration")[1]);
    await screen.findByText("Testing the configuration");
    await passTime(8000);
    expect(await screen.findByTestId("config-data")).toHaveTextContent("192.168.1.77");
    // The test has ended well, yet the device still runs on the wire.
    expect(enabledTypes()).toEqual(["ethernet"]);

    // A result belongs to the values that were tested, so one more character takes it away. The
    // backspace then restores the name for the save.
    await user.type(screen.getByLabelText("SSID Name"), "2");
    expect(screen.queryByTestId("config-data")).toBeNull();
    await user.keyboard("{Backspace}");

    await save(user);
    await screen.findByText("Applying the configuration");
    // The reload drops the page's memory in mid-job; the entry in localStorage is what lets the
    // new page find the job.
    reload();
    await screen.findByText(/Do not disconnect from the ethernet/);
    await passTime(6000);
    await screen.findByText("Updated IP Settings");
    expect(await screen.findByLabelText("Wireless")).toBeChecked();
    // The entry may be removed or set to null; both count as forgotten.
    expect(localStorage.getItem("ip-settings-job") ?? "null").toBe("null");
  });

  it("follows a save that was still being sent when the page was opened again", async () => {
    const { user, goTo } = await goWireless("pier-seven");
    // The request stays unanswered, so no job id is known yet when the page is left and opened
    // again.
    const release = service.hold("POST /v1/networking/pdu-1/interfaces");
    await save(user);
    for (const page of ["configure", "network-interfaces"]) await goTo(`${PIER_DEVICES}/pdu-1/${page}`);
    await passTime(1000);
    release();
    await screen.findByText(/Do not disconnect from the ethernet/);
    await passTime(8000);
    expect(await screen.findByLabelText("Wireless")).toBeChecked();
  });

  it("follows a save whose progress can't be read for a while", async () => {
    const { user } = await goWireless("pier-seven");
    await save(user);
    await screen.findByText("Applying the configuration");
    // Without an entry, JSON.parse gets "" and throws, which fails the test at this point.
    const { jobId } = JSON.parse(localStorage.getItem("ip-settings-job") ?? "");
    // Cuts off this job's status alone. The returned function restores it.
    const answerAgain = service.disconnect(`GET /v1/networking/pdu-1/jobs/${jobId}`);
    await passTime(6000);
    await screen.findByText(/progress can't be read/);
    answerAgain();
    await passTime(2000);
    await screen.findByText("Updated IP Settings");
    // Unread progress is no verdict on the job, so no failure may have been reported.
    expect(screen.queryByText("Failed to update IP Settings")).toBeNull();
  });

  it("gives the form back when the progress stays unread, and says so", async () => {
    const { user } = await goWireless("pier-seven");
    await save(user);
    // The entry appears some time after the click. Until then the parse throws, and waitFor tries
    // again.
    const { jobId } = await waitFor(() => JSON.parse(localStorage.getItem("ip-settings-job") ?? ""));
    service.refuse(`GET /v1/networking/pdu-1/jobs/${jobId}`, 503);
    await passTime(6000);
    await screen.findByText(/progress can't be read/);
    // Six minutes, longer than the five that the page asks people to allow for the reboot.
    await passTime(6 * 60_000);
    await passTime(4000);
    await screen.findByText("An error occured");
    expect(screen.getByLabelText("SSID Name")).toHaveValue("Harbour Staff");
  });

  // The reload has lost the draft, so after the failure the form can show nothing but the device's
  // own state, which is still wired.
  it("shows what the device holds when a save fails after a reload", async () => {
    const { user, reload } = await goWireless("wrong-words");
    await save(user);
    await screen.findByText("Applying the configuration");
    reload();
    await screen.findByText(/Do not disconnect from the ethernet/);
    await passTime(8000);
    await screen.findByText("Failed to update IP Settings");
    expect(await screen.findByLabelText("Wired")).toBeChecked();
  });

  // Unlike the case above there is no reload: the draft is still in the form and can be corrected
  // and sent again.
  it("keeps the draft, and Save, after a job that joined nothing", async () => {
    const { user } = await goWireless("wrong-words");
    await save(user);
    await screen.findByText("Applying the configuration");
    await passTime(6000);
    await screen.findByText("Failed to update IP Settings");
    expect(screen.getByLabelText("SSID Name")).toHaveValue("Harbour Staff");
    expect(saveButton()).toBeEnabled();
  });
});

// Run with the checkbox ticked and unticked; the device gets the key either way.
it.each([true, false])("a network key becomes the location's only when asked: %s", async (asDefault) => {
  const { user } = openDevicePage("controller-1/network-key");
  await user.type(await screen.findByLabelText("Network Key"), "ab-cdxyz");
  // The dash and x, y, z are no hexadecimal digits and drop out; the rest is put in capitals.
  expect(screen.getByLabelText("Network Key")).toHaveValue("ABCD");
  // Four characters are too few, but Save is enabled all the same: the length is judged on saving.
  await save(user);
  await screen.findByText("Network key must be 32 hexadecimal characters");

  await user.click(screen.getByLabelText("Generate new key"));
  // The list holds the checkbox or nothing, so the click happens in the true case alone.
  for (const box of asDefault ? [screen.getByRole("checkbox")] : []) await user.click(box);
  await save(user);
  await screen.findByText("Network key saved successfully");
  const key = networkKeysOf(service.world).get("controller-1");
  expect(screen.getByLabelText("Network Key")).toHaveValue(key);
  // Keys of devices and locations share one map; pier-7 is the location here.
  expect(networkKeysOf(service.world).get("pier-7")).toBe(asDefault ? key : undefined);
});

describe("time settings", () => {
  async function chooseHawaii(user: UserEvent) {
    await user.click(await screen.findByRole("combobox"));
    await user.click(screen.getByText("(GMT-10-00) Hawaii"));
  }
  // Call it after a save: it reads the first recorded body, and there is none before.
  const sentTime = () => Date.parse((service.bodies("PUT /v1/devices/timesettings")[0] as { currentTime: string }).currentTime);

  it("keeps the device's own clock, and saves the daylight switch", async () => {
    // Puts the service's clock an hour ahead. A page that sent the browser's time would miss by
    // 3,600,000 ms, far beyond the 60,000 allowed below.
    service.world.clock.advance(3_600_000);
    const { user } = openDevicePage("pdu-1/configure-time-settings");
    await chooseHawaii(user);
    await user.click(screen.getByRole("switch"));
    await save(user);
    await screen.findByText("Your time settings have been saved successfully.");
    // The offset counts minutes behind GMT, so ten hours west is +600.
    expect(timeZoneOf(service.world, "pdu-1")).toMatchObject({ name: "Pacific/Honolulu", offset: 600, daylightSavings: "disabled" });
    expect(Math.abs(sentTime() - service.world.clock.now())).toBeLessThan(60_000);
  });

  it("keeps a daylight setting that it doesn't know", async () => {
    // Object.assign returns the very record that it changes, so the later check on it sees what
    // the save did.
    const stored = Object.assign(timeZoneOf(service.world, "pdu-1"), { daylightSavings: "by location" });
    const { user } = openDevicePage("pdu-1/configure-time-settings");
    await chooseHawaii(user);
    await save(user);
    await screen.findByText("Your time settings have been saved successfully.");
    expect(stored).toMatchObject({ name: "Pacific/Honolulu", daylightSavings: "by location" });
  });

  // The browser's zone must not leak into the time sent: the device stays on New York time
  // whatever the browser's clock says.
  it.each(browserClocks)("saved unchanged in $zone at $now, leaves the clock right", async (clock) => {
    setBrowserClock(clock);
    const { user } = openDevicePage("pdu-1/configure-time-settings");
    // The first 16 characters reach to the minute, with a space for the T. Waiting for them keeps
    // the save from running before the time is read.
    await screen.findByText(deviceTime(service.world, "pdu-1").slice(0, 16).replace("T", " "), { exact: false });
    await save(user);
    await screen.findByText("Your time settings have been saved successfully.");
    expect(deviceTime(service.world, "pdu-1")).toBe(wallTimeIn("America/New_York")?.format("YYYY-MM-DDTHH:mm:ss"));
  });

  // Functions, so that the service is disturbed inside the test and not while the table is built.
  it.each([
    ["a lost line", () => service.disconnect("GET /v1/devices/timesettings")],
    ["a service that is down", () => service.refuse("GET /v1/devices/timesettings", 503)],
  ])("blames no zone for %s", async (_case, fail) => {
    fail();
    openDevicePage("pdu-1/configure-time-settings");
    await screen.findByText("The time settings could not be read.");
    expect(screen.queryByText("Save")).toBeNull();
  });

  it("mends an unreadable zone with the browser's time", async () => {
    // A plain refusal is taken as a zone that can't be read and leaves a usable form, unlike the
    // lost line and the 503 above.
    service.refuse("GET /v1/devices/timesettings");
    const { user } = openDevicePage("pdu-1/configure-time-settings");
    await screen.findByText("Please Select");
    expect(saveButton()).toBeDisabled();
    await chooseHawaii(user);
    await save(user);
    await screen.findByText("Your time settings have been saved successfully.");
    // The device's time is unknown here, so the browser's is the one to compare with.
    expect(Math.abs(sentTime() - Date.now())).toBeLessThan(60_000);
  });
});

describe("the reboot schedule", () => {
  it("is switched on by saving it, Monday first", async () => {
    const { user } = openDevicePage("router-1/configure-auto-reboot-schedule");
    await user.click(await screen.findByLabelText("FRIDAY"));
    await user.click(screen.getByLabelText("MONDAY"));
    await save(user);
    // Friday was clicked before Monday, and Sunday was already stored: the order is that of the
    // week, not of the clicks.
    await screen.findByText("Monday, Friday and Sunday");
    expect(screen.getByLabelText("Auto-Reboot Schedule")).toBeChecked();
  });

  it("keeps a day that it doesn't know", async () => {
    service.answer("GET /v1/devices/autorebootschedule", { enabled: true, time: "04:30", weekdays: ["HOLIDAY", "SUNDAY"] });
    const { user } = openDevicePage("router-1/configure-auto-reboot-schedule");
    await user.click(await screen.findByLabelText("MONDAY"));
    await save(user);
    await screen.findByText("Schedule updated successfully");
    // The unknown day survives the edit, and the new Monday goes before the stored Sunday.
    expect(service.bodies("PUT /v1/devices/autorebootschedule")).toMatchObject([{ weekdays: ["HOLIDAY", "MONDAY", "SUNDAY"] }]);
  });

  // A missing list and an empty one must count alike as no schedule.
  it.each([{}, { weekdays: [] }])("can't be switched on without a day: %o", async (days) => {
    service.answer("GET /v1/devices/autorebootschedule", { enabled: false, time: "04:30", ...days });
    openDevicePage("router-1/configure");
    await screen.findByText("No schedule configured");
    expect(screen.getByLabelText("Auto-Reboot Schedule")).toBeDisabled();
  });

  it("can be made from nothing", async () => {
    service.answer("GET /v1/devices/autorebootschedule", { enabled: false });
    const { user } = openDevicePage("router-1/configure-auto-reboot-schedule");
    await user.click(await screen.findByLabelText("MONDAY"));
    // A day alone is not enough: without a time there is nothing to save.
    expect(saveButton()).toBeDisabled();
    await user.type(screen.getByLabelText(/Schedule Time/), "04:30");
    await save(user);
    await screen.findByText("Schedule updated successfully");
    // The device reported enabled: false; saving a schedule is what switches it on.
    expect(service.bodies("PUT /v1/devices/autorebootschedule")).toEqual([
      { deviceId: "router-1", enabled: true, time: "04:30", weekdays: ["MONDAY"] },
    ]);
  });
});
