/** Each is drawn by the default export of the file `<key>.dialog.tsx`, wherever that lies. */
export const registryKeys = [
  "deleteCustomer",
  "deleteLocation",
  "takeoverDialog",
  "deleteUserManageAccessDialog",
  "cancelInviteManageAccessDialog",
  "editPermissionsManageAccessDialog",
  "systemHandoffDialog",
  "requestAccessDialog",
  "backupConfirmationDialog",
  "rawHTMLDialog",
  "verifyLocationDialog",
  "acceptNewCustomerDialog",
  "denyNewCustomerDialog",
  "requestCustomerDataDialog",
  "plainInfoDialog",
  "unclaimedControllerDialog",
  "osUpdateDialog",
  "onsiteTakeoverDialog",
  "controllerClaimedDialog",
  "multipleProjectsLocationDialog",
  "transferDevicesDialog",
  "accountAssociationDialog",
  "addDevicesToLocationDialog",
] as const;

export type DialogKey = "default" | (typeof registryKeys)[number];

export type DialogState = readonly [isOpen: boolean, key: DialogKey];

/** What every dialog of the registry receives, beside the further props given to its host. */
export type RegistryDialogProps<Row = string> = { selectedRows: Row[]; closeDialog: () => void };
