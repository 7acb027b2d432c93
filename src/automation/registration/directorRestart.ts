import { restOfWait } from "~/services/storage/restOfWait";
import { localJson } from "~/services/storage/useStorage";
import { waitSeconds } from "~/services/waitSeconds";

// The director of a cleared controller restarts, and goes on reporting for some seconds that it is connected.
const RESTART_MS = 10_000;
const keyOf = (deviceId: string) => `projectClearedAt-${deviceId}`;

/** In storage, since the page may be loaded anew before the set-up. */
export const noteRestart = (deviceId: string) => localJson.write(keyOf(deviceId), Date.now());

/** Resolves at once where nothing has been cleared. */
export const untilRestarted = (deviceId: string) =>
  waitSeconds(restOfWait(localJson.read<number>(keyOf(deviceId)) ?? 0, RESTART_MS) / 1000);
