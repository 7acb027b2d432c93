/*
 * Offers a factory reset for devices whose widget descriptor yields a reset address. The button
 * opens the confirmation dialog, and confirming it sends the request, waits a moment and then
 * either refreshes the device or, for a camera, leaves for the device list. `phase` drives the
 * display: it locks the button during the run and triggers the departure.
 */
import { useState } from "react";
import { Navigate } from "react-router";
import { isOnline } from "~/services/devices/ConnectionState";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { placeAddress } from "~/services/session/addresses";
import { waitSeconds } from "~/services/waitSeconds";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { ConfigurationToggle } from "../cards/ConfigurationToggle";
import { useDevice } from "../DeviceContext";
import { useDeviceMatch } from "../useDeviceMatch";
import type { WidgetProps } from "../WidgetProps";
import { FactoryResetButton } from "./FactoryResetButton";
import { FactoryResetTwoStepDialog } from "./FactoryResetTwoStepDialog";
import { requestReset, resetAddress } from "./resetAddress";

const GOING_DOWN_SECONDS = 5;

export default function FactoryReset({ deviceId, widgetData }: Pick<WidgetProps, "deviceId" | "widgetData">) {
  const { type, connectionState, onUpdateDevice } = useDevice();
  const { params } = useDeviceMatch();
  const [camerasCanReset] = useSplitTreatment(FeatureFlag.r70CameraFactoryReset);
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [isAsking, setIsAsking] = useState(false);
  const [phase, setPhase] = useState<"idle" | "running" | "leaving">("idle");

  const address = resetAddress(widgetData);
  const isCamera = type?.toUpperCase() === "CAMERA";
  // Cameras additionally need their feature flag. This return has to stay below the hooks, which
  // React must see in the same order on each render.
  if (!address || (isCamera && !camerasCanReset)) return null;
  // Drawn, not called: whoever has gone elsewhere during the wait stays there.
  if (phase === "leaving") return <Navigate to={placeAddress(params, "devices")} />;

  const reset = async () => {
    setPhase("running");
    try {
      await requestReset(address, deviceId);
    } catch {
      enqueueErrorSnackbar("There was an error while requesting the reset. Please try again.");
      // Back to "idle", so that the button can be used for another try.
      return setPhase("idle");
    }
    enqueueSuccessSnackbar("Reset requested");
    // The phase is still "running" here, so the button stays locked through the wait and not just
    // during the request.
    await waitSeconds(GOING_DOWN_SECONDS);
    if (!isCamera) onUpdateDevice();
    setPhase(isCamera ? "leaving" : "idle");
  };

  const isRunning = phase === "running";
  // An offline device can't be reset from here, so both the row and its button are disabled.
  const disabled = isRunning || !isOnline(connectionState);
  return (
    <>
      <ConfigurationToggle
        link
        title="Reset to Factory Default Settings"
        connectionState={connectionState}
        disabled={disabled}
        action={<FactoryResetButton disabled={disabled} isLoading={isRunning} onClick={() => setIsAsking(true)} />}
      />
      <FactoryResetTwoStepDialog isOpen={isAsking} setIsOpen={setIsAsking} onConfirm={reset} />
    </>
  );
}
