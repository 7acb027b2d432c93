/*
 * Shows the OS version that a controller runs and, next to it, the version offered with its date
 * and release notes. The row gives both versions, while the location's release tier decides
 * whether a link to the public notes is added. An offline device, or one whose version is unknown,
 * gets no panel.
 */
import Card from "@mui/material/Card";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { use } from "react";
import { formatReleaseNotes } from "~/device-page/firmware/formatReleaseNotes";
import { ReleaseNotesText } from "~/device-page/firmware/ReleaseNotes";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { LocationContext } from "~/locations/LocationContext";
import { getEnvironmentValue } from "~/services/environment";
import { ExternalLink } from "~/ui/text/ExternalLink";
import { Field, Fields } from "../project-cards/cardParts";
import { type ControllerUpdateDevice, currentVersionOf } from "./updateRules";

export function OsVersionPanel({ row }: { row: ControllerUpdateDevice }) {
  const { params } = useDeviceMatch();
  // While the location's data is absent the tier counts as "prod", so the public link may appear
  // before the data has loaded.
  const releaseTier = use(LocationContext).locationData?.releaseTier || "prod";
  const currentVersion = currentVersionOf(row);
  // This return has to stay below the hook calls, since React needs the same hooks in the same
  // order on each render.
  if (!row.deviceDetails.connected || !currentVersion) return null;

  const { version, date, html } = formatReleaseNotes(row.firmware.upgrade, params);
  // The public page knows nothing of releases that are still being tried.
  const publicNotes = releaseTier === "prod" && getEnvironmentValue("KEYSTEAD_RELEASE_NOTES_URL");

  // The second card needs an offered version that differs from the current one as text. With
  // "3.5.0" on both sides only the current version is shown.
  return (
    <Stack direction={{ xs: "column", md: "row" }} sx={{ alignItems: { md: "flex-start" }, gap: 3, textTransform: "uppercase" }}>
      <Card variant="outlined" sx={{ p: 3, minWidth: 240 }}>
        <Typography component="h2" variant="subtitle1">
          Current OS Version
        </Typography>
        <Typography>{currentVersion}</Typography>
      </Card>
      {version && version !== currentVersion && (
        <Card variant="outlined" sx={{ display: "grid", gap: 2, flex: 1, p: 3 }}>
          <Typography component="h2" variant="subtitle1">
            New OS Version
          </Typography>
          <Fields>
            <Field label="Version">{version}</Field>
            <Field label="Date Released">{date}</Field>
          </Fields>
          <Divider />
          <Typography sx={{ fontWeight: "medium" }}>Release Notes:</Typography>
          <ReleaseNotesText html={html} />
          {publicNotes && <ExternalLink href={publicNotes}>View full release notes.</ExternalLink>}
        </Card>
      )}
    </Stack>
  );
}
