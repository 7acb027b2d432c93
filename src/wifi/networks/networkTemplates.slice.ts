/*
 * Adds the network writes to the shared `api`, in add and update pairs for the families, along
 * with the query for one network's details. Most of the writes come from one small factory and
 * differ only in their route and method. The two for ORB are written out, because they also patch
 * the controller's cached `getOrbSsids` list. That patch turns the fields of the request into
 * those of a list entry, and is handed to `patchOnSuccess` together with the running mutation.
 */
import { api } from "~/services/api";
import { patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { get, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { managedControllerApi, NETWORKS_REPORT } from "../controller/managedController.slice";
import { siteWifiTags } from "../site/siteWifi.slice";
import { WirelessFamily } from "../site/WirelessFamily";
import type { SsidDetails } from "./SsidDetails";
import type { OrbSsid } from "./SsidTemplate";

/** The key under which a location's network saves take turns, and for which a form that opens waits. */
export const networkSavesAt = (locationId: string) => `wifi networks ${locationId}`;

/**
 * The tags of the site's lists and of the ORB list in one set, so that one write refreshes both.
 */
const allNetworkTags = [...siteWifiTags, "orbNetworksV1"] as const;

/**
 * The part of an ORB body that the cache patches read. The request says `ssid` and `usage` where
 * the list says `name` and `isGuest`.
 */
type OrbNetworkWrite = Partial<Omit<OrbSsid, "name" | "isGuest">> & { deviceId: string; ssid: string; usage: "guest" | "user" };

export const networkTemplatesApi = api.enhanceEndpoints({ addTagTypes: allNetworkTags }).injectEndpoints({
  endpoints: (build) => {
    // Any save may take the sharing from a network of another family, so each makes both kinds of list stale.
    const save = (query: ReturnType<typeof post<"v1">>) =>
      build.mutation<ServiceAnswer, object>({ query, invalidatesTags: allNetworkTags });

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
      /** These two act on the controller at once; all others stage the change. */
      addOrbSsid: build.mutation<ServiceAnswer, object>({
        query: post("v1/orb/networks"),
        invalidatesTags: allNetworkTags,
        onQueryStarted(write, mutation) {
          // The cast is needed because the mutation takes a plain `object`. What stays in
          // `settings` has the same field names in the list and is copied as it is.
          const { deviceId, ssid: name, usage, ...settings } = write as OrbNetworkWrite;
          const add = patchOne(managedControllerApi.endpoints.getOrbSsids, { deviceId }, (list) => {
            const items = list.items ?? [];
            // If the list already has the name, it stays untouched and no second entry appears.
            if (items.some((one) => one.name === name)) return;
            // This runs before the new entry is appended, so the entry's own flag from `settings`
            // survives.
            if (settings.isKTSharedSSID) for (const one of items) one.isKTSharedSSID = false;
            list.items = [...items, { ...settings, name, isGuest: usage === "guest", deviceFamily: WirelessFamily.ORB }];
          });
          patchOnSuccess(mutation, reportedLate(add, NETWORKS_REPORT));
        },
      }),
      updateOrbSsid: build.mutation<ServiceAnswer, object>({
        query: put("v1/orb/networks"),
        invalidatesTags: allNetworkTags,
        onQueryStarted(write, mutation) {
          // `id` is taken out of `settings` because it serves to find the entry, not to change it.
          const { deviceId, id, ssid, usage, ...settings } = write as OrbNetworkWrite;
          const change = patchOne(managedControllerApi.endpoints.getOrbSsids, { deviceId }, ({ items = [] }) => {
            // The match is by `id`, since the name may be the very thing this save changes.
            const network = items.find((one) => one.id === id);
            // One network at a time is shared.
            if (settings.isKTSharedSSID) for (const one of items) one.isKTSharedSSID = false;
            // It must follow the loop above, which clears the flag on this network as well; the
            // assignment then sets it again from `settings`. If the list lacks the network, no
            // entry is added.
            if (network) Object.assign(network, settings, { name: ssid, isGuest: usage === "guest" });
          });
          patchOnSuccess(mutation, reportedLate(change, NETWORKS_REPORT));
        },
      }),
    };
  },
});
