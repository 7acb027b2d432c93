import { createContext } from "react";
import { devicesApi } from "~/services/slices/devices.slice";
import { store } from "~/services/store";

/** What the reboot flow tells a list. Unless a list provides an answer of its own, all lists are read again. */
export const DeviceListContext = createContext<{ onRebootDevice: (deviceId: string) => void }>({
  onRebootDevice: () => store.dispatch(devicesApi.util.invalidateTags(["devicesV1"])),
});
