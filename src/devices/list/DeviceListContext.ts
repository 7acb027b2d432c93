import { createContext } from "react";
import { devicesV1Api } from "~/services/slices/devicesV1.slice";
import { store } from "~/services/store";

/** What the reboot flow tells a list. Unless a list provides an answer of its own, all lists are read again. */
export const DeviceListContext = createContext<{ onRebootDevice: (deviceId: string) => void }>({
  onRebootDevice: () => store.dispatch(devicesV1Api.util.invalidateTags(["devicesV1"])),
});
