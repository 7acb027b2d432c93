import type { SiteAccessPoint, SsidLimitFlags, WirelessAccessPoint } from "./WirelessAccessPoint";

/** The values are the keys of the band in counts and limits. */
export const RadioBand = { Band24: "radio24", Band5: "radio5", Band6: "radio6" } as const;

export type RadioBand = (typeof RadioBand)[keyof typeof RadioBand];

// A band's limit of 0 is one that the model does not state.
const reaches = (count: number, limit = 0) => limit > 0 && count >= limit;

/** Whether no further network fits: one of that kind on that band, or without a band any at all. */
export function hasReachedSsidLimit(accessPoint: SiteAccessPoint, band?: RadioBand, isGuest = false): boolean {
  const { ssidCounts: counts, ssidProfileCount } = accessPoint;
  const { ssidCounts: limits, maxSsidProfileCount } = accessPoint.metadata?.wireless ?? {};
  const privateOn = (radio: RadioBand) => counts?.[radio] ?? 0;
  const guestsOn = (radio: RadioBand) => counts?.[`${radio}Guest`] ?? 0;
  const allOn = (radio: RadioBand) => privateOn(radio) + guestsOn(radio);

  if (band) {
    const { maxGuest, maxPrivate, maxTotal } = limits?.[band] ?? {};
    return reaches(allOn(band), maxTotal) || (isGuest ? reaches(guestsOn(band), maxGuest) : reaches(privateOn(band), maxPrivate));
  }
  if (typeof maxSsidProfileCount === "number" && typeof ssidProfileCount === "number") return ssidProfileCount >= maxSsidProfileCount;
  const total = Object.values(RadioBand).reduce((sum, radio) => sum + allOn(radio), 0);
  return typeof limits?.maxTotal === "number" && total >= limits.maxTotal;
}

export function getSsidLimitFlags(accessPoint: SiteAccessPoint): SsidLimitFlags {
  return {
    hasMaxSsidsWithRadio24: hasReachedSsidLimit(accessPoint, RadioBand.Band24),
    hasMaxSsidsWithRadio5: hasReachedSsidLimit(accessPoint, RadioBand.Band5),
    hasMaxSsidsWithRadio6: hasReachedSsidLimit(accessPoint, RadioBand.Band6),
    hasMaxGuestSsidsWithRadio24: hasReachedSsidLimit(accessPoint, RadioBand.Band24, true),
    hasMaxGuestSsidsWithRadio5: hasReachedSsidLimit(accessPoint, RadioBand.Band5, true),
    hasMaxGuestSsidsWithRadio6: hasReachedSsidLimit(accessPoint, RadioBand.Band6, true),
    hasMaxTotalSsids: hasReachedSsidLimit(accessPoint),
  };
}

/** Whether every access point is full on all of its bands. A site without any has no room either. */
export function getSiteNetworkLimits(devices: WirelessAccessPoint[]) {
  const areFullOf = (kind: "Ssids" | "GuestSsids") =>
    devices.every(
      (device) =>
        device[`hasMax${kind}WithRadio24`] &&
        device[`hasMax${kind}WithRadio5`] &&
        (!device.metadata.wireless?.wifi7 || device[`hasMax${kind}WithRadio6`]),
    );
  return { hasMaxNetworks: areFullOf("Ssids"), hasMaxGuestNetworks: areFullOf("GuestSsids") };
}
