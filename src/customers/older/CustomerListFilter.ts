import { filterPair } from "~/services/filters";

/** Two of the filters go by other names at the service. */
const sentFields = {
  isSharedIn: "isSharedIn",
  isSharedOut: "isSharedOut",
  hasFirmwareUpdates: "hasFirmwareUpdates",
  hasOfflineDevices: "hasOfflineDevice",
  licenseType: "isPro",
};

export type CustomerListFilter = "all" | keyof typeof sentFields;

/** The `filter` of a customer read. */
export const customerFilterText = (filter: CustomerListFilter) => (filter === "all" ? "" : filterPair(sentFields[filter], true));
