import { scheduleRefresh } from "../cachePatches";
import { restOfWait } from "../storage/restOfWait";
import { localJson } from "../storage/useStorage";
import type { DeviceListItem } from "./DeviceListItem";

const STORAGE_KEY = "deviceIdsInConfigBulkRestore";
const LAPSE_MS = 90_000;

/** The ids of the devices being restored, by the time at which their restore began (milliseconds since the epoch). */
type RestoreMarker = Record<string, string[]>;

const readMarker = () => localJson.read<RestoreMarker>(STORAGE_KEY) ?? {};

/** Call it when a restore has been accepted: every device list marks these devices for the next 90 s, also after a reload. */
export function rememberRestore(deviceIds: string[]) {
  const marker = readMarker();
  const startTime = Date.now();
  localJson.write(STORAGE_KEY, { ...marker, [startTime]: [...(marker[startTime] ?? []), ...deviceIds] });
}

export function markRestoring(devices: DeviceListItem[], deviceIds = Object.values(readMarker()).flat()): DeviceListItem[] {
  const restoring = new Set(deviceIds);
  return devices.map((device) => (restoring.has(device.deviceId) ? { ...device, isApplyingNewConfig: true } : device));
}

function forgetRestore(startTime: string) {
  const { [startTime]: _lapsed, ...others } = readMarker();
  if (Object.keys(others).length > 0) localJson.write(STORAGE_KEY, others);
  else localJson.remove(STORAGE_KEY);
}

// All device lists share the marker, and so its timers.
let pendingLapses: (() => void)[] = [];

/** Replaces the pending timers with one for each restore that is stored now. */
export function scheduleLapses(onLapse: () => void) {
  for (const cancel of pendingLapses) cancel();
  pendingLapses = Object.keys(readMarker()).map((startTime) =>
    scheduleRefresh(
      () => {
        forgetRestore(startTime);
        onLapse();
      },
      restOfWait(Number(startTime), LAPSE_MS),
    ),
  );
}
