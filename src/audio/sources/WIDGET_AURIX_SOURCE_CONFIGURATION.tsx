/*
 * Shows a device page card that links to the source setup and passes on the connection state.
 */
import { LinkWidget } from "~/device-page/cards/LinkWidget";
import { useDevice } from "~/device-page/DeviceContext";

export default function AurixSourceConfigurationWidget() {
  const { connected } = useDevice();
  return <LinkWidget title="Sources" description="Create sources for your project" linkTo="create-sources" connected={connected} />;
}
