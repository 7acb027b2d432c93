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

/** The open unit's UPS writes. What a page does not show, such as a muted alarm, goes back as the unit holds it at that moment. */
export function useUpsWrites() {
  const { deviceId } = useDevice();
  const [putAlarm] = useUpdateUpsAlarmSettings();
  const [putConfig] = usePutVoltaroUpsconfigV1Mutation();
  const [putVoltageRange] = usePutVoltaroUpsvoltagerangeV1Mutation();

  return {
    writeAlarm: (enabled: boolean) =>
      storedUpsAlarm(deviceId).change((fresh) =>
        putAlarm({ ...withoutStamps(fresh), muted: fresh.muted ?? false, deviceId, enabled }).unwrap(),
      ),

    writeConfig: (fields: Pick<UpsConfig, "outlets" | "voltageRange">) =>
      storedUpsConfig(deviceId).change((fresh) =>
        putConfig({ ...withoutStamps(fresh), batteryHealthTest: fresh.batteryHealthTest ?? false, deviceId, ...fields }).unwrap(),
      ),

    writeVoltageRange: (voltageRange: string) =>
      storedVoltageRange(deviceId).write(() => putVoltageRange({ deviceId, voltageRange }).unwrap()),
  };
}
