/*
 * Runs the same checks on the choosers of many screens, to prove that what a field shows is what
 * its request carries. Each row of the two tables opens one screen and tells how to find the
 * field, which entries to pick and how to read them out of the request. The shared tests below
 * take a row from opening to sending: fields for one entry go through a wrong text and a second
 * choice, fields for several through a few picks and a leftover text. The last test searches the
 * sources, so that a new chooser without a row fails here.
 */
import { readdirSync, readFileSync } from "node:fs";
import { fireEvent, screen, waitFor } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { expect, it } from "vitest";
import { RegisterControllerDialog } from "~/automation/registration/RegisterControllerDialog";
import { CustomerUsersPage } from "~/client-services/access/CustomerUsersPage";
import { AvProfileConfigButton } from "~/network/av-profiles/AvProfileConfigButton";
import { UserContext, type UserDetails } from "~/services/session/UserContext";
import { automationSiteOf } from "~service/automation/automationSites";
import { unregister } from "~service/automation/projectLifecycle";
import { faceplateButtonsOf } from "~service/power/faceplateButtons.routes";
import { outletsOf } from "~service/power/outlets";
import { pressWhenEnabled } from "~test/access";
import { openCustomerList } from "~test/customerList";
import { openDeviceHeader } from "~test/deviceHeader";
import { openDeviceList } from "~test/deviceList";
import { setFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { openUnit } from "~test/powerUnits";
import { renderInApp } from "~test/render";
import { openScreens } from "~test/screens";
import { service } from "~test/service";

type Row = {
  /** Whose field it is, below `src`. */
  file: string;
  /** Opens its screen, with all else filled in. */
  open(): Promise<UserEvent>;
  /**
   * A string has to equal the whole label, with the star of a required field; a pattern serves
   * where only a part of the label is given.
   */
  label: string | RegExp;
  /** Two entries that are not chosen yet, and what is sent for each. */
  entries: [name: string, sent: unknown][];
  /** The buttons that lead to the request. Without one, leaving the field sends it. */
  buttons: string[];
  /**
   * Method and path, the key under which `service.bodies` is asked for the requests.
   */
  sentTo: string;
  /** The entries in a request, in any order. */
  sent(body: never): unknown[];
  /** Sent in any case. */
  before?: unknown[];
};

const singleChoices: Row[] = [
  {
    file: "device-page/header/transfer/TransferDestinationFields",
    async open() {
      const { user, chooseFromMenu } = await openDeviceHeader("spare-switch");
      await chooseFromMenu("Transfer");
      // The form fills in a location by itself. Waiting for it keeps a late default from mixing
      // with the choices of the test.
      await waitFor(() => expect(screen.getByLabelText("Location *")).not.toHaveValue(""));
      return user;
    },
    label: "Customer *",
    entries: [
      ["Seven Oaks Dental", "seven"],
      ["Westfield Campus", "campus"],
    ],
    buttons: ["Transfer Device"],
    sentTo: "POST /v1/devices/transfer",
    // The request names a location and no customer, so the customer is looked up from it. An
    // unknown location gives `undefined`, which matches no expected id.
    sent: ({ locationId }: { locationId: string }) => [service.world.locations.get(locationId)?.customerId],
  },
  {
    file: "customers/pending/ExistingCustomerField",
    async open() {
      const { user } = openCustomerList(["solo", "empty", "seven"]);
      await user.click(await screen.findByLabelText("Accept Nora Whitlock"));
      return user;
    },
    label: /^Select Existing Customer/,
    entries: [
      ["Sam Solano", "solo"],
      ["Erin Tate", "empty"],
    ],
    buttons: ["Accept Customer"],
    sentTo: "POST /v1/pending-customers",
    sent: ({ customer }: { customer: { id: string } }) => [customer.id],
  },
  {
    file: "automation/registration/RegisterControllerForm",
    async open() {
      const site = automationSiteOf(service.world, "cottage");
      // This changes the service's data before anything is drawn, so that the first read already
      // finds the controller unregistered.
      unregister(site, site.controllers[0]);
      const dialog = <RegisterControllerDialog open deviceId="cottage-main" projectType="KT" onClose={() => {}} />;
      // The user has nothing but a `dCode` here; the cast hides from the type checker that the
      // other details are absent.
      const element = <UserContext value={{ user: { dCode: "D10442" } as UserDetails }}>{dialog}</UserContext>;
      const { user } = openScreens([{ path: "/customers/:customerId/:locationId", element }], { path: "/customers/ashgrove/cottage" });
      await user.click(await screen.findByText("Link to existing project"));
      await user.click(screen.getByText("Continue"));
      return user;
    },
    label: "Select Account *",
    entries: [
      ["cottage", "5007"],
      ["tate-residence", "5003"],
    ],
    buttons: ["Register"],
    sentTo: "POST /v2/accounts/automation/registration",
    sent: ({ csAccountId }: { csAccountId: string }) => [csAccountId],
  },
  {
    file: "automation/rooms/RoomSearchOrCreate",
    async open() {
      const { user, choose } = await openDeviceList("ashgrove/manor");
      await choose("manor-switch", "Move to Room");
      return user;
    },
    label: "Search or Create Rooms",
    entries: [
      ["Kitchen", "kitchen"],
      ["Library", "library"],
    ],
    buttons: ["Continue"],
    sentTo: "POST /v1/locations/rooms/devices",
    sent: ({ roomId }: { roomId: string }) => [roomId],
  },
];

const multipleChoices: Row[] = [
  {
    file: "account/ownership/TransferOwnershipPage",
    async open() {
      // Flags are set before the app opens, so that its first drawing already follows them.
      setFlags({ uiNewAccountSection: true });
      const { user } = openApp("/account/transfer-ownership/brightwire-owner");
      // The user to hand over to is chosen first, through a combobox of its own, so that the
      // groups are all that is left to fill in.
      await user.click(await screen.findByRole("combobox", { name: /Select User/ }));
      await user.click(await screen.findByText("Tess Okafor"));
      return user;
    },
    label: "New Group(s) *",
    entries: [
      ["Help Desk", "help-desk"],
      ["Technicians", "technicians"],
    ],
    buttons: ["Confirm"],
    sentTo: "POST /v1/users/transferownership",
    sent: ({ transferOwnerToGroupIds }: { transferOwnerToGroupIds: string[] }) => transferOwnerToGroupIds,
  },
  {
    file: "account/user-editor/UserGroupsCard",
    async open() {
      const { user } = openApp("/account/add-user");
      await user.type(await screen.findByLabelText(/User Email/), "a@new.example");
      return user;
    },
    label: "Select groups",
    entries: [
      ["Help Desk", "help-desk"],
      ["Technicians", "technicians"],
    ],
    buttons: ["Save"],
    sentTo: "PUT /v1/users/groups",
    sent: ({ groupIds }: { groupIds: string[] }) => groupIds,
  },
  {
    file: "client-services/access/customer/EndUserLocationsStep",
    async open() {
      const page = { path: "/customers/:customerId/users", element: <CustomerUsersPage /> };
      // The page is drawn under its route pattern, so `customerId` is "wrenfield" here.
      const { user } = openScreens([page], { path: "/customers/wrenfield/users" });
      await pressWhenEnabled(user, "Add new user");
      await user.type(await screen.findByLabelText(/Email Address/), "new@wren.example");
      await user.click(screen.getByRole("checkbox", { name: "Velmora Connect" }));
      await pressWhenEnabled(user, "Continue");
      return user;
    },
    label: "Locations",
    entries: [
      ["Farmhouse", "wren-house"],
      ["Barn", "wren-barn"],
    ],
    buttons: ["Save changes"],
    sentTo: "POST /v1/connect/velmoraconnectusers",
    sent: ({ locationsAccess }: { locationsAccess: { locations: string[] } }) => locationsAccess.locations,
  },
  {
    file: "network/av-profiles/AvProfileFields",
    async open() {
      setFlags({ switchR70AVProfile: true });
      const { user } = renderInApp(<AvProfileConfigButton deviceId="core-switch-1" supportsAVProfiles />);
      await user.click(await screen.findByText(/^Configure/));
      // "Next" becomes enabled only after a while, and the test must not start on a form that
      // isn't ready.
      await waitFor(() => expect(screen.getByText("Next")).toBeEnabled());
      return user;
    },
    label: /^Select Ports/,
    entries: [
      ["6. -", 6],
      ["7. -", 7],
    ],
    buttons: ["Next", "Apply"],
    sentTo: "PUT /v1/switch/avprofiles",
    // Only the first profile is read. Its ports 9 to 12 are sent without being picked, so with 6
    // and 7 the request must hold six ports.
    sent: ({ avProfiles }: { avProfiles: { accessPorts: number[] }[] }) => avProfiles[0].accessPorts,
    before: [9, 10, 11, 12],
  },
  {
    file: "network/av-profiles/CastlineDialog",
    async open() {
      const { user } = renderInApp(<AvProfileConfigButton deviceId="core-switch-1" supportsAVProfiles={false} />);
      await user.click(await screen.findByText(/^Configure/));
      await screen.findByText("Port 13");
      // This box is ticked here because `open` has to leave everything but the ports filled in.
      await user.click(screen.getByLabelText(/no other IGMP queriers/));
      return user;
    },
    label: /^Select Ports/,
    entries: [
      ["Port 7", "1/0/7"],
      ["Port 1", "1/0/1"],
    ],
    buttons: ["Apply"],
    sentTo: "PUT /v1/switch/castlineports",
    // Here a port is known by a text such as "1/0/7", not by its number. Two ports are sent in any
    // case, so the two picks make four.
    sent: ({ interfaces }: { interfaces: { interface: string }[] }) => interfaces.map((port) => port.interface),
    before: ["1/0/13", "1/0/14"],
  },
  {
    file: "power/faceplate/buttons/CustomActionsSection",
    async open() {
      // Its units' outlets share their names.
      const outlets = outletsOf(service.world, "ups-1");
      // Index 3 is the fourth outlet, which is sent as `ups-1Outlet4`. Options are found by name,
      // and `findByRole` throws when several share one.
      outlets[3].config.name = "Organ";
      outlets[6].config.name = "Harp";
      return (await openUnit("faceplate-1/configure-buttons", "Add Another Action")).user;
    },
    label: "Outlets",
    entries: [
      ["Organ", "ups-1Outlet4"],
      ["Harp", "ups-1Outlet7"],
    ],
    buttons: ["Save"],
    sentTo: "PUT /v1/voltaro/faceplatebuttons",
    // Reads what the service has stored instead of the request body. That works because
    // `expectSent` calls it only after the request has arrived.
    sent: () => faceplateButtonsOf(service.world, "faceplate-1")[0].rows[0].outletIds,
    before: ["pdu-1Outlet1", "pdu-1Outlet2"],
  },
  {
    file: "power/schedules/ScheduleDialog",
    async open() {
      const { user } = await openUnit("pdu-1/configure", "Add New Schedule");
      await user.click(screen.getByText("Add New Schedule"));
      await user.type(await screen.findByLabelText(/Schedule Name/), "Noon");
      return user;
    },
    label: /Select Outlets/,
    entries: [
      ["Pump", 3],
      ["Amplifier", 4],
    ],
    buttons: ["Add"],
    sentTo: "PUT /v1/voltaro/schedules",
    // The request carries a list of schedules, and the new one is expected at its end. An empty
    // list gives no targets, so the comparison fails instead of the access.
    sent: ({ schedules }: { schedules: { targets: number[] }[] }) => schedules.at(-1)?.targets ?? [],
  },
  {
    file: "power/temperature/ActionBlock",
    open: async () => (await openUnit("pdu-1/configure-temperature-sensor", "Degrees")).user,
    label: "Outlets",
    entries: [
      ["Rack switch", 2],
      ["Outlet 6", 6],
    ],
    buttons: ["Apply Settings"],
    sentTo: "PUT /v1/voltaro/temperatureactions",
    // Outlets are sent as objects, so they are reduced to their numbers before the comparison.
    // Outlets 3 and 4 are there from the start.
    sent: ({ alarms }: { alarms: { activeActionConfig: { outlets: { number: number }[] } }[] }) =>
      alarms[0].activeActionConfig.outlets.map((outlet) => outlet.number),
    before: [3, 4],
  },
];

/**
 * Asks the service anew at each call, so it can be used inside `waitFor`. The cast to `never` lets
 * a body be passed to any row's `sent`, though each row declares another shape.
 */
const requests = ({ sentTo }: Row) => service.bodies(sentTo) as never[];

/**
 * Waits for the label once, then returns a function instead of the element, so that each step gets
 * the field as it is drawn at that moment. The selector matters because an open list can bear the
 * same label as its field.
 */
async function findField({ label }: Row) {
  await screen.findAllByLabelText(label);
  return () => screen.getAllByLabelText<HTMLInputElement>(label, { selector: "[role=combobox]" })[0];
}

/**
 * Presses the row's buttons in their order, "Next" before "Apply" for instance, and waits for each
 * to appear. The selector skips headings with the same words.
 */
async function expectSent(user: UserEvent, row: Row, entries: unknown[]) {
  for (const name of row.buttons) await user.click(await screen.findByText(name, { selector: "button" }));
  // Exactly one request: a second one from an earlier step would fail here too.
  await waitFor(() => expect(requests(row)).toHaveLength(1));
  // Both sides are sorted alike, so the order of picking doesn't count. The default sort compares
  // numbers as text and puts 10 before 6, which does no harm as long as both sides use it.
  expect(row.sent(requests(row)[0]).toSorted()).toEqual(entries.toSorted());
}

// Each row makes two tests, which differ only in how the second entry is chosen.
it.each(
  singleChoices.flatMap((row) => [
    { ...row, by: "Enter" },
    { ...row, by: "its full name" },
  ]),
)("$file sends what it shows, and an entry chosen by $by", async ({ by, ...row }) => {
  const user = await row.open();
  const field = await findField(row);
  // The first entry's id isn't needed: that entry is chosen only to be given up again.
  const [[first], [second, secondId]] = row.entries;

  await user.click(field());
  await user.click(await screen.findByRole("option", { name: first }));
  await user.clear(field());
  // No entry matches "zz". Escape closes the list, since the field holds its complaint back while
  // the list is open.
  await user.type(field(), "zz{Escape}");
  // A button may be absent or disabled at this point. `queryAllByText` accepts none, and
  // `fireEvent` clicks where `user.click` would refuse a button without pointer events.
  for (const name of row.buttons) for (const button of screen.queryAllByText(name, { selector: "button" })) fireEvent.click(button);
  await screen.findByText("Choose an entry from the list");
  // Neither the text nor the entry chosen before it may have been sent.
  expect(requests(row)).toEqual([]);

  await user.clear(field());
  // With Enter the last letter is left out, as in "Westfield Campu", so the highlighted entry has
  // to complete it. Otherwise the full name in small letters must be enough by itself.
  await user.type(field(), by === "Enter" ? `${second.slice(0, -1)}{Enter}` : second.toLowerCase());
  // The Enter that picks an entry must not submit the form as well.
  expect(requests(row)).toEqual([]);
  await expectSent(user, row, [secondId]);
});

it.each(multipleChoices)("$file sends the entries that it shows", async (row) => {
  const user = await row.open();
  const field = await findField(row);
  await user.click(field());
  // The entries are clicked one after the other without opening the list again, so it has to stay
  // open after a pick.
  for (const [name] of row.entries) await user.click(await screen.findByRole("option", { name }));
  // Enter on a text that matches nothing must neither add an entry nor submit the form, and the
  // picks before it must survive.
  await user.type(field(), "zz{Enter}");
  expect(requests(row)).toEqual([]);
  // The leftover text goes first and Escape follows, because a change of the text can open the
  // list again, over the buttons.
  await user.clear(field());
  await user.keyboard("{Escape}");
  // For the schedule this expects 3 and 4 alone; where `before` is given, its entries come on top
  // of the picks.
  await expectSent(user, row, [...(row.before ?? []), ...row.entries.map(([, id]) => id)]);
});

/**
 * Each is the start of a path below `src`, so one entry can excuse a whole folder.
 */
const excused = [
  // The shared pieces and their samples.
  "ui/fields/",
  "app/style-guide/",
  // Free text with suggestions.
  "locations/address/AddressFinderField",
  "automation/rooms/page/QuickCreateRoom",
  // What it finds is added at once, and the field is empty again.
  "automation/rooms/add-devices/DeviceSearch",
  // Sends when its list closes; the routines' tests drive it.
  "automation/routines/page/ListControl",
];

it("has a row for every file with a chooser", () => {
  // The lookbehind drops the tests: `Chooser.tsx` stays and `Chooser.test.tsx` goes. The path is
  // relative, so the tests have to run from the folder that holds `src`.
  const files = readdirSync("src", { recursive: true, encoding: "utf8" }).filter((file) => /(?<!\.test)\.tsx$/.test(file));
  // Looks for the opening tag in the plain text, so an import alone doesn't count. The `\b` keeps
  // longer names such as `<ChooserProps` from matching.
  const hasChooser = (file: string) => /<(Autocomplete|(Form)?Chooser|MultiSelect(Element)?)\b/.test(readFileSync(`src/${file}`, "utf8"));
  const found = files.filter((file) => hasChooser(file) && !excused.some((start) => file.startsWith(start)));
  // Equality works both ways: a chooser without a row fails, and so does a row whose file is gone,
  // has no chooser any more or is excused.
  expect(found.toSorted()).toEqual([...singleChoices, ...multipleChoices].map(({ file }) => `${file}.tsx`).toSorted());
});
