import { api } from "~/services/api";
import { get, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { siteWifiTags } from "../site/siteWifi.slice";
import type { SsidDetails } from "./SsidDetails";

/** The key under which a location's network saves take turns, and for which a form that opens waits. */
export const networkSavesAt = (locationId: string) => `wifi networks ${locationId}`;

export const networkTemplatesApi = api.enhanceEndpoints({ addTagTypes: [...siteWifiTags, "orbNetworksV1"] }).injectEndpoints({
  endpoints: (build) => {
    // Any save may take the sharing from a network of another family, so each makes both kinds of list stale.
    const save = (query: ReturnType<typeof post<"v1">>) =>
      build.mutation<ServiceAnswer, object>({ query, invalidatesTags: [...siteWifiTags, "orbNetworksV1"] });

    return {
      /** Holds the network's secrets, and is only ever read afresh. */
      getSsidTemplateDetails: build.query<SsidDetails, { cloudSsidTemplateId: string }>({
        query: get("v1/wifi/networks/details"),
        keepUnusedDataFor: 0,
      }),
      addLaSsid: save(post("v1/wifi/networks/la")),
      updateLaSsid: save(put("v1/wifi/networks/la")),
      addLkLxSsid: save(post("v1/wifi/networks/lklx")),
      updateLkLxSsid: save(put("v1/wifi/networks/lklx")),
      addAxSsid: save(post("v1/wifi/networks/ax")),
      updateAxSsid: save(put("v1/wifi/networks/ax")),
      addAxGuestSsid: save(post("v1/wifi/networks/ax/guest")),
      updateAxGuestSsid: save(put("v1/wifi/networks/ax/guest")),
      addAx7Ssid: save(post("v1/wifi/networks/ax7")),
      updateAx7Ssid: save(put("v1/wifi/networks/ax7")),
      addAxMixedSsid: save(post("v1/wifi/networks/axmixed")),
      updateAxMixedSsid: save(put("v1/wifi/networks/axmixed")),
      addQvaSsid: save(post("v1/wifi/networks/qva")),
      updateQvaSsid: save(put("v1/wifi/networks/qva")),
      addQvaGuestSsid: save(post("v1/wifi/networks/qva/guest")),
      updateQvaGuestSsid: save(put("v1/wifi/networks/qva/guest")),
      /** These two act at once; all others stage the change. */
      addOrbSsid: save(post("v1/orb/networks")),
      updateOrbSsid: save(put("v1/orb/networks")),
    };
  },
});
