import { useDevice } from "~/device-page/DeviceContext";
import { withoutStamps } from "~/device-page/record/stamps";
import { storedUpsAlarm, useUpdateUpsAlarmSettings } from "../upsAlarmSettings.slice";
import {
  storedUpsConfig,
  storedVoltageRange,
  type UpsConfig,
  usePutVoltaroUpsconfigV1Mutation,
  usePutVoltaroUpsvoltagerangeV1Mutation,
} from "../upsConfig.slice";
import { type UpsSettingsValues, withPriorities } from "./upsSettings";

type ConfigFields = Pick<UpsConfig, "outlets" | "voltageRange">;

type Loaded = Pick<UpsSettingsValues, "outlets">;

/**
 * The open unit's UPS writes. What a page does not show, such as a muted alarm, goes back as the unit holds it at that moment, and so
 * does what is still as it was `loaded`.
 */
export function useUpsWrites() {
  const { deviceId } = useDevice();
  const [putAlarm] = useUpdateUpsAlarmSettings();
  const [putConfig] = usePutVoltaroUpsconfigV1Mutation();
  const [putVoltageRange] = usePutVoltaroUpsvoltagerangeV1Mutation();

  const writeAlarm = (enabled: boolean, loaded: UpsSettingsValues) =>
    storedUpsAlarm(deviceId).change((fresh) =>
      putAlarm({ ...withoutStamps(fresh), deviceId, ...(enabled !== loaded.upsAlarmEnabled && { enabled }) }).unwrap(),
    );

  function sendConfig(fresh: UpsConfig, fields: ConfigFields, loaded: Loaded) {
    const outlets = withPriorities(fresh.outlets, loaded.outlets, fields.outlets);
    return putConfig({ ...withoutStamps(fresh), deviceId, ...fields, outlets }).unwrap();
  }

  return {
    writeAlarm,

    writeConfig: (fields: ConfigFields, loaded: Loaded) => storedUpsConfig(deviceId).change((fresh) => sendConfig(fresh, fields, loaded)),

    /** The configuration is taken from the start, so that a page opened meanwhile waits for its write too. */
    writeAlarmThenConfig: (enabled: boolean, fields: ConfigFields, loaded: UpsSettingsValues) =>
      storedUpsConfig(deviceId).change(async (fresh) => {
        await writeAlarm(enabled, loaded);
        await sendConfig(fresh, fields, loaded);
      }),

    writeVoltageRange: (voltageRange: string) =>
      storedVoltageRange(deviceId).write(() => putVoltageRange({ deviceId, voltageRange }).unwrap()),
  };
}
