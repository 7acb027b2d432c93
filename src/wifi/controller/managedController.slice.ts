import { api } from "~/services/api";
import { mergeSettings, patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { del, get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import type { OrbRadioTemplate } from "../access-points/radios/OrbRadioTemplate";
import type { OrbSsid } from "../networks/SsidTemplate";
import type { WifiModelMetadata } from "./buildOrbBandMetadata";

export type ManagedAccessPoint = {
  deviceId?: string;
  id?: string;
  mac?: string;
  macAddress?: string;
  /** "master" for the controller. */
  role?: string;
  model?: string;
  "firmware-version"?: string;
  /** The lowest makes the best controller. */
  masterPriority?: number;
};

/** The same access points twice: as their controller reports them, and as the service does. */
export type ManagedControllerList = {
  orbWapList?: ManagedAccessPoint[];
  velmoraWapList?: ManagedAccessPoint[];
  hasDedicatedMaster?: boolean;
};

export type MasterPriority = { masterMac?: string; secondMasterMac?: string };

type ControllerInterface = { macAddress?: string; name?: string; state?: string };
type ChannelOptimization = { compatibility?: boolean; interoperability?: boolean; performance?: boolean; countryCode?: string };

/** Every `deviceId` here is the controller's. */
type OfController = { deviceId: string };

/** All that a controller answers, and may answer differently once it has restarted. */
export const controllerTags = [
  "orbWapsV1",
  "orbNetworksettingsV1",
  "orbRadiosV1",
  "orbNetworksV1",
  "orbStatusV1",
  "orbChanneloptimizationV1",
  "orbMasterpriorityV1",
  "orbCredentialsV1",
  "orbTimezoneV1",
] as const;

/** A change may reboot the whole group, which reports nothing until it is back. */
export const GROUP_REPORT = { seconds: 180 };

/** Likewise for its networks. */
export const NETWORKS_REPORT = { ...GROUP_REPORT, itemKey: ["id", "name"] };

const reads = api.enhanceEndpoints({ addTagTypes: [...controllerTags, "wifiAccesspointsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getManagedControllerList: build.query<ManagedControllerList, { locationId: string }>({
      query: get("v1/orb/waps"),
      providesTags: ["orbWapsV1"],
    }),
    /** `macAddress` is the access point's. */
    getControllerInterfaces: build.query<{ interfaces?: ControllerInterface[] }, OfController & { macAddress: string }>({
      query: get("v1/orb/networksettings"),
      providesTags: ["orbNetworksettingsV1"],
    }),
    /** `firmware` may be "*". */
    getWifiModelMetadata: build.query<WifiModelMetadata, { model: string; firmware: string }>({ query: get("v1/orb/metadata") }),
    getOrbRadioTemplates: build.query<{ currentSettingsOrb?: OrbRadioTemplate[] }, OfController & { locationId: string }>({
      query: get("v1/orb/radios"),
      providesTags: ["orbRadiosV1"],
    }),
    getOrbSsids: build.query<{ items?: OrbSsid[] }, OfController>({ query: get("v1/orb/networks"), providesTags: ["orbNetworksV1"] }),
    /** The list is empty while the controller is being set up. */
    getOrbControllerStatus: build.query<{ orbWapsList?: unknown[] }, OfController>({
      query: get("v1/orb/status"),
      providesTags: ["orbStatusV1"],
    }),
    getOrbChannelOptimization: build.query<ChannelOptimization, OfController>({
      query: get("v1/orb/channeloptimization"),
      providesTags: ["orbChanneloptimizationV1"],
    }),
    getOrbMasterPriority: build.query<MasterPriority, OfController>({
      query: get("v1/orb/masterpriority"),
      providesTags: ["orbMasterpriorityV1"],
    }),
    getOrbControllerCredentials: build.query<{ username?: string; password?: string }, OfController>({
      query: get("v1/orb/credentials"),
      providesTags: ["orbCredentialsV1"],
    }),
    getOrbTimeZoneSettings: build.query<object, OfController>({ query: get("v1/orb/timezone"), providesTags: ["orbTimezoneV1"] }),
  }),
});

const { getOrbSsids, getOrbChannelOptimization, getOrbMasterPriority, getOrbControllerCredentials } = reads.endpoints;

type LoginChange = OfController & { username?: string; oldPassword: string; newPassword?: string };

export const isWrongPassword = ({ status }: { status?: string }) => status?.toUpperCase() === "THE CURRENT PASSWORD IS NOT CORRECT.";

export const managedControllerApi = reads.injectEndpoints({
  endpoints: (build) => ({
    deleteOrbSsid: build.mutation<ServiceAnswer, OfController & { id: string; mac: string[] }>({
      query: del("v1/orb/networks"),
      invalidatesTags: ["orbNetworksV1", "wifiAccesspointsV1"],
      onQueryStarted({ deviceId, id }, mutation) {
        const drop = patchOne(getOrbSsids, { deviceId }, (list) => {
          list.items = list.items?.filter((network) => network.id !== id);
        });
        patchOnSuccess(mutation, reportedLate(drop, NETWORKS_REPORT));
      },
    }),
    /** Exactly one mode is true. The group reboots, and is read again when the wait for that has ended. */
    updateOrbChannelOptimization: build.mutation<ServiceAnswer, OfController & Omit<ChannelOptimization, "countryCode">>({
      query: put("v1/orb/channeloptimization"),
      onQueryStarted: (write, mutation) => mergeSettings(mutation, getOrbChannelOptimization, write, GROUP_REPORT),
    }),
    updateOrbMasterPriority: build.mutation<ServiceAnswer, OfController & MasterPriority>({
      query: put("v1/orb/masterpriority"),
      invalidatesTags: ["orbMasterpriorityV1"],
      onQueryStarted: (write, mutation) => mergeSettings(mutation, getOrbMasterPriority, write, GROUP_REPORT),
    }),
    /** A wrong `oldPassword` comes back as a success: see `isWrongPassword`. */
    updateOrbControllerCredentials: build.mutation<{ status?: string }, LoginChange>({
      query: put("v1/orb/credentials"),
      invalidatesTags: ["orbCredentialsV1"],
      onQueryStarted({ deviceId, username, newPassword }, { queryFulfilled, ...mutation }) {
        const isAccepted = queryFulfilled.then(({ data }) => {
          if (isWrongPassword(data)) throw new Error(data.status);
        });
        const change = patchOne(getOrbControllerCredentials, { deviceId }, (login) => {
          Object.assign(login, username && { username }, newPassword && { password: newPassword });
        });
        patchOnSuccess({ ...mutation, queryFulfilled: isAccepted }, reportedLate(change, GROUP_REPORT));
      },
    }),
  }),
});

export const {
  useGetManagedControllerListQuery,
  useGetControllerInterfacesQuery,
  useGetOrbRadioTemplatesQuery,
  useGetOrbSsidsQuery,
  useDeleteOrbSsidMutation,
  useGetOrbControllerStatusQuery,
  useGetOrbChannelOptimizationQuery,
  useUpdateOrbChannelOptimizationMutation,
  useGetOrbMasterPriorityQuery,
  useUpdateOrbMasterPriorityMutation,
  useGetOrbControllerCredentialsQuery,
  useUpdateOrbControllerCredentialsMutation,
  useGetOrbTimeZoneSettingsQuery,
} = managedControllerApi;
