/*
 * Draws one device's wireless clients, or nothing while the place to show them is undecided or is
 * the Wi-Fi Management page.
 */
import { useDeviceNetworkClientLists } from "~/device-page/record/useDeviceNetworkClientLists";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isFailedRead } from "~/services/failure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useAddWirelessNetworkWidget } from "../site/useAddWirelessNetworkWidget";
import { DeviceWirelessClientList } from "./DeviceWirelessClientList";

/** The clients of a device that is managed at site level are on the Wi-Fi Management page instead. */
export default function DeviceWirelessClientsWidget({ deviceId }: WidgetProps) {
  const { showWFMLink, isLoading: isDeciding } = useAddWirelessNetworkWidget(deviceId);
  const isShown = !isDeciding && !showWFMLink;
  // Hooks have to run on every render, so a hidden widget still calls this one, with an empty id
  // instead of its own.
  const { wirelessClients, isLoading, read } = useDeviceNetworkClientLists(isShown ? deviceId : "");

  // Waiting for the decision keeps the list from appearing briefly and then vanishing.
  if (!isShown) return null;
  if (isFailedRead(read)) return <WaitOrFailure read={read} text="The wireless clients could not be read." />;
  return <DeviceWirelessClientList isLoading={isLoading} wirelessData={wirelessClients} />;
}
