/*
 * Renders the collapsible card in which a user sets the home position, switches PTZ tracking on
 * and chooses how long the camera waits before it returns home. Its parts draw on separate
 * sources: the zone rules come from the parent through `rules` and `update`, the home position
 * from its own hook, and the durations from a query for the device in the route. The tracking
 * switch links them, since the durations stay disabled until `rules.ptzSmartTracking` is true.
 */
import CheckCircleIcon from "@mui/icons-material/CheckCircle";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { isFailedRead } from "~/services/failure";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { bindFields } from "../controls/bindFields";
import { SettingSelect } from "../controls/SettingSelect";
import { SettingSlider } from "../controls/SettingSlider";
import { Hint, SwitchLine } from "../controls/SwitchLine";
import { useCameraRecord } from "../controls/useCameraRecord";
import type { ZoneRules } from "../zones/zoneRecords";
import { storedSmartTracking, useGetOculinSmarttrackingV1Query, usePutOculinSmarttrackingV1Mutation } from "./smartTracking.slice";
import { useSmartTrackingHomePosition } from "./useSmartTrackingHomePosition";

/**
 * Without `rules` both the switch and the durations are disabled, because
 * `!rules?.ptzSmartTracking` is then true as well. `update` receives just the changed field, not
 * the whole set of rules.
 */
export function SmartTrackingSettingsCard({ rules, update }: { rules?: ZoneRules; update(changes: ZoneRules): unknown }) {
  return (
    <CollapseCard title="Smart Tracking Settings">
      <Stack spacing={3}>
        <SmartTrackingHomePositionRow />
        <SwitchLine
          title="Enable PTZ Smart Tracking"
          hint="The camera will automatically track any object that triggers the event rules configured on this page."
          data-testid="enable-ptz-tracking"
          value={rules?.ptzSmartTracking}
          disabled={!rules}
          onChange={(ptzSmartTracking) => update({ ptzSmartTracking })}
        />
        <Divider />
        <Typography variant="h6" component="h3">
          Smart Tracking Duration
        </Typography>
        <TrackingDurations disabled={!rules?.ptzSmartTracking} />
      </Stack>
    </CollapseCard>
  );
}

/**
 * The zone is fixed, so the text doesn't depend on where the browser runs:
 * 2026-07-01T03:05:00+02:00 is 01:05 UTC and shows as June 30, 2026, 9:05 PM EDT.
 */
const easternTime = new Intl.DateTimeFormat("en-US", {
  timeZone: "America/New_York",
  month: "long",
  day: "numeric",
  year: "numeric",
  hour: "numeric",
  minute: "2-digit",
  timeZoneName: "short",
});

/**
 * A failed read replaces the whole row with its message. A read still under way leaves the switch
 * in place but disabled, because `canSet` needs data.
 */
function SmartTrackingHomePositionRow() {
  const { read, smartTrackingHomePosition, canSet, setPTZLockData } = useSmartTrackingHomePosition();
  if (isFailedRead(read)) return <WaitOrFailure read={read} text="The home position could not be read." />;

  // A missing or unreadable time parses to NaN, and the SET ON line is then left out; `format`
  // would throw a RangeError on NaN.
  const setAt = Date.parse(read.currentData?.smartTrackingHomePositionTime ?? "");
  return (
    <div>
      <SwitchLine
        title="Enable Smart Tracking Home Position and Lock PTZ Controls"
        hint="This sets the camera's current view as its default home position. The camera will return to home position after it finishes tracking an object. PTZ controls will be locked while Smart Tracking is active."
        value={smartTrackingHomePosition}
        disabled={!canSet}
        onChange={setPTZLockData}
      />
      {!Number.isNaN(setAt) && (
        <Stack direction="row" sx={{ flexWrap: "wrap", alignItems: "center", gap: 1 }}>
          <Typography variant="caption">SET ON:</Typography>
          <Typography variant="body2">{easternTime.format(setAt)}</Typography>
          <CheckCircleIcon color="success" fontSize="small" />
        </Stack>
      )}
    </div>
  );
}

/**
 * Stands in for fields that the stored record lacks. The keys also define which names `slider`
 * accepts, so another duration needs an entry here first.
 */
const DEFAULTS = { smartTrackingMode: "auto", returnToHome: 3, motionlessDuration: 5, manualControlRTH: 3 };

const MODES = [
  { value: "auto", label: "PTZ Auto Tracking Priority" },
  { value: "manual", label: "Manual PTZ Control Priority" },
];

/**
 * Passes the query through `useCameraRecord`, whose `record` fills the fields and whose `writer`
 * sends the edits. Choosing the manual mode, for instance, puts `{ deviceId, smartTrackingMode:
 * "manual" }` and leaves the durations out.
 */
function TrackingDurations({ disabled }: { disabled: boolean }) {
  const { deviceId } = useDeviceMatch().params;
  const query = useGetOculinSmarttrackingV1Query({ deviceId }, ON_OPENING);
  const [put] = usePutOculinSmarttrackingV1Mutation();
  // `unwrap` makes a refused PUT reject. Without it the promise would resolve with an error
  // object, and the failure would pass for a success.
  const { read, record, writer } = useCameraRecord(query, storedSmartTracking(deviceId), (changes) =>
    put({ deviceId, ...changes }).unwrap(),
  );
  if (!record) return <WaitOrFailure read={read} text="The tracking settings could not be read." />;

  // The record is spread last, so stored values win: `{ returnToHome: 10 }` gives 10 there and
  // keeps 5 for `motionlessDuration`.
  const settings = { ...DEFAULTS, ...record };
  const field = bindFields(settings, writer({ success: "Successfully updated.", failure: "Failed to update.Please try again." }));
  // The mode is excluded from the names because it is text, not a number of seconds. Each minimum
  // passed below (3, 5 and 3) equals that field's default.
  const slider = (caption: string, label: string, name: Exclude<keyof typeof DEFAULTS, "smartTrackingMode">, min: number) => (
    <div>
      <Typography variant="caption">{caption}</Typography>
      <SettingSlider label={label} variant="body2" min={min} max={100} disabled={disabled} {...field(name)} />
    </div>
  );

  // The third slider depends on the mode after defaults are applied, so a device with no stored
  // mode counts as "auto" and shows two sliders.
  return (
    <>
      <Stack direction="row" sx={{ alignItems: "center", gap: 2 }}>
        <SettingSelect label="Tracking Mode" options={MODES} disabled={disabled} {...field("smartTrackingMode")} />
        <Hint>
          <div>PTZ Auto Tracking Priority: Smart tracking overrides all controls, preventing manual PTZ (pan, tilt, zoom) adjustments.</div>
          <div>Manual PTZ Control Priority: Enables manual pan, tilt, zoom, and presets (default setting).</div>
        </Hint>
      </Stack>
      {slider("RETURN TO HOME", "Time to 'Return to Home' after losing target (in seconds)", "returnToHome", 3)}
      {slider("MOTIONLESS DURATION", "Time to 'Return to Home' after target is motionless (in seconds)", "motionlessDuration", 5)}
      {settings.smartTrackingMode === "manual" &&
        slider("MANUAL CONTROL RTH", "Time to 'Return to Home' after manual control ends (in seconds)", "manualControlRTH", 3)}
    </>
  );
}
