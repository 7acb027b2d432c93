/*
 * Picks the details card: sample devices, known by their id, and Solvane displays, known by their
 * details, get DeviceDetailsCardV2, and the rest get DeviceDetailsCard.
 */
import { isSolvaneDisplay } from "~/av/displays/displayAuthorization";
import { isSampleDevice } from "~/services/devices/sampleBulbs";
import type { WidgetProps } from "../WidgetProps";
import { DeviceDetailsCard } from "./DeviceDetailsCard";
import { DeviceDetailsCardV2 } from "./DeviceDetailsCardV2";

export default function DeviceDetailsWidget(props: WidgetProps) {
  const takesNewerCard = isSampleDevice(props.deviceId) || isSolvaneDisplay(props.deviceDetails);
  return takesNewerCard ? <DeviceDetailsCardV2 {...props} /> : <DeviceDetailsCard {...props} />;
}
