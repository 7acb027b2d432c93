import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import type { DialogRecord } from "~/ui/dialogs/DialogRecord";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { INTERFACES, type RadioKey } from "./radios";

// What the network forms of both generations have in common.

export const MAX_NAME_LENGTH = 32;

export const BROADCAST_HELP =
  "If the SSID is set to broadcast, it is able to be seen by other devices to help easily connect clients. If the SSID is not broadcasting, you must manually enter the SSID into any device you want to connect to the Network.";

export const ISOLATION_HELP = "If enabled, wireless devices on the network will not be able to communicate with each other";

export const bandSteeringWarning = {
  variant: "confirm",
  color: "warning",
  titleContent: "Warning",
  content: "Pushing SSID Settings will disable Band Steering for this device.",
  confirmButtonContent: "Continue",
  closeButtonContent: "Cancel",
} satisfies DialogRecord;

export const STEERING_UNREAD = "Band Steering could not be read. If it is on, saving will disable it.";

/** In place of what a list says of a network which the device has yet to number. */
export const STILL_ADDING = "The access point is still adding this network.";

export const saveOutcomes = {
  success: "Your SSID settings have been saved",
  failure: "Wireless network settings were not saved. Please try again.",
};

/** Without a radio the network is a new one. */
export function networkFormTitles(radio: RadioKey | undefined, isGuest: boolean) {
  const kind = isGuest ? "Wireless Guest Network" : "Wireless Network";
  if (!radio) return { title: `New ${kind} (SSID) Configuration`, description: "Create a new wireless network for this device" };
  return {
    title: `${INTERFACES[radio]} ${kind} (SSID) Settings`,
    description: `Edit the ${kind.toLowerCase()} for the ${INTERFACES[radio]} radio`,
  };
}

/** One step back; to the device's lists when the form was opened by its address. It moves nobody who has gone on. */
export function useLeaveNetworkForm() {
  const { url } = useDeviceMatch();
  const { goBackOr } = useLeaveScreen();
  return () => goBackOr(`${url}/configure`);
}
