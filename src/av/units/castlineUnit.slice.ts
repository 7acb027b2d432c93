import { api } from "~/services/api";
import { devicePlaceTags } from "~/services/devices/devicePatches";
import { del, get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import type { CastlineUnitRecord } from "./castlineUnit";

/** In a write, `deviceId` is the controller's. */
type UnitAddress = { deviceId: string; unitId: number | string };

const PATH = "v1/castline/unit";

const castlineUnitApi = api.enhanceEndpoints({ addTagTypes: ["castlineUnitV1", ...devicePlaceTags] }).injectEndpoints({
  endpoints: (build) => ({
    getCastlineUnitV1: build.query<CastlineUnitRecord, UnitAddress>({ query: get(PATH), providesTags: ["castlineUnitV1"] }),
    putCastlineUnitV1: build.mutation<ServiceAnswer, UnitAddress & Pick<CastlineUnitRecord, "settings">>({
      query: put(PATH),
      invalidatesTags: ["castlineUnitV1"],
    }),
    deleteCastlineUnitV1: build.mutation<ServiceAnswer, UnitAddress>({
      // The service wants the ids twice: in the query and in the body.
      query: (unit) => ({ ...del(PATH)(unit), params: unit }),
      invalidatesTags: devicePlaceTags,
    }),
  }),
});

export const useCastlineUnit = (unit: UnitAddress, freshness?: { pollingInterval?: number; refetchOnMountOrArgChange?: boolean }) =>
  castlineUnitApi.useGetCastlineUnitV1Query(unit, { skip: !unit.deviceId, ...freshness });

export const storedCastlineUnit = (unit: UnitAddress) => storedRecord(castlineUnitApi.endpoints.getCastlineUnitV1, unit);

export const { usePutCastlineUnitV1Mutation: useUpdateCastlineUnit, useDeleteCastlineUnitV1Mutation } = castlineUnitApi;
