import type { WidgetProps } from "~/device-page/WidgetProps";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import type { RouterWirelessSettings } from "../router-hub/RouterWirelessSettings";
import { storedWirelessSettings } from "../router-hub/routerWireless.slice";
import { BandSteeringCard } from "./BandSteeringCard";
import { useBandSteering } from "./useBandSteering";

export default function RouterBandSteeringWidget(props: WidgetProps) {
  const { card, readFailure, save } = useBandSteering<RouterWirelessSettings>(props, "bandsteering");

  // The networks travel along, so this waits its turn among the writes of the lists.
  const toggle = (isOn: boolean) =>
    storedWirelessSettings(props.deviceId).write(() => save(isOn, ({ dateTime, radio_5, radio_24 }) => ({ dateTime, radio_5, radio_24 })));

  return readFailure ? <ReadFailure {...readFailure} /> : <BandSteeringCard {...card} onToggle={toggle} />;
}
