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

type ConfigFields = Pick<UpsConfig, "outlets" | "voltageRange">;

/** The open unit's UPS writes. What a page does not show, such as a muted alarm, goes back as the unit holds it at that moment. */
export function useUpsWrites() {
  const { deviceId } = useDevice();
  const [putAlarm] = useUpdateUpsAlarmSettings();
  const [putConfig] = usePutVoltaroUpsconfigV1Mutation();
  const [putVoltageRange] = usePutVoltaroUpsvoltagerangeV1Mutation();

  const writeAlarm = (enabled: boolean) =>
    storedUpsAlarm(deviceId).change((fresh) =>
      putAlarm({ ...withoutStamps(fresh), muted: fresh.muted ?? false, deviceId, enabled }).unwrap(),
    );

  const sendConfig = (fresh: UpsConfig, fields: ConfigFields) =>
    putConfig({ ...withoutStamps(fresh), batteryHealthTest: fresh.batteryHealthTest ?? false, deviceId, ...fields }).unwrap();

  return {
    writeAlarm,

    writeConfig: (fields: ConfigFields) => storedUpsConfig(deviceId).change((fresh) => sendConfig(fresh, fields)),

    /** The configuration is taken from the start, so that a page opened meanwhile waits for its write too. */
    writeAlarmThenConfig: (enabled: boolean, fields: ConfigFields) =>
      storedUpsConfig(deviceId).change(async (fresh) => {
        await writeAlarm(enabled);
        await sendConfig(fresh, fields);
      }),

    writeVoltageRange: (voltageRange: string) =>
      storedVoltageRange(deviceId).write(() => putVoltageRange({ deviceId, voltageRange }).unwrap()),
  };
}
