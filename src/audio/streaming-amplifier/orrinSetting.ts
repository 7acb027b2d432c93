import type { ApiRequest } from "~/services/api";
import { get, put } from "~/services/requests";
import { inTurn, type Send } from "../inTurn";

/** The form in which the amplifier's settings travel, in both directions. */
export type OrrinSetting<Value> = { setting: { value: Value } };

export type SettingWrite<Value> = { deviceId: string } & OrrinSetting<Value>;

/** The tag of all that tells what the amplifier is playing, and where. */
export const AUDIO_STATUS = "orrinDeviceIdAudioStatusV1";

const SETTINGS = "v1/orrin/{deviceId}/settings";

export const settingWrite = <Value>(deviceId: string, value: Value): SettingWrite<Value> => ({ deviceId, setting: { value } });

/** An answer without a value is a failed read. */
export const getSetting =
  (path: string) =>
  ({ deviceId }: { deviceId: string }): ApiRequest => ({
    ...get(`${SETTINGS}/${path}` as typeof SETTINGS)({ deviceId }),
    isUsable: (body) => Boolean((body as Partial<OrrinSetting<unknown>> | null)?.setting?.value),
  });

/** A `queryFn` that sends the writes of one setting in order. */
export const putSetting =
  (path: string) =>
  ({ deviceId, setting }: SettingWrite<unknown>, _context: unknown, _options: unknown, send: Send) => {
    const write = { deviceId, setting };
    return inTurn(`orrin ${deviceId} ${path}`, () => send(put(`${SETTINGS}/${path}` as typeof SETTINGS)(write)));
  };
