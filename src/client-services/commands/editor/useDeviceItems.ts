/*
 * Loads the outlets or ports a step can choose from, using the source paths that the device's own
 * commands name. The sources are read together and reduced to one list, in which outlets go before
 * ports.
 */
import { useQuery } from "@tanstack/react-query";
import { apiClient } from "~/services/apiClient";
import { useReadFailureMessage } from "~/ui/snackbar/useReadFailureMessage";
import type { CommandDevice } from "../ClientCommand";

/** An outlet or a port. */
export type DeviceItem = { number?: number; name?: string; powerOnDelay?: number; hasPoe?: boolean; isSfp?: boolean };

type SourceAnswer = { outlets?: DeviceItem[]; lanPorts?: DeviceItem[] };

async function readItems(deviceId: string | undefined, sources: string[]) {
  // One failed source fails the whole read, so a partial list is never shown as complete.
  const answers = await Promise.all(sources.map((path) => apiClient.get<SourceAnswer>(path, { params: { deviceId, limit: 100 } })));
  // Of several answers with the same kind the last counts. An empty outlet list still counts as an
  // answer and keeps the ports from being used.
  const last = (kind: keyof SourceAnswer) => answers.findLast(({ data }) => data[kind])?.data[kind];
  return last("outlets") ?? last("lanPorts")?.filter((port) => !port.isSfp) ?? [];
}

/** The outlets or ports that the device's actions can work on. */
export function useDeviceItems(device: CommandDevice | undefined) {
  // Several commands can name the same source, which is then read once. Without a device there are
  // no sources, and the result is an empty list without a request.
  const sources = [...new Set(device?.commands?.flatMap((option) => option.sources ?? []))];
  const read = useQuery({
    queryKey: ["commandDeviceItems", device?.deviceId, sources],
    queryFn: () => readItems(device?.deviceId, sources),
    gcTime: 0,
    staleTime: Number.POSITIVE_INFINITY,
    refetchOnWindowFocus: false,
    retry: false,
  });
  useReadFailureMessage(read, "An unexpected error occurred. Please try again in a few moments.", 3000);
  return read;
}
