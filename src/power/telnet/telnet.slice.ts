import { api } from "~/services/api";
import { mergeSettings } from "~/services/cachePatches";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";

/** `unencryptedApi` is true while the unit takes commands over telnet. */
type TelnetRecord = { deviceId: string; unencryptedApi?: boolean };

/** The unit reboots to apply it. */
const LATE = { seconds: 180 };

const telnetApi = api.enhanceEndpoints({ addTagTypes: ["voltaroTelnetV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getVoltaroTelnetV1: build.query<TelnetRecord, { deviceId: string }>({
      query: get("v1/voltaro/telnet"),
      providesTags: ["voltaroTelnetV1"],
      // While the unit restarts it isn't asked, and its last answer holds.
      keepUnusedDataFor: Number.POSITIVE_INFINITY,
    }),
    putVoltaroTelnetV1: build.mutation<ServiceAnswer, Required<TelnetRecord>>({
      query: put("v1/voltaro/telnet"),
      onQueryStarted: (write, mutation): void => mergeSettings(mutation, telnetApi.endpoints.getVoltaroTelnetV1, write, LATE),
      invalidatesTags: ["voltaroTelnetV1"],
    }),
  }),
});

export const useLastTelnet = (deviceId: string) => telnetApi.endpoints.getVoltaroTelnetV1.useQueryState({ deviceId }).currentData;

export const { useGetVoltaroTelnetV1Query, usePutVoltaroTelnetV1Mutation } = telnetApi;

export const storedTelnet = (deviceId: string) => storedRecord(telnetApi.endpoints.getVoltaroTelnetV1, { deviceId });
