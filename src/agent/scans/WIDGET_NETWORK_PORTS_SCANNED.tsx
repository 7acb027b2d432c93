/*
 * Draws the card that links to the page of scanned ports, disabled and shown as loading while
 * `useArePortsApplied` does not yet report the ports as applied for this device.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { useArePortsApplied } from "./portScan";

export default function NetworkPortsScannedWidget({ deviceId, deviceDetails, widgetData, match }: WidgetProps) {
  const isReady = useArePortsApplied(deviceId);
  return (
    <ConfigurationToggle
      title={widgetData.title}
      description="Configure the network ports that the Velmora Pro device scans"
      connectionState={deviceDetails.connectionState}
      linkTo={`${match.url}/network-ports-scanned`}
      disabled={!isReady}
      loading={!isReady}
    />
  );
}
