/*
 * Defines how the sensors, their actions, the choices and the action states are read and written,
 * and keeps the cached answers in step. A write hands its values to `mergeSettings` for the cached
 * record, and its tags then mark as stale the reads it affects; a write of actions affects the
 * states and the device details as well. Actions are cached without free slots but carry their
 * slot number, which is what later links them to their states.
 */
import { api } from "~/services/api";
import { mergeSettings } from "~/services/cachePatches";
import { get, getListUnder, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import { isConfigured, type TemperatureAlarm, type TemperatureAlarmSet } from "./temperatureActions";
import type { TemperatureSensorConfig } from "./temperatureSensor";

type Option<Value> = { displayName: string; requestValue: Value };

/**
 * The choices are asked for without a device, so one cached answer serves all units.
 */
export type TemperatureSensorOptions = {
  criteriaOptions: Option<string>[];
  durationOptions: Option<number>[];
  actionOptions: Option<string>[];
};

/**
 * Only the names and the unit can be written; the readings and the rest of the sensor record are
 * left out.
 */
type SensorSettings = { deviceId: string } & Pick<TemperatureSensorConfig, "nameSensor1" | "nameSensor2" | "displayUnits">;

const SENSORS = "voltaroTempsensorV1";
const ACTIONS = "voltaroTemperatureactionsV1";
const STATE = "voltaroTemperaturesensorstateV1";

/**
 * Must run on the full list, before free slots are filtered out. From a free slot followed by an
 * action, the action gets slot 1 and keeps it after the filter, when it is first in the list.
 */
const inSlots = (alarms: TemperatureAlarm[]) => alarms.map((alarm, slot) => ({ ...alarm, slot }));

const temperatureApi = api.enhanceEndpoints({ addTagTypes: [SENSORS, ACTIONS, STATE, "devicesDetailsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getVoltaroTempsensorV1: build.query<TemperatureSensorConfig, { deviceId: string }>({
      query: get("v1/voltaro/tempsensor"),
      providesTags: [SENSORS],
    }),
    putVoltaroTempsensorV1: build.mutation<ServiceAnswer, SensorSettings>({
      query: put("v1/voltaro/tempsensor"),
      // `temperatureApi` is used inside its own definition. The stated return type spares
      // TypeScript from deriving the constant's type from itself.
      onQueryStarted: (write, mutation): void => mergeSettings(mutation, temperatureApi.endpoints.getVoltaroTempsensorV1, write),
      invalidatesTags: [SENSORS],
    }),
    getVoltaroTemperatureactionsV1: build.query<TemperatureAlarmSet, { deviceId: string }>({
      query: getListUnder("alarms")("v1/voltaro/temperatureactions"),
      // Free slots are all alike, and would keep the actions from being told apart.
      transformResponse: (answer: TemperatureAlarmSet) => ({ ...answer, alarms: inSlots(answer.alarms).filter(isConfigured) }),
      providesTags: [ACTIONS],
    }),
    putVoltaroTemperatureactionsV1: build.mutation<ServiceAnswer, TemperatureAlarmSet>({
      query: put("v1/voltaro/temperatureactions"),
      onQueryStarted({ alarms, ...write }, mutation): void {
        const { getVoltaroTemperatureactionsV1 } = temperatureApi.endpoints;
        // The cached actions carry slots, which the write lacks. They are numbered here by their
        // position in the written list, so the order of `alarms` matters.
        mergeSettings(mutation, getVoltaroTemperatureactionsV1, { ...write, alarms: inSlots(alarms) }, { itemKey: ["sensor name"] });
      },
      invalidatesTags: [ACTIONS, STATE, "devicesDetailsV1"],
    }),
    getVoltaroTemperatureoptionsV1: build.query<TemperatureSensorOptions, void>({
      query: get("v1/voltaro/temperatureoptions"),
    }),
    /** `stateArray` holds one entry for each slot, in slot order: true while its action is active. */
    getVoltaroTemperaturesensorstateV1: build.query<{ stateArray: boolean[] }, { deviceId: string; uuid: string }>({
      query: get("v1/voltaro/temperaturesensorstate"),
      providesTags: [STATE],
    }),
  }),
});

export const {
  useGetVoltaroTempsensorV1Query,
  usePutVoltaroTempsensorV1Mutation,
  useGetVoltaroTemperatureactionsV1Query,
  usePutVoltaroTemperatureactionsV1Mutation,
  useGetVoltaroTemperatureoptionsV1Query: useTemperatureSensorOptions,
  useGetVoltaroTemperaturesensorstateV1Query: useTemperatureSensorState,
} = temperatureApi;

/**
 * Gives access to the stored record outside of hooks, as the page's `read` needs it.
 */
export const storedSensors = (deviceId: string) => storedRecord(temperatureApi.endpoints.getVoltaroTempsensorV1, { deviceId });

export const storedTemperatureActions = (deviceId: string) =>
  storedRecord(temperatureApi.endpoints.getVoltaroTemperatureactionsV1, { deviceId });
