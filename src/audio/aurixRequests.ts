import type { ApiRequest } from "~/services/api";
import { get } from "~/services/requests";

/** Every request of the audio system is addressed by the device's id. */
export type OfDevice = { deviceId: string };

/** A read whose answer holds its list under `name`. Without that list it has failed. */
export const getNamedList =
  (path: string, name: string) =>
  (argument: OfDevice): ApiRequest => ({
    ...get(path)(argument),
    isUsable: (body) => Array.isArray((body as Record<string, unknown> | null)?.[name]),
  });
