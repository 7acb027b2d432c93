/*
 * Shows a card that leads to the device's `ip-settings` sub-page and is told whether the device is
 * connected.
 */
import { LinkWidget } from "../cards/LinkWidget";
import { useDevice } from "../DeviceContext";

export default function IpSettingsLinkWidget() {
  const { connected } = useDevice();
  return <LinkWidget title="IP Settings" description="Manage the IP settings of your device." linkTo="ip-settings" connected={connected} />;
}
