/** `ORB` access points are reached through their controller, all others one by one. The service never sends `AXMIXED`. */
export const WirelessFamily = { ORB: "ORB", AXMIXED: "AXMIXED", AX7: "AX7", AX: "AX", QVA: "QVA", LA: "LA", LKLX: "LKLX" } as const;

export type WirelessFamily = keyof typeof WirelessFamily;

export const familyLabels: Record<WirelessFamily, string> = {
  ORB: "Skylane Networks",
  AXMIXED: "Tarnel Wi-Fi 6/7",
  AX7: "Tarnel Wi-Fi 7",
  AX: "Tarnel Wi-Fi 6",
  QVA: "Tarnel Wi-Fi 5",
  LA: "Brevik LA",
  LKLX: "Brevik LK/LX",
};

export const isBrevikFamily = (family?: string) => family === WirelessFamily.LA || family === WirelessFamily.LKLX;

/** Tarnel's families that may have Wi-Fi 7 models. */
export const isAx7Family = (family?: string) => family === WirelessFamily.AX7 || family === WirelessFamily.AXMIXED;

/** Tarnel's families of Wi-Fi 6 and newer. */
export const isAxFamily = (family?: string) => family === WirelessFamily.AX || isAx7Family(family);

/** Which families a site has. An access point that names none counts as `ORB`; `AX7` alone does not set `hasAX`. */
export function getFamilyData(families: (WirelessFamily | "" | undefined)[]) {
  const isOrb = (family?: string) => family === WirelessFamily.ORB || family === "";
  return {
    hasORB: families.some(isOrb),
    hasORBOnly: families.length > 0 && families.every(isOrb),
    hasQVA: families.includes(WirelessFamily.QVA),
    hasAX: families.includes(WirelessFamily.AX) || families.includes(WirelessFamily.AXMIXED),
    hasLA: families.includes(WirelessFamily.LA),
    hasLKLX: families.includes(WirelessFamily.LKLX),
  };
}
