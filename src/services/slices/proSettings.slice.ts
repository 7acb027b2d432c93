import { api } from "../api";
import { optimistically, patchOne, refreshLater } from "../cachePatches";
import { get, put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";
import { storedRecord } from "../storedRecord";
import { locationHeaderApi } from "./locationHeader.slice";

/** One periodic job of the on-site agent. `frequency` is the seconds between two runs; 0 is off. */
export type ProbeJobSettings = { deviceId?: string; frequency?: number; hosts?: string[] };
export type ProbeJobName = "deviceDiscovery" | "speedTest" | "lanPingTest" | "wanPingTest";

/** The jobs of a location's agent. The device that runs `deviceDiscovery` counts as the location's primary one. */
export type ProSettings = Partial<Record<ProbeJobName, ProbeJobSettings>> & { deviceOptions?: unknown[] };

const HEADER_DELAY_MS = 2000;

const readApi = api.enhanceEndpoints({ addTagTypes: ["proSettings"] }).injectEndpoints({
  endpoints: (build) => ({
    getProSettings: build.query<ProSettings, string>({
      query: (locationId) => get("v1/locations/prosettings")({ locationId }),
      providesTags: ["proSettings"],
    }),
  }),
});
const { getProSettings } = readApi.endpoints;

export const { useGetProSettingsQuery, useSaveProSettingsMutation } = readApi.injectEndpoints({
  endpoints: (build) => ({
    /** Takes the whole record. Another discovery frequency makes the agent scan at once. */
    saveProSettings: build.mutation<ServiceAnswer, ProSettings & { locationId: string }>({
      query: put("v1/locations/prosettings"),
      invalidatesTags: ["proSettings"],
      onQueryStarted({ locationId, ...settings }, mutation) {
        const cached = getProSettings.select(locationId)(mutation.getState()).data;
        if (!cached) return;
        const frequency = settings.deviceDiscovery?.frequency;
        const isScanning = Boolean(frequency) && frequency !== cached.deviceDiscovery?.frequency;
        optimistically(
          mutation,
          patchOne(getProSettings, locationId, (record) => Object.assign(record, settings)),
          patchOne(locationHeaderApi.endpoints.getLocationsHeaderV1, { locationId }, (header) => Object.assign(header, { isScanning })),
        );
        refreshLater(mutation, ["locationsHeaderV1"], HEADER_DELAY_MS);
      },
    }),
  }),
});

export const storedProSettings = (locationId: string) => storedRecord(getProSettings, locationId);
