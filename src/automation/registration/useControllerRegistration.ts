/*
 * Runs the set-up of a controller as one transaction: enable the director, move the device into
 * its room, create the project, register, then patch. A step that throws ends the sequence, and
 * runTransaction shows the error and rejects to the caller. Progress goes to the status list,
 * while errors that end a transaction appear as snackbars. Registration is shared by the set-up
 * and by registerController, which differ in where success is shown and how a refusal is graded.
 */
import { useState } from "react";
import { failureText } from "~/services/failure";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { type RoomAssignment, usePostLocationsRoomsDevicesV1Mutation } from "~/services/slices/rooms.slice";
import { AutomationProjectType } from "../projectTypes";
import {
  usePostKeysteadBootstrapcontrollerV2Mutation,
  usePostKeysteadPatchV1Mutation,
  usePostKeysteadSyncagentV1Mutation,
  usePostV2AccountsAutomationRegistrationMutation,
} from "./registration.slice";
import { useStatusMessages } from "./statusMessages";
import { useCustomerLocationValidation } from "./useCustomerLocationValidation";
import { useEnableDirector } from "./useEnableDirector";
import { useUnregisterController } from "./useUnregisterController";

type Registration = { deviceId: string; projectType?: string; csAccountId?: string };

/** Sets up, registers and unregisters a controller of the route's location. Every outcome is told to the user from here. */
export function useControllerRegistration() {
  const { statusMessages, addStatusMessage, clearStatusMessages: clearMessages } = useStatusMessages();
  const { awaitValidation } = useCustomerLocationValidation();
  const { enableDirector } = useEnableDirector({ addStatusMessage });
  const { unregisterController, isUnregistering } = useUnregisterController();
  const [hasSyncAgent] = useSplitTreatment(FeatureFlag.ktOrrinUpgrades);
  const [moveDevices] = usePostLocationsRoomsDevicesV1Mutation();
  const [bootstrap] = usePostKeysteadBootstrapcontrollerV2Mutation();
  const [register] = usePostV2AccountsAutomationRegistrationMutation();
  const [sendSyncAgent] = usePostKeysteadSyncagentV1Mutation();
  const [patch] = usePostKeysteadPatchV1Mutation();
  // A count and not a flag, because transactions can overlap: with two running it goes from 2 to 1
  // when the first ends, and the page stays busy until it reaches 0.
  const [runningCount, setRunningCount] = useState(0);
  const [bootstrapControllerFailed, setBootstrapControllerFailed] = useState(false);

  function clearStatusMessages() {
    clearMessages();
    setBootstrapControllerFailed(false);
  }

  /** Rejects when the move is refused, and says nothing. */
  const assignToRoom = (assignment: RoomAssignment) => moveDevices(assignment).unwrap();

  /** Busy from the first step to the last, also between two requests. A failure is shown and passed on. */
  async function runTransaction<Result>(steps: () => Promise<Result>): Promise<Result> {
    setRunningCount((count) => count + 1);
    try {
      return await steps();
    } catch (failure) {
      // Covers refusals from the service and the errors thrown by the steps themselves. The last
      // argument sends the text to a snackbar, so it doesn't join the status list.
      addStatusMessage("error", failureText(failure, "Unknown error occurred. Please try again", ["description", "ownMessage"]), true);
      // Passed on so that the caller's promise rejects; swallowing it here would look like
      // success.
      throw failure;
    } finally {
      setRunningCount((count) => count - 1);
    }
  }

  // Without the flag nothing is sent. A refusal is not reported and doesn't stop the steps after
  // it, since the error is read from the answer and not thrown.
  async function installSyncAgent(deviceId: string) {
    if (!hasSyncAgent) return;
    const { error } = await sendSyncAgent({ deviceId });
    if (!error) addStatusMessage("info", "Sync agent installed successfully");
  }

  /** As a step of a set-up, a refusal is only a warning and success goes to the status list. */
  async function registerWithChecks({ deviceId, projectType, csAccountId }: Registration, { isPartOfSetup = false } = {}) {
    // Asks for awaited answers and not the values of the last render, which may date from before
    // the reads were done.
    const { invalidLocation, invalidCustomer, addressV2 } = await awaitValidation();
    // Thrown even within a set-up, so there it also prevents the patch. The project has already
    // been created by then.
    if (invalidLocation || invalidCustomer) throw new Error("Before continue process, please check Location Address and Customer Name");
    // A location that wasn't found is not marked invalid by the validation, so its missing address
    // has to be caught separately.
    if (!addressV2) throw new Error("Location does not exists");

    // An empty project type falls back to KT just as a missing one does.
    const { error } = await register({ projectType: projectType || AutomationProjectType.KT, deviceId, csAccountId });
    // Returns without throwing, so a set-up goes on to its patch and registerController resolves.
    // The agent is not installed for a controller whose registration was refused.
    if (error) return addStatusMessage(isPartOfSetup ? "warning" : "error", failureText(error, "Controller cannot be registered"), true);
    addStatusMessage("success", "Controller successfully registered", !isPartOfSetup);
    await installSyncAgent(deviceId);
  }

  // Replaces the service's reason with a fixed sentence, unlike assignToRoom, which passes the
  // original failure on.
  async function moveIntoRoom(assignment: RoomAssignment) {
    const { error } = await moveDevices(assignment);
    if (error) throw new Error("Error while adding device to room.");
    addStatusMessage("success", "Device added to room...");
  }

  async function createProject(deviceId: string) {
    const { executionStatus, directorDeviceId } = await bootstrap({ deviceId }).unwrap();
    // An execution status alone is not enough: COMPLETED with a director id of 0, or with none, is
    // still treated as a failure.
    const hasDirector = typeof directorDeviceId === "number" && directorDeviceId > 0;
    if (executionStatus === "FAILED" || !hasDirector) throw new Error("Controller setup failed. Please try again.");

    const isClean = executionStatus === "COMPLETED" || executionStatus === "PENDING";
    // Set in both directions, so a clean run also removes the warning left by an earlier one.
    setBootstrapControllerFailed(!isClean);
    if (isClean) return addStatusMessage("success", "Controller is set up...");
    // The snackbar tells the user where to look, and the shorter entry after it stays in the
    // status list.
    addStatusMessage("warning", "Setup finished with warnings. Check Device details > Activity for more info.", true);
    addStatusMessage("warning", "Controller is set up with warnings....");
  }

  // The order matters: the project is created on a director known to be enabled, and registration
  // follows the project. Resolves to true, or rejects at the first step that throws.
  function bootstrapController(deviceId: string, projectType?: string, csAccountId?: string, roomAssignment?: RoomAssignment) {
    return runTransaction(async () => {
      // A room to move into is what allows an old project to be cleared. Without one, a director
      // that had to be waited for keeps its project.
      if (!(await enableDirector(deviceId, Boolean(roomAssignment)))) throw new Error("Failed to enable director. Please try again later.");
      if (roomAssignment) await moveIntoRoom(roomAssignment);
      await createProject(deviceId);
      await registerWithChecks({ deviceId, projectType, csAccountId }, { isPartOfSetup: true });
      // A refused patch rejects the whole set-up, although the controller may already be
      // registered by then.
      const { message } = await patch({ deviceId }).unwrap();
      if (message?.description) addStatusMessage("info", message.description);
      return true;
    });
  }

  /** Rejects only when the customer's name or the location's address stands in the way. */
  function registerController(deviceId: string, projectType?: string, csAccountId?: string) {
    return runTransaction(() => registerWithChecks({ deviceId, projectType, csAccountId }));
  }

  return {
    transactionLoading: runningCount > 0 || isUnregistering,
    /** The set-up has finished with warnings. They are cleared with its messages. */
    bootstrapControllerFailed,
    bootstrapController,
    registerController,
    unregisterController,
    assignToRoom,
    statusMessages,
    addStatusMessage,
    clearStatusMessages,
  };
}
