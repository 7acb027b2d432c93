/*
 * Adds the requests that write radio settings to the shared API. Five of them stage the template
 * of one access point each and have the site's Wi-Fi data read again. The sixth writes a
 * controller's whole group at once, and when it starts, applyOrbSettings edits the cached reports
 * of that controller to match.
 */
import { api } from "~/services/api";
import { optimistically, patchAll, reportedLate } from "~/services/cachePatches";
import { put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { GROUP_REPORT, managedControllerApi } from "../../controller/managedController.slice";
import { siteWifiTags } from "../../site/siteWifi.slice";
import type { OrbRadioTemplate } from "../radios/OrbRadioTemplate";
import type { OrbApSettingsUpdate, RadioTemplateUpdate } from "./accessPointUpdates";

const orbTags = ["orbRadiosV1", "wifiAccesspointsV1", "devicesV1"] as const;

/** Edits what the controller reports of an access point, as it will after that write. */
function applyOrbSettings(template: OrbRadioTemplate, written: OrbApSettingsUpdate["aps"]) {
  // Letter case is ignored. A template without a mac matches nothing, as undefined never equals a
  // string.
  const settings = written.find(({ mac = "" }) => mac.toLowerCase() === template.mac?.toLowerCase());
  if (!settings) return;
  // What is left in `own` is copied under the same field names. The name goes to `devname`
  // instead, and an empty one leaves the old name standing.
  const { id: _id, mac: _mac, name, radios, ...own } = settings;
  Object.assign(template, own, name && { devname: name });
  for (const radio of template.radio ?? []) {
    // Radios are paired by type, not by position, and one that the write leaves out keeps its
    // values.
    const change = radios.find(({ radioType }) => radioType === radio.radioType);
    if (!change) continue;
    const { channel, channelization, txPower } = change;
    // The report uses other names and holds text: channel 44 becomes a channelSelected of "44".
    const texts = { channelSelected: channel, channelizationSetting: channelization, txPower };
    // What is undefined isn't sent.
    const sent = Object.entries(texts).filter(([, value]) => value !== undefined);
    Object.assign(radio, Object.fromEntries(sent.map(([field, value]) => [field, String(value)])));
    // Channel 0 leaves the choice to the controller, so the channel last reported as used stays
    // until the next reading.
    if (channel) radio.channelUsed = String(channel);
  }
}

export const accessPointSaveApi = api.enhanceEndpoints({ addTagTypes: [...siteWifiTags, ...orbTags] }).injectEndpoints({
  endpoints: (build) => {
    // RTK Query invalidates a fixed list of tags after an error answer too, so a refused write
    // also leads to a fresh reading.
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
        onQueryStarted: (write, mutation) =>
          optimistically(
            mutation,
            reportedLate(
              patchAll(managedControllerApi.endpoints.getOrbRadioTemplates, ({ currentSettingsOrb = [] }, { deviceId }) => {
                // Reports of other controllers are passed over. Each template here is offered the
                // whole write and finds its own entry by mac.
                if (deviceId === write.deviceId) for (const template of currentSettingsOrb) applyOrbSettings(template, write.aps);
              }),
              GROUP_REPORT,
            ),
          ),
      }),
    };
  },
});
