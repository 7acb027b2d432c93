/*
 * Links from the device page to the mixes page, and passes on whether the device is connected.
 */
import { LinkWidget } from "~/device-page/cards/LinkWidget";
import { useDevice } from "~/device-page/DeviceContext";

export default function AurixMixesLink() {
  const { connected } = useDevice();
  return (
    <LinkWidget title="Mixes" description="Create and configure mixes for your project" linkTo="configure-mixes" connected={connected} />
  );
}
