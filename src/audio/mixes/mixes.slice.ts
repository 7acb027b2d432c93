/*
 * Reads a device's mixes and saves them one at a time, each as a whole record. After a successful
 * save the cached list is patched with the mix that was sent, and the shared tag marks the list
 * for another read.
 */
import { api } from "~/services/api";
import { patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { getListUnder, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import { withLists } from "~/services/withLists";
import type { OfDevice } from "../aurixRequests";

export type AurixMix = {
  id: number;
  /** May be empty. */
  name: string;
  isActive: boolean;
  isMono: boolean;
  /** `id` is the source's; `gain` runs from -100 to 0 dB. */
  sources: { id: number; isMuted: boolean; gain: number }[];
};

type MixList = { mixes: AurixMix[] };

export const mixesApi = api.enhanceEndpoints({ addTagTypes: ["aurixMixesV1"] }).injectEndpoints({
  endpoints: (build) => ({
    fetchAurixMixes: build.query<MixList, OfDevice>({
      query: getListUnder("mixes")("v1/aurix/mixes"),
      // Fills in a `sources` list that the answer leaves out, since the pages map over it without
      // checking.
      transformResponse: (answer: MixList) => ({ ...answer, mixes: answer.mixes.map((mix) => withLists(mix, "sources")) }),
      providesTags: ["aurixMixesV1"],
    }),
    saveAurixMix: build.mutation<ServiceAnswer, OfDevice & { mix: AurixMix }>({
      query: post("v1/aurix/mixes"),
      onQueryStarted({ deviceId, mix }, mutation): void {
        const patch = patchOne(mixesApi.endpoints.fetchAurixMixes, { deviceId }, ({ mixes }) => {
          // A mix that is not in the cached list is assigned onto a throwaway object, so the patch
          // never adds an entry.
          Object.assign(mixes.find(({ id }) => id === mix.id) ?? {}, mix);
        });
        // The patch waits for the save to succeed, so a refused one leaves nothing to undo.
        patchOnSuccess(mutation, reportedLate(patch));
      },
      invalidatesTags: ["aurixMixesV1"],
    }),
  }),
});

export const { useFetchAurixMixesQuery, useSaveAurixMixMutation } = mixesApi;

export const storedMixes = (deviceId: string) => storedRecord(mixesApi.endpoints.fetchAurixMixes, { deviceId });
