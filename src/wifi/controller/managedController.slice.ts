import { api } from "~/services/api";
import { del, get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import type { OrbSsid } from "../networks/SsidTemplate";
import type { OrbRadioTemplate } from "../radios/OrbRadioTemplate";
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

export const managedControllerApi = api.enhanceEndpoints({ addTagTypes: [...controllerTags, "wifiAccesspointsV1"] }).injectEndpoints({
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
    deleteOrbSsid: build.mutation<ServiceAnswer, OfController & { id: string; mac: string[] }>({
      query: del("v1/orb/networks"),
      invalidatesTags: ["orbNetworksV1", "wifiAccesspointsV1"],
    }),
    /** The list is empty while the controller is being set up. */
    getOrbControllerStatus: build.query<{ orbWapsList?: unknown[] }, OfController>({
      query: get("v1/orb/status"),
      providesTags: ["orbStatusV1"],
    }),
    getOrbChannelOptimization: build.query<ChannelOptimization, OfController>({
      query: get("v1/orb/channeloptimization"),
      providesTags: ["orbChanneloptimizationV1"],
    }),
    /** Exactly one mode is true. The group reboots, and is read again when the wait for that has ended. */
    updateOrbChannelOptimization: build.mutation<ServiceAnswer, OfController & Omit<ChannelOptimization, "countryCode">>({
      query: put("v1/orb/channeloptimization"),
    }),
    getOrbMasterPriority: build.query<MasterPriority, OfController>({
      query: get("v1/orb/masterpriority"),
      providesTags: ["orbMasterpriorityV1"],
    }),
    updateOrbMasterPriority: build.mutation<ServiceAnswer, OfController & MasterPriority>({
      query: put("v1/orb/masterpriority"),
      invalidatesTags: ["orbMasterpriorityV1"],
    }),
    getOrbControllerCredentials: build.query<{ username?: string; password?: string }, OfController>({
      query: get("v1/orb/credentials"),
      providesTags: ["orbCredentialsV1"],
    }),
    /** A wrong `oldPassword` comes back as a success: see `isWrongPassword`. */
    updateOrbControllerCredentials: build.mutation<
      { status?: string },
      OfController & { username?: string; oldPassword: string; newPassword?: string }
    >({ query: put("v1/orb/credentials"), invalidatesTags: ["orbCredentialsV1"] }),
    getOrbTimeZoneSettings: build.query<object, OfController>({ query: get("v1/orb/timezone"), providesTags: ["orbTimezoneV1"] }),
  }),
});

export const isWrongPassword = ({ status }: { status?: string }) => status?.toUpperCase() === "THE CURRENT PASSWORD IS NOT CORRECT.";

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
