import { useQueryClient } from "@tanstack/react-query";
import { type ReactNode, useCallback, useMemo, useState } from "react";
import { useDispatch } from "react-redux";
import { devicesApi } from "~/services/slices/devices.slice";
import { powerUnitStatusApi } from "~/services/slices/powerUnitStatus.slice";
import { useBreadcrumbName } from "~/ui/breadcrumbs/BreadcrumbContext";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { DeviceContext, MergedRecordContext } from "./DeviceContext";
import { type NetworkSettings, storedNetworkSettings } from "./record/networkReads";
import { canBeScanned, scanDiscoveredDevice } from "./record/scanDiscoveredDevice";
import { useDeviceDetailsData } from "./record/useDeviceDetailsData";
import { useReadAgainOnReturn } from "./record/useReadAgainOnReturn";

/** Keeps one device's record up to date for all below it. Key it by the device. */
export function DeviceProvider({ deviceId, children }: { deviceId: string; children: ReactNode }) {
  const { data: record, releasePowerLatch } = useDeviceDetailsData(deviceId);
  const [isBeingScanned, setIsBeingScanned] = useState(false);
  const { enqueueErrorSnackbar } = useSnackbar();
  const queryClient = useQueryClient();
  const dispatch = useDispatch();
  useBreadcrumbName(deviceId, record?.name);
  useReadAgainOnReturn(deviceId, record?.connectionState);

  const onUpdateDevice = useCallback(() => {
    dispatch(devicesApi.util.invalidateTags(["devicesDetailsV1"]));
    dispatch(powerUnitStatusApi.util.invalidateTags(["voltaroStatusV1"]));
    queryClient.invalidateQueries({ predicate: ({ meta, queryKey }) => Boolean(meta?.isDeviceRead) && queryKey[1] === deviceId });
    releasePowerLatch();
  }, [deviceId, dispatch, queryClient, releasePowerLatch]);

  const updateNetworkSettings = useCallback(
    (fields: NetworkSettings) => storedNetworkSettings(deviceId).patch((settings) => ({ ...settings, ...fields })),
    [deviceId],
  );

  const device = useMemo(() => {
    async function performHubScan() {
      if (!record || isBeingScanned || !canBeScanned(record)) return;
      setIsBeingScanned(true);
      try {
        await scanDiscoveredDevice(record);
        onUpdateDevice();
      } catch {
        enqueueErrorSnackbar("An unexpected error occurred while attempting to scan the device. Please try again in a few moments.");
      }
      setIsBeingScanned(false);
    }
    return { ...record, deviceId, isBeingScanned, onUpdateDevice, updateNetworkSettings, performHubScan };
  }, [record, deviceId, isBeingScanned, onUpdateDevice, updateNetworkSettings, enqueueErrorSnackbar]);

  return (
    <MergedRecordContext value={record}>
      <DeviceContext value={device}>{children}</DeviceContext>
    </MergedRecordContext>
  );
}
