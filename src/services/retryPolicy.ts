import { type AxiosError, type InternalAxiosRequestConfig, isAxiosError, isCancel } from "axios";
import { apiClient } from "./apiClient";
import { waitSeconds } from "./waitSeconds";

declare module "axios" {
  interface AxiosRequestConfig {
    /** The retry policy's own notes on a call. */
    retryState?: { retries: number; endsAt?: number };
  }
}

const MOST_RETRIES = 20;
const WAIT_STEP_SECONDS = 5;
const IDEMPOTENT_METHODS = ["get", "head", "options", "put", "delete"];
/** The fetch adapter names a time-out by the second. */
const TIME_OUT_CODES = ["ECONNABORTED", "ETIMEDOUT"];
/** Name look-ups, unreachable networks, memory, and the many ways in which a certificate or its check can fail. */
const INCURABLE_CODE =
  /^(ENOTFOUND|ENETUNREACH|OUT_OF_MEM|HOSTNAME_MISMATCH|INVALID_(CA|PURPOSE)|PATH_LENGTH_EXCEEDED|UNABLE_TO_\w+)$|CERT|CRL/;

function isWorthRetrying({ code = "", response, config }: AxiosError) {
  if (TIME_OUT_CODES.includes(code)) return false;
  const isIdempotent = IDEMPOTENT_METHODS.includes(config?.method ?? "");
  if (!response) return isIdempotent || (code !== "" && !INCURABLE_CODE.test(code));
  return isIdempotent && (response.status === 429 || (response.status >= 500 && response.status <= 599));
}

/** Ends early when the caller cancels, after which sending fails as cancelled. */
async function waitUnlessCancelled(seconds: number, { signal, cancelToken }: InternalAxiosRequestConfig) {
  const wait = new AbortController();
  const end = () => wait.abort();
  signal?.addEventListener?.("abort", end);
  cancelToken?.promise.then(end);
  await waitSeconds(seconds, wait.signal);
  signal?.removeEventListener?.("abort", end);
}

let installed: { request: number; response: number } | undefined;

function startCounting(config: InternalAxiosRequestConfig) {
  config.retryState ??= { retries: 0, endsAt: config.timeout ? Date.now() + config.timeout : undefined };
  return config;
}

async function retry(failure: unknown) {
  if (isCancel(failure) || !isAxiosError(failure) || !failure.config?.retryState || !isWorthRetrying(failure)) throw failure;
  const { retries, endsAt } = failure.config.retryState;
  const seconds = WAIT_STEP_SECONDS * (retries + 1);
  const timeout = endsAt && endsAt - Date.now() - seconds * 1000;
  if (retries >= MOST_RETRIES || (timeout !== undefined && timeout <= 0)) throw failure;

  const policy = installed;
  await waitUnlessCancelled(seconds, failure.config);
  if (installed !== policy) throw failure;
  return apiClient.request({ ...failure.config, timeout, retryState: { retries: retries + 1, endsAt } });
}

/** From here until the page is reloaded, every call of `apiClient` is tried again after 5 s, 10 s … 100 s. */
export function installRetryPolicy() {
  installed ??= {
    request: apiClient.interceptors.request.use(startCounting),
    response: apiClient.interceptors.response.use(undefined, retry),
  };
}

/** @forTests What reloading the page does: tests share their modules. */
export function removeRetryPolicy() {
  if (!installed) return;
  apiClient.interceptors.request.eject(installed.request);
  apiClient.interceptors.response.eject(installed.response);
  installed = undefined;
}
