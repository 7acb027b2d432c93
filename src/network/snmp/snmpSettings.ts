/*
 * Translates between the SNMP properties a device stores and the flat values of the form. Reading
 * goes through `storedSnmpValues` and then `initialSnmpValues`, which adds defaults; writing goes
 * through `snmpEntries`. Both directions share `propertyNames`.
 */
import type { PersistedProtocolProperty } from "~/services/slices/protocolData.slice";

const defaults = {
  version: "",
  communityRead: "public",
  communityReadWrite: "private",
  username: "",
  authenticationType: "None",
  password: "",
  encryptionType: "None",
  encryptionKey: "",
};

export type SnmpFormValues = typeof defaults;
type Field = keyof SnmpFormValues;

const propertyNames: Record<Field, string> = {
  version: "Version",
  communityRead: "Community",
  communityReadWrite: "Communityreadwrite",
  username: "Username",
  authenticationType: "AuthenticationType",
  password: "Password",
  encryptionType: "EncryptionType",
  encryptionKey: "EncryptionKey",
};

const COMMUNITY_FIELDS: Field[] = ["communityRead", "communityReadWrite", "version"];
const V3_FIELDS: Field[] = ["authenticationType", "encryptionKey", "encryptionType", "password", "username", "version"];

/** Only what the device stores. */
export function storedSnmpValues(persistData: PersistedProtocolProperty[] | undefined) {
  const stored: Partial<SnmpFormValues> = {};
  for (const { protocol, property, value } of persistData ?? []) {
    // Property names are matched without regard to case, so "community" and "Community" fill the
    // same field.
    const field = [...COMMUNITY_FIELDS, ...V3_FIELDS].find((name) => propertyNames[name].toLowerCase() === property?.toLowerCase());
    // Numbers become strings and null becomes "". If a property occurs twice, the later one wins.
    if (protocol === "SNMP" && field) stored[field] = String(value ?? "");
  }
  return stored;
}

export function initialSnmpValues(stored: Partial<SnmpFormValues>): SnmpFormValues {
  // Looks at the stored values, not the defaults, since the default community "public" would make
  // every blank device version 1.
  const inferredVersion = stored.username ? "3" : stored.communityRead ? "1" : "";
  return { ...defaults, ...stored, version: stored.version || inferredVersion };
}

export function snmpEntries(values: SnmpFormValues): PersistedProtocolProperty[] {
  // Fields of the other version are left out: "2" gives the two communities and the version.
  const fields = values.version === "3" ? V3_FIELDS : COMMUNITY_FIELDS;
  return fields.map((field) => ({ protocol: "SNMP", property: propertyNames[field], value: values[field] ?? "" }));
}
