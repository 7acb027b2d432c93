/*
 * Runs registering and unregistering for the older pages and supplies the two dialogs that go with
 * them. The caller has to render registerDialogs, or neither the question nor the progress will
 * appear.
 */
import { useState } from "react";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { AutomationProjectType, isOrrin } from "../projectTypes";
import { RegisterControllerDialog, RegisteringControllerDialog } from "../registration/RegisterControllerDialog";
import { useControllerRegistration } from "../registration/useControllerRegistration";

type Subject = { deviceId?: string; projectType?: string; locationMapped: boolean };

/** The Register button of the older pages. An Orrin controller is registered at once; any other is asked for its account first. */
export function useRegisterFlow({ deviceId, projectType, locationMapped }: Subject) {
  const { enqueueErrorSnackbar } = useSnackbar();
  const registration = useControllerRegistration();
  const [isAsking, setIsAsking] = useState(false);
  const [progress, setProgress] = useState({ isOpen: false, title: "" });
  // Keeps the title, so that the text doesn't vanish while the dialog is closing.
  const closeProgress = () => setProgress(({ title }) => ({ isOpen: false, title }));

  /** `work` tells of its own failure. */
  async function withProgress<Result>(title: string, work: Promise<Result>) {
    // The work has already begun when it is passed in. A rejection becomes undefined, so the
    // dialog closes in either case and a caller that tests the result, as unregistering does, sees
    // a failure as falsy.
    setProgress({ isOpen: true, title });
    const result = await work.catch(() => undefined);
    closeProgress();
    return result;
  }

  async function register() {
    // Comes first because both other branches need a device, and the page may have no row for its
    // address.
    if (!deviceId) enqueueErrorSnackbar("Device cannot be found in list");
    else if (!isOrrin(projectType)) setIsAsking(true);
    else await withProgress("Registering Controller", registration.registerController(deviceId, AutomationProjectType.ORRIN));
  }

  const registerDialogs = (
    <>
      <RegisteringControllerDialog open={progress.isOpen} setOpen={closeProgress} dialogTitle={progress.title} />
      <RegisterControllerDialog open={isAsking} onClose={() => setIsAsking(false)} {...{ deviceId, projectType, locationMapped }} />
    </>
  );
  return { ...registration, register, withProgress, registerDialogs };
}
