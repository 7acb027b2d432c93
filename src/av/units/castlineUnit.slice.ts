import { api } from "~/services/api";
import { patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { devicePlaceTags } from "~/services/devices/devicePatches";
import { del, get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import type { CastlineUnitRecord } from "./castlineUnit";

/** In a write, `deviceId` is the controller's. */
type UnitAddress = { deviceId: string; unitId: number | string };

const PATH = "v1/castline/unit";

// An amplifier reboots with every new list of zones.
const REPORT = { seconds: 180 };

/** An amplifier gives up the outputs of zones that have gone. Those of a new one get their ids from the amplifier. */
function applySettings(unit: CastlineUnitRecord, settings: CastlineUnitRecord["settings"]) {
  unit.settings = { ...unit.settings, ...settings };
  if (!Array.isArray(settings?.zoneconfig)) return;
  for (const outputs of [unit.associations?.audio, unit.associations?.group]) {
    if (outputs?.rx) outputs.rx = outputs.rx.slice(0, settings.zoneconfig.length);
  }
}

const castlineUnitApi = api.enhanceEndpoints({ addTagTypes: ["castlineUnitV1", ...devicePlaceTags] }).injectEndpoints({
  endpoints: (build) => ({
    getCastlineUnitV1: build.query<CastlineUnitRecord, UnitAddress>({ query: get(PATH), providesTags: ["castlineUnitV1"] }),
    putCastlineUnitV1: build.mutation<ServiceAnswer, UnitAddress & Pick<CastlineUnitRecord, "settings">>({
      query: put(PATH),
      invalidatesTags: ["castlineUnitV1"],
      onQueryStarted({ deviceId, unitId, settings }, mutation): void {
        // The unit is read by its own device id, but written through its controller. A success drops answers that nobody follows.
        const { getCastlineUnitV1 } = castlineUnitApi.endpoints;
        const units = api.util.selectCachedArgsForQuery(mutation.getState() as never, getCastlineUnitV1.name as never) as UnitAddress[];
        const patches = units.map((address) =>
          patchOne(getCastlineUnitV1, address, (unit) => {
            if (unit.controllerDeviceId === deviceId && unit.id === Number(unitId)) applySettings(unit, settings);
          }),
        );
        patchOnSuccess(mutation, ...patches.map((patch) => reportedLate(patch, REPORT)));
      },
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
