/*
 * Picks between the grid and the older list by the `voltaroSchedulesV2` flag; the list also needs
 * the device details for its offline state and the match for its links.
 */
import type { WidgetProps } from "~/device-page/WidgetProps";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { DeviceSchedulesGrid } from "./DeviceSchedulesGrid";
import { DeviceSchedulesList } from "./older/DeviceSchedulesList";

export default function DeviceSchedulesWidget({ deviceId, deviceDetails, match }: WidgetProps) {
  const [hasGrid] = useSplitTreatment(FeatureFlag.voltaroSchedulesV2);
  if (hasGrid) return <DeviceSchedulesGrid deviceId={deviceId} />;
  return <DeviceSchedulesList deviceId={deviceId} deviceDetails={deviceDetails} match={match} />;
}
