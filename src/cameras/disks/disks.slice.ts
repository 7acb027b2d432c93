import { api } from "~/services/api";
import { patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { getListUnder, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

export type RecorderDisk = {
  id: string;
  name: string;
  status: string;
  /** Gigabytes. */
  capacity?: { free?: number; total?: number };
  /** The first and the last day on the disk, as "YYYY-MM-DD"; absent while it is empty. */
  record?: { start?: string; end?: string };
  model: string;
  /** The recorder has been told to format it, and need not show that yet. */
  isToldToFormat?: boolean;
};

const DISKS = "oculinDisksV1";

const disksApi = api.enhanceEndpoints({ addTagTypes: [DISKS] }).injectEndpoints({
  endpoints: (build) => ({
    getOculinDisksV1: build.query<{ disks: RecorderDisk[] }, { deviceId: string }>({
      query: getListUnder("disks")("v1/oculin/disks"),
      providesTags: [DISKS],
    }),
    putOculinFormatdiskV1: build.mutation<ServiceAnswer, { deviceId: string; diskId: string }>({
      query: put("v1/oculin/formatdisk"),
      invalidatesTags: [DISKS],
      onQueryStarted({ deviceId, diskId }, mutation): void {
        const told = patchOne(disksApi.endpoints.getOculinDisksV1, { deviceId }, ({ disks }) => {
          for (const disk of disks) if (disk.id === diskId) disk.isToldToFormat = true;
        });
        patchOnSuccess(mutation, reportedLate(told));
      },
    }),
  }),
});

export const { useGetOculinDisksV1Query, usePutOculinFormatdiskV1Mutation } = disksApi;
