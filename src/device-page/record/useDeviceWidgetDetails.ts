/*
 * Turns the list of paths in a widget's descriptor into one merged object of fields. Paths that
 * have a slice of their own are read through it, and the rest go through `useQueries` with the
 * path itself as the address. Both kinds are reduced to the same `Source` shape, so that merging,
 * loading and failure are judged alike. Nothing is merged until no source is on its first load,
 * and `reload` asks again only those that have failed without an answer.
 */
import { type QueryFunctionContext, type UseQueryResult, useQueries } from "@tanstack/react-query";
import { apiClient } from "~/services/apiClient";
import { DeviceApiPath } from "~/services/devices/DeviceApiPath";
import { isSampleDevice } from "~/services/devices/sampleBulbs";
import type { WidgetDescriptor } from "~/services/devices/WidgetDescriptor";
import { isFailedRead } from "~/services/failure";
import { isFirstLoad } from "~/services/isFirstLoad";
import { useGetSwitchPoesettingsV1Query } from "~/services/slices/poeSettings.slice";
import { POWER_STATUS_PATH, useGetVoltaroStatusV1Query } from "~/services/slices/powerUnitStatus.slice";
import { RECORDER_CHANNELS_PATH, useGetRecorderChannelsQuery } from "~/services/slices/recorderChannels.slice";
import { AUTO_REBOOT_SCHEDULE_PATH, useGetAutoRebootScheduleQuery } from "../reboot-schedule/autoRebootSchedule.slice";
import { devicePolling, deviceQueryOptions } from "./deviceQueryOptions";
import { withoutStamps } from "./stamps";
import { useDeviceFacts } from "./useDeviceFacts";
import { useSteadyData } from "./useSteadyData";

type Answer = Record<string, unknown>;

/** `isError`: it has failed and never answered. A lost poll keeps the last answer. */
type Source = { data?: object; isLoading: boolean; isError: boolean; refetch(): unknown };

/**
 * The path and the device come from the query key, so one function serves every path. For the
 * access point status the fields of `sysInfo` are lifted to the top level and win over fields of
 * the same name: `{ a: 1, sysInfo: { a: 2 } }` gives `a` as 2, with `sysInfo` still there.
 */
async function readSource({ queryKey: [path, deviceId] }: QueryFunctionContext<[path: string, deviceId: string]>): Promise<Answer> {
  const { data } = await apiClient.get<Answer>(path, { params: { deviceId } });
  return withoutStamps(path === "/v1/wap/status" ? { ...data, ...(data.sysInfo as Answer | undefined) } : data);
}

/**
 * A query that failed without data is pending again during its next fetch. Checking `isFetched`
 * keeps it from counting as a first load once more, which would empty the widget at each poll. A
 * disabled query is neither loading nor failed.
 */
function querySource({ data, isLoading, isFetched, refetch }: UseQueryResult<Answer>): Source {
  return { data, isLoading: isLoading && !isFetched, isError: isFetched && !data, refetch };
}

/**
 * `data` is passed apart from `read`, since some slices need their answer reshaped before it can
 * be merged.
 */
function sliceSource(read: { currentData?: object; isLoading: boolean; error?: unknown; refetch(): unknown }, data?: object): Source {
  return { data, isLoading: isFirstLoad(read), isError: isFailedRead(read), refetch: read.refetch };
}

/** The sources that have a slice, by their paths. A copy in the second cache would lag behind every change. */
function useSlicedSources(deviceId: string, paths: string[], canAsk: boolean) {
  const options = (path: string) => ({ ...devicePolling, skip: !canAsk || !paths.includes(path) });
  // The record is asked for without `devicePolling` and without regard to `canAsk`, so a sample
  // device's record is read here too.
  const record = useDeviceFacts(deviceId, { skip: !paths.includes(DeviceApiPath.GetDeviceDetails) });
  const power = useGetVoltaroStatusV1Query({ deviceId }, options(POWER_STATUS_PATH));
  const schedule = useGetAutoRebootScheduleQuery({ deviceId }, options(AUTO_REBOOT_SCHEDULE_PATH));
  const channels = useGetRecorderChannelsQuery({ deviceId }, options(RECORDER_CHANNELS_PATH));
  // The map holds all four paths even when the widget names none of them. A skipped one does no
  // harm, because only entries looked up by the widget's own `paths` are used. The schedule is
  // wrapped under `autoRebootSchedule` so that its fields do not mix with those of other sources.
  return new Map<string, Source>([
    [DeviceApiPath.GetDeviceDetails, record],
    [POWER_STATUS_PATH, sliceSource(power, power.currentData && withoutStamps(power.currentData))],
    [RECORDER_CHANNELS_PATH, sliceSource(channels, channels.currentData)],
    [AUTO_REBOOT_SCHEDULE_PATH, sliceSource(schedule, schedule.currentData && { autoRebootSchedule: schedule.currentData })],
  ]);
}

/**
 * The merged answers of a node's `sources`, later ones winning; empty until all have answered or failed.
 * It serves widgets that leave their paths to the service. One that knows its paths reads their slices.
 */
export function useDeviceWidgetDetails<Fields = Answer>(deviceId = "", widgetData?: WidgetDescriptor, deviceType = "") {
  const paths = widgetData?.sources ?? [];
  const canAsk = Boolean(deviceId) && !isSampleDevice(deviceId);
  const schedule = useGetAutoRebootScheduleQuery({ deviceId }, { skip: !canAsk || !deviceType.includes("ROUTER") });
  const poe = useGetSwitchPoesettingsV1Query({ deviceId }, { skip: !canAsk || !deviceType.includes("SWITCH") });

  const sliced = useSlicedSources(deviceId, paths, canAsk);
  // Each path gets an entry, including those served by a slice, whose query is merely disabled.
  // That keeps `queries[index]` in step with `paths[index]` below; filtering the list here would
  // pair paths with the wrong answers.
  const queries = useQueries({
    queries: paths.map((path) => ({
      ...deviceQueryOptions,
      queryKey: [path, deviceId] as [string, string],
      queryFn: readSource,
      enabled: canAsk && !sliced.has(path),
      refetchOnMount: false,
    })),
  });
  const sources = paths.map((path, index) => sliced.get(path) ?? querySource(queries[index]));
  const failed = sources.filter(({ isError }) => isError);

  const isLoading = [...sources, schedule, poe].some(isFirstLoad);
  // True as soon as one port reports a consumption other than zero. No answer, no ports or only
  // zeros give false.
  const hasPoe = poe.currentData?.settings?.some((port) => port.powerConsumption) ?? false;
  // `Object.assign` skips sources without data, so a failed one leaves out its fields and the
  // others still show. `hasPoe` goes last and overrides a field of that name from a source.
  const merged: Partial<Fields & { hasPoe: boolean }> = isLoading
    ? {}
    : Object.assign({}, ...sources.map((source) => source.data), { hasPoe });

  return {
    data: useSteadyData(merged),
    isLoading,
    /** `data` lacks a source that has never answered. Say so, and offer `reload`. */
    isError: failed.length > 0,
    reload() {
      for (const source of failed) source.refetch();
    },
    sources,
  };
}
