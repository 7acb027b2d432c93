/*
 * Joins what the controllers, the cloud account, the device list and the rooms each say into
 * display rows. buildControllerRows maps the listed controllers first, then may append a row built
 * around the account's controllerId. Both kinds of row take their broker, room and account fields
 * from the same helpers and their sentence from getControllerRegistrationStatus. Nothing is kept
 * between calls, so a row is only as fresh as the sources passed in.
 */
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import type { DeviceFacts } from "~/services/devices/deviceDetails";
import type { AutomationAccount, AutomationAccountRecord } from "~/services/slices/automationAccounts.slice";
import type { AutomationControllerListItem } from "~/services/slices/automationControllers.slice";
import type { Room } from "~/services/slices/rooms.slice";
import { DeviceHealth, deviceHealthStep } from "~/ui/health/DeviceHealth";
import { isInviteExpired } from "../account/invitation";

/** What a controller says of itself. */
export type BrokerStatus =
  | "Offline"
  | "BrokerEmpty"
  | "BrokerError"
  | "BrokerRegistered"
  | "BrokerUnregistered"
  | "NoProject_BrokerRegistered"
  | "NoProject_BrokerUnregistered";

export type AutomationAccountStatus = "AccountEmpty" | "AccountError" | "AccountRegistered" | "AccountUnregistered";

export type InvitationStatus =
  "InvitationEmpty" | "InvitationSetupMode" | "InvitationPending" | "InvitationCompleted" | "InvitationExpired" | "InvitationError";

/**
 * How far the controller and the account agree. A controller registered without being the
 * account's has no CS mapping; a row that exists on the account's word has no broker controller.
 */
export type ControllerValidationState = "ValidState" | "InvalidControllerNoBrokerController" | "InvalidControllerNoCSBrokerMapping";

export type AutomationController = Omit<AutomationControllerListItem, "registered"> & {
  /** The account's word, and false on the row of any other controller. */
  registered: boolean;
  /** Never to be written to storage or a log. */
  temporaryUsername?: string;
  temporaryPassword?: string;
  brokerStatus: BrokerStatus;
  automationAccountStatus: AutomationAccountStatus;
  invitationStatus: InvitationStatus;
  controllerValidationState: ControllerValidationState;
  roomName: string;
  isConnected: boolean;
  deviceDetails?: DeviceListItem;
  statusInfo: string;
};

export type ControllerSources = {
  controllers?: AutomationControllerListItem[];
  account?: AutomationAccountRecord;
  hasAccountFailed?: boolean;
  devices?: DeviceListItem[];
  rooms?: Room[];
};

/**
 * Both checks are needed: a row without a roomId is named "Unknown room", not "Unassigned", so the
 * name alone would let it pass.
 */
export const isInRoom = ({ roomId, roomName }: AutomationController) => Boolean(roomId) && roomName !== "Unassigned";

export function getControllerRegistrationStatus(
  device: Pick<DeviceFacts, "connectionState" | "poe"> & { ocpState?: unknown } = {},
  isRegistered = false,
  isRegisteredOutside = false,
  { account, hasAccountFailed }: AutomationAccount & Pick<ControllerSources, "hasAccountFailed"> = {},
  brokerStatus?: BrokerStatus,
): string {
  const health = deviceHealthStep({ connectionState: device.connectionState, ocpState: device.ocpState, poeStatus: device.poe?.notifyPoe });
  // The first match wins, so the order ranks the messages. The two broker checks work only for a
  // caller that passes brokerStatus. The mapped rows leave it out, which is why a listed
  // controller that is down reads "Controller is offline" instead.
  if (brokerStatus === "BrokerEmpty" || brokerStatus === "Offline") return "No communication with controller";
  // Reached by the appended row when the listed record has neither a project nor a registration
  // but the account claims one.
  if (brokerStatus === "NoProject_BrokerUnregistered" && isRegistered) return "Project is in invalid state";
  if (health === DeviceHealth.Critical) return "Controller is offline";
  if (isRegisteredOutside) return "Controller registered, not via Velmora";
  if (!isRegistered) return "Controller unregistered";
  // With the account unread its invitation is unknown, so the sentence stops at the registration.
  if (hasAccountFailed) return "Controller registered";
  // Expiry goes before the stored status, which can still be PENDING when the expiry date has
  // passed.
  if (isInviteExpired(account)) return "Controller registered, invitation expired";
  return account?.inviteStatus === "COMPLETE" ? "Controller registered, handoff completed" : "Controller registered, handoff not completed";
}

/** Its project was registered with the brand's own programming tool. Without the account's word nobody can tell. */
export function isRegisteredOutside(deviceId: string | undefined, sources: ControllerSources): boolean {
  const { controllers = [], account, hasAccountFailed } = sources;
  // With no account to compare, each registered project would pass the test below, so a failed
  // read must answer false here.
  if (hasAccountFailed || deviceId === account?.controllerId) return false;
  return controllers.some((one) => one.deviceId === deviceId && one.hasProject && one.registered);
}

function brokerStatusOf(record?: AutomationControllerListItem, device?: DeviceListItem): BrokerStatus {
  if (!record) return "BrokerEmpty";
  // The connection is judged before the record's flags: a device that is disconnected or missing
  // from the list gives "Offline" even where the record is registered.
  if (!device?.connected) return "Offline";
  if (record.hasProject) return record.registered ? "BrokerRegistered" : "BrokerUnregistered";
  return record.registered ? "NoProject_BrokerRegistered" : "NoProject_BrokerUnregistered";
}

const invitationStatuses: Record<string, InvitationStatus | undefined> = {
  NOT_SENT: "InvitationSetupMode",
  PENDING: "InvitationPending",
  COMPLETE: "InvitationCompleted",
  EXPIRED: "InvitationExpired",
};

function getInvitationStatus(account: AutomationAccountRecord | undefined, hasFailed: boolean): InvitationStatus {
  // A missing or empty inviteStatus counts as NOT_SENT, also when there is no account. A status
  // outside the table gives "InvitationEmpty".
  return hasFailed ? "InvitationError" : (invitationStatuses[account?.inviteStatus || "NOT_SENT"] ?? "InvitationEmpty");
}

/**
 * For a controller that isn't the account's the caller passes undefined, which makes registered
 * false and leaves the credentials out. The failure flag is applied all the same, so an unread
 * account shows as an error on each row.
 */
function accountFields(account: AutomationAccountRecord | undefined, hasFailed: boolean) {
  const registered = Boolean(account?.hasRegisteredController);
  const status: AutomationAccountStatus = registered ? "AccountRegistered" : "AccountUnregistered";
  return {
    registered,
    temporaryUsername: account?.email,
    temporaryPassword: account?.password,
    automationAccountStatus: hasFailed ? "AccountError" : status,
    invitationStatus: getInvitationStatus(account, hasFailed),
  } satisfies Partial<AutomationController>;
}

/**
 * One row for each controller, and one more where the account names a controller that has no project or is not listed.
 * Two rows can therefore share a `deviceId`.
 */
export function buildControllerRows(sources: ControllerSources): AutomationController[] {
  const { controllers = [], account, hasAccountFailed = false, devices = [], rooms = [] } = sources;
  const deviceOf = (deviceId: string) => devices.find((device) => device.deviceId === deviceId);

  // Without a known device isConnected is true, although brokerStatus is then "Offline" or
  // "BrokerEmpty". Code that stops on isConnected being false therefore lets such a row through.
  const commonFields = (record: AutomationControllerListItem | undefined, device: DeviceListItem | undefined, roomId?: string) => ({
    brokerStatus: brokerStatusOf(record, device),
    roomId,
    roomName: rooms.find(({ id }) => id === roomId)?.name ?? "Unknown room",
    isConnected: device ? Boolean(device.connected) : true,
    deviceDetails: device,
    directorStatus: record?.directorStatus ?? "",
    isZoneConfig: record?.isZoneConfig ?? false,
  });

  const rows = controllers.map((record): AutomationController => {
    const device = deviceOf(record.deviceId);
    const ownAccount = record.deviceId === account?.controllerId ? account : undefined;
    // The account outranks the controller's own flag: a record with registered true whose account
    // has hasRegisteredController false reads "Controller unregistered".
    const isRegistered = ownAccount ? ownAccount.hasRegisteredController : record.registered;
    // Later spreads win. accountFields replaces the record's registered with the account's word,
    // so the controller's own flag has to be read from record, as the validation state does.
    return {
      ...record,
      ...commonFields(record, device, record.roomId),
      ...accountFields(ownAccount, hasAccountFailed),
      controllerValidationState: record.registered && !ownAccount ? "InvalidControllerNoCSBrokerMapping" : "ValidState",
      statusInfo: getControllerRegistrationStatus(device, isRegistered, isRegisteredOutside(record.deviceId, sources), {
        account: ownAccount,
        hasAccountFailed,
      }),
    };
  });

  const record = controllers.find(({ deviceId }) => deviceId === account?.controllerId);
  // If the account names "a" and "a" is listed with a project, the mapped rows are the whole
  // answer. If it names "unlisted", record is undefined and a second row follows.
  if (!account?.controllerId || record?.hasProject) return rows;

  const device = deviceOf(account.controllerId);
  const fields = commonFields(record, device, device?.roomId);
  // hasProject is true on the account's word, even where the listed record says false; the
  // validation state marks that difference. The name and the room can come only from the device,
  // since the account has neither to give here.
  return rows.concat({
    deviceId: account.controllerId,
    name: device?.name ?? "",
    hasProject: true,
    projectType: account.projectType,
    ...fields,
    ...accountFields(account, hasAccountFailed),
    controllerValidationState: "InvalidControllerNoBrokerController",
    statusInfo: getControllerRegistrationStatus(device, account.hasRegisteredController, false, { account }, fields.brokerStatus),
  });
}
