import { useEffect, useEffectEvent } from "react";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import type { WapSystemConfig } from "../access-point/WapNetworkConfig";
import { BandSteeringCard } from "./BandSteeringCard";
import { useBandSteering } from "./useBandSteering";

export default function WapBandSteeringWidget(props: WidgetProps) {
  const { card, readFailure, reportFailure, save } = useBandSteering<WapSystemConfig>(props, "steeringEnabled");
  const hasFailed = Boolean(readFailure);
  const report = useEffectEvent(reportFailure);

  useEffect(() => {
    if (hasFailed) report();
  }, [hasFailed]);

  if (readFailure) return <ReadFailure {...readFailure} />;
  return <BandSteeringCard {...card} onToggle={(isOn) => save(isOn, ({ fastRoamingEnabled }) => ({ fastRoamingEnabled }))} />;
}
