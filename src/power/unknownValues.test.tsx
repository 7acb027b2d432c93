/*
 * Opens power unit pages against a simulated service whose answers lack fields or hold records the
 * page can't know. The first table checks that such pages still render. The second makes one edit,
 * saves, and compares what the service holds with a copy taken beforehand that has just the
 * expected difference. Changes through `alter` affect what a page reads, while those through the
 * `...Of` helpers affect what the service stores, so a case can make the page know less than the
 * service does.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { autoRebootOf } from "~service/power/autoReboot.routes";
import { faceplateButtonsOf } from "~service/power/faceplateButtons.routes";
import { outletsOf } from "~service/power/outlets";
import { schedulesOf } from "~service/power/schedules.routes";
import { temperatureActionsOf, temperatureSensorsOf } from "~service/power/temperatureSensors.routes";
import { upsAlarmOf } from "~service/power/upsAlarm.routes";
import { upsConfigOf } from "~service/power/upsConfig.routes";
import { thresholdsOf } from "~service/power/voltage.routes";
import { internationalRanges } from "~service/power/voltageRanges";
import { notificationSwitchesOf } from "~service/users/userPreferences.routes";
import { enter, openUnit } from "~test/powerUnits";
import { passTime } from "~test/render";
import { changeDevice, service } from "~test/service";

// biome-ignore lint/suspicious/noExplicitAny: records as no type describes them
type Answer = any;

/**
 * Works on the parsed answer on its way to the page, so the stored record stays whole and can show
 * whether a save lost something.
 */
const alter = (subject: string, change: (answer: Answer) => void) =>
  service.intercept(`GET /v1/voltaro/${subject}`, async (_request, pass) => {
    const answer = await (await pass()).json();
    change(answer);
    return Response.json(answer);
  });

/** The last record of each list has only what tells it from the others. */
function leaveGaps(value: Answer, isLast = false) {
  // null needs its own test, as its typeof is "object" too and Object.entries would throw on it.
  if (typeof value !== "object" || value === null) return;
  for (const [name, member] of Object.entries(value)) {
    // In the last record of a list, { number: 8, name: "Pump" } becomes { number: 8 }. Deleting
    // inside the loop is fine because Object.entries has already made its own list.
    if (isLast && !/^(type|number|protocol|.*Id)$/.test(name)) delete value[name];
    else if (Array.isArray(member)) for (const item of member) leaveGaps(item, item === member.at(-1));
    else leaveGaps(member);
  }
}

const SUBJECTS = ["alloutletsconfig", "schedules", "temperatureactions", "batterypacks", "faceplate", "faceplateattached"];

it.each([
  ["pdu-1/details", "Rack too hot"],
  ["ups-1/configure", "195V - 253V"],
  ["pdu-1/configure-input-voltage", "Threshold Notification Settings"],
  ["pdu-1/configure-temperature-sensor", "Actions Used: 3/6"],
  ["faceplate-1/details", "Rack power"],
  ["faceplate-1/configure-buttons", "Add Another Action"],
])("%s shows records with gaps beside the others", async (page, text) => {
  // Any type but "unconfigured" makes isConfigured count this action. leaveGaps keeps `type`, so
  // the action still counts after losing its other fields.
  temperatureActionsOf(service.world, "pdu-1").alarms[5].type = "under_threshold";
  for (const subject of SUBJECTS) alter(subject, (answer) => leaveGaps(answer));
  // Reversed first, so that the gaps fall on the button that the service lists first.
  alter("faceplatebuttons", (answer) => {
    answer.buttons.reverse();
    leaveGaps(answer);
    delete answer.attachedDevices;
  });
  changeDevice("pdu-1", { ranges: [{}] });
  changeDevice("ups-1", { ranges: [...internationalRanges, {}] });
  await openUnit(page, text);
  // A missing value that reaches a template or a calculation shows up as "undefined" or "NaN",
  // even where the page doesn't crash.
  expect(document.body).not.toHaveTextContent(/undefined|NaN|application error/);
});

type Unit = Awaited<ReturnType<typeof openUnit>>;

/**
 * One case of the save test. `held` is read before the page opens and again after the save, and
 * `change` is applied to a copy of the first reading, so whatever `change` doesn't mention has to
 * survive.
 */
type Save = {
  page: string;
  text: string;
  /** What the service has that the page doesn't know, or leaves out. */
  prepare(): void;
  edit(unit: Unit): unknown;
  button?: string;
  held(): Answer;
  /** The only difference that the save makes. */
  change(before: Answer): void;
};

const inGroup = (label: string) => within(screen.getByLabelText(label));

/**
 * `index` is a position in the list, not an outlet number: 3 hides the fourth outlet.
 */
const dropOutlet = (index: number) => alter("alloutletsconfig", ({ outlets }) => outlets.splice(index, 1));

const upsPage = (page: string): Save => ({
  page: `ups-1/${page}`,
  text: "UPS Alarm on Power Loss",
  prepare() {
    alter("upsalarmsettings", (alarm) => delete alarm.enabled);
    alter("upsconfig", (config) => delete config.batteryHealthTest);
    dropOutlet(7);
  },
  edit: ({ choose }) => choose(inGroup("Outlet 1").getByRole("combobox"), "Disconnect at 75%"),
  // The alarm is compared too, although the edit concerns the config alone, so a default written
  // in place of the missing `enabled` would fail the case.
  held: () => ({ alarm: upsAlarmOf(service.world, "ups-1"), config: upsConfigOf(service.world, "ups-1") }),
  change({ config }) {
    config.outlets[0].disconnectOption = "75%";
  },
});

/**
 * Relies on the order of the two boxes in the outlet's group: the rule first, then the hosts.
 */
async function rebootForAnyHost({ user }: Unit, outlet: string) {
  const [rule, hosts] = inGroup(outlet).getAllByRole("combobox");
  await user.click(rule);
  await user.click(screen.getByRole("option", { name: "Any selected hosts time-out" }));
  await user.click(hosts);
  await user.click(screen.getByRole("option", { name: "Internet" }));
  await user.keyboard("{Escape}");
}

const saves: Save[] = [
  ...["configure-ups", "ups-settings", "legacy-ups-settings"].map(upsPage),
  {
    page: "pdu-1/configure-temperature-sensor",
    text: "Actions Used: 2/6",
    prepare() {
      // The form has actions for sensors 1 and 2 alone, so toAlarms must carry this one over from
      // the stored list.
      temperatureActionsOf(service.world, "pdu-1").alarms[2].sensor = 3;
      temperatureSensorsOf(service.world, "pdu-1").nameSensor2 = "";
      alter("temperatureactions", ({ alarms: [first] }) => {
        for (const name of ["enabled", "threshold", "inactiveActionConfig"]) delete first[name];
      });
    },
    edit: ({ user }) => user.click(screen.getByLabelText("Celsius (°C)")),
    button: "Apply Settings",
    held: () => ({
      sensors: temperatureSensorsOf(service.world, "pdu-1"),
      actions: temperatureActionsOf(service.world, "pdu-1").alarms.filter(({ name }) => name),
    }),
    // Thresholds are stored in tenths of a degree Celsius whichever unit is shown, so switching
    // the unit must leave the actions as they were.
    change({ sensors }) {
      sensors.displayUnits = "C";
    },
  },
  {
    page: "pdu-1/configure-outlet-reboot",
    text: "Pump",
    prepare() {
      // This host reboots outlet 4, which the page isn't told about. Editing outlet 3 must not
      // drop the 4 from the list.
      autoRebootOf(service.world, "pdu-1").watchList.sites[0].outlets = [1, 2, 4];
      dropOutlet(3);
    },
    edit: (unit) => rebootForAnyHost(unit, "Outlet 3"),
    held: () => autoRebootOf(service.world, "pdu-1").watchList,
    change({ sites, operators }) {
      // Choosing "Internet" for outlet 3 adds 3 to that host's outlets. `operators` goes by
      // outlet, counted from 0, so the rule of outlet 3 is at index 2.
      sites[1].outlets = [1, 3];
      operators[2] = "OR";
    },
  },
  {
    page: "pdu-1/configure-outlet-reboot",
    text: "Pump",
    prepare: () => alter("websiteconfig", (watchList) => delete watchList.operators),
    edit: (unit) => rebootForAnyHost(unit, "Outlet 3"),
    held: () => autoRebootOf(service.world, "pdu-1").watchList.sites,
    change(sites) {
      sites[1].outlets = [1, 3];
    },
  },
  {
    page: "pdu-1/configure-host",
    text: "Hosts",
    prepare() {
      const weather = { name: "Weather", host: "", protocol: "TCP", outlets: [4], interval: 7 } as const;
      autoRebootOf(service.world, "pdu-1").watchList.sites[2] = weather as Answer;
    },
    edit: () => enter(inGroup("Internet").getByLabelText(/Host Name/), "Uplink"),
    held: () => autoRebootOf(service.world, "pdu-1").watchList.sites,
    change(sites) {
      sites[1].name = "Uplink";
    },
  },
  {
    page: "pdu-1/configure-timeouts",
    text: "Time-out Interval",
    prepare: () => alter("timeoutconfig", (timeouts) => delete timeouts.rebootAttempts),
    edit: () => enter(screen.getByLabelText("Connection Test Delay (1-30 minutes)"), "20"),
    held: () => autoRebootOf(service.world, "pdu-1").timeouts,
    change(timeouts) {
      timeouts.pingDelay = 20;
    },
  },
  {
    page: "pdu-1/edit-schedule/0",
    text: "Schedule Frequency",
    prepare() {
      // The targets are out of numeric order and the time has minutes, so a save that sorts,
      // rounds or drops the hidden outlet 4 is noticed.
      Object.assign(schedulesOf(service.world, "pdu-1").schedules[0], { time: "04:05:00", targets: [4, 2] });
      dropOutlet(3);
    },
    edit: () => enter(screen.getByLabelText("Schedule Name"), "Restart"),
    held: () => schedulesOf(service.world, "pdu-1").schedules,
    change(schedules) {
      schedules[0].name = "Restart";
    },
  },
  {
    page: "pdu-1/configure-outlets",
    text: "Outlets",
    prepare() {
      const [first, second] = outletsOf(service.world, "pdu-1");
      second.config.powerOnDelay = first.config.powerOnDelay;
      // Outlet 6 keeps its place but has nothing except its number, so the page can't know its
      // name or delay and must not overwrite them.
      alter("alloutletsconfig", ({ outlets }) => outlets.splice(5, 1, { number: 6 }));
    },
    edit: () => enter(inGroup("Outlet 3").getByLabelText(/Outlet Name/), "Bilge pump"),
    held: () => outletsOf(service.world, "pdu-1").map(({ config }) => config),
    change(outlets) {
      outlets[2].name = "Bilge pump";
    },
  },
  {
    page: "pdu-1/configure-input-voltage",
    text: "Threshold Notification Settings",
    prepare() {
      notificationSwitchesOf(service.world, "dealer").deviceDegraded = true;
      alter("powerthresholds", (thresholds) => delete thresholds.setSafePower);
    },
    edit: ({ user }) => user.click(screen.getByLabelText("Current Threshold")),
    held: () => thresholdsOf(service.world, "pdu-1"),
    change(thresholds) {
      thresholds.setSafeCurrent = true;
    },
  },
  {
    page: "faceplate-1/configure-buttons",
    text: "Add Another Action",
    prepare: () => alter("faceplatebuttons", ({ metadata }) => metadata.buttonsConnected.pop()),
    edit: () => enter(screen.getByLabelText("Button Name"), "Restart"),
    held: () => faceplateButtonsOf(service.world, "faceplate-1"),
    change([first]) {
      first.name = "Restart";
    },
  },
];

it.each(saves)("$page stores what was edited, and leaves alone what it doesn't know", async ({ button = "Save", ...save }) => {
  save.prepare();
  // Taken after `prepare`, which may change the stored records as well. Without the clone,
  // `change` would edit the service's own data and the comparison would prove nothing.
  const expected = structuredClone(save.held());
  save.change(expected);
  const unit = await openUnit(save.page, save.text);
  await save.edit(unit);
  await passTime(100);
  await unit.user.click(screen.getByText(button).closest("button") as HTMLElement);
  // `expected` already has the edit, so this keeps waiting until the save has reached the service.
  // The whole record is compared, which also catches a field that was lost or added.
  await waitFor(() => expect(save.held()).toEqual(expected));
});
