/*
 * A card on the device page that links to the data read rate page and passes on whether the device
 * is connected.
 */
import { LinkWidget } from "~/device-page/cards/LinkWidget";
import { useDevice } from "~/device-page/DeviceContext";

export default function SplDataReadRateLinkWidget() {
  const { connected } = useDevice();
  return (
    <LinkWidget
      title="Data Read Rate"
      description="Set how often the sound level is read, when it raises an alert and how long it is kept"
      linkTo="data-read-rate"
      connected={connected}
    />
  );
}
