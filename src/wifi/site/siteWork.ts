type SiteState = Partial<Record<"isPushInProgress" | "isImportInProgress" | "isBusyApProximity" | "isBusyChannelOpt", boolean>>;

/** What runs at the site, in words. Until it has ended the service refuses every change of a network. */
export function siteWorkOf({ isPushInProgress, isImportInProgress, isBusyApProximity, isBusyChannelOpt }: SiteState) {
  if (isPushInProgress) return "Settings are being applied to the access points.";
  if (isImportInProgress) return "Settings are being imported from the access points.";
  if (isBusyApProximity) return "The access points are being checked for their proximity.";
  return isBusyChannelOpt ? "The Wi-Fi channels are being optimized." : undefined;
}
