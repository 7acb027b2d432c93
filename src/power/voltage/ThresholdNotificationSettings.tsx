/*
 * Lays out the threshold form as separate cards, one for each row, below a card with the state of
 * the safe voltage. The switches and limits belong to the form around this component and find
 * their values by field name. The props carry what the form does not hold: whether safe voltage is
 * on, and the range whose bands confine the limits. When notifications are disabled, the fields
 * are locked and a banner links to the user settings.
 */
import Button from "@mui/material/Button";
import Paper from "@mui/material/Paper";
import Typography from "@mui/material/Typography";
import { useWatch } from "react-hook-form";
import { Link } from "react-router";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { RoutePath } from "~/services/session/RoutePath";
import { useAreNotificationsDisabled } from "~/services/session/useAreNotificationsDisabled";
import { WarningWithLink } from "~/ui/feedback/WarningWithLink";
import { FormField } from "~/ui/form/FormField";
import {
  AcceptableRange,
  switchRules,
  ThresholdLimits,
  type ThresholdRowProps,
  thresholdRowLayout,
  thresholdRows,
} from "./ThresholdLimits";
import type { PowerPerformance } from "./usePowerPerformanceNotifications";
import { inputVoltageText } from "./voltageRanges";

type Props = Omit<PowerPerformance, "underOverSettings">;

/**
 * Without a safeRange there are no bands to check a limit against, so the three rows are left out.
 * The status card and the UPS part do not need one and remain.
 */
export function ThresholdNotificationSettings({ isSafeVoltageEnabled, safeRange }: Props) {
  const { hasUps } = useDevice();
  // The flag alone does not bring up the UPS part; the unit must also have a UPS.
  const [offersUpsNotifications] = useSplitTreatment(FeatureFlag.voltaroUpsPowerNotifications);
  const { areNotificationsDisabled } = useAreNotificationsDisabled();
  return (
    <>
      <VoltageStatusCard {...{ isSafeVoltageEnabled, safeRange }} />
      {safeRange &&
        thresholdRows.map((row) => (
          <ThresholdRangeField key={row.name} row={row} band={safeRange[row.band]} isDisabled={areNotificationsDisabled} />
        ))}
      {offersUpsNotifications && hasUps && (
        <>
          <Typography variant="h2">UPS Notification Settings</Typography>
          <UpsPowerTypeToggle isDisabled={areNotificationsDisabled} />
        </>
      )}
      {areNotificationsDisabled && <LimitedEventsBanner />}
    </>
  );
}

function VoltageStatusCard({ isSafeVoltageEnabled, safeRange }: Props) {
  const { international } = useDevice();
  const { url } = useDeviceMatch();
  // From `sm` up the shared row layout does not wrap, so wrapping is turned back on here. That
  // lets the full-width text about the input voltage take a line of its own below the state and
  // the button.
  return (
    <Paper variant="outlined" sx={[thresholdRowLayout, { flexWrap: { sm: "wrap" }, rowGap: 1 }]}>
      <div>
        <Typography variant="caption" color="textSecondary">
          {international ? "INPUT VOLTAGE" : "SAFE VOLTAGE"}
        </Typography>
        <Typography sx={{ fontWeight: "medium" }}>{isSafeVoltageEnabled ? "Enabled" : "Disabled"}</Typography>
      </div>
      {international && (
        <>
          <Button variant="outlined" component={Link} to={`${url}/configure`}>
            Edit voltage
          </Button>
          <Typography variant="body2" sx={{ width: "100%" }}>
            {inputVoltageText(isSafeVoltageEnabled, safeRange)}
          </Typography>
        </>
      )}
    </Paper>
  );
}

/**
 * An `sx` array skips false entries, so a card takes this colour just while its switch is off.
 */
const dimmed = { color: "text.secondary" };

/**
 * The props are passed on whole, with isOrdered added: this layout refuses a Low of 130 beside a
 * High of 100 even when both lie within the band.
 */
function ThresholdRangeField(props: ThresholdRowProps) {
  const { row, band, isDisabled } = props;
  // The row watches its own switch, so that a toggle renders this card again and not the whole
  // list.
  const isOn = useWatch({ name: row.switchField });
  return (
    <Paper variant="outlined" sx={[thresholdRowLayout, !isOn && dimmed]}>
      <div>
        <FormField
          type="switch"
          name={row.switchField}
          label={`${row.title} Threshold`}
          disabled={isDisabled}
          validation={switchRules(row)}
        />
        <AcceptableRange band={band} />
      </div>
      <ThresholdLimits {...props} isOrdered />
    </Paper>
  );
}

/**
 * This switch has no limits that depend on it and so needs no switchRules. If the thresholds that
 * were read lack setPowerType, the page leaves an "off" out of the save, while an "on" is sent.
 */
function UpsPowerTypeToggle({ isDisabled }: { isDisabled: boolean }) {
  const isOn = useWatch({ name: "setPowerType" });
  return (
    <Paper variant="outlined" sx={[{ p: 3 }, !isOn && dimmed]}>
      <FormField type="switch" name="setPowerType" label="Notify when running on battery" disabled={isDisabled} />
    </Paper>
  );
}

function LimitedEventsBanner() {
  return (
    <WarningWithLink linkText="MODIFY NOTIFICATION SETTINGS" to={RoutePath.userSettings.base}>
      Limited Device Event Notifications are currently turned off. You will not receive notifications.
    </WarningWithLink>
  );
}
