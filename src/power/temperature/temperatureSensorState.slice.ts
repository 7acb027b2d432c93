import { api } from "~/services/api";
import { get } from "~/services/requests";

const temperatureSensorStateApi = api.enhanceEndpoints({ addTagTypes: ["voltaroTemperaturesensorstateV1"] }).injectEndpoints({
  endpoints: (build) => ({
    /** `stateArray` holds one entry for each action of the sensor, in their order: true while the action is active. */
    getVoltaroTemperaturesensorstateV1: build.query<{ stateArray: boolean[] }, { deviceId: string; uuid: string }>({
      query: get("v1/voltaro/temperaturesensorstate"),
      providesTags: ["voltaroTemperaturesensorstateV1"],
    }),
  }),
});

export const { useGetVoltaroTemperaturesensorstateV1Query: useTemperatureSensorState } = temperatureSensorStateApi;
