/*
 * Lets a user edit the open unit's alarm, voltage range and outlet priorities, and reports success
 * only after the unit has had time to apply them. The page first checks a time held in local
 * storage and shows a loading indicator while it lies ahead. After that, the stored settings are
 * read and handed to the form as both its starting values and the baseline for the write. Saving
 * sends the alarm first, then the configuration, waits, announces and leaves.
 */
import dayjs from "dayjs";
import { useEffect, useState } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { useLocalStorage } from "~/services/storage/useStorage";
import { waitSeconds } from "~/services/waitSeconds";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import { useCommand } from "~/ui/writes/useCommand";
import { isVoltageRange } from "../upsConfig.slice";
import { UpsSettingsFields } from "./UpsSettingsFields";
import { readUpsSettings, type UpsSettingsValues } from "./upsSettings";
import { useUpsWrites } from "./useUpsWrites";

/** The UPS takes this long to apply what it was given. */
const APPLY_SECONDS = 10;

/** Whether the time before which the settings are not to be read still lies ahead. */
function useIsWaiting() {
  const [waitUntil, setWaitUntil] = useLocalStorage("ConfigureUPSSettingsForm-Delay", "");
  // Date.now is passed uncalled, so React calls it for the first render only; later values come
  // from the interval.
  const [now, setNow] = useState(Date.now);
  const isWaiting = dayjs(waitUntil).isAfter(now);

  useEffect(() => {
    if (!waitUntil) setWaitUntil(dayjs(0).format());
  }, [waitUntil, setWaitUntil]);

  // Each tick renders again with a new time. Once that passes the stored time, isWaiting turns
  // false and the cleanup stops the interval.
  useEffect(() => {
    if (!isWaiting) return;
    const ticks = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(ticks);
  }, [isWaiting]);

  return isWaiting;
}

export function ConfigureUpsSettings() {
  const { deviceId } = useDevice();
  const { url } = useDeviceMatch();
  // Returning before SettingsPage is rendered is what keeps the settings from being read too
  // early.
  if (useIsWaiting()) return <PageLoadingIndicator />;
  return (
    <SettingsPage
      title="UPS Settings"
      description="Configure Voltaro UPS settings"
      backTo={`${url}/configure`}
      read={() => readUpsSettings(deviceId)}
      failureText="The UPS settings could not be read."
    >
      {(stored, leave) => <UpsSettingsForm stored={stored} onDone={leave} />}
    </SettingsPage>
  );
}

function UpsSettingsForm({ stored, onDone }: { stored: UpsSettingsValues; onDone(): void }) {
  const { writeAlarmThenConfig } = useUpsWrites();
  const { enqueueSuccessSnackbar } = useSnackbar();
  const command = useCommand();

  async function save({ upsAlarmEnabled, voltageRange, ...further }: UpsSettingsValues) {
    // An undefined range overrides the one in the fresh configuration when the two are spread
    // together, and JSON then drops the field from the request.
    const config = { ...further, voltageRange: isVoltageRange(voltageRange) ? voltageRange : undefined };
    const isWritten = await command.run({
      send: () => writeAlarmThenConfig(upsAlarmEnabled, config, stored),
      failure: "Unable to update UPS settings. Please try again.",
    });
    // After a failed write the form stays open with what was entered, and the wait is skipped.
    if (!isWritten) return;
    await waitSeconds(APPLY_SECONDS);
    enqueueSuccessSnackbar("UPS settings updated");
    onDone();
  }

  return (
    <FormV2 id="layout-ConfigureUpsSettings" defaultValues={stored} onSuccess={save}>
      <UpsSettingsFields v2 stored={stored} />
      <FormActions rightAligned isButtonEnabled onCancel={onDone} />
    </FormV2>
  );
}
