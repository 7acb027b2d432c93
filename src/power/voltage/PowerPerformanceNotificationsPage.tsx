/*
 * Shows the page on which a unit's notification thresholds are read, edited and saved.
 * SettingsPage runs the read and hands over its result: underOverSettings become the form's
 * default values, and the rest goes to the layout that the feature flag selects. On submit,
 * editsOf cuts the values down to the real edits and handleSubmit sends them. The page is left
 * when that gives a truthy result; otherwise the form stays open with what was typed.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { getChangedValues } from "~/ui/form/changedValues";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import { ThresholdSettings } from "./older/ThresholdSettings";
import { ThresholdNotificationSettings } from "./ThresholdNotificationSettings";
import { usePowerPerformanceNotifications } from "./usePowerPerformanceNotifications";
import type { PowerThresholds } from "./voltageRanges";

/** Neither a limit that was emptied before its row was switched off is an edit, nor the "off" of a switch that the unit has left out. */
const editsOf = (values: PowerThresholds, read: PowerThresholds): Partial<PowerThresholds> =>
  Object.fromEntries(
    Object.entries(getChangedValues(values, read)).filter(([name, value]) => value !== null && (value !== false || name in read)),
  );

/**
 * If voltageUnder goes from 100 to 110, powerOver is emptied and the power row is then switched
 * off, the save carries voltageUnder 110 and setSafePower false. The null is dropped, so the
 * stored powerOver is kept.
 */
export function PowerPerformanceNotificationsPage() {
  const { international } = useDevice();
  const { url } = useDeviceMatch();
  const [isNewerLayout] = useSplitTreatment(FeatureFlag.voltaroPPNV3);
  const { read, handleSubmit } = usePowerPerformanceNotifications(isNewerLayout);
  const Layout = isNewerLayout ? ThresholdNotificationSettings : ThresholdSettings;

  // The flag also decides which record the read takes the safe voltage from. A change of the flag
  // therefore changes the key, which mounts the page afresh instead of showing one layout with
  // data that was read for the other.
  return (
    <SettingsPage
      key={String(isNewerLayout)}
      title={international ? "Power Performance Notifications & Input Voltage" : "Power Performance Notifications"}
      description="Set threshold to receive notifications when Voltage, Current or Wattage falls out of range."
      backTo={`${url}/configure`}
      read={read}
      failureText="The thresholds could not be read."
    >
      {({ underOverSettings, ...voltage }, leave) => (
        <FormV2
          defaultValues={underOverSettings}
          onSuccess={async (values) => (await handleSubmit(editsOf(values, underOverSettings))) && leave()}
        >
          <Stack useFlexGap spacing={3}>
            <div>
              <Typography variant="h2">Threshold Notification Settings</Typography>
              <Typography>Device will be reported as "Limited State" when it falls outside these threshold ranges.</Typography>
            </div>
            <Layout {...voltage} />
          </Stack>
          <FormActions rightAligned onCancel={leave} />
        </FormV2>
      )}
    </SettingsPage>
  );
}
