/*
 * Checks that a question asked before something is deleted, revoked or rebooted says what it is
 * about. Each entry of `rows` opens a page of the app, presses its way to the question and looks
 * for the target's names in the dialog. The last test scans the sources for such questions and
 * fails for those with neither a row nor an entry in `excused`. A new question whose title names
 * nothing therefore needs one of the two.
 */
import { readdirSync, readFileSync } from "node:fs";
import { screen, waitFor, within } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { expect, it } from "vitest";
import type { FlagTable } from "~service/outside/flags";
import { setFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { service } from "~test/service";

/** What is pressed, by its label or text, and the text of the row in which it stands. */
type Step = string | [name: string, row: string];

/**
 * `file` does two jobs: it names the test, and the scan at the end matches it as the beginning of
 * a path, which is why it has no extension.
 */
type Row = {
  /** Where the question stands, below `src`. */
  file: string;
  path: string;
  as?: string;
  phone?: boolean;
  flags?: Partial<FlagTable>;
  /**
   * Run in order, each on what the previous one left on the screen. A function stands in where a
   * single press isn't enough, as in a search.
   */
  steps: (Step | ((user: UserEvent) => Promise<void>))[];
  /** What tells the target from the others on the page. */
  names: string[];
};

/**
 * `text` is a function so that it is read when the step runs, not when the table is built at load
 * time. `macOf` needs that, as it looks into the service's data.
 */
const searchFor = (by: string, text: () => string) => async (user: UserEvent) => {
  await user.click(await screen.findByRole("combobox", { name: /Search By/ }));
  await user.click(screen.getByRole("option", { name: by }));
  await user.type(screen.getByLabelText(/Search Value/), `${text()}{Enter}`);
};
/**
 * An unknown id gives an empty string, so the search would be sent with nothing typed and the next
 * step would have to fail.
 */
const macOf = (deviceId: string) => service.world.devices.get(deviceId)?.macAddress ?? "";

const BOATHOUSE = "/customers/harbour/boathouse/devices";
/**
 * Two rows share the path "/account/groups"; this flag decides which of the two lists they meet
 * there.
 */
const older = { uiNewAccountSection: false };

const rows: Row[] = [
  {
    file: "device-page/header/reboot/sendReboot",
    path: BOATHOUSE,
    steps: [["actions_more", "Winch power"], "Reboot Device"],
    names: ["Winch power", "Boathouse", "Harbour Marina"],
  },
  {
    file: "devices/list/bulk-actions/DeleteDevicesDialog",
    path: BOATHOUSE,
    steps: [["actions_more", "Winch power"], "Delete Device"],
    names: ["Winch power"],
  },
  {
    file: "account/groups/list/GroupsTableV2",
    path: "/account/groups",
    steps: [["More", "Technicians"], "Delete Group"],
    names: ["Technicians"],
  },
  {
    file: "account/groups/older/LegacyGroupsList",
    path: "/account/groups",
    flags: older,
    steps: ["Remove Technicians"],
    names: ["Technicians"],
  },
  { file: "account/users/RemoveUserDialog", path: "/account/users", flags: older, steps: ["Delete Nils Aalto"], names: ["Nils Aalto"] },
  {
    file: "account/users/OpsUsersList",
    path: "/ops/account/users",
    as: "ops",
    steps: [["actions_more", "Theo Marsh"], "Delete"],
    names: ["Theo Marsh"],
  },
  {
    file: "ops/search/DealerResultRow",
    path: "/ops/search",
    as: "ops",
    steps: [searchFor("D-Code", () => "D20918"), "Delete Northlight Systems"],
    names: ["Northlight Systems", "D20918"],
  },
  {
    file: "ops/search/DeviceResultRow",
    path: "/ops/search",
    as: "ops",
    steps: [searchFor("MAC Address", () => macOf("offline-switch")), "Delete device"],
    names: ["Dock switch", "Boathouse"],
  },
  {
    file: "customers/deletion/DeleteItemForm",
    path: "/customers/seven/seven-3/linked-resources",
    steps: ["More Actions", "Delete Location"],
    names: ["Practice 3", "Seven Oaks Dental"],
  },
  { file: "customers/pending/PendingCustomersGrid", path: "/customers", steps: ["Deny Nora Whitlock"], names: ["Nora Whitlock"] },
  {
    file: "client-services/access/customer/DeleteEndUserDialog",
    path: "/customers/wrenfield/users",
    phone: true,
    steps: [["More", "groom@customers.example"], "Delete User"],
    names: ["groom@customers.example", "Farmhouse"],
  },
  {
    file: "client-services/access/location/deleteUserManageAccessDialog.dialog",
    path: "/customers/wrenfield/wren-house/project-settings/manage-access",
    steps: [["More", "groom@customers.example"], "Delete User"],
    names: ["groom@customers.example"],
  },
  {
    file: "locations/linked-resources/LinkedResourcesGrid",
    path: "/customers/harbour/pier-7/linked-resources",
    steps: [["Delete", "Wiring plan"]],
    names: ["Wiring plan"],
  },
  {
    file: "lighting/dialogs/removalDialogs",
    path: "/customers/winterbourne/orangery/group/401",
    steps: [["More", "Chandelier south"], "Delete"],
    names: ["Chandelier south"],
  },
  {
    file: "automation/showroom/useRevokeInviteAction",
    path: "/account/account-management",
    steps: [["More", "DEMO-7305"], "Revoke Subscription"],
    names: ["DEMO-7305"],
  },
  {
    file: "av/info/WIDGET_CASTLINE_INFO",
    path: "/customers/stadium/sports-bar/device/sports-bar-controller/details",
    steps: ["Reboot Booth TV"],
    names: ["Booth TV"],
  },
  {
    file: "wifi/networks/list/useNetworksList",
    path: "/customers/seaview/hotel/settings/wifi-management/networks",
    steps: [["Delete", "Seaview Guests"]],
    names: ["Seaview Guests"],
  },
  {
    file: "wifi/bridges/WirelessBridgePage",
    path: "/customers/seaview/chalet/settings/wireless-bridge-mode",
    steps: ["More actions", "Delete Bridge"],
    names: ["Bridged to "],
  },
];

async function press(user: UserEvent, step: Step) {
  // A plain "Delete Group" becomes a list of one and leaves `row` undefined, while the pair
  // "More", "Technicians" is flattened into its two parts.
  const [name, row] = [step].flat();
  // Whatever throws in here is tried again, so a row still loading or a button still disabled is
  // waited for.
  const control = await waitFor(() => {
    // Takes the first element with the row's text and climbs to the nearest grid or table row.
    // When there is none around it, the whole page is searched.
    const line = row ? screen.getAllByText(row)[0].closest<HTMLElement>("[data-id], tr") : document.body;
    const place = within(line ?? document.body);
    // The last match wins, with labels counted after texts. A menu rendered at the end of the page
    // is thus preferred to the same words earlier on. Without a match this is undefined, which
    // fails the check below and leads to another try.
    const found = [...place.queryAllByText(name), ...place.queryAllByLabelText(name)].at(-1);
    expect(found).toBeEnabled();
    // `toBeEnabled` looks at the native attribute, but a disabled menu entry is marked with
    // `aria-disabled`, maybe on an ancestor of the text found.
    expect(found?.closest("[aria-disabled=true]")).toBeNull();
    return found as HTMLElement;
  });
  await user.click(control);
}

/**
 * The value of an input isn't part of `textContent`, so a name shown in a field would be missed
 * without adding it.
 */
const shownIn = (dialog: HTMLElement) => [dialog.textContent, ...[...dialog.querySelectorAll("input")].map(({ value }) => value)].join(" ");

it.each(rows)("$file names its target", async ({ path, as, phone, flags = {}, steps, names }) => {
  setFlags(flags);
  const { user } = openApp(path, { as, phone });
  for (const step of steps) await (typeof step === "function" ? step(user) : press(user, step));
  // The last dialog on the page is taken, in case the question was opened from within another one.
  for (const name of names) await waitFor(() => expect(shownIn(screen.getAllByRole("dialog").at(-1) as HTMLElement)).toContain(name));
});

/** The page behind the question shows only what goes, or the question lists it. */
const excused = [
  "account/groups/older/AddEditGroup",
  "account/logo/",
  "account/user-editor/useUserChanges",
  "app/style-guide/",
  "audio/messages/",
  "automation/backups/RestoreProjectFromBackupCard",
  "automation/partner-link/RemoveDealerMappingDialog",
  "automation/project/ClearProjectDialog",
  "automation/registration/UnregisterDialog",
  "automation/rooms/details/DeleteRoomButton",
  "automation/set-up/older/useSetupAttempt",
  "av/system/CastlineControllerHeader",
  "av/video-walls/VideoWallForm",
  "cameras/sd-card/",
  "client-services/access/older/EndUserAppUserPage",
  "customers/pending/denyNewCustomerDialog.dialog",
  "device-page/factory-reset/",
  "device-page/header/deletion/",
  "devices/claim/TransferHereButton",
  "ops/subscriptions/SubscriptionRowActions",
  "power/schedules/older/ScheduleSettingsForm",
  "user-settings/known-devices/",
];

it("has a row for every question before a deletion or reboot whose title names nothing", () => {
  const deed = "(?:Confirm )?(?:Delete|Remove|Reboot|Revoke|Unregister|Merge|Deny|Format|Cancel subscription|Factory)\\b";
  // Covers a title given as a property, as an attribute, as the content of `DialogTitle`, or as
  // `title` on a component with "Dialog" or "Delete" in its name.
  const title = "titleContent: |modalTitle=|<DialogTitle[^>]*>|<\\w*(?:Dialog|Delete)\\w*\\b[^>]*?\\btitle=";
  // The title must run from the deed to its closing quote or tag without an inserted value.
  // "Delete Group?" matches, whereas a template such as `Delete ${name}?` stops at the dollar sign
  // and is passed over, since it names its target. The two components at the end match whatever
  // their title.
  const question = new RegExp(`(?:${title})["\`{]*${deed}[^\`"{$<]*["\`<]|<(?:RemoveConfirmationDialog|DeleteItemPrompt)\\b`);
  // The paths come out relative to `src`, just as `file` is written. The lookbehind drops the
  // tests, this one included.
  const files = readdirSync("src", { recursive: true, encoding: "utf8" }).filter((file) => /(?<!\.test)\.tsx?$/.test(file));
  const found = files.filter((file) => question.test(readFileSync(`src/${file}`, "utf8")));
  const known = [...rows.map(({ file }) => file), ...excused];
  // Comparing by beginnings lets an entry that ends in a slash excuse a whole folder. What remains
  // is compared as a list, so a failure prints the paths.
  expect(found.filter((file) => !known.some((start) => file.startsWith(start)))).toEqual([]);
});
