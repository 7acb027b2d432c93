/*
 * Edits the alarm, outlet priorities and voltage range on one page of the older look. The range
 * has an endpoint of its own besides its place in the configuration, so it is read from there and
 * written to both. All writes start together, and the page is left only if every one succeeds.
 */
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import { useCommand } from "~/ui/writes/useCommand";
import { isVoltageRange, storedVoltageRange } from "../../upsConfig.slice";
import { UpsSettingsFields } from "../UpsSettingsFields";
import { readUpsSettings, type UpsSettingsValues } from "../upsSettings";
import { useUpsWrites } from "../useUpsWrites";

export function UpsSettingsPageWithVoltageRange() {
  const { deviceId } = useDevice();
  const { url } = useDeviceMatch();
  const { writeAlarm, writeConfig, writeVoltageRange } = useUpsWrites();
  const command = useCommand();

  async function read(): Promise<UpsSettingsValues> {
    // The range from its own endpoint replaces the one in the configuration. Both reads must
    // succeed before the form appears.
    const [settings, { voltageRange }] = await Promise.all([readUpsSettings(deviceId), storedVoltageRange(deviceId).read()]);
    return { ...settings, voltageRange: voltageRange || undefined };
  }

  function save({ upsAlarmEnabled, voltageRange, ...further }: UpsSettingsValues, loaded: UpsSettingsValues) {
    // The configuration holds the range too: with the old one in it, the later of the two writes would win.
    const chosen = isVoltageRange(voltageRange) && { voltageRange };
    // When the unit offers no range, chosen is false: spreading it adds no field, so the fresh
    // configuration keeps its own range, and Promise.all takes the false as already done. With "W"
    // chosen, both requests carry "W".
    return command.run({
      send: () =>
        Promise.all([
          writeAlarm(upsAlarmEnabled, loaded),
          writeConfig({ ...further, ...chosen }, loaded),
          chosen && writeVoltageRange(chosen.voltageRange),
        ]),
      success: "Your UPS settings have been saved successfully.",
      failure: "There was an issue when attempting to save your UPS settings.",
    });
  }

  return (
    <SettingsPage
      title="UPS Settings"
      description="Configure Voltaro UPS settings"
      backTo={`${url}/configure`}
      read={read}
      failureText="The UPS settings could not be read."
    >
      {(stored, leave) => (
        <FormV2 defaultValues={stored} onSuccess={async (values) => (await save(values, stored)) && leave()} style={{ maxWidth: 1000 }}>
          <UpsSettingsFields stored={stored} />
          <FormActions rightAligned isButtonEnabled onCancel={leave} />
        </FormV2>
      )}
    </SettingsPage>
  );
}
