import { use, useEffect, useEffectEvent } from "react";
import { LocationContext } from "~/locations/LocationContext";
import { logAnalyticsEvent } from "~/services/analytics/logAnalyticsEvent";
import { withLostAnswer } from "~/services/failure";
import type { DialogRecord } from "~/ui/dialogs/DialogRecord";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { bandSteeringWarning, saveOutcomes, useLeaveNetworkForm } from "../networkForms";

type Save = {
  /** Saving would switch band steering off, so the user is asked first. */
  endsSteering?: boolean;
  send(): Promise<unknown>;
  /** Of a network that is new. */
  addedName?: string;
};

const savedAlert: DialogRecord = { color: "success", titleContent: "Settings Saved", content: saveOutcomes.success };

/** Ends when the alert has been dismissed. */
function useAlert() {
  const { open } = useDialog();
  return (alert: DialogRecord) => isConfirmed(open({ variant: "alert", closeButtonContent: "Ok", ...alert }));
}

/** The Save of these forms. It tells how it went; after a failure the page stays, with what was typed. */
export function useNetworkSave(type: "Tarnel" | "Brevik" | "Router Hub", tellBy: "snackbar" | "alert") {
  const { open } = useDialog();
  const { locationData } = use(LocationContext);
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const isStillShown = useIsStillShown();
  const alert = useAlert();
  const leave = useLeaveNetworkForm();

  return async ({ endsSteering, send, addedName }: Save) => {
    if (endsSteering && !(await isConfirmed(open(bandSteeringWarning)))) return;
    const [outcome] = await Promise.allSettled([send()]);
    const isSaved = outcome.status === "fulfilled";
    const failure = isSaved ? "" : withLostAnswer(saveOutcomes.failure, outcome.reason);
    if (isSaved && addedName) {
      const site = { customerName: locationData?.customerName ?? "", locationName: locationData?.name ?? "" };
      logAnalyticsEvent("addNetwork_deviceSSID", { type, name: addedName, ...site });
    }

    // Over another screen an alert would push that screen's own dialog aside.
    if (tellBy === "alert" && isStillShown())
      await alert(isSaved ? savedAlert : { color: "danger", titleContent: "Error", content: failure });
    else if (isSaved) enqueueSuccessSnackbar(saveOutcomes.success);
    else enqueueErrorSnackbar(failure);
    if (isSaved) leave();
  };
}

export function useCannotConnect(readFailure: unknown) {
  const alert = useAlert();
  const leave = useLeaveNetworkForm();
  const alertAndLeave = useEffectEvent(async () => {
    const content = "An error occurred while trying to connect to the device. Please try again.";
    await alert({ color: "danger", titleContent: "Cannot Connect", content });
    leave();
  });

  useEffect(() => {
    if (readFailure) alertAndLeave();
  }, [readFailure]);
}
