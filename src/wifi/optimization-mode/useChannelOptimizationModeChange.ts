/*
 * Holds the steps of a mode change and sends it to the controller. The dialog goes from closed to
 * choosing to confirming, and only the last step sends a request. The chosen mode is read from the
 * surrounding form, the current one from the managed controller.
 */
import { useState } from "react";
import { useWatch } from "react-hook-form";
import { useCommand } from "~/ui/writes/useCommand";
import type { AccessPointsFormValues } from "../access-points/AccessPointsFormValues";
import { useUpdateOrbChannelOptimizationMutation } from "../controller/managedController.slice";
import { useManagedWifiController } from "../controller/useManagedWifiController";

export function useChannelOptimizationModeChange(locationId: string) {
  const controller = useManagedWifiController(locationId);
  const chosenMode = useWatch<AccessPointsFormValues, "orbOptimizationMode">({ name: "orbOptimizationMode", exact: true });
  const [update] = useUpdateOrbChannelOptimizationMutation();
  const { run, isBusy: isSubmitting } = useCommand();
  const [step, setStep] = useState<"closed" | "choosing" | "confirming">("closed");

  async function onConfirm() {
    // Turns the one chosen name into three flags, of which at most one is true: "performance"
    // gives false, false, true.
    const request = {
      deviceId: controller.controllerId,
      compatibility: chosenMode === "compatibility",
      interoperability: chosenMode === "interoperability",
      performance: chosenMode === "performance",
    };
    const hasChanged = await run({
      send: () => update(request).unwrap(),
      success: "Channel optimization mode changed",
      failure: "Failed to change channel optimization mode",
    });
    // After a failure the dialog stays on the confirming step, so the user can try again or
    // cancel.
    if (!hasChanged) return;
    controller.beginOptimizationUpdateCountdown();
    setStep("closed");
  }

  return {
    currentMode: controller.channelOptimizationMode,
    isOptimizationUpdateInProgress: controller.isOptimizationUpdateInProgress,
    isConfirmDisabled: !chosenMode || chosenMode === controller.channelOptimizationMode || isSubmitting,
    isSubmitting,
    isOpen: step !== "closed",
    showConfirm: step === "confirming",
    openDialog: () => setStep("choosing"),
    onApply: () => setStep("confirming"),
    // Closing resets the step but not the form field, so a cancelled choice is still there when
    // the dialog opens again.
    onClose: () => setStep("closed"),
    onConfirm,
  };
}
