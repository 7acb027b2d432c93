/*
 * Offers switches for a bridge's person and vehicle detection, provided the feature flag is on. A
 * switch sends its change together with the rest of the stored settings. Until the write ends, the
 * asked value is laid over the last read one, so the switch moves at once.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isFailedRead } from "~/services/failure";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { isFirstLoad } from "~/services/isFirstLoad";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useCommand } from "~/ui/writes/useCommand";
import {
  type BridgeDetectionConfig,
  storedBridgeDetection,
  useGetOculinbridgeDetectionconfigV1Query,
  usePutOculinbridgeDetectionconfigV1Mutation,
} from "./bridge.slice";

export default function CameraBridgeDetectionWidget({ deviceId, deviceDetails: { connectionState } }: WidgetProps) {
  const [isOffered] = useSplitTreatment(FeatureFlag.oculinBridgeDetectionControls);
  // Nothing is requested while the flag is off or the device id is empty.
  const read = useGetOculinbridgeDetectionconfigV1Query({ deviceId }, { skip: !isOffered || !deviceId, refetchOnMountOrArgChange: true });
  const [putConfig] = usePutOculinbridgeDetectionconfigV1Mutation();
  const { run, underWay } = useCommand<Partial<BridgeDetectionConfig>>();
  // The return comes after the hooks, because the flag may change between renders and React needs
  // the same hooks in each one.
  if (!isOffered) return null;
  if (isFailedRead(read)) return <WaitOrFailure read={read} text="The detection settings could not be read." />;

  const save = (asked: Partial<BridgeDetectionConfig>) =>
    run({
      asked,
      // The asked field is spread last and wins over the stored one. With person on and vehicle
      // off in the record, asking for vehicle sends both as true.
      send: () => storedBridgeDetection(deviceId).change((fresh) => putConfig({ deviceId, ...fresh, ...asked }).unwrap()),
      success: "Configuration changes saved",
      failure: "Configuration changes could not be saved at this time. Please try again later.",
    });

  // Later entries overwrite earlier ones, so the changes under way cover the read values. The
  // empty first object takes the copies and leaves the cached answer untouched; a missing answer
  // adds nothing.
  const shown: Partial<BridgeDetectionConfig> = Object.assign({}, read.currentData, ...underWay);
  const card = { link: true, connectionState, disabled: !read.currentData, loading: isFirstLoad(read) };
  return (
    <div>
      <ConfigurationToggle
        {...card}
        title="Person Detection"
        description="Alert when a person has been detected in the viewing area."
        checked={shown.personDetection}
        onToggle={(personDetection) => save({ personDetection })}
      />
      <ConfigurationToggle
        {...card}
        title="Vehicle Detection"
        description="Alert when a vehicle has been detected in the viewing area."
        checked={shown.vehicleDetection}
        onToggle={(vehicleDetection) => save({ vehicleDetection })}
      />
    </div>
  );
}
