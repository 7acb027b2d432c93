import { useState } from "react";
import { useDeviceFacts } from "~/device-page/record/useDeviceFacts";
import { ConnectionState, isOnline } from "~/services/devices/ConnectionState";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useGetLocationsHeaderV1Query } from "~/services/slices/locationHeader.slice";
import { useDialogState } from "~/ui/dialogs/registry/useDialogState";
import { useCommand } from "~/ui/writes/useCommand";
import { usePutDevicesTakeoverV1Mutation } from "./takeover.slice";

export function useSystemTakeover(deviceId: string) {
  const { connectionState = ConnectionState.Connected, hasFirmwareUpdate = false, locationId = "" } = useDeviceFacts(deviceId).data ?? {};
  const header = useGetLocationsHeaderV1Query({ locationId }, { skip: !locationId }).currentData;
  const { isHubOnline = false, isScanning = false, isTakeoverRunning = false } = header ?? {};
  const [hasFlowDialog] = useSplitTreatment(FeatureFlag.porcTakeOverUI);
  const [isConfirmationOpen, setIsConfirmationOpen] = useState(false);
  const { dialog, openDialog, closeDialog } = useDialogState();
  const [putTakeover] = usePutDevicesTakeoverV1Mutation();
  const { run, isBusy } = useCommand();
  const isConnected = isOnline(connectionState);

  // While the start is under way the header only hopes that it runs: a refused start must leave no flow dialog behind.
  if (hasFlowDialog && isTakeoverRunning && !isBusy && !dialog[0]) openDialog([true, "takeoverDialog"]);

  async function handleConfirmSubmit() {
    const hasStarted = await run({
      send: () => putTakeover({ deviceId, locationId }).unwrap(),
      failure: "Unable to start device takeover. Please try again.",
    });
    if (!hasStarted) return;
    if (hasFlowDialog) openDialog([true, "takeoverDialog"]);
    setIsConfirmationOpen(false);
  }

  function tooltipMessage() {
    if (connectionState !== ConnectionState.Connected) return "";
    if (hasFirmwareUpdate) return "This feature requires the latest update to run. Please update this device.";
    return isTakeoverRunning ? "This feature cannot be used while a scan is running. Please wait until it completes." : "";
  }

  return {
    connectionState,
    locationId,
    isTakeoverRunning,
    isConnected,
    isDisabled: !isConnected || !isHubOnline || hasFirmwareUpdate || isScanning || isTakeoverRunning,
    tooltipMessage: tooltipMessage(),
    isConfirmationOpen,
    handleSystemTakeover: () => setIsConfirmationOpen(true),
    handleClose: () => setIsConfirmationOpen(false),
    handleConfirmSubmit,
    isLoadingSubmission: isBusy,
    showTakeoverBanner: isBusy || isTakeoverRunning,
    dialog,
    closeDialog,
  };
}
