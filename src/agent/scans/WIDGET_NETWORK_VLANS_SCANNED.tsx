/*
 * Draws the card that links to the page of scanned VLANs; it passes the connection state on and
 * has no loading state of its own.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";

export default function NetworkVlansScannedWidget({ deviceDetails, widgetData, match }: WidgetProps) {
  return (
    <ConfigurationToggle
      title={widgetData.title}
      description="Configure the VLANs that the Velmora Pro device scans"
      connectionState={deviceDetails.connectionState}
      linkTo={`${match.url}/network-vlans-scanned`}
    />
  );
}
