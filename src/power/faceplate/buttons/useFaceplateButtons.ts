/*
 * Connects the faceplate's buttons to the forms that show, save and fire them. The saved record is
 * read and prepared for the form; on saving, the user's edits are laid over a fresh copy of the
 * record and sent. Saving and firing share one reporter, which turns the units' answers into
 * snackbars and tells its caller whether the whole request succeeded.
 */
import { useState } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useWaitSeconds } from "~/ui/writes/useWaitSeconds";
import { type ButtonFormValues, prepareButtons, withEdits } from "./faceplateButtons";
import {
  type PerDeviceAnswer,
  storedFaceplateButtons,
  useGetVoltaroFaceplatebuttonsV1Query,
  usePostVoltaroFaceplatetriggerV1Mutation,
  usePutVoltaroFaceplatebuttonsV1Mutation,
} from "./faceplateButtons.slice";

const TRIGGER_REST_SECONDS = 3;

/** The open faceplate's buttons as they are saved. */
export function useFaceplateButtons() {
  const { deviceId } = useDevice();
  const { currentData } = useGetVoltaroFaceplatebuttonsV1Query({ deviceId }, { skip: !deviceId });
  // Stays undefined until the record of this device has arrived. Each render prepares new objects,
  // so compare the result by content and not by identity.
  return currentData && prepareButtons(currentData);
}

type Messages = { success: string; failure: string; unitSuccess(deviceName: string): string; unitFailure(deviceName: string): string };

/** Tells how a request went, unit by unit once one of them has failed. Answers whether all succeeded. */
function usePerDeviceReport() {
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  return async (request: Promise<PerDeviceAnswer>, messages: Messages) => {
    try {
      // An answer without devicesResponse counts as a success, since there is no unit that reports
      // an error.
      const { devicesResponse = [] } = await request;
      if (!devicesResponse.some(({ error }) => error)) {
        enqueueSuccessSnackbar(messages.success);
        return true;
      }
      // With one failed unit out of two, the user sees one error and one success, and the result
      // is still false.
      for (const { deviceName, error } of devicesResponse) {
        if (error) enqueueErrorSnackbar(messages.unitFailure(deviceName));
        else enqueueSuccessSnackbar(messages.unitSuccess(deviceName));
      }
    } catch {
      enqueueErrorSnackbar(messages.failure);
    }
    // Reached after a rejected request as well as after a partial failure.
    return false;
  };
}

/** For a form that started from `loaded`. */
export function useSaveFaceplateButtons(loaded: ButtonFormValues, onSaved: () => void) {
  const { deviceId } = useDevice();
  const [putButtons] = usePutVoltaroFaceplatebuttonsV1Mutation();
  const report = usePerDeviceReport();

  async function handleSubmit(values: ButtonFormValues) {
    // Three versions meet here: the fresh buttons, those the form started from, and those entered.
    // Comparing the last two shows what the user edited, so a button left alone keeps its fresh
    // value even if someone else has changed it meanwhile.
    const request = storedFaceplateButtons(deviceId).change(({ buttons, attachedDevices }) =>
      putButtons({ deviceId, buttons: withEdits(buttons, loaded.buttons, values.buttons), attachedDevices }).unwrap(),
    );
    const isSaved = await report(request, {
      success: "Custom buttons has been updated successfully",
      failure: "Unable to update Custom buttons. Please try again.",
      unitSuccess: (deviceName) => `Custom buttons has been updated successfully for ${deviceName}`,
      unitFailure: (deviceName) => `Unable to update Custom buttons for ${deviceName}. Please try again.`,
    });
    // After a partial failure the form stays open with its entries, ready for another try.
    if (isSaved) onSaved();
  }

  return { handleSubmit };
}

export function useTriggerFaceplateButton() {
  const { deviceId } = useDevice();
  const [postTrigger] = usePostVoltaroFaceplatetriggerV1Mutation();
  const [loadingState, setLoadingState] = useState(false);
  const report = usePerDeviceReport();
  const wait = useWaitSeconds();

  /** Takes the button itself, since two may have one name. */
  async function handleClick({ name, actionType, button = "" }: ButtonFormValues["buttons"][number]) {
    if (actionType === "none") return;
    setLoadingState(true);
    // The reporter catches a rejected request, so a failed trigger still goes through the rest
    // below and loadingState is released.
    await report(postTrigger({ button, deviceId, version: "1" }).unwrap(), {
      success: `${name} action triggered`,
      failure: "Unable to trigger action. Please try again.",
      unitSuccess: (deviceName) => `${name} action triggered on ${deviceName}`,
      unitFailure: (deviceName) => `Unable to trigger action ${name} on ${deviceName}. Please try again.`,
    });
    // The rest begins once the answer is in, so loadingState lasts for the request plus three
    // seconds.
    await wait(TRIGGER_REST_SECONDS);
    setLoadingState(false);
  }

  return { handleClick, loadingState };
}
