/*
 * Puts a card on the device page that links to the list of channel names and tells `LinkWidget`
 * whether the recorder is online.
 */
import { LinkWidget } from "~/device-page/cards/LinkWidget";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isOnline } from "~/services/devices/ConnectionState";

export default function ChannelInformationWidget({ deviceDetails }: WidgetProps) {
  return (
    <LinkWidget
      title="Channel Information"
      description="Set the channel name and view the status of each channel"
      linkTo="configure-channel-information"
      connected={isOnline(deviceDetails.connectionState)}
    />
  );
}
