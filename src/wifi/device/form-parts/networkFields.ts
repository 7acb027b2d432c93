import type { RadioChoice } from "../radios";

/** What the forms of a device's own networks submit. A field that is not shown has no value; those of a security mode end in that mode. */
export type NetworkFields = {
  ssidName: string;
  securityMode: string;
  radioOptions?: RadioChoice;
  enabled?: boolean;
  broadcastToggle?: boolean;
  fastRoamingToggle?: boolean;
  clientIsolationToggle?: boolean;
  wifi6Toggle?: boolean;
  ofdmToggle?: boolean;
  [ofMode: `${string}_${string}`]: string | boolean | undefined;
};

export type NetworkToggle = "status" | "broadcast" | "fastRoaming" | "clientIsolation" | "wifi6" | "ofdm";

export const toggleField = (toggle: NetworkToggle) => (toggle === "status" ? "enabled" : (`${toggle}Toggle` as const));

export type RadiusServer = { server?: string; port?: number | string; secret?: string };
export type AccountingServer = RadiusServer & { isOn: boolean; interval?: number };
export type DhcpRange = { gateway?: string; subnet?: string; start?: string; end?: string };

/** A network's security as it was read, whichever way its device spells it. */
export type StoredSecurity = { mode: string; passphrase?: string; radius?: RadiusServer; accounting?: AccountingServer; dhcp?: DhcpRange };

/** What the form of an existing network starts from. */
export type StoredNetwork = { name?: string; toggles: Partial<Record<NetworkToggle, boolean>>; security: StoredSecurity };

/** Without the toggles that still stand as the form showed them: of these the record keeps what it says, also where it says nothing. */
export function withMovedToggles(values: NetworkFields, { toggles }: StoredNetwork): NetworkFields {
  const names = Object.keys(toggles) as NetworkToggle[];
  const unmoved = names.filter((toggle) => values[toggleField(toggle)] === Boolean(toggles[toggle]));
  return { ...values, ...Object.fromEntries(unmoved.map((toggle) => [toggleField(toggle), undefined])) };
}

/** The fields of the chosen mode. What was not shown is absent. */
export function chosenSecurity(values: NetworkFields) {
  const mode = values.securityMode;
  const text = (field: string) => values[`${field}_${mode}`] as string | undefined;
  // A number field also takes "1e3".
  const whole = (field: string) => Math.trunc(Number(text(field)));
  const isShown = (field: string) => text(field) !== undefined;
  const serverOf = (kind: string) => ({ server: text(`${kind}Server`), port: whole(`${kind}Port`), secret: text(`${kind}Secret`) });

  return {
    mode,
    passphrase: text("passphrase"),
    radius: isShown("radiusServer") ? serverOf("radius") : undefined,
    isAccountingShown: isShown("accountingServerToggle"),
    accounting: isShown("accountingServer") ? { ...serverOf("accounting"), interval: whole("accountingInterval") } : undefined,
    dhcp: { gateway: text("gatewayIP"), subnet: text("subnetMask"), start: text("startingIP"), end: text("endingIP") },
  };
}
