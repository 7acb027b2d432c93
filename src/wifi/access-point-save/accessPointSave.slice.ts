/*
 * Adds the PUT mutations that save access point settings: one per radio template path, and one for
 * orb access points. They differ in path, body type and the cached reads they make stale.
 */
import { api } from "~/services/api";
import { put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { siteWifiTags } from "../site/siteWifi.slice";
import type { OrbApSettingsUpdate, RadioTemplateUpdate } from "./accessPointUpdates";

/**
 * The literal types let these names serve as tag types.
 */
const orbTags = ["orbRadiosV1", "wifiAccesspointsV1", "devicesV1"] as const;

export const accessPointSaveApi = api.enhanceEndpoints({ addTagTypes: [...siteWifiTags, ...orbTags] }).injectEndpoints({
  endpoints: (build) => {
    // The template endpoints share body and tags and vary only in path, so a new family needs just
    // one more line.
    const stageAt = (path: string) =>
      build.mutation<ServiceAnswer, RadioTemplateUpdate>({ query: put(path), invalidatesTags: siteWifiTags });
    return {
      updateQvaRadioTemplate: stageAt("v1/wifi/radios/qva"),
      updateAxRadioTemplate: stageAt("v1/wifi/radios/ax"),
      updateAx7RadioTemplate: stageAt("v1/wifi/radios/ax7"),
      updateLaRadioTemplate: stageAt("v1/wifi/radios/la"),
      updateLkLxRadioTemplate: stageAt("v1/wifi/radios/lklx"),
      /** Not staged: it acts at once, and renames too. */
      updateOrbApSettings: build.mutation<ServiceAnswer, OrbApSettingsUpdate>({
        query: put("v1/orb/accesspoints"),
        invalidatesTags: orbTags,
      }),
    };
  },
});
