/*
 * Reads and writes a unit's safe voltage setting and its power thresholds as endpoints injected
 * into the shared API. On a write, the new values are merged into the cached records first, and
 * the invalidated tags then make the queries behind them read again. Components use the exported
 * hooks, while the `stored...` helpers bind the same query endpoints to a device id.
 */
import { devicePolling } from "~/device-page/record/deviceQueryOptions";
import { withoutStamps } from "~/device-page/record/stamps";
import { api } from "~/services/api";
import { mergeSettings } from "~/services/cachePatches";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { powerUnitStatusApi } from "~/services/slices/powerUnitStatus.slice";
import { storedRecord } from "~/services/storedRecord";
import type { PowerThresholds, SafeVoltage } from "./voltageRanges";

const SAFE_VOLTAGE = "voltaroSafevoltageV1";
const THRESHOLDS = "voltaroPowerthresholdsV1";
/** The banners and tiles of the unit and of its location are drawn from these. */
const REPORTS = ["voltaroStatusV1", "devicesDetailsV1", "locationsHeaderV1"] as const;

const DEFAULT_UNITS = { powerUnit: "Watts", currentUnit: "Amps", voltageUnit: "Volts" };

/**
 * A tag has to be listed here before an endpoint below may provide or invalidate it.
 */
const voltageApi = api.enhanceEndpoints({ addTagTypes: [SAFE_VOLTAGE, THRESHOLDS, ...REPORTS] }).injectEndpoints({
  endpoints: (build) => ({
    getVoltaroSafevoltageV1: build.query<SafeVoltage, { deviceId: string }>({
      query: get("v1/voltaro/safevoltage"),
      providesTags: [SAFE_VOLTAGE],
    }),
    putVoltaroSafevoltageV1: build.mutation<ServiceAnswer, Required<SafeVoltage> & { deviceId: string }>({
      query: put("v1/voltaro/safevoltage"),
      // `voltageApi` can be named inside its own definition because this body runs only once a
      // write has started. The stated `void` keeps its type from depending on itself.
      onQueryStarted(write, mutation): void {
        mergeSettings(mutation, voltageApi.endpoints.getVoltaroSafevoltageV1, write);
        // The unit's status is merged as well, so that it does not go on showing the old setting
        // until it is read again.
        mergeSettings(mutation, powerUnitStatusApi.endpoints.getVoltaroStatusV1, write);
      },
      invalidatesTags: [SAFE_VOLTAGE, ...REPORTS],
    }),
    getVoltaroPowerthresholdsV1: build.query<PowerThresholds, { deviceId: string }>({
      query: get("v1/voltaro/powerthresholds"),
      // The defaults are spread first, so a unit named in the answer wins: without `powerUnit` the
      // record says "Watts", with one it keeps its own.
      transformResponse: (answer: PowerThresholds) => ({ ...DEFAULT_UNITS, ...withoutStamps(answer) }),
      providesTags: [THRESHOLDS],
    }),
    putVoltaroPowerthresholdsV1: build.mutation<ServiceAnswer, PowerThresholds & { deviceId: string }>({
      query: put("v1/voltaro/powerthresholds"),
      onQueryStarted: (write, mutation): void => mergeSettings(mutation, voltageApi.endpoints.getVoltaroPowerthresholdsV1, write),
      invalidatesTags: [THRESHOLDS, ...REPORTS],
    }),
  }),
});

/**
 * An empty device id sends no request. `skip` stands after the spread so that the polling options
 * cannot override it.
 */
export const useSafeVoltageQuery = (deviceId: string) =>
  voltageApi.useGetVoltaroSafevoltageV1Query({ deviceId }, { ...devicePolling, skip: !deviceId });

export const {
  usePutVoltaroSafevoltageV1Mutation: useUpdateSafeVoltageMutation,
  usePutVoltaroPowerthresholdsV1Mutation: useUpdatePowerThresholdsMutation,
} = voltageApi;

export const storedSafeVoltage = (deviceId: string) => storedRecord(voltageApi.endpoints.getVoltaroSafevoltageV1, { deviceId });

export const storedThresholds = (deviceId: string) => storedRecord(voltageApi.endpoints.getVoltaroPowerthresholdsV1, { deviceId });
