import type { FetchBaseQueryError, QueryReturnValue } from "@reduxjs/toolkit/query";
import type { ApiRequest } from "~/services/api";
import { takeTurn } from "~/services/requestOrder";
import { get, put } from "~/services/requests";

/** The form in which the amplifier's settings travel, in both directions. */
export type OrrinSetting<Value> = { setting: { value: Value } };

export type SettingWrite<Value> = { deviceId: string } & OrrinSetting<Value>;

/** The tag of all that tells what the amplifier is playing, and where. */
export const AUDIO_STATUS = "orrinDeviceIdAudioStatusV1";

const SETTINGS = "v1/orrin/{deviceId}/settings";

export const settingWrite = <Value>(deviceId: string, value: Value): SettingWrite<Value> => ({ deviceId, setting: { value } });

const pathOf = (setting: string) => `${SETTINGS}/${setting}` as typeof SETTINGS;

const hasValue = (body: unknown) => Boolean((body as Partial<OrrinSetting<unknown>> | null)?.setting?.value);

/** An answer without a value is a failed read. */
export const getSetting = (path: string) => (device: { deviceId: string }) => ({ ...get(pathOf(path))(device), isUsable: hasValue });

type Outcome = QueryReturnValue<unknown, FetchBaseQueryError, object | undefined>;
type Send = (request: ApiRequest) => Outcome | PromiseLike<Outcome>;

const asFailure = (reason: unknown): Outcome => ({ error: { status: "CUSTOM_ERROR", error: String(reason) } });

/**
 * A mutation's `queryFn`. A slider that is stepped by key writes faster than the line answers: each patch shows at once, while the
 * requests reach the amplifier in the order in which they were made. All settings share it, since one may depend on another: a
 * volume is refused while the maximum is still lower.
 */
export const putSetting =
  (path: string) =>
  ({ deviceId, setting }: SettingWrite<unknown>, _context: unknown, _options: unknown, send: Send): Promise<Outcome> => {
    const write = { deviceId, setting };
    return takeTurn(`orrin ${deviceId}`, async () => send(put(pathOf(path))(write))).catch(asFailure);
  };
