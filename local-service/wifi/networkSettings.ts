import type { GuestDhcpRange, RadiusSettings } from "~/wifi/networks/SsidDetails";
import type { BandKey } from "~/wifi/site/AccessPointMetadata";
import { isAxFamily, isBrevikFamily, type WirelessFamily } from "~/wifi/site/WirelessFamily";

/** A network in one shape for all families. `networkFormats.ts` has the shapes in which they speak of it. */
export type NetworkSettings = {
  name: string;
  enabled: boolean;
  encryption: string;
  bands: BandKey[];
  deviceIds: string[];
  password?: string;
  radius?: RadiusSettings;
  dhcp?: GuestDhcpRange;
  vlanId?: number;
  broadcast: boolean;
  isolated: boolean;
  /** Tarnel only. */
  mlo?: boolean;
  bandSteering?: boolean;
  fastRoaming?: boolean;
  ofdm?: boolean;
  wifi6?: boolean;
  /** Set on the access points themselves. A write must bring them back. */
  trafficShaping?: unknown;
  vlanTagged?: boolean;
  dns?: unknown;
  /** `LKLX` only: the profile in which it keeps `encryption` and `password`. */
  securityProfile?: { name: string; id: string };
};

/** What an import finds on a family's first access points. */
export function importedNetworkSettings(family: WirelessFamily, name: string, deviceIds: string[]): NetworkSettings {
  const isBrevik = isBrevikFamily(family);
  return {
    name,
    deviceIds,
    enabled: true,
    encryption: isBrevik ? "psk2" : "WPA2-PSK",
    password: `sample-${family.toLowerCase()}-key`,
    bands: ["band24", "band5"],
    broadcast: true,
    isolated: false,
    ...(!isBrevik && { mlo: false, bandSteering: false, fastRoaming: false, ofdm: false }),
    ...(isAxFamily(family) && { wifi6: true }),
    ...(family === "QVA" && { vlanTagged: false }),
    ...(family === "LKLX" && { securityProfile: { name: "default", id: "1" } }),
  };
}
