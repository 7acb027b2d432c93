/*
 * Answers with the service's status from a small cache in local storage while that is fresh, and
 * otherwise loads the status page's script and asks it. A new answer is reduced to one status and
 * stored for the next call. Failures on the way don't reach the caller.
 */
import { getEnvironmentValue } from "~/services/environment";
import { loadScript } from "~/services/loadScript";
import { restOfWait } from "~/services/storage/restOfWait";
import { localJson } from "~/services/storage/useStorage";
import { overallStatus, ServiceStatus, type StatusComponent } from "./ServiceStatus";

declare global {
  interface Window {
    /** What the script of `STATUS_SCRIPT_URL` must define. */
    StatusWidget?: { page: (id: string) => { components: () => Promise<StatusComponent[] | undefined> } };
  }
}

const CACHE_KEY = "velmoraStatusCache";
const FRESH_FOR_MS = 300_000;

/**
 * Storage can hold anything, so an unknown status or a timestamp that is no number counts as no
 * cache at all.
 */
function readCache() {
  const stored = localJson.read<{ status?: unknown; timestamp?: unknown }>(CACHE_KEY);
  const status = Object.values(ServiceStatus).find((known) => known === stored?.status);
  return status && typeof stored?.timestamp === "number" ? { status, timestamp: stored.timestamp } : undefined;
}

/**
 * Each throw leads to the fallback of `checkServiceStatus`. An answer without components becomes
 * an empty list, which counts as operational.
 */
async function readComponents() {
  const address = getEnvironmentValue("STATUS_SCRIPT_URL");
  if (!address) throw new Error("No status widget is set");
  await loadScript(address, "status-widget");
  if (!window.StatusWidget) throw new Error("The status widget is missing");
  return (await window.StatusWidget.page(getEnvironmentValue("STATUS_PAGE_ID")).components()) ?? [];
}

/** Asks the public status page, at most every five minutes. Without an answer the last known status stands, however old. */
export async function checkServiceStatus(): Promise<ServiceStatus> {
  // Taken before the request, so the time it needs counts towards the five minutes.
  const timestamp = Date.now();
  const cached = readCache();
  if (cached && restOfWait(cached.timestamp, FRESH_FOR_MS) > 0) return cached.status;
  try {
    const status = overallStatus(await readComponents());
    localJson.write(CACHE_KEY, { status, timestamp });
    return status;
  } catch {
    // Reads the cache again, since another tab may have stored an answer during the wait.
    return readCache()?.status ?? ServiceStatus.Operational;
  }
}
