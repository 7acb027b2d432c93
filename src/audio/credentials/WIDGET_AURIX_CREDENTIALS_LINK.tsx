/*
 * Shows a card that links to the credentials page and passes on whether the device is connected.
 * Its `linkTo` must match the route's path.
 */
import { LinkWidget } from "~/device-page/cards/LinkWidget";
import { useDevice } from "~/device-page/DeviceContext";

export default function AurixCredentialsLinkWidget() {
  const { connected } = useDevice();
  return (
    <LinkWidget
      title="Device Credentials"
      description="View the login of the device and change its password"
      linkTo="aurix-credentials"
      connected={connected}
    />
  );
}
