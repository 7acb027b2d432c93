import { apiClient } from "~/services/apiClient";
import type {
  CastlinePreview,
  CastlineReceiver,
  CastlineSystemRecord,
  CastlineTransmitter,
  CastlineVideoWall,
  DiagMode,
} from "./castlineRecords";

// Every `deviceId` here is the controller's.

/** Null where the service could not get the list from the controller. */
async function readList<Item>(path: string, member: string, deviceId: string): Promise<Item[] | null> {
  const list = (await apiClient.get<Record<string, unknown>>(path, { params: { deviceId } })).data[member];
  return Array.isArray(list) ? list : null;
}

export const getReceivers = (deviceId: string) => readList<CastlineReceiver>("/v1/castline/receivers", "receivers", deviceId);

export const getTransmitters = (deviceId: string) => readList<CastlineTransmitter>("/v1/castline/transmitters", "transmitters", deviceId);

export const getVideoWallDetails = (deviceId: string) => readList<CastlineVideoWall>("/v1/castline/vidwalldetails", "vidWalls", deviceId);

export async function getDiagMode(deviceId: string) {
  return (await apiClient.get<CastlineSystemRecord>("/v1/castline/system", { params: { deviceId } })).data.diag_mode;
}

export async function setDiagMode(deviceId: string, mode: DiagMode) {
  await apiClient.put("/v1/castline/system", { deviceId, diag_mode: mode });
}

export async function rebootAllUnits(deviceId: string) {
  await apiClient.post("/v1/castline/system", { deviceId, action: "reboot_all_units" });
}

/** `endpointId` is a `video_tx`. */
export async function getTxPreview(deviceId: string, endpointId: number) {
  return (await apiClient.get<CastlinePreview>("/v1/castline/video_tx/preview", { params: { deviceId, endpointId } })).data;
}

export async function resetConfig(deviceId: string) {
  await apiClient.post("/v1/base/config/reset", { deviceId });
}

export async function putBaseCredentials(credentials: Record<"deviceId" | "username" | "password" | "passwordConfirm", string>) {
  await apiClient.put("/v1/base/auth/credentials", credentials);
}

/** An answer without the text is a failure: it would else be saved as a file that looks like a backup or a log. */
export const hasTextResult = (body: unknown) => typeof (body as { result?: unknown } | null)?.result === "string";

export async function getBaseConfig(deviceId: string) {
  return (await apiClient.get<{ result: string }>("/v1/base/config", { params: { deviceId }, isUsable: hasTextResult })).data;
}

export async function putBaseConfig(backup: { deviceId: string; config: string }) {
  await apiClient.put("/v1/base/config", backup);
}
