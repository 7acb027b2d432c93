/*
 * Shows a card that links to the remote settings and tells it whether the device is connected.
 */
import { LinkWidget } from "~/device-page/cards/LinkWidget";
import { useDevice } from "~/device-page/DeviceContext";

export default function AurixRemoteLink() {
  const { connected } = useDevice();
  return (
    <LinkWidget title="Remote Settings" description="Choose what the remote input does" linkTo="remote-settings" connected={connected} />
  );
}
