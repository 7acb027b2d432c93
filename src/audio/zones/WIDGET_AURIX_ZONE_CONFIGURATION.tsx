/*
 * Leads from a device's page to its `create-zones` page, passing on whether the device is
 * connected.
 */
import { LinkWidget } from "~/device-page/cards/LinkWidget";
import { useDevice } from "~/device-page/DeviceContext";

export default function AurixZoneConfigurationWidget() {
  const { connected } = useDevice();
  return <LinkWidget title="Zones" description="Create zones for your project" linkTo="create-zones" connected={connected} />;
}
