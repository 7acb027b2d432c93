/*
 * Merges the device, the answers of its widget's sources and any temperature sensor readings into
 * the one record that the tiles are built from. The sources come first, because their
 * `accessories` decide whether sensor data is requested at all. Loading covers both requests,
 * while `isError` and `reload` concern the sources only.
 */
import { useQueryClient } from "@tanstack/react-query";
import { useEffect } from "react";
import { useTemperatureSensorData } from "~/power/temperature/useTemperatureSensorData";
import { optionList, type WidgetDescriptor } from "~/services/devices/WidgetDescriptor";
import { devicesApi } from "~/services/slices/devices.slice";
import type { DeviceContextRecord } from "../DeviceContext";
import { useDeviceWidgetDetails } from "../record/useDeviceWidgetDetails";
import type { DetailsRecord } from "./detailsRecord";

/** Sources that are older than the record's latest read are read again, so that the tiles never lag behind the identity above them. */
function useSourcesFollowingRecord(deviceId: string, paths: string[] | undefined) {
  const queryClient = useQueryClient();
  const { startedTimeStamp: recordReadAt = 0 } = devicesApi.endpoints.getDevicesDetailsV1.useQueryState({ deviceId });
  // Runs again whenever the device record is read anew. Before the first read the time is 0, so
  // nothing counts as older. `cancelRefetch: false` lets a request that is already under way
  // finish instead of starting it over.
  useEffect(() => {
    for (const path of paths ?? []) {
      queryClient.refetchQueries(
        { queryKey: [path, deviceId], predicate: ({ state }) => state.dataUpdatedAt < recordReadAt },
        { cancelRefetch: false },
      );
    }
  }, [deviceId, paths, queryClient, recordReadAt]);
}

export function useDetailsRecord(deviceId: string, device: DeviceContextRecord, widgetData: WidgetDescriptor) {
  const sources = useDeviceWidgetDetails<DetailsRecord & { accessories: unknown }>(deviceId, widgetData, device.type);
  useSourcesFollowingRecord(deviceId, widgetData.sources);

  const { accessories } = sources.data;
  // One accessory with a `sensor1` field is enough; otherwise the sensor request is skipped.
  const hasSensors = Array.isArray(accessories) && accessories.some((accessory) => accessory?.sensor1 !== undefined);
  const sensors = useTemperatureSensorData({ optionalDeviceId: deviceId, skip: !hasSensors });

  const isSoftware = optionList(widgetData).some((option) => option?.firmwareTitle === "Software Version");
  // Later entries win: a source's field replaces the device's, and the last three replace both.
  const record: DetailsRecord = {
    ...device,
    ...sources.data,
    // A source keeps its last answer once the device has gone, and that answer says "online".
    connectionState: device.connectionState,
    tempSensorData: hasSensors ? sensors.dataForWidget : undefined,
    firmwareTitle: isSoftware ? "Software Version" : "Firmware",
  };
  return { record, isLoading: sources.isLoading || sensors.isLoadingSensorData, isError: sources.isError, reload: sources.reload };
}
