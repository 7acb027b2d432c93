/*
 * Sends the chosen gallery files to a controller, waits until the new routines appear in its list,
 * and then navigates. One installed routine leads to its own page, several lead to the list. Both
 * ways share a single command, whose busy state covers the sending and, as far as the command
 * counts it, the reading after it.
 */
import { useNavigate } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useCommand } from "~/ui/writes/useCommand";
import { useWaitSeconds } from "~/ui/writes/useWaitSeconds";
import { outcomeOf, routineAddress, routinesListAddress } from "../routine";
import { storedRoutines, useInstallRoutines } from "../routines.slice";

const LONGEST_WAIT_SECONDS = 60;
const CHECK_SECONDS = 3;

/** Installs what the gallery offers, and leads to it. */
export function useInstallation(deviceId: string) {
  const ids = useLocationIds();
  const navigate = useNavigate();
  const isStillShown = useIsStillShown();
  const wait = useWaitSeconds();
  const { run, isBusy } = useCommand();
  const [send] = useInstallRoutines();

  /** A controller may list a new routine only after a while, and until then it knows nothing of its settings. */
  async function waitUntilListed(ids: (number | undefined)[]) {
    // Reads at 0, 3, 6 and so on up to 57 seconds, so at most 20 times, and then gives up without
    // an error.
    for (let seconds = 0; seconds < LONGEST_WAIT_SECONDS; seconds += CHECK_SECONDS) {
      const { data: routines = [] } = await storedRoutines(deviceId).read();
      // An answer without an id can't be looked for and counts as listed. A wait that answers
      // false ends the checks early.
      if (ids.every((id) => !id || routines.some((routine) => routine.id === id)) || !(await wait(CHECK_SECONDS))) return;
    }
  }

  /** Answers the installed routines, or nothing after a failure. */
  async function install(fileNames: string[], refusalText: string) {
    // Filled by send and read by thenRead, so the sending has to be finished before the ids are
    // looked up.
    let installed: { routineId?: number }[] = [];
    const isDone = await run({
      async send() {
        const answer = await send({ deviceId, routines: fileNames.map((fileName) => ({ fileName })) }).unwrap();
        installed = answer?.data?.installed ?? [];
      },
      // A refusal by the controller gets the caller's own text, any other failure the general one.
      failure: (error) => (outcomeOf({ error }) === "refused" ? refusalText : "Failed to install one or more routines"),
      thenRead: { read: () => waitUntilListed(installed.map(({ routineId }) => routineId)) },
    });
    return isDone ? installed : undefined;
  }

  async function installOne(fileName: string) {
    const routineId = (await install([fileName], "Failed to download routine"))?.[0]?.routineId;
    // Without an id there is no page to open, and a user who has left meanwhile is not pulled
    // back.
    if (routineId && isStillShown()) navigate(routineAddress(ids, { deviceId, routineId }));
  }

  async function installAll(fileNames: string[]) {
    const installed = await install(fileNames, "Failed to download one more more routines");
    if (installed && isStillShown()) navigate(routinesListAddress(ids));
  }

  return { installOne, installAll, isInstalling: isBusy };
}
