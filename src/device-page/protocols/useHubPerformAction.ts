import { use, useState } from "react";
import { HubActions } from "~/services/facades/HubActions";
import { withLostAnswer } from "~/services/failure";
import { usePostHubPerformactionV1Mutation } from "~/services/slices/protocolData.slice";
import { SnackbarQueueContext } from "~/ui/snackbar/SnackbarQueueProvider";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { type DeviceContextRecord, useDevice } from "../DeviceContext";
import { storedDeviceDetails } from "../record/storedDeviceDetails";

/** The device that the agent is to act on, and the protocol by which it reaches it. */
export type ActionTarget = { deviceDetails: DeviceContextRecord; protocol?: string };

type Outcomes = { success?: string; failure?: string; onTaken?(): void };

export const attemptFailed = (what: string) =>
  `An unexpected error occurred while attempting to ${what}. Please try again in a few moments.`;

/**
 * The orders of one control to the site's agent. It stays busy until the device's record has been read again.
 * The older look sends past the request cache, and tells failures on the older queue.
 */
export function useHubPerformAction({ deviceDetails, protocol = "" }: ActionTarget, look: "newer" | "older" = "newer") {
  const { deviceId: targetDeviceId = "", parentHubDeviceId: hubDeviceId = "" } = deviceDetails;
  const [post] = usePostHubPerformactionV1Mutation();
  const [isBusy, setIsBusy] = useState(false);
  const { onUpdateDevice } = useDevice();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const queue = use(SnackbarQueueContext);
  const hasIds = Boolean(targetDeviceId && hubDeviceId);

  function tellFailure(content: string) {
    if (look === "newer") enqueueErrorSnackbar(content);
    else queue.enqueue({ content, color: "danger", lifespan: 3000, position: "top-right" });
  }

  async function send(action: unknown) {
    const order = { action, hubDeviceId, protocol, targetDeviceId };
    if (look === "older") {
      await HubActions.performAction(order);
      onUpdateDevice();
    } else if (hasIds) await post(order).unwrap();
    else throw new Error("No agent reaches this device");
  }

  /** Answers whether the agent took the order, and never rejects. */
  async function perform(action: unknown, { success, failure, onTaken }: Outcomes = {}) {
    setIsBusy(true);
    try {
      await send(action);
      if (success) enqueueSuccessSnackbar(success);
      onTaken?.();
      // The order stands whether or not this answers.
      await storedDeviceDetails(targetDeviceId)
        .read()
        .catch(() => {});
      return true;
    } catch (reason) {
      if (failure) tellFailure(withLostAnswer(failure, reason));
      return false;
    } finally {
      setIsBusy(false);
    }
  }

  return { perform, tellFailure, isBusy, hasIds, isConnected: Boolean(deviceDetails.connected) };
}
