import { createContext } from "react";
import { devicesApi } from "~/services/slices/devices.slice";
import { store } from "~/services/store";

/** Called once a device is being restarted. All lists are then read again, unless something around the question says otherwise. */
export const DeviceListContext = createContext<{ onRebootDevice: (deviceId: string) => void }>({
  onRebootDevice: () => store.dispatch(devicesApi.util.invalidateTags(["devicesV1"])),
});
