/*
 * Turns the network's access points into the cards of the selection, and picks the checked entries
 * that a save sends. The cards are built for the chosen family first; the carriers are then worked
 * out from them, and a lone carrier's card is locked so that the network isn't left without one.
 */
import type { BandOperationMode } from "../../access-points/radios/OrbRadioTemplate";
import type { FormDevice, NetworkTemplateFormValues } from "./NetworkTemplateFormValues";
import type { NetworkDevice } from "./networkDevices";

/** One card of the selection. */
export type NetworkDeviceOption = {
  checkboxName: string;
  deviceId: string;
  disabled: boolean;
  hasWiFi6: boolean;
  hasWiFi7: boolean;
  lanAddress?: string;
  macAddress?: string;
  model?: string;
  name?: string;
  bandOperationMode?: BandOperationMode;
  /** Why it can't be chosen. */
  message?: string;
  /**
   * Lets a checked entry be sent although `message` is set.
   */
  forceChecked?: boolean;
};

/** The entries that a save sends. */
export function carryingDevices({ devices }: Pick<NetworkTemplateFormValues, "devices">, options: NetworkDeviceOption[]): FormDevice[] {
  // An entry can still be checked after its access point has become ineligible; it is left out of
  // the save here, without changing the form's value.
  const mayCarry = options.filter(({ message, forceChecked }) => !message || forceChecked);
  return devices.filter(({ deviceId, checked }) => checked && mayCarry.some((option) => option.deviceId === deviceId));
}

type Sources = { devices: NetworkDevice[]; formSelectedFamily: string; formSelectedDevices: FormDevice[] };

export function buildDeviceOptions({ devices, formSelectedFamily, formSelectedDevices }: Sources): NetworkDeviceOption[] {
  const options = devices.flatMap((device) => {
    const { deviceId, lanAddress, macAddress, model, name, errorMessage, forceChecked, metadata } = device;
    // The index is that of the form's own list, because the checkbox name points into it. The
    // second form entry is bound to `devices[1].checked` even if it is the first card shown.
    const index = formSelectedDevices.findIndex((entry) => entry.deviceId === deviceId);
    // One that came to the site after the form had opened has no entry.
    if (device.deviceFamily !== formSelectedFamily || index < 0) return [];
    return {
      ...{ deviceId, lanAddress, macAddress, model, name, forceChecked },
      checkboxName: `devices[${index}].checked`,
      disabled: Boolean(errorMessage),
      hasWiFi6: Boolean(metadata.wireless?.wifi6),
      hasWiFi7: Boolean(metadata.wireless?.wifi7),
      bandOperationMode: device.currentSettingsOrb?.bandSetting,
      message: errorMessage,
    };
  });

  const carrying = carryingDevices({ devices: formSelectedDevices }, options);
  // With two carriers either may be unchecked, so neither is locked. With none there is no card to
  // lock.
  const lastId = carrying.length === 1 ? carrying[0].deviceId : undefined;
  return options.map((option) => (option.deviceId === lastId ? { ...option, disabled: true } : option));
}
