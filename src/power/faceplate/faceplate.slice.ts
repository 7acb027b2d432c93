/*
 * Holds the reads of a faceplate: which device is on which port, its LED configuration, and the
 * readings of the attached units, along with the write for the configuration. Defaults are filled
 * in as answers arrive, so the code that uses the port list and the configuration need not handle
 * an absent port or brightness. Each read has its own tag, and a configuration write marks the
 * configuration alone for reading again.
 */
import { api } from "~/services/api";
import { mergeSettings } from "~/services/cachePatches";
import type { ConnectionState } from "~/services/devices/ConnectionState";
import type { FirmwareUpdateStatus } from "~/services/devices/deviceDetails";
import { get, getListUnder, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";

/** A device at the other end of a faceplate cable. Ports count from 0. */
export type FaceplateEntry = { deviceId?: string; fpPort: number };

/** `fpBrightness` is that of the LEDs, in percent. */
export type FaceplateConfig = { deviceId: string; fpBrightness?: number };

/** Current and voltage are in tenths. */
export type AttachedDevice = {
  deviceId: string;
  name: string;
  /**
   * May be absent here; useFaceplateAttachedDevices then takes port 0.
   */
  port?: number;
  connectionState: ConnectionState;
  ocpStatus?: unknown;
  firmwareUpdateStatus: FirmwareUpdateStatus;
  /**
   * A value of 65 means 6.5 A.
   */
  currentValue?: number;
  voltageValue?: number;
};

const LIST = "voltaroFaceplateV1";
const CONFIG = "voltaroFaceplateconfigV1";
/**
 * The buttons slice uses the same tag name, so firing a button also has the attached units read
 * again.
 */
const ATTACHED = "voltaroFaceplateattachedV1";

export const faceplateApi = api.enhanceEndpoints({ addTagTypes: [LIST, CONFIG, ATTACHED] }).injectEndpoints({
  endpoints: (build) => ({
    getVoltaroFaceplateV1: build.query<{ faceplate: FaceplateEntry[] }, { deviceId: string }>({
      query: getListUnder("faceplate")("v1/voltaro/faceplate"),
      // The default stands before the spread, so a port that was sent wins: an entry without
      // fpPort gets 0, one with 2 keeps 2.
      transformResponse: ({ faceplate }: { faceplate: Partial<FaceplateEntry>[] }) => ({
        faceplate: faceplate.map((entry) => ({ fpPort: 0, ...entry })),
      }),
      providesTags: [LIST],
    }),
    getVoltaroFaceplateconfigV1: build.query<FaceplateConfig, { deviceId: string }>({
      query: get("v1/voltaro/faceplateconfig"),
      // Zero brightness applies when the answer leaves the field out; a sent value replaces it.
      transformResponse: (answer: FaceplateConfig) => ({ fpBrightness: 0, ...answer }),
      providesTags: [CONFIG],
    }),
    putVoltaroFaceplateconfigV1: build.mutation<ServiceAnswer, FaceplateConfig>({
      query: put("v1/voltaro/faceplateconfig"),
      // The void return type is written out because faceplateApi is used inside its own
      // definition, where inference would go in a circle.
      onQueryStarted: (write, mutation): void => mergeSettings(mutation, faceplateApi.endpoints.getVoltaroFaceplateconfigV1, write),
      invalidatesTags: [CONFIG],
    }),
    getVoltaroFaceplateattachedV1: build.query<{ attachedDevices: AttachedDevice[] }, { deviceId: string }>({
      query: getListUnder("attachedDevices")("v1/voltaro/faceplateattached"),
      providesTags: [ATTACHED],
    }),
  }),
});

export const { useGetVoltaroFaceplateV1Query, useGetVoltaroFaceplateconfigV1Query, usePutVoltaroFaceplateconfigV1Mutation } = faceplateApi;

export const storedFaceplateConfig = (deviceId: string) => storedRecord(faceplateApi.endpoints.getVoltaroFaceplateconfigV1, { deviceId });
