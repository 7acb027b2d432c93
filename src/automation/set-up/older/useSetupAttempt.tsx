/*
 * Leads one controller through its set-up, with a single attempt as the state that decides which
 * dialog is open. Starting an attempt reads the controller's project items, which leads either to
 * the clearing dialog or straight to the registration dialog. Clearing goes on to registration,
 * and submitting that moves the controller into its room before the project is created. The caller
 * renders the returned dialogs itself and hears of a success through onSetUp.
 */
import { useState } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { failureText, withLostAnswer } from "~/services/failure";
import type { Room } from "~/services/slices/rooms.slice";
import { RemoveConfirmationDialog } from "~/ui/dialogs/deletion/RemoveConfirmationDialog";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useClearProjectMutation } from "../../registration/registration.slice";
import { useControllerRegistration } from "../../registration/useControllerRegistration";
import { useRoomActions } from "../../rooms/useRoomActions";
import { useLazyGetKeysteadItemsV1Query } from "../setUp.slice";
import { SetupProjectAndRegisterControllerDialog } from "../setUpDialogs";

/** Asks for what there is of a project on a controller, be it only remains. */
const PROJECT_ITEMS = { query: JSON.stringify({ type: { $eq: 2 } }), fields: "id" };

type Target = { device: DeviceListItem; room: Room };

/** It keeps its own target: what is cleared and set up is the controller that was checked, whatever is selected meanwhile. */
type Attempt = Target & { step: "checking" | "clearing" | "asking" | "running" };

type Options = { projectType: string; locationMapped: boolean; onSetUp(deviceId: string): void };

/** "Set Up And Register": has the remains of an earlier project cleared, asks how to register, moves the controller and sets it up. */
export function useSetupAttempt({ projectType, locationMapped, onSetUp }: Options) {
  const { locationId } = useLocationIds();
  const { enqueueErrorSnackbar } = useSnackbar();
  const [readItems] = useLazyGetKeysteadItemsV1Query();
  const [clearProject] = useClearProjectMutation();
  const { assignToRoom } = useRoomActions();
  const { bootstrapController, transactionLoading, statusMessages, clearStatusMessages } = useControllerRegistration();
  // Undefined means that nothing is under way. Both dialogs are closed then, and also while the
  // step is "checking".
  const [attempt, setAttempt] = useState<Attempt>();
  const end = () => setAttempt(undefined);

  async function start(target: Target) {
    setAttempt({ ...target, step: "checking" });
    try {
      // unwrap makes a failed read throw, so it is reported and ends the attempt instead of
      // passing for a controller without remains.
      const { items } = await readItems({ deviceId: target.device.deviceId, ...PROJECT_ITEMS }).unwrap();
      // A single item, such as [{ id: 7 }], is enough to ask for clearing; an empty list goes
      // straight to the registration dialog.
      setAttempt({ ...target, step: items.length > 0 ? "clearing" : "asking" });
    } catch (failure) {
      enqueueErrorSnackbar(failureText(failure));
      end();
    }
  }

  async function clear() {
    if (!attempt) return;
    // Without unwrap the mutation resolves with an error field instead of throwing, so no try is
    // needed here.
    const { error } = await clearProject({ deviceId: attempt.device.deviceId });
    if (error) {
      const text = failureText(error, "Unknown error occurred trying to clear the project. Please try again");
      enqueueErrorSnackbar(withLostAnswer(text, error));
    }
    // A failed clearing ends the attempt, so the next one begins with a new check of the
    // controller.
    const next = error ? undefined : ({ ...attempt, step: "asking" } as const);
    // It may have been cancelled while the controller worked.
    setAttempt((current) => (current === attempt ? next : current));
  }

  async function submit(csAccountId?: string) {
    if (!attempt) return;
    const { device, room } = attempt;
    // The dialog stays open in this step and shows its loading state and the status messages.
    setAttempt({ ...attempt, step: "running" });
    // The move comes first, and nothing is set up unless it succeeds. A bootstrap that throws
    // counts as false, so the messages are cleared and the attempt ends after a failure too.
    const isMoved = await assignToRoom(room, locationId, [device]);
    if (isMoved && (await bootstrapController(device.deviceId, projectType, csAccountId).catch(() => false))) onSetUp(device.deviceId);
    clearStatusMessages();
    end();
  }

  const dialogs = (
    <>
      <SetupProjectAndRegisterControllerDialog
        open={attempt?.step === "asking" || attempt?.step === "running"}
        setOpen={end}
        onSubmit={submit}
        submissionLoading={attempt?.step === "running"}
        locationMapped={locationMapped}
        statusMessages={statusMessages}
      />
      <RemoveConfirmationDialog
        isOpen={attempt?.step === "clearing"}
        onClose={end}
        onSubmit={clear}
        handleMessagesExternally
        validationKey="CLEAR"
        title="Clear Project"
        subTitle={attempt ? <QuestionTarget lines={[attempt.device.name, attempt.device.macAddress]} /> : ""}
        description="There appears to be a project already partly configured on this controller. To proceed, the project will need to be cleared. Do you wish to proceed by clearing the project?"
        helperMessage='This process can not be undone. To initiate, type "CLEAR" in the field below.'
        deleteButtonLabel="CLEAR PROJECT"
      />
    </>
  );
  return { start, isUnderWay: Boolean(attempt), transactionLoading, dialogs };
}
