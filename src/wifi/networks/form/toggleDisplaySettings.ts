/*
 * Decides which switches and fields the network form shows and which of them are locked. It
 * derives everything from the current form values, the devices that will carry the network, the
 * security requirements and a few offers passed in by the caller. Nothing is stored, so the result
 * has to be rebuilt whenever one of those inputs changes.
 */
import { isAx7Family, isAxFamily, isBrevikFamily, WirelessFamily } from "../../site/WirelessFamily";
import type { SecurityRequirements } from "../securityOptions";
import type { NetworkTemplateFormValues } from "./NetworkTemplateFormValues";
import type { NetworkDevice } from "./networkDevices";

export type ToggleDisplaySettings = ReturnType<typeof buildToggleDisplaySettings>;

type Sources = {
  values: NetworkTemplateFormValues;
  carriers: NetworkDevice[];
  securityRequirements: SecurityRequirements;
  isGuestNetwork: boolean;
  isWifi6Forced: boolean;
  offersMlo: boolean;
  offersSharing: boolean;
};

/**
 * A mixed family qualifies only through its devices: one Wi-Fi 7 carrier is enough, and an empty
 * `carriers` list gives false. The AX7 family qualifies whatever the carriers are.
 */
export function supportsMlo(family: string, carriers: NetworkDevice[]) {
  const hasWifi7Device = carriers.some(({ metadata }) => metadata.wireless?.wifi7);
  return family === WirelessFamily.AX7 || (family === WirelessFamily.AXMIXED && hasWifi7Device);
}

export function buildToggleDisplaySettings({ values, carriers, securityRequirements, isGuestNetwork, ...offers }: Sources) {
  const { deviceFamily, radio } = values;
  const isOrb = deviceFamily === WirelessFamily.ORB;
  const supportsWifi6 = isOrb || isAxFamily(deviceFamily);

  // Band rules follow the number of chosen bands. In a family that `isAxFamily` accepts,
  // `["2.4GHz"]` shows the OFDM switch but hides band steering, which needs two bands; adding a
  // second band shows both.
  return {
    deviceFamily,
    showSsidToggle: !(isGuestNetwork && isBrevikFamily(deviceFamily)),
    showFastRoamingToggle: supportsWifi6 && (securityRequirements.isPasswordRequired || securityRequirements.hasRadiusServer),
    showMloToggle: offers.offersMlo && !isGuestNetwork && supportsMlo(deviceFamily, carriers),
    disableMloToggle: isAx7Family(deviceFamily) && radio.length === 1,
    showNeighborReportToggle: isOrb,
    showVlanField: values.isVlanEnabled,
    showBandSteeringToggle: !isOrb && supportsWifi6 && radio.length >= 2,
    disableBandSteeringToggle: Boolean(values.isMloEnabled),
    showClientIsolationToggle: true,
    showWifi6Toggle: supportsWifi6,
    disableWiFi6Toggle: offers.isWifi6Forced,
    showOfdmToggle: supportsWifi6 && radio.includes("2.4GHz"),
    showKTShareToggle: offers.offersSharing,
  };
}
