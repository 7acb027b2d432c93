/*
 * Sends one driver file to the service and turns the outcome into words for the screen. The size
 * and the extension are judged before anything is read or sent. After that the file is read into a
 * JSON body and posted, with onStep told as each of these two stages begins. The final state comes
 * back as the resolved value and not through onStep, and uploadMessage words it from the same
 * UploadProgress record.
 */
import { credentialHeaders, resolveAddress } from "~/services/connection";
import { parseJson } from "~/services/json";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { endSessionIfExpired } from "~/services/session/endSession";
import { isWebPage } from "~/services/unusableAnswer";
import { readAsDataUrl } from "~/ui/upload/readAsDataUrl";

export const DRIVER_EXTENSION = ".ktz";
const MIN_SIZE_BYTES = 1;
/**
 * This is 104,857,600 bytes. A file of exactly this size still passes, because the check refuses
 * only what is larger.
 */
export const MAX_SIZE_BYTES = 100 * 1024 ** 2;

/**
 * Both the UploadState type and isRunning are built from this list, so a state added here counts
 * as running in both.
 */
const RUNNING = ["preparing", "getting_upload_params", "uploading"] as const;

type UploadState =
  | (typeof RUNNING)[number]
  | "done"
  | "aborted"
  | "error_file_size"
  | "error_validation"
  | "error_upload_params"
  | "exception_upload"
  | "error_upload";

export type UploadProgress = {
  state: UploadState;
  validationError?: string;
  answer?: { status: number; statusText: string; text: string };
};

export const isRunning = ({ state }: UploadProgress) => RUNNING.some((running) => running === state);

/** The service takes JSON text without a content type, which neither of the shared doors can send. */
async function getDriverUploadParams(file: File) {
  const url = resolveAddress("/v1/repository/drivers");
  // A data URL reads like "data:text/plain;base64,QUJD". Base64 has no commas, so cutting after
  // the last one leaves "QUJD".
  const dataUrl = await readAsDataUrl(file);
  return {
    url,
    headers: { ...credentialHeaders(url), "X-Requested-With": "XMLHttpRequest" },
    body: JSON.stringify({ driver: file.name, data: dataUrl.slice(dataUrl.lastIndexOf(",") + 1) }),
  };
}

/** Tells each step, and answers how it ended. It never rejects. */
export async function uploadDriver(file: File, signal: AbortSignal, onStep: (progress: UploadProgress) => void): Promise<UploadProgress> {
  if (signal.aborted) return { state: "aborted" };
  if (file.size < MIN_SIZE_BYTES || file.size > MAX_SIZE_BYTES) return { state: "error_file_size" };
  if (!file.name.toLowerCase().endsWith(DRIVER_EXTENSION))
    return { state: "error_validation", validationError: `Not a ${DRIVER_EXTENSION} file` };

  onStep({ state: "getting_upload_params" });
  // Cancelling does not stop the reading. The fetch below gets the same signal and rejects at once
  // if it was aborted meanwhile.
  const params = await getDriverUploadParams(file).catch(() => undefined);
  if (!params) return { state: "error_upload_params" };

  onStep({ state: "uploading" });
  try {
    const response = await fetch(params.url, { method: "POST", headers: params.headers, body: params.body, signal });
    const { ok, status, statusText } = response;
    // The body is read inside the try, so a connection that breaks halfway ends as
    // "exception_upload" too.
    const text = await response.text();
    if (status === 401) await endSessionIfExpired(params.url, { data: parseJson(text) });
    // A web page with a success status did not come from the service. Its text is left out of the
    // result, so the message is the plain "Failed to upload".
    if (ok && isWebPage(text, response.headers.get("Content-Type"))) return { state: "error_upload" };
    return { state: ok ? "done" : "error_upload", answer: { status, statusText, text } };
  } catch {
    return { state: signal.aborted ? "aborted" : "exception_upload" };
  }
}

export function uploadMessage({ state, validationError, answer }: UploadProgress, size: number): string | undefined {
  const body = parseJson<ServiceAnswer & { driver?: { name: string; version: string } }>(answer?.text);
  // Running states match no case and give undefined, as does a finished upload whose answer names
  // no driver.
  switch (state) {
    case "done":
      return body?.driver && `${body.driver.name} v${body.driver.version}`;
    case "error_file_size":
      return size < MIN_SIZE_BYTES ? "File too small" : "File too big";
    case "error_validation":
      return validationError;
    case "aborted":
      return "Cancelled";
    case "error_upload_params":
      return "Failed to get driver upload information";
    case "exception_upload":
      return "Network communication failure/timed out";
    case "error_upload":
      return answer ? body?.message?.description || `${answer.statusText}(${answer.status})` : "Failed to upload";
  }
}
