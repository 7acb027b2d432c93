/*
 * Defines the requests for the inputs, outputs and transmitters of a device, and what becomes of
 * the cached lists after a write. Each list carries a tag that its write invalidates, so a list in
 * use is read again. The transmitter write also prepares a patch of the cached list.
 */
import { api } from "~/services/api";
import { patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { getListUnder, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import type { OfDevice } from "../aurixRequests";

export type AurixInput = { ch: number; inputname: string; pre_gain: number; pre_mute: boolean };
/**
 * `mode` is the position in the list of mode names in the outputs table.
 */
export type AurixOutput = { ch: number; outputname: string; mode: number; mute: boolean };
/** `source` is the id of a source or a mix, or 255 for none. */
export type AurixCastlineTx = { id: number; source: number };

/**
 * The tags have to be registered before the endpoints that use them are injected.
 */
const tablesApi = api
  .enhanceEndpoints({ addTagTypes: ["aurixInputsV1", "aurixOutputsV1", "aurixCastlinetxsV1", "aurixCastlinetxV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getAurixInputsV1: build.query<{ inputs: AurixInput[] }, OfDevice>({
        query: getListUnder("inputs")("v1/aurix/inputs"),
        providesTags: ["aurixInputsV1"],
      }),
      /** @unlinked The table only shows the inputs. */
      postAurixInputsV1: build.mutation<ServiceAnswer, OfDevice>({ query: post("v1/aurix/inputs"), invalidatesTags: ["aurixInputsV1"] }),
      getAurixOutputsV1: build.query<{ outputs: AurixOutput[] }, OfDevice>({
        query: getListUnder("outputs")("v1/aurix/outputs"),
        providesTags: ["aurixOutputsV1"],
      }),
      /** @unlinked The table only shows the outputs. */
      postAurixOutputsV1: build.mutation<ServiceAnswer, OfDevice>({ query: post("v1/aurix/outputs"), invalidatesTags: ["aurixOutputsV1"] }),
      getAurixCastlinetxsV1: build.query<{ castlineTxs: AurixCastlineTx[] }, OfDevice>({
        query: getListUnder("castlineTxs")("v1/aurix/castlinetxs"),
        providesTags: ["aurixCastlinetxsV1"],
      }),
      postAurixCastlinetxV1: build.mutation<ServiceAnswer, OfDevice & AurixCastlineTx>({
        query: post("v1/aurix/castlinetx"),
        // Splitting off the device id leaves just `id` and `source` to be merged into the cached
        // entry.
        onQueryStarted({ deviceId, ...written }, mutation): void {
          // tablesApi may be named within its own definition, since this runs only when a write
          // starts.
          const patch = patchOne(tablesApi.endpoints.getAurixCastlinetxsV1, { deviceId }, ({ castlineTxs }) => {
            // If the list has no such transmitter, the values land in a throwaway object and the
            // list stays as it is.
            Object.assign(castlineTxs.find(({ id }) => id === written.id) ?? {}, written);
          });
          patchOnSuccess(mutation, reportedLate(patch));
        },
        invalidatesTags: ["aurixCastlinetxV1", "aurixCastlinetxsV1"],
      }),
    }),
  });

export const { useGetAurixInputsV1Query, useGetAurixOutputsV1Query, useGetAurixCastlinetxsV1Query, usePostAurixCastlinetxV1Mutation } =
  tablesApi;

/**
 * Must use the same argument as the widget's query, { deviceId }, to mean the same cache entry.
 */
export const storedTransmitters = (deviceId: string) => storedRecord(tablesApi.endpoints.getAurixCastlinetxsV1, { deviceId });
