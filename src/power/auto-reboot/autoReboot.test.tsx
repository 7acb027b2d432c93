/*
 * Runs the auto-reboot pages in the whole app against a simulated service. The tests act through
 * labels and buttons, then check what was sent and what the simulated unit has stored. Several of
 * them alter the unit's state directly, before opening a page to set the scene or afterwards to
 * play a colleague. Time is controlled, so delays are passed by explicit steps.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { autoRebootOf } from "~service/power/autoReboot.routes";
import { outletsOf } from "~service/power/outlets";
import { openApp } from "~test/openApp";
import { controlTime, currentPath, passTime } from "~test/render";
import { service } from "~test/service";

const UNIT = "/customers/harbour/pier-7/device/pdu-1";
const TEST = "POST /v1/voltaro/pinghosts";
const WRITE_HOSTS = "PUT /v1/voltaro/websiteconfig";

/**
 * Looks up the live state on each call. Assigning to it changes what the service answers next, and
 * reading it after a save shows what was stored.
 */
const unit = () => autoRebootOf(service.world, "pdu-1");
/**
 * Finds a host or an outlet by the `aria-label` of its group, which for hosts is the stored name
 * or "New host".
 */
const row = (label: string) => within(screen.getByLabelText(label));
/**
 * Replaces the whole value in a single change event, so no half-typed text is validated.
 */
const enter = (field: HTMLElement, value: string) => fireEvent.change(field, { target: { value } });
const saveButton = () => screen.getByText("Save").closest("button") as HTMLElement;
const addButton = () => screen.getByText("Add New Host");

/**
 * Takes control of time before the app starts, then waits for a text of the page, so that tests
 * begin with the data loaded or the failure shown.
 */
async function open(page: string, firstText: string) {
  controlTime();
  const { user } = openApp(`${UNIT}/${page}`);
  await screen.findByText(firstText);

  // Waits for the button first, as validation and host tests enable it with a delay.
  async function save() {
    await waitFor(() => expect(saveButton()).toBeEnabled());
    await user.click(saveButton());
  }

  return { user, save };
}

it("saves a new host only after its test, sorted among the others, which keep their outlets", async () => {
  // Copied because the save below changes the live list, and the comparison needs the state of
  // before.
  const { operators, sites } = structuredClone(unit().watchList);
  const { user, save } = await open("configure-host", "Hosts");
  await user.click(addButton());
  const added = row("New host");
  enter(added.getByLabelText(/Host Name/), "jetty");
  // 300 exceeds the 255 that a part of an IPv4 address can hold, so there is nothing to test yet.
  enter(added.getByLabelText(/IP Address/), "10.0.0.300");
  await added.findByText("Please provide a valid website or IP address.");
  expect(added.getByText("Test Host")).toBeDisabled();
  // The spaces, scheme and path are to be cut off, leaving "jetty.example", as the request body
  // below confirms.
  enter(added.getByLabelText(/IP Address/), " https://jetty.example/start ");
  expect(saveButton()).toBeDisabled();
  expect(addButton()).toBeDisabled();

  await user.click(added.getByText("Test Host"));
  // One running test blocks the test buttons of the other rows too.
  expect(row("Internet").getByText("Test Host")).toBeDisabled();
  await passTime(1100);
  await added.findByText("38MS");
  expect(service.bodies(TEST)).toEqual([{ deviceId: "pdu-1", timeout: 10, addresses: [{ host: "jetty.example", protocol: "TCP" }] }]);

  await save();
  await screen.findByText("Your settings have been saved successfully.");
  const jetty = { name: "jetty", host: "jetty.example", protocol: "TCP", outlets: [] };
  const empty = { name: "", host: "", protocol: "UDP", outlets: [] };
  // Sorting ignores case: Internet, jetty, Main router. Capitals first would have put jetty last.
  // The existing sites are compared whole, including their outlets, and the remaining slots are
  // sent as empty ones to make five.
  expect(service.bodies(WRITE_HOSTS)).toEqual([{ deviceId: "pdu-1", operators, sites: [sites[1], jetty, sites[0], empty, empty] }]);
  await user.click(screen.getByText("OK"));
  await waitFor(() => expect(currentPath()).toBe(`${UNIT}/configure`));
});

// The first two cases sit on either side of the limit: 10000 ms, even as text, is a response time,
// while 10001 ms is a time-out. A time-out or an empty answer still counts as a completed test and
// allows saving; a refused request does not.
it.each([
  [[{ responseTime: "10000" }], "10000MS", false],
  [[{ responseTime: 10_001 }], "Timeout", false],
  [[{ responseTime: "Timeout" }], "Timeout", false],
  [[], "Error", false],
  ["a refusal", "Error", true],
])("shows the test of a changed host that gets %j as %s", async (responses, label, staysUntested) => {
  service.intercept(TEST, () => Response.json({ responses }, { status: staysUntested ? 500 : 200 }));
  const { user } = await open("configure-host", "Hosts");
  enter(row("Internet").getByLabelText(/IP Address/), "8.8.4.4");
  await user.click(row("Internet").getByText("Test Host"));
  await row("Internet").findByText(label);
  expect(service.bodies(TEST)).toMatchObject([{ addresses: [{ host: "8.8.4.4" }] }]);
  await waitFor(() => expect(saveButton()).toHaveProperty("disabled", staysUntested));
});

// A test leaves the row with a result for the entered text, but validation exempts just the
// address the row was loaded with. Neither a trailing space nor an edit of the name may make the
// invalid text acceptable.
it("takes no text for a host because it was tested", async () => {
  const { user } = await open("configure-host", "Hosts");
  const internet = row("Internet");
  enter(internet.getByLabelText(/IP Address/), "my host.example");
  await user.click(internet.getByText("Test Host"));
  await passTime(1100);
  enter(internet.getByLabelText(/IP Address/), "my host.example ");
  enter(internet.getByLabelText(/Host Name/), "Mine");
  await passTime(100);
  expect(internet.getByText("Please provide a valid website or IP address.")).toBeVisible();
  expect(saveButton()).toBeDisabled();
});

it("adds no host beyond the slots, and keeps the rows through a refused save", async () => {
  // Equals the number of hosts already there, so Add must be disabled from the start.
  unit().watchList.maxSupportedHosts = 2;
  service.refuse(WRITE_HOSTS);
  const { user, save } = await open("configure-host", "Hosts");
  expect(addButton()).toBeDisabled();
  await user.click(row("Internet").getByLabelText("Delete host"));
  // `detail: 2` marks the second click of a double click. Once Internet is gone it could land on
  // the next row, and Main router must survive it, as the last assertion shows.
  fireEvent.click(row("Main router").getByLabelText("Delete host"), { detail: 2 });
  await user.click(addButton());
  await user.click(row("New host").getByLabelText("Delete host"));
  await save();
  await user.click(await screen.findByText("OK"));
  expect(currentPath()).toBe(`${UNIT}/configure-host`);
  // The deleted host's slot is sent as an empty one; the list doesn't get shorter.
  expect(service.bodies(WRITE_HOSTS)).toMatchObject([{ sites: [{ name: "Main router" }, { name: "" }] }]);
});

it.each([
  ["configure-host", "Hosts"],
  ["configure-outlet-reboot", "Pump"],
])("%s does not save over hosts that have been changed since it was opened", async (page, firstText) => {
  const { save } = await open(page, firstText);
  // Fills a slot after the page has been opened, as a colleague would. The user has edited
  // nothing, yet the save must stop before a request is sent.
  unit().watchList.sites[2] = { name: "Weather", host: "weather.example", protocol: "TCP", outlets: [4] };
  await save();
  await screen.findByText(/The hosts have been changed in the meantime/);
  expect(service.bodies(WRITE_HOSTS)).toEqual([]);
});

// Saves the list unchanged to show that the stored rules take effect. Both outlets watch the same
// two hosts and one host is silent: outlet 1 resets, while outlet 2, whose operator is "AND",
// would need both silent and stays on. Outlet 3 watches neither.
it("resets the outlets whose rule a silent host fulfils", async () => {
  const [router, internet] = unit().watchList.sites;
  router.outlets = [1, 2];
  Object.assign(internet, { host: "10.0.0.9", outlets: [1, 2] });
  const outlets = outletsOf(service.world, "pdu-1");
  // A long delay keeps a reset outlet off until the test looks at it.
  for (const { config } of outlets) config.powerOnDelay = 300;
  const { save } = await open("configure-host", "Hosts");
  await save();
  await screen.findByText("Settings Saved");
  service.world.clock.advance(15_000);
  expect(outlets.slice(0, 3).map(({ isOn }) => isOn)).toEqual([false, true, true]);
});

it("ties an outlet to one of two hosts of the same name, and stores Never as AND with no host", async () => {
  for (const site of unit().watchList.sites.slice(0, 2)) site.name = "Gate";
  const { user, save } = await open("configure-outlet-reboot", "Pump");
  // `option` is the index in the opened list. Escape closes the list of hosts, which stays open
  // after a choice because several can be picked.
  async function choose(outlet: number, label: string, option: number) {
    await user.click(row(`Outlet ${outlet}`).getByLabelText(label));
    await user.click(within(screen.getByRole("listbox")).getAllByRole("option")[option]);
    await user.keyboard("{Escape}");
    await passTime(500);
  }
  expect(row("Outlet 1").getByText("2 hosts")).toBeVisible();
  await choose(1, "Reboot Outlet When", 2);
  await choose(3, "Reboot Outlet When", 1);
  // Outlet 3 now has a rule for any host but no host selected, which must hold back the save.
  expect(saveButton()).toBeDisabled();
  await choose(3, "Selected Hosts", 0);
  await save();
  await screen.findByText("Your outlet options have been saved successfully.");
  expect(unit().watchList.operators).toEqual(["AND", "AND", "OR", "AND", "AND", "AND"]);
  // Outlet 3 is tied to the first Gate alone, and outlet 1 is gone from both. Outlet 2 keeps its
  // tie although nobody touched it.
  expect(unit().watchList.sites.map(({ outlets }) => outlets)).toEqual([[2, 3], [], [], [], []]);
});

// A form opened without stored values could overwrite them with blanks, so a failed read must
// leave nothing to save.
it.each([
  ["configure-host", "websiteconfig", "The hosts could not be read."],
  ["configure-outlet-reboot", "websiteconfig", "The outlet settings could not be read."],
  ["configure-timeouts", "timeoutconfig", "The time-out settings could not be read."],
])("%s has no Save while %s can't be read", async (page, path, text) => {
  service.refuse(`GET /v1/voltaro/${path}`);
  await open(page, text);
  expect(screen.queryByText("Save")).toBeNull();
});

it("takes only plain numbers within range as time-outs, and sends them as numbers beside a colleague's", async () => {
  const { user, save } = await open("configure-timeouts", "Time-out Interval");
  const interval = screen.getByLabelText("Time-out interval (1-60 seconds)");
  // Covers a leading zero, both sides of the range, a sign, a decimal and an empty field.
  for (const text of ["07", "0", "61", "+7", "1.5", ""]) {
    enter(interval, text);
    expect(saveButton(), text).toBeDisabled();
  }
  fireEvent.blur(interval);
  expect(screen.getByText("Please enter a value between 1 and 60.")).toBeVisible();
  enter(interval, "60");
  // Zero is valid here, unlike in the interval, because this field's minimum is 0.
  enter(screen.getByLabelText("Reboot Attempts (0-10)"), "0");
  // Changed after the form was loaded, so the 20 survives only if the save starts from fresh
  // settings.
  unit().timeouts.pingDelay = 20;

  const accept = service.refuse("PUT /v1/voltaro/timeoutconfig", 409, "The unit is busy.");
  await save();
  await screen.findByText("The unit is busy.");
  await user.click(screen.getByText("OK"));
  // Lifts the refusal. The second save enters nothing again, which shows that the form has kept
  // its edits.
  accept();
  await save();
  await screen.findByText("Your time-out settings have been saved successfully.");
  expect(unit().timeouts).toEqual({ timeoutBeforeReset: 60, continuousTimeouts: 3, pingDelay: 20, rebootAttempts: 0 });
});

it("switches the feature, and shows the state of before when that fails", async () => {
  const { user } = await open("configure", "Configure Host");
  const toggle = () => screen.findByLabelText("Configure Auto-Reboot");
  await user.click(await toggle());
  await screen.findByText("Auto-reboot setting is disabled.");
  expect(await toggle()).not.toBeChecked();
  expect(unit().isEnabled).toBe(false);

  // Refuses just the enable request, so the switch has to return to the disabled state reached
  // above.
  service.refuse("POST /v1/voltaro/autoreboot/enable");
  await user.click(await toggle());
  await screen.findByText("Unable to enable setting. Please try again.");
  expect(await toggle()).not.toBeChecked();
});

it("says that a rule for any host needs one", async () => {
  const { user } = await open("configure-outlet-reboot", "Pump");
  const outlet = within(screen.getByLabelText("Outlet 4"));
  // The first combobox of an outlet is its operator, the second its hosts. Choosing a rule makes
  // the hosts required, which brings up the placeholder and disables Save.
  await user.click(outlet.getAllByRole("combobox")[0]);
  await user.click(screen.getByRole("option", { name: "Any selected hosts time-out" }));
  await outlet.findByText("Choose at least one host");
  expect(saveButton()).toBeDisabled();
});
