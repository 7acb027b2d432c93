/*
 * Sends a controller's system requests: diagnostic mode, reboot, preview, credentials and
 * configuration. Only the diagnostic mode goes through a stored record, which passes changes on to
 * the query cache; the other functions call the service directly and update no cache. None of them
 * catches an error, so a failed request reaches the caller.
 */
import { apiClient } from "~/services/apiClient";
import { readKey } from "~/services/lateReports";
import { queryClient } from "~/services/queryClient";
import { uncachedRecord } from "~/services/storedRecord";
import type { CastlinePreview, CastlineSystemRecord, DiagMode } from "./castlineRecords";
import { systemKey } from "./controllerLists";

// Every `deviceId` here is the controller's.

const PATH = "/v1/castline/system";

const storedSystem = (deviceId: string) =>
  uncachedRecord(
    readKey(PATH, { deviceId }),
    async () => (await apiClient.get<CastlineSystemRecord>(PATH, { params: { deviceId } })).data,
    {
      // The cache entry holds the bare mode, as `getDiagMode` returns it, not the whole record.
      // Only existing entries are updated, and a record without a mode leaves them as they were.
      show: ({ diag_mode }) => queryClient.setQueriesData({ queryKey: systemKey("system", deviceId) }, diag_mode),
    },
  );

/**
 * A controller that reports no mode counts as idle.
 */
export const getDiagMode = async (deviceId: string) => (await storedSystem(deviceId).readNow()).diag_mode ?? "idle";

export async function setDiagMode(deviceId: string, diag_mode: DiagMode) {
  // Only the mode is sent, while the spread keeps the record's other fields, such as `legacy_api`,
  // in the local copy.
  await storedSystem(deviceId).writeNow(
    () => apiClient.put(PATH, { deviceId, diag_mode }),
    (system) => ({ ...system, diag_mode }),
  );
}

export async function rebootAllUnits(deviceId: string) {
  await apiClient.post(PATH, { deviceId, action: "reboot_all_units" });
}

/** `endpointId` is a `video_tx`. */
export async function getTxPreview(deviceId: string, endpointId: number) {
  return (await apiClient.get<CastlinePreview>("/v1/castline/video_tx/preview", { params: { deviceId, endpointId } })).data;
}

/**
 * Leaves cached settings untouched, so the caller has to have them read again.
 */
export async function resetConfig(deviceId: string) {
  await apiClient.post("/v1/base/config/reset", { deviceId });
}

export async function putBaseCredentials(credentials: Record<"deviceId" | "username" | "password" | "passwordConfirm", string>) {
  await apiClient.put("/v1/base/auth/credentials", credentials);
}

/** An answer without the text is a failure: it would else be saved as a file that looks like a backup or a log. */
export const hasTextResult = (body: unknown) => typeof (body as { result?: unknown } | null)?.result === "string";

/**
 * The check makes an answer without a text `result` fail here, so callers can rely on a string.
 */
export async function getBaseConfig(deviceId: string) {
  return (await apiClient.get<{ result: string }>("/v1/base/config", { params: { deviceId }, isUsable: hasTextResult })).data;
}

export async function putBaseConfig(backup: { deviceId: string; config: string }) {
  await apiClient.put("/v1/base/config", backup);
}
