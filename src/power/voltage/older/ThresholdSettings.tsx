/*
 * Lays out the threshold form as one bordered list with a checkbox for each row, below an alert
 * with the state of the safe voltage. It takes the same props as ThresholdNotificationSettings, so
 * the page can swap the two by a flag, and its fields likewise find their values by name in the
 * form around it. Unlike that layout, it has no UPS part and does not compare the two limits of a
 * row.
 */
import WarningAmber from "@mui/icons-material/WarningAmber";
import Box from "@mui/material/Box";
import Divider from "@mui/material/Divider";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useWatch } from "react-hook-form";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { RoutePath } from "~/services/session/RoutePath";
import { useAreNotificationsDisabled } from "~/services/session/useAreNotificationsDisabled";
import { DeviceAlert } from "~/ui/banners/DeviceAlert";
import { FormField } from "~/ui/form/FormField";
import { TextLink } from "~/ui/text/TextLink";
import {
  AcceptableRange,
  switchRules,
  ThresholdLimits,
  type ThresholdRowProps,
  thresholdRowLayout,
  thresholdRows,
} from "../ThresholdLimits";
import type { PowerPerformance } from "../usePowerPerformanceNotifications";
import { inputVoltageText } from "../voltageRanges";

type Props = Omit<PowerPerformance, "underOverSettings">;

/**
 * The rows need the bands of safeRange and are left out without it, while the alert is shown
 * either way. When notifications are disabled, the rows stay visible with their fields locked, and
 * the notice below them explains why.
 */
export function ThresholdSettings({ isSafeVoltageEnabled, safeRange }: Props) {
  const { areNotificationsDisabled } = useAreNotificationsDisabled();
  return (
    <>
      <SafeVoltageStatusAlert {...{ isSafeVoltageEnabled, safeRange }} />
      {safeRange && (
        <Stack component={Paper} variant="outlined" divider={<Divider />}>
          {thresholdRows.map((row) => (
            <SafeThresholdRangeField key={row.name} row={row} band={safeRange[row.band]} isDisabled={areNotificationsDisabled} />
          ))}
        </Stack>
      )}
      {areNotificationsDisabled && <LimitedEventsThresholdNotice />}
    </>
  );
}

/**
 * An international unit gets the text about its input voltage and a link to the page where it is
 * changed. A domestic one has no voltage to choose, so its alert just says whether safe voltage is
 * on.
 */
function SafeVoltageStatusAlert({ isSafeVoltageEnabled, safeRange }: Props) {
  const { international } = useDevice();
  const { url } = useDeviceMatch();
  const variant = isSafeVoltageEnabled ? "success" : "info";
  return international ? (
    <DeviceAlert
      data-testid="safe-voltage-alert-inter"
      variant={variant}
      titleContent={inputVoltageText(isSafeVoltageEnabled, safeRange)}
      actionText="Edit voltage"
      linkTo={`${url}/configure`}
    />
  ) : (
    <DeviceAlert
      data-testid="safe-voltage-alert-us"
      variant={variant}
      titleContent={isSafeVoltageEnabled ? "Safe Voltage: Enabled" : "Safe Voltage: Disabled"}
    />
  );
}

/**
 * isOrdered is not passed, so each limit is checked against the band alone: in a band of [90,
 * 135], a Low of 130 beside a High of 100 is accepted.
 */
function SafeThresholdRangeField(props: ThresholdRowProps) {
  const { row, band, isDisabled } = props;
  // The switch is watched for the colour of the label, which is grey when the row is off and also
  // when notifications are disabled, even if the box is ticked.
  const isOn = useWatch({ name: row.switchField });
  // The text serves twice, because the visible label is plain Typography that is not tied to the
  // checkbox. Without the aria-label the box would have no name for a screen reader.
  const label = `${row.title} Threshold`;
  return (
    <Box sx={thresholdRowLayout}>
      <Stack direction="row" spacing={2} sx={{ alignItems: "center" }}>
        <FormField type="checkbox" name={row.switchField} aria-label={label} disabled={isDisabled} validation={switchRules(row)} />
        <div>
          <Typography color={isOn && !isDisabled ? "textPrimary" : "textSecondary"}>{label}</Typography>
          <AcceptableRange band={band} />
        </div>
      </Stack>
      <ThresholdLimits {...props} />
    </Box>
  );
}

function LimitedEventsThresholdNotice() {
  return (
    <Stack direction="row" spacing={2}>
      <WarningAmber color="warning" />
      <Typography>
        Limited Device Events notification is currently turned off. You will not receive any Threshold notifications even if the check box
        is checked. You can turn it on in{" "}
        <TextLink variant="inherit" to={RoutePath.userSettings.base} sx={{ textDecoration: "underline" }}>
          User Settings.
        </TextLink>
      </Typography>
    </Stack>
  );
}
