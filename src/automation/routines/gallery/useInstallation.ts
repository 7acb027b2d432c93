import { useRef } from "react";
import { useNavigate } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { createdOnce } from "~/services/carriedOut";
import { failureStatus } from "~/services/failure";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useCommand } from "~/ui/writes/useCommand";
import { useWaitSeconds } from "~/ui/writes/useWaitSeconds";
import { outcomeOf, type RoutineGalleryItem, routineAddress, routinesListAddress } from "../routine";
import { storedRoutines, useInstallRoutines } from "../routines.slice";

const LONGEST_WAIT_SECONDS = 60;
const CHECK_SECONDS = 3;
const USUAL_LISTING_MS = 15_000;

/** Installs what the gallery offers, and leads to it. */
export function useInstallation(deviceId: string, items: RoutineGalleryItem[]) {
  const ids = useLocationIds();
  const navigate = useNavigate();
  const isStillShown = useIsStillShown();
  const wait = useWaitSeconds();
  const { run, isBusy } = useCommand();
  const [send] = useInstallRoutines();
  const wasLost = useRef(false);
  const knownIds = useRef<number[]>(undefined);
  const sentAt = useRef(0);

  const readInstalled = async () => (await storedRoutines(deviceId).read()).data ?? [];

  /** The controller installs a routine as often as it is asked, so the next try after a lost answer must not add a second. */
  async function installOnce(fileNames: string[]) {
    if (!wasLost.current) {
      knownIds.current = await readInstalled().then(
        (routines) => routines.map(({ id }) => id),
        () => undefined,
      );
    }

    async function findInstalled() {
      const names = items.filter(({ fileName }) => fileNames.includes(fileName)).map(({ displayName }) => displayName);
      while (knownIds.current) {
        const added = (await readInstalled()).filter(({ id }) => !knownIds.current?.includes(id));
        const found = names.flatMap((name) => added.find(({ routineName }) => routineName === name) ?? []);
        if (found.length === names.length) return found.map(({ id }) => ({ routineId: id }));
        if (Date.now() > sentAt.current + USUAL_LISTING_MS || !(await wait(CHECK_SECONDS))) return undefined;
      }
    }

    async function install() {
      sentAt.current = Date.now();
      const { data, error } = await send({ deviceId, routines: fileNames.map((fileName) => ({ fileName })) });
      // The controller refuses in an answer of its own, after which there is nothing to look for.
      if (failureStatus(error) === 200) sentAt.current = 0;
      if (error) throw error;
      return data?.data?.installed ?? [];
    }
    const installed = await createdOnce<{ routineId?: number }[]>(install, findInstalled, wasLost);
    wasLost.current = false;
    return installed ?? [];
  }

  /** A controller may list a new routine only after a while, and until then it knows nothing of its settings. */
  async function waitUntilListed(ids: (number | undefined)[]) {
    for (let seconds = 0; seconds < LONGEST_WAIT_SECONDS; seconds += CHECK_SECONDS) {
      const routines = await readInstalled();
      if (ids.every((id) => !id || routines.some((routine) => routine.id === id)) || !(await wait(CHECK_SECONDS))) return;
    }
  }

  /** Answers the installed routines, or nothing after a failure. */
  async function install(fileNames: string[], refusalText: string) {
    let installed: { routineId?: number }[] = [];
    const isDone = await run({
      async send() {
        installed = await installOnce(fileNames);
      },
      failure: (error) => (outcomeOf({ error }) === "refused" ? refusalText : "Failed to install one or more routines"),
      thenRead: { read: () => waitUntilListed(installed.map(({ routineId }) => routineId)) },
    });
    return isDone ? installed : undefined;
  }

  async function installOne(fileName: string) {
    const routineId = (await install([fileName], "Failed to download routine"))?.[0]?.routineId;
    if (routineId && isStillShown()) navigate(routineAddress(ids, { deviceId, routineId }));
  }

  async function installAll(fileNames: string[]) {
    const installed = await install(fileNames, "Failed to download one more more routines");
    if (installed && isStillShown()) navigate(routinesListAddress(ids));
  }

  return { installOne, installAll, isInstalling: isBusy };
}
