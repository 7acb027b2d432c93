/*
 * Connects the shared band steering logic to a router hub. The hook reads the state and names the
 * path for a change, and the write goes through the stored settings record. A failed read takes
 * the place of the card.
 */
import type { WidgetProps } from "~/device-page/WidgetProps";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import type { RouterWirelessSettings } from "../router-hub/RouterWirelessSettings";
import { getRouterWirelesssettingsV1, storedWirelessSettings, useSetRouterBandSteeringMutation } from "../router-hub/routerWireless.slice";
import { BandSteeringCard, STEERING_FAILURE } from "./BandSteeringCard";
import { useBandSteering } from "./useBandSteering";

export default function RouterBandSteeringWidget(props: WidgetProps) {
  const { deviceId } = props;
  const { isDeviceConnected, read, hasFailed, save } = useBandSteering<RouterWirelessSettings>(props, getRouterWirelesssettingsV1);
  const [setSteering] = useSetRouterBandSteeringMutation();

  // The stored networks of both radios and `dateTime` are sent along with the new value. `unwrap`
  // turns a refused write into a rejection, without which `save` would not report it.
  const toggle = (bandsteering: boolean) =>
    save(bandsteering, (path) =>
      storedWirelessSettings(deviceId).change(({ dateTime, radio_5, radio_24 }) =>
        setSteering({ path, deviceId, bandsteering, dateTime, radio_5, radio_24 }).unwrap(),
      ),
    );

  if (hasFailed) return <WaitOrFailure read={read} text={STEERING_FAILURE} />;
  // Undefined until a read has arrived, which the card shows as loading. A record without the
  // field counts as off.
  const isSteeringEnabled = read.currentData && read.currentData.bandsteering === true;
  return <BandSteeringCard {...{ isDeviceConnected, isSteeringEnabled }} onToggle={toggle} />;
}
