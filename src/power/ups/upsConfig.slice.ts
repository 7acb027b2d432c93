import { api } from "~/services/api";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

/** When an outlet is switched off while the UPS runs on battery; the percentages are the charge that is left. */
export const upsPriorityOptions = [
  { id: "NEVER", label: "Never Disconnect" },
  { id: "25%", label: "Disconnect at 25%" },
  { id: "50%", label: "Disconnect at 50%" },
  { id: "75%", label: "Disconnect at 75%" },
  { id: "DISABLED", label: "None" },
] as const;

export type UpsConfig = {
  deviceId: string;
  outlets: { number: number; disconnectOption: (typeof upsPriorityOptions)[number]["id"] }[];
  /** "N" normal, "W" wide, "G" generator; with any other value the unit offers no choice. */
  voltageRange: string;
  batteryHealthTest: boolean;
};

const upsConfigApi = api.enhanceEndpoints({ addTagTypes: ["voltaroUpsconfigV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getVoltaroUpsconfigV1: build.query<UpsConfig, { deviceId: string }>({
      query: get("v1/voltaro/upsconfig"),
      providesTags: ["voltaroUpsconfigV1"],
    }),
    putVoltaroUpsconfigV1: build.mutation<ServiceAnswer, UpsConfig>({
      query: put("v1/voltaro/upsconfig"),
      invalidatesTags: ["voltaroUpsconfigV1"],
    }),
  }),
});

export const { useGetVoltaroUpsconfigV1Query, usePutVoltaroUpsconfigV1Mutation } = upsConfigApi;
