/*
 * Renders a folded card of release notes for each distinct model among the given devices. A
 * private hook chooses which devices to ask and reads their firmware details in parallel, and the
 * component shows a loading indicator until that is done. Each answer then goes through
 * formatReleaseNotes, which yields the version and the HTML for its card.
 */
import Chip from "@mui/material/Chip";
import Typography from "@mui/material/Typography";
import { getFirmwareDetails } from "~/device-page/firmware/firmwareDetails";
import { formatReleaseNotes } from "~/device-page/firmware/formatReleaseNotes";
import { ReleaseNotesText } from "~/device-page/firmware/ReleaseNotes";
import { useLocationIds } from "~/locations/useLocationIds";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { type AccessPointItem, modelOf } from "../access-points/AccessPointItem";

/** The first device of each model is asked; a model whose read fails is left out. */
function useFirmwareReleaseNotes(devices: AccessPointItem[]) {
  const { currentData: firmwares = [], isFetching } = useFreshRead(async () => {
    // Keeps a device only if it is the first in the list with its model: for models A, A, B the
    // first and third remain.
    const asked = devices.filter((device) => device === devices.find((other) => modelOf(other) === modelOf(device)));
    // The id and model come after the spread, so they win over fields of the same name in the
    // answer.
    const reads = asked.map(async (device) => ({
      ...(await getFirmwareDetails(device.deviceId)),
      deviceId: device.deviceId,
      model: modelOf(device),
    }));
    // allSettled waits for all reads and does not reject, so one failure cannot hide the other
    // models' notes. If all fail, the list is empty and no card appears.
    return (await Promise.allSettled(reads)).flatMap((read) => (read.status === "fulfilled" ? [read.value] : []));
  });
  return { firmwares, loading: isFetching };
}

/** Reads when it appears. */
export function FirmwareReleaseNotesList({ devices }: { devices: AccessPointItem[] }) {
  const ids = useLocationIds();
  const isNarrow = useIsBelow("md");
  const { firmwares, loading } = useFirmwareReleaseNotes(devices);
  if (loading) return <PageLoadingIndicator />;

  return firmwares.map(({ deviceId, model, upgrade }) => {
    const { version, html } = formatReleaseNotes(upgrade, { ...ids, deviceId });
    return (
      <CollapseCard
        key={deviceId}
        open={false}
        title="Release Notes"
        titleVariant="subtitle1"
        startAdornment={model && !isNarrow && <Chip size="small" label={model} />}
        endAdornment={
          <Typography variant="body2" color="textSecondary">
            {version}
          </Typography>
        }
      >
        <ReleaseNotesText html={html} />
      </CollapseCard>
    );
  });
}
