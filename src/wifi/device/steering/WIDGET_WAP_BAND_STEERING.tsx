/*
 * Connects the shared band steering logic to an access point. A toggle sends the new value
 * together with the stored `fastRoamingEnabled`, over the path that the device names, and `save`
 * then reads the state again. A failed read both replaces the card and raises a snackbar.
 */
import { useEffect, useEffectEvent } from "react";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import type { WapSystemConfig } from "../access-point/WapNetworkConfig";
import { storedSystemConfig, useSetWapBandSteeringMutation, wapApi } from "../access-point/wap.slice";
import { BandSteeringCard, STEERING_FAILURE } from "./BandSteeringCard";
import { useBandSteering } from "./useBandSteering";

export default function WapBandSteeringWidget(props: WidgetProps) {
  const { deviceId } = props;
  const { isDeviceConnected, read, hasFailed, reportFailure, save } = useBandSteering<WapSystemConfig>(
    props,
    wapApi.endpoints.getWapSystemconfigV1,
  );
  const [setSteering] = useSetWapBandSteeringMutation();
  // `reportFailure` is a new function on each render. As a dependency of the effect it would
  // repeat the snackbar at each render during a failure.
  const report = useEffectEvent(reportFailure);

  // Runs when `hasFailed` changes, so a lasting failure is reported once, and again only after a
  // recovery.
  useEffect(() => {
    if (hasFailed) report();
  }, [hasFailed]);

  const toggle = (steeringEnabled: boolean) =>
    save(steeringEnabled, (path) =>
      storedSystemConfig(deviceId).change(({ fastRoamingEnabled }) =>
        setSteering({ path, deviceId, steeringEnabled, fastRoamingEnabled }).unwrap(),
      ),
    );

  if (hasFailed) return <WaitOrFailure read={read} text={STEERING_FAILURE} />;
  const isSteeringEnabled = read.currentData && read.currentData.steeringEnabled === true;
  return <BandSteeringCard {...{ isDeviceConnected, isSteeringEnabled }} onToggle={toggle} />;
}
