import { api } from "~/services/api";
import { patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { del, get, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import type { LocationHeader } from "~/services/slices/LocationHeader";
import { locationHeaderApi } from "~/services/slices/locationHeader.slice";
import type { RadioTemplate } from "../access-points/radios/RadioTemplate";
import { managedControllerApi, NETWORKS_REPORT } from "../controller/managedController.slice";
import type { SsidTemplate } from "../networks/SsidTemplate";
import type { SiteAccessPoint } from "./WirelessAccessPoint";

export type SsidManagementState = Partial<LocationHeader["ssidManagement"]>;

type OfLocation = { locationId: string };

/** All that a staged change, a push, an import or a discard makes stale. */
export const siteWifiTags = ["wifiAccesspointsV1", "wifiNetworksV1", "wifiRadiosV1", "locationsHeaderV1"] as const;

const getAll = (path: string) => (query: OfLocation) => get(path)({ ...query, limit: "1000", offset: "0" });

/** Work that the service has accepted counts as running before the header says so: the screens lock, and watch for its end. */
function markRunning(work: "isPushInProgress" | "isImportInProgress") {
  return ({ locationId }: OfLocation, mutation: Parameters<typeof patchOnSuccess>[0]) =>
    patchOnSuccess(
      mutation,
      patchOne(locationHeaderApi.endpoints.getLocationsHeaderV1, { locationId }, (header) => {
        header.ssidManagement = { ...header.ssidManagement, [work]: true };
      }),
    );
}

export const siteWifiApi = api.enhanceEndpoints({ addTagTypes: [...siteWifiTags, "orbNetworksV1"] }).injectEndpoints({
  endpoints: (build) => ({
    /** `orbFactory`: the site's controller is in its factory state and needs the first set-up. */
    getSiteAccessPoints: build.query<{ items?: SiteAccessPoint[]; orbFactory?: boolean }, OfLocation>({
      query: getAll("v1/wifi/accesspoints"),
      providesTags: ["wifiAccesspointsV1"],
    }),
    getSsidTemplates: build.query<{ items?: SsidTemplate[]; isSSIDKTShareEnabled?: boolean }, OfLocation>({
      query: getAll("v1/wifi/networks"),
      providesTags: ["wifiNetworksV1"],
    }),
    getGuestSsidTemplates: build.query<{ items?: SsidTemplate[] }, OfLocation>({
      query: getAll("v1/wifi/networks/guest"),
      providesTags: ["wifiNetworksV1"],
    }),
    getRadioTemplates: build.query<{ items?: RadioTemplate[] }, OfLocation>({
      query: getAll("v1/wifi/radios"),
      providesTags: ["wifiRadiosV1"],
    }),
    /** Staged: the network goes with the next push. */
    deleteSsidTemplate: build.mutation<ServiceAnswer, OfLocation & { cloudSsidTemplateId: string }>({
      query: del("v1/wifi/networks"),
      invalidatesTags: siteWifiTags,
    }),
    /**
     * The network takes the place of the one shared so far. Of an `ORB` network, `templateId` is the controller's own id.
     * `controllerId` isn't sent: it names the site's `ORB` controller, whose list has the mark too.
     */
    shareSsidTemplate: build.mutation<ServiceAnswer, OfLocation & { deviceFamily: string; templateId: string; controllerId?: string }>({
      query: ({ controllerId: _controllerId, ...share }) => put("v1/wifi/networks/share")(share),
      invalidatesTags: ["wifiNetworksV1", "orbNetworksV1"],
      onQueryStarted({ templateId, controllerId }, mutation) {
        if (!controllerId) return;
        const share = patchOne(managedControllerApi.endpoints.getOrbSsids, { deviceId: controllerId }, ({ items = [] }) => {
          for (const one of items) one.isKTSharedSSID = one.id === templateId;
        });
        patchOnSuccess(mutation, reportedLate(share, NETWORKS_REPORT));
      },
    }),
    pushWifiSettings: build.mutation<ServiceAnswer, OfLocation>({
      query: post("v1/wifi/push"),
      invalidatesTags: siteWifiTags,
      onQueryStarted: markRunning("isPushInProgress"),
    }),
    discardWifiChanges: build.mutation<ServiceAnswer, OfLocation>({ query: del("v1/wifi/changes"), invalidatesTags: siteWifiTags }),
    importWifiSettings: build.mutation<ServiceAnswer, OfLocation>({
      query: post("v1/wifi/import"),
      invalidatesTags: siteWifiTags,
      onQueryStarted: markRunning("isImportInProgress"),
    }),
  }),
});

export const {
  useGetSiteAccessPointsQuery,
  useGetSsidTemplatesQuery,
  useGetGuestSsidTemplatesQuery,
  useGetRadioTemplatesQuery,
  useDeleteSsidTemplateMutation,
  useShareSsidTemplateMutation,
  usePushWifiSettingsMutation,
  useDiscardWifiChangesMutation,
  useImportWifiSettingsMutation,
} = siteWifiApi;
