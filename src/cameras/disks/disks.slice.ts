import { api } from "~/services/api";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

export type RecorderDisk = {
  id: string;
  name: string;
  status: string;
  /** Gigabytes. */
  capacity?: { free: number; total: number };
  /** The first and the last day on the disk, as "YYYY-MM-DD"; absent while it is empty. */
  record?: { start: string; end: string };
  model: string;
};

const DISKS = "oculinDisksV1";

export const { useGetOculinDisksV1Query, usePutOculinFormatdiskV1Mutation } = api
  .enhanceEndpoints({ addTagTypes: [DISKS] })
  .injectEndpoints({
    endpoints: (build) => ({
      getOculinDisksV1: build.query<{ disks?: RecorderDisk[] }, { deviceId: string }>({
        query: get("v1/oculin/disks"),
        providesTags: [DISKS],
      }),
      putOculinFormatdiskV1: build.mutation<ServiceAnswer, { deviceId: string; diskId: string }>({
        query: put("v1/oculin/formatdisk"),
        invalidatesTags: [DISKS],
      }),
    }),
  });
