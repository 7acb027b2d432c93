/*
 * Joins the site's access points with their radio templates into the one shape that the screens
 * read. The device list leads: its order is kept, a device without a template stays with empty
 * settings, and a template without a device is dropped.
 */
import { buildRadioBandSettings } from "../access-points/radios/buildRadioBandSettings";
import { hasStagedSettings, type RadioTemplate } from "../access-points/radios/RadioTemplate";
import { getSsidLimitFlags } from "./ssidLimits";
import type { SiteAccessPoint, WirelessAccessPoint } from "./WirelessAccessPoint";
import { WirelessFamily } from "./WirelessFamily";

type Sources = {
  devices: SiteAccessPoint[];
  radioItems: RadioTemplate[];
  /** Tarnel's Wi-Fi 6 and Wi-Fi 7 models are handled as one family. */
  isInTarnelWifi6And7Split?: boolean;
};

export function normalizeSiteAccessPoints({ devices, radioItems, isInTarnelWifi6And7Split = false }: Sources): WirelessAccessPoint[] {
  // If two templates name the same device, the later one wins.
  const templates = new Map(radioItems.map((template) => [template.deviceId, template]));
  return devices.map((device) => {
    const template = templates.get(device.deviceId);
    const { deviceFamily, isSsidManagementCapable, wireless } = device.metadata ?? {};
    const isMixed = isInTarnelWifi6And7Split && (deviceFamily === WirelessFamily.AX || deviceFamily === WirelessFamily.AX7);
    // The order matters: the template overrides the device's fields, and the fields after it
    // override both. `wifi6` defaults to true for `ORB` alone and yields to a stated value. A
    // `wireless` in the template's metadata would replace the merged one whole.
    return {
      ...device,
      ...template,
      ...getSsidLimitFlags(device),
      currentSettings: template ? buildRadioBandSettings(template, "US") : {},
      deviceFamily: isMixed ? WirelessFamily.AXMIXED : deviceFamily,
      hasPendingSettings: Boolean(template && hasStagedSettings(template)),
      isSsidManagementCapable,
      metadata: { ...device.metadata, wireless: { wifi6: deviceFamily === WirelessFamily.ORB, ...wireless }, ...template?.metadata },
    };
  });
}

/** The country that the site's radios run under; empty until one has been imported. */
export function getSiteCountryCode(devices: WirelessAccessPoint[]): string {
  // Takes the first country found, in list order, and skips devices that have no template.
  return devices.map(({ currentSettings }) => currentSettings.countryCode).find(Boolean) ?? "";
}
