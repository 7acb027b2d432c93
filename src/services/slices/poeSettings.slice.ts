import { api } from "../api";
import { get } from "../requests";

export type PoePortSettings = {
  number: number;
  /** "AUTO" while PoE is on, "DISABLED" while it is off. */
  maxPowerAllocation: string;
  /** Watts. */
  powerConsumption?: number | string;
  /** The allocations to choose from. */
  poeOptions?: { requestValue: string; displayName: string }[];
  [field: string]: unknown;
};

export type PoeSettings = { settings: PoePortSettings[] };

export const poeSettingsApi = api.enhanceEndpoints({ addTagTypes: ["switchPoesettingsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getSwitchPoesettingsV1: build.query<PoeSettings, { deviceId: string }>({
      query: get("v1/switch/poesettings"),
      providesTags: ["switchPoesettingsV1"],
    }),
  }),
});

export const { useGetSwitchPoesettingsV1Query } = poeSettingsApi;
