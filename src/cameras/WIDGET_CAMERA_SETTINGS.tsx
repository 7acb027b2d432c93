/*
 * Shows a link to a camera's ePTZ settings when the feature is switched on and the camera is a
 * fisheye; otherwise it renders nothing.
 */
import { LinkWidget } from "~/device-page/cards/LinkWidget";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isOnline } from "~/services/devices/ConnectionState";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useCameraDeviceType } from "./useCameraDeviceType";

export default function CameraSettingsWidget({ deviceDetails, widgetData }: WidgetProps) {
  const [isEptzOffered] = useSplitTreatment(FeatureFlag.fisheyeEPTZ);
  const { isFisheyeCamera } = useCameraDeviceType({ model: deviceDetails.model, widgets: [widgetData] });
  // Stands below both hooks, because React needs them called in the same order on each render.
  if (!isEptzOffered || !isFisheyeCamera) return null;
  return (
    <LinkWidget
      title="ePTZ"
      description="Digitally pan, tilt, and zoom within a fisheye view for detailed monitoring"
      linkTo="eptz-settings"
      connected={isOnline(deviceDetails.connectionState)}
    />
  );
}
