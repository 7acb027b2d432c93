import { api } from "~/services/api";
import { optimistically } from "~/services/cachePatches";
import { ConnectionState } from "~/services/devices/ConnectionState";
import { patchDevice } from "~/services/devices/devicePatches";
import { post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

type OfDevice = { deviceId: string };

// None reads the device again: it takes a moment to go down, and would be shown as connected.
export const rebootApi = api.injectEndpoints({
  endpoints: (build) => ({
    postDevicesResetV1: build.mutation<ServiceAnswer, OfDevice>({
      query: post("v1/devices/reset"),
      onQueryStarted: ({ deviceId }, mutation) =>
        optimistically(mutation, ...patchDevice(deviceId, { connectionState: ConnectionState.Disconnected })),
    }),
    postLutronRebootdeviceV1: build.mutation<ServiceAnswer, OfDevice>({ query: post("v1/lutron/rebootdevice") }),
    postCastlineUnitRebootV1: build.mutation<ServiceAnswer, OfDevice>({ query: post("v1/castline/unit/reboot") }),
    /** `deviceId` is the Wi-Fi controller's, `mac` the access point's. */
    postOrbRebootV1: build.mutation<ServiceAnswer, OfDevice & { mac: string }>({ query: post("v1/orb/reboot") }),
  }),
});
