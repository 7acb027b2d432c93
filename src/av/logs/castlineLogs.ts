import { apiClient } from "~/services/apiClient";
import { saveFile } from "~/services/phone/saveFile";
import { hasTextResult } from "../controller/system";

/** Begins the name under which the controller's own logs are offered and saved. */
export const CONTROLLER_LOG_NAME = "castline-controller-";

export type LogType = "debug" | "error";

/** With a `type`, one of the controller's own logs; without, the log that it keeps for a unit. */
type LogAddress = { deviceId: string; unitId?: number | string; type?: LogType };

/** `result` is text, or a gzip file in Base64. */
type CastlineLog = { result: string; mimeType?: string };

const logPath = (type?: LogType) => (type ? `/v1/base/log/${type}` : "/v1/castline/unit/log");

export async function readCastlineLogs({ deviceId, unitId, type, detailed }: LogAddress & { detailed: 0 | 1 }) {
  const params = type ? { deviceId } : { deviceId, unitId, detailed };
  return (await apiClient.get<CastlineLog>(logPath(type), { params, isUsable: hasTextResult })).data;
}

export async function clearCastlineLogs({ deviceId, unitId, type }: LogAddress) {
  await apiClient.delete(logPath(type), { params: { deviceId }, data: type ? { deviceId } : { deviceId, unitId } });
}

export const isGzip = (mimeType?: string) => mimeType === "application/gzip" || mimeType === "application/octet-stream";

const fromBase64 = (text: string) => Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0));

export async function saveLogBlob(content: string, mimeType: string | undefined, fileName: string) {
  const isSaved = isGzip(mimeType)
    ? await saveFile(fileName, fromBase64(content), "application/gzip")
    : await saveFile(fileName, content, "text/plain;charset=utf-8");
  if (!isSaved) throw new Error("The log could not be saved.");
}
