/*
 * Reads a controller's information from the path given by the caller and brings it into the form
 * the tables need. Missing parts become empty, so callers can go through the lists without checks.
 */
import { apiClient } from "~/services/apiClient";

type GeneralField =
  | "role"
  | "hostName"
  | "osVersion"
  | "directorState"
  | "backupStatus"
  | "backupSchedule"
  | "lastBackupStatus"
  | "lastBackupTime"
  | "nextBackupTime";

type RadioDevice = { status?: string; id?: string | number; name?: string; room?: string; address?: string };

export type ControllerInfo = {
  general: Partial<Record<GeneralField, string>>;
  /** The strongest signal first. */
  zigbeeDevices: (RadioDevice & { signal: number })[];
  zWaveDevices: RadioDevice[];
};

/**
 * The raw answer, in which any part may be missing and a signal may come as text.
 */
type Answer = {
  general?: ControllerInfo["general"];
  zigbeeDevices?: (RadioDevice & { signal?: string | number })[];
  zWaveDevices?: RadioDevice[];
};

export async function readControllerInfo(path: string, deviceId: string): Promise<ControllerInfo> {
  const { data } = await apiClient.get<Answer>(path, { params: { deviceId } });
  // Evens out the spelling of absent values, so "n/a" is shown as "N/A", while other values pass
  // unchanged.
  const general = Object.entries(data.general ?? {}).map(([field, value]) => [field, value === "n/a" ? "N/A" : value]);
  // Signals become numbers before the sort: "3" gives 3, and a missing or non-numeric one gives 0,
  // so the comparison never meets NaN and such devices go last.
  return {
    general: Object.fromEntries(general),
    zigbeeDevices: (data.zigbeeDevices ?? [])
      .map((device) => ({ ...device, signal: Number(device.signal) || 0 }))
      .sort((a, b) => b.signal - a.signal),
    zWaveDevices: data.zWaveDevices ?? [],
  };
}
