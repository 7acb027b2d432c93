/*
 * Gets a controller's director running and, when asked, readies the controller for a new project.
 * It looks at the status first and enables the director only if it isn't connected; when that
 * brings no immediate success, it polls with growing pauses. Preparation then unregisters the
 * controller, clears its project and polls again. Progress goes through report, and enableDirector
 * answers true or false where its steps fail, so callers have to check the result.
 */
import { useState } from "react";
import { failureMessage, failureText } from "~/services/failure";
import { ResponseCode } from "~/services/serviceAnswer";
import { waitSeconds } from "~/services/waitSeconds";
import { useLazyGetKeysteadStatusV1Query } from "../controller/controllerFacts.slice";
import { type DirectorStatus, directorStatusOf } from "../project/projectStatus";
import { untilRestarted } from "./directorRestart";
import {
  useClearProjectMutation,
  useDeleteV2AccountsAutomationRegistrationMutation,
  usePostKeysteadEnabledirectorV1Mutation,
} from "./registration.slice";
import { type AddStatusMessage, useStatusSnackbar } from "./statusMessages";

/** After each of the five looks at the director: half as long again each time, up to 45 s. */
const WAITS_SECONDS = [10, 15, 22.5, 33.75, 45];

const describeError = (failure: unknown) => failureText(failure, undefined, ["description", "internalError", "ownMessage"]);

/** Switches on the program that runs a controller's project. It reports by snackbar unless it is given a list to report to. */
export function useEnableDirector({ addStatusMessage }: { addStatusMessage?: AddStatusMessage } = {}) {
  const showSnackbar = useStatusSnackbar();
  const report = addStatusMessage ?? showSnackbar;
  const [readStatus] = useLazyGetKeysteadStatusV1Query();
  const [enable] = usePostKeysteadEnabledirectorV1Mutation();
  const [unregister] = useDeleteV2AccountsAutomationRegistrationMutation();
  const [clearProject] = useClearProjectMutation();
  const [isLoading, setIsLoading] = useState(false);

  // Waits for untilRestarted before reading. A failed read becomes "unknown", which the callers
  // treat as not connected yet, so one lost answer doesn't end the polling.
  async function getDirectorStatus(deviceId: string): Promise<DirectorStatus> {
    await untilRestarted(deviceId);
    const { data, isError } = await readStatus({ deviceId });
    return isError ? "unknown" : directorStatusOf(data);
  }

  async function tryEnableDirector(deviceId: string) {
    if ((await getDirectorStatus(deviceId)) !== "connected") {
      report("info", "Enabling director...");
      const { message } = await enable({ deviceId }).unwrap();
      // False means "not yet", not failure: the caller goes on to wait. A refused request throws
      // at the unwrap above instead and ends the attempt.
      if (message?.code !== ResponseCode.SUCCESS) return false;
    }
    report("success", "Director is enabled...");
    return true;
  }

  // Looks at the status up to five times and pauses after each look that doesn't find a
  // connection, the last included, so giving up takes at least 126.25 s. A connection found at the
  // first look returns without a pause.
  async function waitForDirector(deviceId: string, reportsConnection = true) {
    for (const [attempt, seconds] of WAITS_SECONDS.entries()) {
      const director = await getDirectorStatus(deviceId);
      if (director === "connected") {
        if (reportsConnection) report("success", "Director connected...");
        return true;
      }
      // Mentioned at the first look only; a director that begins to initialize later is waited for
      // without this message.
      if (director === "initializing" && attempt === 0) report("info", "Director is initializing...");
      await waitSeconds(seconds);
    }
    report("error", "Failed to enable director...");
    return false;
  }

  async function prepareForNewProject(deviceId: string) {
    report("info", "Preparing controller for new project...");
    try {
      const { error } = await unregister({ deviceId });
      // A controller that was never registered is already in the wanted state, so this one refusal
      // is accepted. Another error is thrown before the clearing, which must not touch a
      // controller that is still registered.
      if (error && failureMessage(error)?.internalError !== "account does not have a registered device") throw error;
      const { message } = await clearProject({ deviceId }).unwrap();
      if (message?.code !== ResponseCode.SUCCESS) return false;
      // After the clearing the director has to be connected again before the project can be
      // created. The connection isn't reported a second time, as the message below stands for it.
      const isConnected = await waitForDirector(deviceId, false);
      if (isConnected) report("success", "Controller ready for new project...");
      return isConnected;
    } catch (failure) {
      report("error", `Failed to clear project: ${describeError(failure)}`);
      return false;
    }
  }

  /** A director that runs at once is left as it is; only one that had to be waited for is prepared. */
  async function enableDirector(deviceId: string, preparesNewProject = false): Promise<boolean> {
    setIsLoading(true);
    try {
      if (await tryEnableDirector(deviceId)) return true;
      report("info", "Waiting for director to connect...");
      const isConnected = await waitForDirector(deviceId);
      // The preparation is awaited inside the try, so the loading state lasts until it has ended
      // and not just until it has begun.
      return isConnected && preparesNewProject ? await prepareForNewProject(deviceId) : isConnected;
    } catch (failure) {
      report("error", `Failed to enable director: ${describeError(failure)}`);
      return false;
    } finally {
      setIsLoading(false);
    }
  }

  return { enableDirector, isLoading };
}
