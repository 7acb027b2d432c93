import { getEnvironmentValue } from "~/services/environment";
import { formatBytes } from "~/services/format/formatBytes";
import { formatStoredDay } from "~/services/format/formatStoredDay";
import type { DevicePlace } from "~/services/session/addresses";
import type { FirmwareRelease } from "./firmwareDetails";

/** The texts of a release, each empty where the service has none. `html` is NOT sanitised: draw it with `ReleaseNotesText`. */
export function formatReleaseNotes(release: FirmwareRelease | null | undefined, place: DevicePlace) {
  let html = release?.releaseNotes ?? "";
  for (const id of ["customerId", "deviceId", "locationId"] as const) html = html.replace(`<${id}>`, encodeURIComponent(place[id] ?? ""));
  return {
    version: release?.version ?? "",
    date: formatStoredDay(release?.releaseDate, "MMMM D, YYYY"),
    size: formatBytes(release?.fileSize),
    html: html.replace(getEnvironmentValue("RELEASE_NOTES_LINK_PREFIX"), "") || "No release notes available.",
  };
}
