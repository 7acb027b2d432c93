import { useDevice } from "../DeviceContext";
import { useDeviceMatch } from "../useDeviceMatch";
import { DeviceActivitiesList } from "./DeviceActivitiesList";

/** The activity log for screens that are described by data, whose components get no widget props. */
export function ActivitiesScreen() {
  return <DeviceActivitiesList deviceDetails={useDevice()} deviceId={useDeviceMatch().params.deviceId} />;
}
