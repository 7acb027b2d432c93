/*
 * Translates the service's action types into what the application does with them. One table gives
 * each known type a kind, which selects a dialog, and a health state for the account. The types
 * come from the service as plain strings, so lookups go through meaningOf, which also answers for
 * a missing or unlisted type. A caller goes from type to kind and then through dialogKeyOfKind to
 * the key that opens the dialog.
 */
import type { DialogKey } from "~/ui/dialogs/registry/DialogKey";
import type { RequiredAction } from "./requiredActions.slice";

/**
 * as const keeps the values literal, so the type of the same name is the union of these strings
 * and not just string.
 */
export const RequiredActionDialogKind = {
  PLAIN_INFO: "plain-info",
  OS_UPDATE_LOOMWRIGHT: "os-update-loomwright",
  OS_UPDATE_VELMORA: "os-update-velmora",
  CONTROLLER_CLAIMED: "controller-claimed",
  MULTIPLE_PROJECTS: "multiple-projects",
  UNCLAIMED_UNMAPPED: "unclaimed-unmapped",
  UNCLAIMED_MAPPED: "unclaimed-mapped",
  TAKEOVER: "takeover",
  TRANSFER_DEVICE: "transfer-device",
  ACCOUNT_ASSOCIATION: "account-association",
} as const;
export type RequiredActionDialogKind = (typeof RequiredActionDialogKind)[keyof typeof RequiredActionDialogKind];

export const AccountHealthState = {
  HEALTHY: "healthy",
  WARNING_UPDATE: "warning-update",
  WARNING_INCOMPATIBLE: "warning-incompatible",
  WARNING_UNMAPPED: "warning-unmapped",
  DISABLED: "disabled",
} as const;
export type AccountHealthState = (typeof AccountHealthState)[keyof typeof AccountHealthState];

type Meaning = { kind: RequiredActionDialogKind; health: AccountHealthState };

/**
 * satisfies checks each row but keeps the exact keys, from which RequiredActionType is derived. A
 * new row therefore extends that union by itself.
 */
const meanings = {
  CONTROLLER_UPGRADE_THROUGH_LOOMWRIGHT: { kind: "os-update-loomwright", health: "warning-update" },
  CONTROLLER_UPGRADE_THROUGH_VELMORA: { kind: "os-update-velmora", health: "warning-update" },
  CONTROLLER_INCOMPATIBLE_HARDWARE: { kind: "plain-info", health: "warning-incompatible" },
  CONTROLLER_OFFLINE: { kind: "plain-info", health: "warning-incompatible" },
  REGISTER_TO_ACCOUNT_IN_LOCATION_NEW: { kind: "unclaimed-unmapped", health: "warning-unmapped" },
  REGISTER_TO_ACCOUNT_IN_LOCATION_EXISTING: { kind: "unclaimed-mapped", health: "warning-unmapped" },
  CLAIM_CONTROLLER_TO_LOCATION_NEW: { kind: "unclaimed-unmapped", health: "warning-unmapped" },
  CLAIM_CONTROLLER_TO_LOCATION_EXISTING: { kind: "unclaimed-mapped", health: "warning-unmapped" },
  LINK_ACCOUNT_TO_LOCATION: { kind: "controller-claimed", health: "warning-unmapped" },
  TAKEOVER: { kind: "takeover", health: "warning-unmapped" },
  TAKEOVER_OR_DEALER_OF_RECORD_CHANGE: { kind: "takeover", health: "warning-unmapped" },
  PARTNER_NEED_CERTIFICATION: { kind: "plain-info", health: "warning-unmapped" },
  UNKNOWN: { kind: "plain-info", health: "warning-unmapped" },
  REDUCE_NUMBER_OF_DIRECTORS: { kind: "multiple-projects", health: "warning-unmapped" },
  TRANSFER_CONTROLLER_TO_LOCATION: { kind: "transfer-device", health: "warning-unmapped" },
  LINK_LOCATION_TO_ACCOUNT: { kind: "account-association", health: "healthy" },
  DEALER_OF_RECORD_CHANGE: { kind: "account-association", health: "healthy" },
} satisfies Record<string, Meaning>;

export type RequiredActionType = keyof typeof meanings;

/**
 * Object.hasOwn keeps inherited names out: without it "constructor" would find a function and its
 * kind would be undefined. A missing type becomes "", which is no key either, and gets the plain
 * dialog and a healthy state. The listed type UNKNOWN differs from an unlisted one: it counts as
 * unmapped.
 */
const meaningOf = (type = ""): Meaning =>
  Object.hasOwn(meanings, type) ? meanings[type as RequiredActionType] : { kind: "plain-info", health: "healthy" };

export const getRequiredActionDialogKind = (type?: string) => meaningOf(type).kind;

/**
 * The location is checked first: without one the account is unmapped whatever its action says.
 * With a location and no action it is healthy.
 */
export function getAccountHealth({ requiredAction, locationId }: { requiredAction?: RequiredAction; locationId?: string }) {
  return locationId ? meaningOf(requiredAction?.type).health : AccountHealthState.WARNING_UNMAPPED;
}

/**
 * The Record type demands an entry for each kind, so a new kind does not compile until it has a
 * dialog. Kinds that share a dialog are told apart inside it by the action's type.
 */
export const dialogKeyOfKind: Record<RequiredActionDialogKind, DialogKey> = {
  "plain-info": "plainInfoDialog",
  "os-update-loomwright": "osUpdateDialog",
  "os-update-velmora": "osUpdateDialog",
  "controller-claimed": "controllerClaimedDialog",
  "multiple-projects": "multipleProjectsLocationDialog",
  "unclaimed-unmapped": "unclaimedControllerDialog",
  "unclaimed-mapped": "unclaimedControllerDialog",
  takeover: "onsiteTakeoverDialog",
  "transfer-device": "transferDevicesDialog",
  "account-association": "accountAssociationDialog",
};

export type RequiredActionDialogProps = {
  /** A location's action follows its read, so it can vanish under the open dialog. */
  selectedResolutionAction?: RequiredAction;
  closeDialog(): void;
  /** These four come only from the accounts grid, whose route has no location. */
  projectType?: string;
  /**
   * When set, useResolution posts for this account and ignores the route's location.
   */
  externalAccountId?: string;
  customerId?: string;
  locationId?: string;
};
