/*
 * Chooses where a device's IP settings are read and written: in the device's own record, or with
 * the controller of a managed access point. Both ways of reading give the same shape, and
 * `managed` is filled only by the second. Saving needs that same stored record back, since send
 * takes its path from `managed` and not from the platform. Reading may take several rounds of ten
 * seconds while a network rebuilds or a device starts.
 */
import { useDevice } from "~/device-page/DeviceContext";
import { type NetworkInterface, type NetworkSettings, storedNetworkSettings } from "~/device-page/record/networkReads";
import { apiClient } from "~/services/apiClient";
import { DeviceApiPath } from "~/services/devices/DeviceApiPath";
import { storedRecord } from "~/services/storedRecord";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useCommand } from "~/ui/writes/useCommand";
import { useWaitSeconds } from "~/ui/writes/useWaitSeconds";
import { managedControllerApi } from "~/wifi/controller/managedController.slice";
import { activeControllerOf } from "~/wifi/controller/useManagedControllerList";
import { configurableFirst, isDown } from "./ipSettings";
import { storedNvrConnection, useUpdateManagedApNetworkSettings } from "./ipSettings.slice";

const { getManagedControllerList, getControllerInterfaces } = managedControllerApi.endpoints;

const storedControllerInterfaces = (controllerId: string, macAddress: string) =>
  storedRecord(getControllerInterfaces, { deviceId: controllerId, macAddress });

export type StoredIpSettings = Omit<NetworkSettings, "interfaces"> & {
  interfaces: NetworkInterface[];
  /** A recorder gives the camera its address. */
  isNvrConnected?: boolean;
  /** Of a managed access point: the controller that keeps its settings, and the id under which it does. */
  managed?: { controllerId: string; accessPointId?: string };
};

/** Reads and saves the open device's IP settings, wherever its kind keeps them. */
export function useIpSettings() {
  const { deviceId, locationId = "", macAddress = "", model = "", platform = "", ...device } = useDevice();
  const [updateManagedAp] = useUpdateManagedApNetworkSettings();
  const { open } = useDialog();
  const command = useCommand();
  const waitSeconds = useWaitSeconds();

  // The two reads run side by side, and if either fails the whole read fails. For a model without
  // "OCL" the recorder is not asked about, which leaves isNvrConnected undefined.
  async function readOwn(): Promise<StoredIpSettings> {
    const [settings, link] = await Promise.all([
      storedNetworkSettings(deviceId).read(),
      model.includes("OCL") ? storedNvrConnection(deviceId).read() : undefined,
    ]);
    return { ...settings, interfaces: configurableFirst(settings.interfaces), isNvrConnected: link?.nvrConnected };
  }

  async function readManaged(): Promise<StoredIpSettings> {
    const list = await storedRecord(getManagedControllerList, { locationId }).read();
    const controllerId = activeControllerOf(list);
    if (!controllerId) throw new Error("The site has no active controller.");
    // Compares in upper case, so that "a4:0b" and "A4:0B" count as the same address.
    const isOwn = (address?: string) => address?.toUpperCase() === macAddress.toUpperCase();
    const accessPointId = list.orbWapList?.find((entry) => isOwn(entry.mac ?? entry.macAddress))?.id;
    const stored = storedControllerInterfaces(controllerId, macAddress);
    // The loop looks at every interface in the answer, before the filter below leaves this
    // device's own. It asks again every ten seconds, and when waitSeconds answers false it goes on
    // with the last answer, even if something is still down.
    let { interfaces = [] } = await stored.read();
    // An interface is down while the site's network rebuilds.
    while (interfaces.some(isDown) && (await waitSeconds(10))) interfaces = (await stored.read()).interfaces ?? [];
    return {
      deviceName: device.deviceName,
      webPagePort: device.webPagePort,
      interfaces: interfaces.filter((entry) => isOwn(entry.macAddress)),
      managed: { controllerId, accessPointId },
    };
  }

  async function read(): Promise<StoredIpSettings> {
    const settings = await (platform === "SkylaneNetworksWAP" ? readManaged() : readOwn());
    // Has to precede the look at the first interface below, which would fail on an empty list. A
    // managed access point gets here when no interface bears its MAC address.
    if (settings.interfaces.length === 0) throw new Error("The device reports no interface.");
    // A device that is just starting has none yet.
    const hasAddress = Boolean(settings.interfaces[0].ipAddress || device.ipAddress);
    // Starts over with a complete read, as often as needed. When waitSeconds answers false, the
    // settings are returned without an address.
    return hasAddress || !(await waitSeconds(10)) ? settings : read();
  }

  async function send({ managed, deviceName, webPagePort }: StoredIpSettings, interfaces: NetworkInterface[]) {
    if (managed) {
      const { controllerId, accessPointId } = managed;
      // The id is undefined when the controller's list has no entry with this device's address.
      const own = interfaces.map((entry) => ({ id: accessPointId, ...entry }));
      return storedControllerInterfaces(controllerId, macAddress).write(() =>
        updateManagedAp({ deviceId: controllerId, deviceName: deviceName ?? "", webPagePort, interfaces: own }).unwrap(),
      );
    }
    const path = /quorin/i.test(platform) ? "/v1/quorin/network" : DeviceApiPath.NetworkSettings;
    // The second function tells the record what it holds after the write: the settings as they
    // were, with the new interfaces.
    return storedNetworkSettings(deviceId).write(
      () => apiClient.put(path, { deviceId, deviceName, webPagePort, interfaces }),
      (settings) => ({ ...settings, interfaces }),
    );
  }

  const askToRebuild = () =>
    open({
      variant: "confirm",
      color: "warning",
      titleContent: "Change IP Settings?",
      content: "This will cause the network to rebuild which may take several minutes. Would you like to continue?",
      confirmButtonContent: "Confirm",
      closeButtonContent: "Cancel",
    });

  /** Answers whether the settings were saved. */
  async function save(stored: StoredIpSettings, interfaces: NetworkInterface[]) {
    // Asked before the command starts, so a user who declines causes no request and sees neither
    // message.
    if (stored.managed && !(await isConfirmed(askToRebuild()))) return false;
    const isSaved = await command.run({
      send: () => send(stored, interfaces),
      success: "Settings saved",
      failure: "An unexpected error occurred. Please try again in a few moments.",
    });
    // Only after a successful save, as the device shown around this page may now have another
    // address.
    if (isSaved) device.onUpdateDevice();
    return isSaved;
  }

  return { read, save };
}
