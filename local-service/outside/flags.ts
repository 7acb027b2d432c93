import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { optInFlags } from "~/services/flags/standaloneFlags";
import type { Routes } from "../answers";
import { type World, worldState } from "../world";

export type FlagTable = Record<keyof typeof FeatureFlag, boolean>;

/** Every flag is on, and with it the newer of two screens, except `optInFlags`. Switched on, the bot check takes its token from botCheck.ts. */
export const flagsOf = worldState(
  () => Object.fromEntries(Object.entries(FeatureFlag).map(([name, flag]) => [name, !optInFlags.has(flag)])) as FlagTable,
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
