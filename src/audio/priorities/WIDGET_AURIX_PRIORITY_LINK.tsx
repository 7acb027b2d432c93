/*
 * Links to the priority page from the device page, passing on whether the device is connected.
 */
import { LinkWidget } from "~/device-page/cards/LinkWidget";
import { useDevice } from "~/device-page/DeviceContext";

export default function AurixPriorityLink() {
  const { connected } = useDevice();
  return (
    <LinkWidget
      title="Priority"
      description="Set priority across the sources in your project"
      linkTo="source-priority"
      connected={connected}
    />
  );
}
