import { FeatureFlag } from "./FeatureFlag";
import type { Treatments } from "./FlagContext";

/** Off until a flag service switches them on. */
export const optInFlags: ReadonlySet<FeatureFlag> = new Set([
  // Developer tools and trials
  FeatureFlag.debuggingEnabled,
  FeatureFlag.bobsledSandbox,
  FeatureFlag.lyrathStreamingAudioPoc,
  FeatureFlag.showKeysteadQRWifiPOC,
  // These take something away
  FeatureFlag.disableInternationalInviteUpgrades,
  FeatureFlag.removeDealerRegistration,
  // The bot check, which needs a service of its own
  FeatureFlag.turnstileEnforceSignup,
  FeatureFlag.turnstileMfaSendToken,
  FeatureFlag.turnstileMfaUpdateSettings,
]);

const offWithoutService: ReadonlySet<FeatureFlag> = new Set([
  ...optInFlags,
  // Shows sample devices, not the customer's.
  FeatureFlag.deviceRelationships,
  // Would offer newer screens that are all there already.
  FeatureFlag.betaFeaturesToggle,
]);

/** The flags of a deployment that has no flag service: every finished feature is on. */
export const standaloneTreatments: Treatments = Object.fromEntries(
  Object.values(FeatureFlag).map((flag) => [flag, offWithoutService.has(flag) ? "off" : "on"]),
);
