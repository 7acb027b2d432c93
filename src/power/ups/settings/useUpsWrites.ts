import { useDevice } from "~/device-page/DeviceContext";
import { withoutStamps } from "~/device-page/record/stamps";
import { withEditedValues } from "~/ui/form/changedValues";
import { storedUpsAlarm, useUpdateUpsAlarmSettings } from "../upsAlarmSettings.slice";
import {
  type OutletPriority,
  storedUpsConfig,
  storedVoltageRange,
  type UpsConfig,
  usePutVoltaroUpsconfigV1Mutation,
  usePutVoltaroUpsvoltagerangeV1Mutation,
} from "../upsConfig.slice";

type ConfigFields = Pick<UpsConfig, "outlets" | "voltageRange">;

/**
 * The open unit's UPS writes. What a page does not show, such as a muted alarm, goes back as the unit holds it at that moment, and so
 * does the priority of an outlet that is still as it was `loaded`.
 */
export function useUpsWrites() {
  const { deviceId } = useDevice();
  const [putAlarm] = useUpdateUpsAlarmSettings();
  const [putConfig] = usePutVoltaroUpsconfigV1Mutation();
  const [putVoltageRange] = usePutVoltaroUpsvoltagerangeV1Mutation();

  const writeAlarm = (enabled: boolean) =>
    storedUpsAlarm(deviceId).change((fresh) =>
      putAlarm({ ...withoutStamps(fresh), muted: fresh.muted ?? false, deviceId, enabled }).unwrap(),
    );

  function sendConfig(fresh: UpsConfig, fields: ConfigFields, loaded: OutletPriority[]) {
    const outlets = withEditedValues(fresh.outlets, loaded, fields.outlets);
    const batteryHealthTest = fresh.batteryHealthTest ?? false;
    return putConfig({ ...withoutStamps(fresh), batteryHealthTest, deviceId, ...fields, outlets }).unwrap();
  }

  return {
    writeAlarm,

    writeConfig: (fields: ConfigFields, loaded: OutletPriority[]) =>
      storedUpsConfig(deviceId).change((fresh) => sendConfig(fresh, fields, loaded)),

    /** The configuration is taken from the start, so that a page opened meanwhile waits for its write too. */
    writeAlarmThenConfig: (enabled: boolean, fields: ConfigFields, loaded: OutletPriority[]) =>
      storedUpsConfig(deviceId).change(async (fresh) => {
        await writeAlarm(enabled);
        await sendConfig(fresh, fields, loaded);
      }),

    writeVoltageRange: (voltageRange: string) =>
      storedVoltageRange(deviceId).write(() => putVoltageRange({ deviceId, voltageRange }).unwrap()),
  };
}
