import { get, put } from "~/services/requests";
import { afterWrites, inTurn, type Send } from "../inTurn";

/** The form in which the amplifier's settings travel, in both directions. */
export type OrrinSetting<Value> = { setting: { value: Value } };

export type SettingWrite<Value> = { deviceId: string } & OrrinSetting<Value>;

/** The tag of all that tells what the amplifier is playing, and where. */
export const AUDIO_STATUS = "orrinDeviceIdAudioStatusV1";

const SETTINGS = "v1/orrin/{deviceId}/settings";

export const settingWrite = <Value>(deviceId: string, value: Value): SettingWrite<Value> => ({ deviceId, setting: { value } });

/** One order for all settings, since one may depend on another: a volume is refused while the maximum is still lower. */
const turnsOf = (deviceId: string) => `orrin ${deviceId}`;

const hasValue = (body: unknown) => Boolean((body as Partial<OrrinSetting<unknown>> | null)?.setting?.value);

/** A `queryFn` that waits for the amplifier's writes. An answer without a value is a failed read. */
export const getSetting =
  <Value>(path: string) =>
  ({ deviceId }: { deviceId: string }, _context: unknown, _options: unknown, send: Send) => {
    const request = { ...get(`${SETTINGS}/${path}` as typeof SETTINGS)({ deviceId }), isUsable: hasValue };
    return afterWrites<OrrinSetting<Value>>(turnsOf(deviceId), () => send(request));
  };

/** A `queryFn` that sends the amplifier's writes in order. */
export const putSetting =
  (path: string) =>
  ({ deviceId, setting }: SettingWrite<unknown>, _context: unknown, _options: unknown, send: Send) => {
    const write = { deviceId, setting };
    return inTurn(turnsOf(deviceId), () => send(put(`${SETTINGS}/${path}` as typeof SETTINGS)(write)));
  };
