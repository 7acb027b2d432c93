/*
 * Checks the project rules as plain functions, without rendering. Each case is a Site, a set of
 * overrides that sources lays over one healthy registered project, so it names only what departs
 * from that. The first table compares three rules on the same input, the second group reads the
 * rows, and the last table builds rows with buildControllerRows and asks unavailableReason about
 * one. A change to row building can therefore fail the action cases too.
 */
import { describe, expect, it } from "vitest";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import type { AutomationAccountRecord } from "~/services/slices/automationAccounts.slice";
import type { AutomationControllerListItem } from "~/services/slices/automationControllers.slice";
import { buildControllerRows } from "./controllerRows";
import { type AutomationProjectAction, type ProjectSituation, unavailableReason } from "./projectActions";
import { countProjects, isReadyForHandoff, registrationsDiffer } from "./projectStatus";

type Site = {
  controller?: Partial<AutomationControllerListItem>;
  account?: Partial<AutomationAccountRecord>;
  device?: Partial<DeviceListItem>;
};

/** A registered, connected project, but for what the case changes. */
function sources({ controller, account, device }: Site) {
  // The overrides come last in each spread, so an explicit undefined wins over the default. That
  // is how a case can take the controllerId away from the account.
  return {
    controllers: [{ deviceId: "a", name: "A", hasProject: true, registered: true, projectType: "KT", ...controller }],
    account: { locationId: "l", controllerId: "a", hasRegisteredController: true, projectType: "KT", password: "secret", ...account },
    devices: [{ deviceId: "a", name: "A", connected: true, connectionState: "STATE1", ...device } as DeviceListItem],
  };
}

/**
 * isConnected and brokerStatus follow connected, while the health step reads connectionState. Both
 * are changed so that the row's flag and its sentence agree.
 */
const offline: Site = { device: { connected: false, connectionState: "STATE4" } };
/**
 * Both sides deny the registration, so they don't differ; changing the controller alone, as the
 * third case below does, makes them differ.
 */
const unregistered: Site = { controller: { registered: false }, account: { hasRegisteredController: false } };
/**
 * The controller keeps its registered project while the account names no controller, which is the
 * condition isRegisteredOutside looks for.
 */
const registeredOutside: Site = { account: { controllerId: undefined, hasRegisteredController: false } };
/**
 * The account still names "a" as registered, so this site gives two rows with the same deviceId:
 * the listed one without a project and the appended one with it.
 */
const withoutProject: Site = { controller: { hasProject: false, registered: false } };
/**
 * The status stays PENDING and the past date alone makes the invitation expired, which tests that
 * expiry is asked first.
 */
const lapsed: Site = { account: { inviteStatus: "PENDING", inviteInfo: { approxExpiry: "2020-01-01T00:00:00Z" } } };

it.each<[Site, projects: number, differ: boolean, handoff: boolean]>([
  [{}, 1, false, true],
  [unregistered, 1, false, false],
  [{ controller: { registered: false } }, 1, true, false],
  [registeredOutside, 1, true, false],
  [withoutProject, 0, true, false],
  [{ account: { controllerId: "unlisted" } }, 2, true, false],
  [{ account: { projectType: "ORRIN", inviteStatus: "PENDING" } }, 1, true, false],
])("%j has %i projects; the registrations differ: %s; ready for the handoff: %s", (site, ...expected) => {
  const { controllers, account } = sources(site);
  // The results line up with the three expected columns. For "unlisted" the count is 2, one for
  // the project on "a" and one for the controller that only the account names, and more than one
  // project rules out the handoff. withoutProject counts 0 because the account's controller is
  // listed, yet differs because no controller has a project.
  expect([countProjects, registrationsDiffer, isReadyForHandoff].map((rule) => rule(controllers, account))).toEqual(expected);
});

describe("the rows", () => {
  // The texts follow the order of the rows, so a second text belongs to the appended row. For
  // withoutProject the listed row is registered on the account's word, while the appended one also
  // weighs a broker status with neither project nor registration.
  it.each<[Site, string[]]>([
    [{}, ["Controller registered, handoff not completed"]],
    [{ account: { inviteStatus: "COMPLETE" } }, ["Controller registered, handoff completed"]],
    [lapsed, ["Controller registered, invitation expired"]],
    [offline, ["Controller is offline"]],
    [unregistered, ["Controller unregistered"]],
    [registeredOutside, ["Controller registered, not via Velmora"]],
    [withoutProject, ["Controller registered, handoff not completed", "Project is in invalid state"]],
    [{ account: { controllerId: "unlisted" } }, ["Controller registered, not via Velmora", "No communication with controller"]],
  ])("of %j say %j", (site, texts) => expect(buildControllerRows(sources(site)).map(({ statusInfo }) => statusInfo)).toEqual(texts));

  it("don't guess what an unread account would say of a registration", () => {
    // Without hasAccountFailed the same input would read "Controller registered, not via Velmora",
    // as no account would claim the controller.
    const [row] = buildControllerRows({ ...sources({}), account: undefined, hasAccountFailed: true });
    expect(row).toMatchObject({ statusInfo: "Controller registered", automationAccountStatus: "AccountError" });
  });

  it("give the registration and the credentials to the account's controller only", () => {
    // Row "a" loses its own registered flag because the account names another controller. The
    // appended row has no device, hence the connected default and the unknown room.
    expect(buildControllerRows(sources({ account: { controllerId: "unlisted" } }))).toMatchObject([
      { registered: false, temporaryPassword: undefined, controllerValidationState: "InvalidControllerNoCSBrokerMapping" },
      { registered: true, temporaryPassword: "secret", hasProject: true, isConnected: true, roomName: "Unknown room" },
    ]);
  });
});

// biome-ignore format: one case a line
it.each<[AutomationProjectAction, Site, ProjectSituation, string]>([
  ["ClearProject", {}, {}, ""],
  ["ClearProject", offline, { isSharedIn: true }, "Unable to clear project in a shared location."],
  ["TerminalCommands", {}, { isSharedIn: true }, ""],
  ["AddController", {}, { dealerNotVerified: true, isLocked: true }, "Dealer is not Verified."],
  ["ProjectSettings", offline, { isLocked: true }, ""],
  ["BackupSchedule", offline, {}, "Controller is not connected."],
  ["BackupSchedule", registeredOutside, {}, "Controller is not registered"],
  ["ProjectSettings", registeredOutside, {}, "This project should be managed via portal.keystead.invalid."],
  ["ClearProject", registeredOutside, {}, "The controller is registered via Loomwright and can not be cleared via Velmora."],
  ["ClearProject", lapsed, {}, "Customer handoff started. To clear the project, you must first cancel the expired handoff."],
  ["ClearProject", { account: { inviteStatus: "PENDING" } }, {}, "Customer handoff started. To clear the project, you must first cancel the pending handoff."],
  ["ClearProject", { account: { inviteStatus: "COMPLETE" } }, { isLocked: true }, "The project was handed off to a customer. Unregistration must be done, then the project can be cleared."],
  ["ControllerLogs", {}, { neededUpdateStatus: "WAITING", isLocked: true }, "Automation controller update is in queue"],
  ["AddController", {}, { isLocked: true, isError: true }, "The project is locked."],
  ["AddController", offline, { isError: true }, "Controllers data cannot be retrieved from the server. Please try again later."],
  ["ProjectSettings", withoutProject, {}, ""],
  ["ProjectSettings", { ...withoutProject, account: { hasRegisteredController: false } }, {}, "Project is in invalid state."],
  ["ControllerLogs", withoutProject, {}, "Project is in invalid state."],
  ["BackupSchedule", registeredOutside, { hasAccountFailed: true }, "Controllers data cannot be retrieved from the server. Please try again later."],
  ["ProjectSettings", registeredOutside, { hasAccountFailed: true, isManagedElsewhere: true }, "This system is being managed by another Professional Integrator."],
  ["ClearProject", withoutProject, {}, "Project is in invalid state."],
])("%s on %j in %j: '%s'", (action, site, situation, reason) => {
  // Taking the first row with a project matters for withoutProject: it skips the listed row and
  // picks the appended one, so clearing reports an invalid state and not a missing project.
  const row = buildControllerRows(sources(site)).find(({ hasProject }) => hasProject);
  // The rules get the same controllers and account that the row was built from, and the case's
  // situation is laid over them.
  expect(unavailableReason(action, row, { ...sources(site), ...situation })).toBe(reason);
});
