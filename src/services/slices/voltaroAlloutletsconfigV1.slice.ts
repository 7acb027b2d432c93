/*
 * Reads and writes the outlets of one device through the shared `api`. The put takes a list of
 * `OutletOptions`, the part of an `OutletConfig` that can be set, and then invalidates the read.
 */
import { api } from "../api";
import { get, put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

export type OutletMethod = "NORMAL" | "ENABLED" | "DISABLED" | "RESET_ONLY";

/** What an installer can set of an outlet. */
export type OutletOptions = {
  /** From 1. */
  number: number;
  name: string;
  outletMethod: OutletMethod;
  /** Seconds. */
  powerOnDelay: number;
};

export type OutletConfig = OutletOptions & {
  methodOptions?: OutletMethod[];
  amperage?: number;
  /** A double socket. */
  dualBay?: boolean;
  /** Degrees. */
  clockwiseRotation?: number;
};

/**
 * The tag names no device, so a put for one device makes the cached outlets of the others stale
 * too, and those in use are fetched again.
 */
export const voltaroAlloutletsconfigV1Api = api.enhanceEndpoints({ addTagTypes: ["voltaroAlloutletsconfigV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getVoltaroAlloutletsconfigV1: build.query<{ outlets: OutletConfig[] }, { deviceId: string }>({
      query: get("v1/voltaro/alloutletsconfig"),
      providesTags: ["voltaroAlloutletsconfigV1"],
    }),
    putVoltaroAlloutletsconfigV1: build.mutation<ServiceAnswer, { deviceId: string; outlets: OutletOptions[] }>({
      query: put("v1/voltaro/alloutletsconfig"),
      invalidatesTags: ["voltaroAlloutletsconfigV1"],
    }),
  }),
});

export const { useGetVoltaroAlloutletsconfigV1Query, usePutVoltaroAlloutletsconfigV1Mutation } = voltaroAlloutletsconfigV1Api;
