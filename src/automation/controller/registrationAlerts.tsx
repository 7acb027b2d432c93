/*
 * Two alerts about a controller's registration, each pairing its message with an action that deals
 * with the problem. The mismatch alert offers unregistering through shared buttons. The
 * unregistered alert either registers at once behind a progress dialog or opens a form first,
 * depending on the account's project type. Its single `dialog` state decides which of the two
 * dialogs is open.
 */
import Button from "@mui/material/Button";
import { useState } from "react";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import type { AutomationProjectStatus } from "../project/useAutomationProjectStatus";
import { AutomationProjectType, isOrrin } from "../projectTypes";
import { ControllerRegistrationButtons } from "../registration/ControllerRegistrationButtons";
import { RegisterControllerDialog, RegisteringControllerDialog } from "../registration/RegisterControllerDialog";
import { useControllerRegistration } from "../registration/useControllerRegistration";
import { useUnregisterController } from "../registration/useUnregisterController";
import { registrationTypeOf } from "./mostUrgentNotice";
import { ProjectAlert } from "./ProjectAlert";

export function MismatchAlert({ status }: { status: AutomationProjectStatus }) {
  const { unregisterController } = useUnregisterController();
  // The buttons are told that the controller is registered whatever the status says, and the only
  // handler they get is the one for unregistering. An offline device disables that button.
  const buttons = (
    <ControllerRegistrationButtons
      isControllerRegistered
      showAsText
      automationAccount={status.automationAccountResponse?.account}
      deviceIsOffline={status.deviceIsOffline}
      target={<QuestionTarget lines={[status.deviceDetails?.name, status.deviceDetails?.macAddress]} />}
      disableUnregisterButton={status.deviceIsOffline}
      handleUnregisterController={() => unregisterController(status.deviceId)}
    />
  );
  return (
    <ProjectAlert severity="warning" action={buttons}>
      There is an error with the controller's registration. Unregister and then register the controller again.
    </ProjectAlert>
  );
}

export function UnregisteredAlert({ status, offersRegistration }: { status: AutomationProjectStatus; offersRegistration: boolean }) {
  const { enqueueErrorSnackbar } = useSnackbar();
  const { registerController, transactionLoading } = useControllerRegistration();
  // One value serves both dialogs, so they can't be open together; undefined means that neither
  // is.
  const [dialog, setDialog] = useState<"form" | "progress">();
  const { deviceId, automationAccountResponse } = status;

  async function register() {
    // Both ways of registering need the device id, so without one the user gets a message and no
    // dialog opens.
    if (!deviceId) return void enqueueErrorSnackbar("Device cannot be found in list");
    if (!isOrrin(automationAccountResponse?.account?.projectType)) return setDialog("form");
    setDialog("progress");
    // The rejection is swallowed so that the next line runs either way. Without the catch, a
    // failed registration would leave the progress dialog open.
    await registerController(deviceId, AutomationProjectType.ORRIN).catch(() => {});
    setDialog(undefined);
  }

  const action = offersRegistration && (
    <Button variant="text" color="inherit" size="small" disabled={transactionLoading} onClick={register}>
      REGISTER
    </Button>
  );
  return (
    <>
      <ProjectAlert severity="error" action={action}>
        The customer has been invited to take control of this system, but the system is not registered. Please rescind the handoff
        invitation or register the controller now.
      </ProjectAlert>
      <RegisteringControllerDialog open={dialog === "progress"} setOpen={() => setDialog(undefined)} />
      <RegisterControllerDialog
        open={dialog === "form"}
        onClose={() => setDialog(undefined)}
        deviceId={deviceId}
        projectType={registrationTypeOf(status)}
        locationMapped={Boolean(automationAccountResponse)}
      />
    </>
  );
}
