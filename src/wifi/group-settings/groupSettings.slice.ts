/*
 * Defines the reads and writes for settings that a whole group shares, addressed by the deviceId
 * of its controller. Writes that change a cached setting hand the new values to mergeSettings
 * together with the read they belong to, instead of invalidating tags. The factory reset is the
 * exception: it empties the cached network list and also makes the Wi-Fi tags stale.
 */
import { api } from "~/services/api";
import { mergeSettings, patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { forgetWrites } from "~/services/lateReports";
import { get, getListUnder, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { controllerTags, GROUP_REPORT, managedControllerApi } from "../controller/managedController.slice";
import { siteWifiTags } from "../site/siteWifi.slice";

export type MeshRadio = "2.4GHz" | "5GHz/6GHz";

export type ControllerSetupRequest = {
  deviceId: string;
  /**
   * All seven strings are required; only mesh may be left out.
   */
  settings: Record<"country" | "deviceName" | "encryption" | "passphrase" | "password" | "ssid" | "username", string> & { mesh?: boolean };
};

type OfController = { deviceId: string };

/**
 * Joins the tags of the site and controller slices, since a factory reset affects what both have
 * read.
 */
const allWifiTags = [...siteWifiTags, ...controllerTags];

/**
 * Kept as a constant of its own so that the writes below can name these endpoints; inside a single
 * injectEndpoints call the inferred type would depend on itself.
 */
const reads = api.enhanceEndpoints({ addTagTypes: allWifiTags }).injectEndpoints({
  endpoints: (build) => ({
    getOrbCountries: build.query<{ OrbCountryInfo: { FullName?: string; Name: string }[] }, OfController>({
      query: getListUnder("OrbCountryInfo")("v1/orb/countries"),
    }),
    getOrbMesh: build.query<{ enabled?: boolean; radio?: MeshRadio }, OfController>({ query: get("v1/orb/mesh") }),
    getSonosCompatibility: build.query<{ sonosCompatibility?: boolean }, OfController>({ query: get("v1/orb/compatibility") }),
  }),
});

/** What holds for a whole `ORB` group. A write that reboots the group makes nothing stale: the end of the wait for it does. */
export const groupSettingsApi = reads.injectEndpoints({
  endpoints: (build) => ({
    setupOrbController: build.mutation<ServiceAnswer, ControllerSetupRequest>({
      query: post("v1/orb/setup"),
      // Its first network has the number of one that a reset may just have removed.
      onQueryStarted: ({ deviceId }, { queryFulfilled }) =>
        queryFulfilled.then(
          () => forgetWrites(deviceId),
          () => {},
        ),
    }),
    updateOrbCountry: build.mutation<ServiceAnswer, OfController & { countryCode: string }>({
      query: put("v1/orb/country"),
      // The new code is merged into the channel optimization read, because getOrbCountries holds
      // the countries to choose from and not the current one.
      onQueryStarted: (write, mutation) =>
        mergeSettings(mutation, managedControllerApi.endpoints.getOrbChannelOptimization, write, GROUP_REPORT),
    }),
    enableDedicatedController: build.mutation<ServiceAnswer, OfController>({ query: post("v1/orb/dedicatedcontroller") }),
    enableMesh: build.mutation<ServiceAnswer, OfController & { radio: MeshRadio }>({
      query: post("v1/orb/mesh"),
      // The request carries only the deviceId and the radio. The flag is added for the cache, as
      // this endpoint can only turn mesh on.
      onQueryStarted: (write, mutation) => mergeSettings(mutation, reads.endpoints.getOrbMesh, { ...write, enabled: true }, GROUP_REPORT),
    }),
    regenerateMeshPassphrase: build.mutation<ServiceAnswer, OfController>({ query: post("v1/orb/meshpassphrase") }),
    updateSonosCompatibility: build.mutation<ServiceAnswer, OfController & { sonosCompatibility: boolean }>({
      query: put("v1/orb/compatibility"),
      // The field has the same name in the write and in the read, so the write can be merged as it
      // is.
      onQueryStarted: (write, mutation) => mergeSettings(mutation, reads.endpoints.getSonosCompatibility, write, GROUP_REPORT),
    }),
    factoryDefaultOrbGroup: build.mutation<ServiceAnswer, OfController>({
      query: post("v1/orb/factorydefault"),
      // A refused reset has changed nothing, so the cached reads stay valid.
      invalidatesTags: (_, error) => (error ? [] : allWifiTags),
      onQueryStarted({ deviceId }, mutation) {
        // then returns a new promise, so it needs its own rejection handler; without the empty one
        // a refused reset would end as an unhandled rejection.
        mutation.queryFulfilled.then(
          () => forgetWrites(deviceId),
          () => {},
        );
        // Empties the list in place; void drops the return value of Object.assign, so the recipe
        // does nothing but change its draft.
        const noNetworks = patchOne(
          managedControllerApi.endpoints.getOrbSsids,
          { deviceId },
          (list) => void Object.assign(list, { items: [] }),
        );
        patchOnSuccess(mutation, reportedLate(noNetworks, GROUP_REPORT));
      },
    }),
  }),
});
