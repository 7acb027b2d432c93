import { FeatureFlag } from "~/services/flags/FeatureFlag";
import type { Routes } from "../answers";
import { type World, worldState } from "../world";

export type FlagTable = Record<keyof typeof FeatureFlag, boolean>;

/** Every flag is on, and with it the newer of two screens, except these. */
const OFF: (keyof FlagTable)[] = [
  // Developer tools and trials
  "debuggingEnabled",
  "bobsledSandbox",
  "lyrathStreamingAudioPoc",
  "showKeysteadQRWifiPOC",
  // These take something away
  "disableInternationalInviteUpgrades",
  "removeDealerRegistration",
  // The bot check; switched on, it shows a box that takes its token from botCheck.ts
  "turnstileEnforceSignup",
  "turnstileMfaSendToken",
  "turnstileMfaUpdateSettings",
];

export const flagsOf = worldState(
  () => Object.fromEntries(Object.keys(FeatureFlag).map((name) => [name, !OFF.includes(name as keyof FlagTable)])) as FlagTable,
);

export const hints = () => ["Feature flags: the table in local-service/outside/flags.ts"];

/** The bulk evaluation of the OpenFeature Remote Evaluation Protocol. All users get the same answer. */
export default function flagRoutes(routes: Routes, world: World) {
  routes.post("/flags/ofrep/v1/evaluate/flags", (call) => {
    const flags = Object.entries(flagsOf(world)).map(([name, isOn]) => {
      const treatment = isOn ? "on" : "off";
      return { key: FeatureFlag[name as keyof FlagTable], value: treatment, variant: treatment, reason: "STATIC" };
    });
    return call.json({ flags });
  });
}
