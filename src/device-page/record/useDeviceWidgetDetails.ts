import { type QueryFunctionContext, useQueries } from "@tanstack/react-query";
import { apiClient } from "~/services/apiClient";
import { DeviceApiPath } from "~/services/devices/DeviceApiPath";
import { isSampleDevice } from "~/services/devices/sampleBulbs";
import type { WidgetDescriptor } from "~/services/devices/WidgetDescriptor";
import { isFirstLoad } from "~/services/isFirstLoad";
import { useGetSwitchPoesettingsV1Query } from "~/services/slices/switchPoesettingsV1.slice";
import { AUTO_REBOOT_SCHEDULE_PATH, useAutoRebootSchedule } from "../reboot-schedule/autoRebootSchedule.slice";
import { deviceQueryOptions } from "./deviceQueryOptions";
import { withoutStamps } from "./stamps";
import { useDeviceFacts } from "./useDeviceFacts";
import { useSteadyData } from "./useSteadyData";

type Answer = Record<string, unknown>;

function shape(path: string, answer: Answer): Answer {
  if (path === AUTO_REBOOT_SCHEDULE_PATH) return { autoRebootSchedule: withoutStamps(answer) };
  return withoutStamps(path === "/v1/wap/status" ? { ...answer, ...(answer.sysInfo as Answer | undefined) } : answer);
}

async function readSource({ queryKey, client }: QueryFunctionContext<[path: string, deviceId: string]>): Promise<Answer> {
  const [path, deviceId] = queryKey;
  try {
    return shape(path, (await apiClient.get<Answer>(path, { params: { deviceId } })).data);
  } catch {
    // One lost poll must not empty a widget that is being used.
    return client.getQueryData(queryKey) ?? {};
  }
}

/** The merged answers of a node's `sources`, later ones winning; empty until all have answered or failed. */
export function useDeviceWidgetDetails<Fields = Answer>(deviceId = "", widgetData?: WidgetDescriptor, deviceType = "") {
  const paths = widgetData?.sources ?? [];
  const canAsk = Boolean(deviceId) && !isSampleDevice(deviceId);
  const schedule = useAutoRebootSchedule(deviceId, !deviceType.includes("ROUTER"));
  const poe = useGetSwitchPoesettingsV1Query({ deviceId }, { skip: !canAsk || !deviceType.includes("SWITCH") });

  // The record has its place in the request cache; a copy here would lag behind every change.
  const isRecord = (path: string) => path === DeviceApiPath.GetDeviceDetails;
  const record = useDeviceFacts(deviceId, { skip: !paths.some(isRecord) });
  const queries = useQueries({
    queries: paths.map((path) => ({
      ...deviceQueryOptions,
      queryKey: [path, deviceId] as [string, string],
      queryFn: readSource,
      enabled: canAsk && !isRecord(path),
      refetchOnMount: false,
    })),
  });
  const sources = queries.map((query, index) => (isRecord(paths[index]) ? record : query));

  const isLoading = [...sources, schedule, poe].some(isFirstLoad);
  const hasPoe = poe.currentData?.settings?.some((port) => port.powerConsumption) ?? false;
  const merged: Partial<Fields & { hasPoe: boolean }> = isLoading
    ? {}
    : Object.assign({}, ...sources.map((source) => source.data), { hasPoe });
  return { data: useSteadyData(merged), isLoading, sources };
}
