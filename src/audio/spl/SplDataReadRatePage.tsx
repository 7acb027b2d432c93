/*
 * Shows one column of three selects for each linked zone of the device and saves a choice as soon
 * as it is made. The hook supplies the zones with pending choices already laid over them, so the
 * columns hold no values of their own. A choice travels up from the select as a change of one
 * field, gets the column's position added, and goes to `saveDataReadRate`.
 */
import Grid from "@mui/material/Grid";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useId } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { TextField } from "~/ui/form/TextField";
import { AudioPage } from "../AudioPage";
import { type AurixLinkedDspZone, type ReadRateSettings, splReadRateOptions, splRetentionOptions, splThresholdOptions } from "./spl";
import { useAurixSplDataReadRate } from "./useAurixSplDataReadRate";

export function SplDataReadRatePage() {
  // `linkedZones` is empty until there is current data, so until then the wait or failure stands
  // alone above an empty grid.
  const { read, linkedZones, saveDataReadRate } = useAurixSplDataReadRate(useDevice().deviceId);
  return (
    <AudioPage page="data-read-rate" title="Data Read Rate">
      {!read.currentData && <WaitOrFailure read={read} text="The linked zones could not be read." />}
      <Grid container spacing={4}>
        {linkedZones.map((zone, position) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: linked zones have no known id, and a column holds no state
          <Grid key={position} size={{ xs: 12, md: 12 / 5 }}>
            <LinkedZoneColumn zone={zone} onChange={(change) => saveDataReadRate(position, change)} />
          </Grid>
        ))}
      </Grid>
    </AudioPage>
  );
}

/**
 * The `field` names are keys of `ReadRateSettings`, kept literal by `as const`, so that
 * `zone[field]` below has the type of a number or undefined and not of an unknown further field.
 */
const selects = [
  { field: "dataReadRate", label: "Time", options: splReadRateOptions },
  { field: "thresholdLevelAlert", label: "Threshold Level Alert", options: splThresholdOptions },
  { field: "dataRetentionDays", label: "History", options: splRetentionOptions },
] as const;

/**
 * A field that the zone lacks shows its first option, such as "+60" for the threshold, without
 * that being written. Choosing "360 minutes" reports `{ dataReadRate: 4 }`: the select gives its
 * value as text, hence `Number`.
 */
function LinkedZoneColumn({ zone, onChange }: { zone: AurixLinkedDspZone; onChange(change: ReadRateSettings): void }) {
  // Generated per column, so that each group is named by its own device and zone, even when
  // several columns are on the page.
  const headingId = useId();
  return (
    <Stack role="group" aria-labelledby={headingId} spacing={3}>
      <div id={headingId}>
        <Typography color="textSecondary" sx={{ fontWeight: "bold" }}>
          {zone.dspDeviceName}
        </Typography>
        <Typography>{zone.dspZoneName}</Typography>
      </div>
      {selects.map(({ field, label, options }) => (
        <TextField
          key={field}
          select
          label={label}
          options={options}
          value={zone[field] ?? options[0].value}
          onChange={(event) => onChange({ [field]: Number(event.target.value) })}
        />
      ))}
    </Stack>
  );
}
