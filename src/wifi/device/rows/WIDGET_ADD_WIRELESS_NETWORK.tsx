/*
 * Takes the device's state from a hook and hands it to the add action. Nothing is drawn while that
 * loads, so the button does not flash up where the banner belongs.
 */
import { useAddWirelessNetworkWidget } from "../../site/useAddWirelessNetworkWidget";
import { AddNetworkAction } from "./AddNetworkAction";

export default function AddWirelessNetworkWidget({ deviceId }: { deviceId: string }) {
  const { isLoading, isDeviceConnected, showWFMLink, linkTo } = useAddWirelessNetworkWidget(deviceId);
  if (isLoading) return null;
  return <AddNetworkAction isDeviceConnected={isDeviceConnected} isSiteManaged={showWFMLink} linkTo={linkTo} />;
}
