import type { SecurityOption } from "../site/AccessPointMetadata";

/** A controller takes no RADIUS server, so it has no enterprise modes. */
export const ORB_SECURITY_MODES: SecurityOption[] = [
  { requestValue: "wpa23-mixed", displayName: "WPA2/WPA3-Mixed", isPasswordRequired: true, hasRadiusServer: false },
  { requestValue: "wpa3", displayName: "WPA3-SAE", isPasswordRequired: true, hasRadiusServer: false },
  { requestValue: "wpa2", displayName: "WPA2-PSK", isPasswordRequired: true, hasRadiusServer: false },
  { requestValue: "owe", displayName: "OWE", isPasswordRequired: false, hasRadiusServer: false },
  { requestValue: "none", displayName: "Open", isPasswordRequired: false, hasRadiusServer: false },
];

/** A preferred mode if there is one; among equals one without a RADIUS server, then one with a passphrase. */
export function pickDefaultSecurityMode(options: SecurityOption[], preferredValues: string[]): SecurityOption | undefined {
  const isPreferred = ({ requestValue }: SecurityOption) => preferredValues.includes(requestValue);
  const position = (option: SecurityOption) => (isPreferred(option) ? preferredValues.indexOf(option.requestValue) : 999);
  const sorted = options.toSorted(
    (a, b) =>
      Number(Boolean(a.hasRadiusServer)) - Number(Boolean(b.hasRadiusServer)) ||
      Number(!a.isPasswordRequired) - Number(!b.isPasswordRequired) ||
      position(a) - position(b) ||
      a.requestValue.localeCompare(b.requestValue),
  );
  return sorted.find(isPreferred) ?? sorted.at(0);
}
