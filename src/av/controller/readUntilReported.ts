import { scheduleRefresh } from "~/services/cachePatches";

const REPORT_SECONDS = [5, 20, 60];

/** For what only the controller can tell, such as a new wall's id: it may report the state of before for up to a minute. */
export function readUntilReported(read: () => unknown) {
  read();
  for (const seconds of REPORT_SECONDS) scheduleRefresh(read, seconds * 1000);
}
