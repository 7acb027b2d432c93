/*
 * Takes the selected controllers that have a project through unregistering and clearing, and
 * reports how far each one has come. The entries combine the controllers' rows with the progress
 * kept here by device id, and the progress is what lets a second run skip finished work.
 * Controllers are handled side by side, but for each one the check for obstacles comes first, then
 * the registration, then the project, then the rooms. The step stops being needed once a run ends
 * without any failure.
 */
import { useState } from "react";
import type { AutomationController } from "~/automation/project/controllerRows";
import { useAutomationControllers } from "~/automation/project/useAutomationControllers";
import { isOrrin, projectTypeOf } from "~/automation/projectTypes";
import { useClearProjectMutation } from "~/automation/registration/registration.slice";
import { useUnregisterController } from "~/automation/registration/useUnregisterController";
import { useLocationRooms } from "~/automation/rooms/useLocationRooms";
import { useRoomActions } from "~/automation/rooms/useRoomActions";
import { useLocationIds } from "~/locations/useLocationIds";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";

/**
 * A missing flag means not chosen or not done yet. These keys must stay apart from the other keys
 * of an entry, as the progress is spread over the entry last.
 */
type Progress = { isClearChosen?: boolean; isUnregistered?: boolean; isCleared?: boolean; state?: "processing" | "failed" };

/** A selected controller with a project. A registration must go; an Orrin project must be cleared, any other may be. */
export type ControllerEntry = Pick<AutomationController, "deviceId" | "name" | "projectType"> &
  Progress & { needsUnregister: boolean; needsClear: boolean };

/** What has to happen to the selected controllers before they can be deleted. Performing again repeats only what has failed. */
export function useControllerStep(devices: DeviceListItem[], controllersWithProjects: AutomationController[]) {
  const { locationId } = useLocationIds();
  const { enqueueErrorSnackbar } = useSnackbar();
  const { unregisterController } = useUnregisterController();
  const [clearProject] = useClearProjectMutation();
  const { assignToRoom } = useRoomActions();
  const defaultRoom = useLocationRooms(locationId).currentData?.items.find(({ isDefault }) => isDefault);
  const [progress, setProgress] = useState<Record<string, Progress>>({});
  // The first request changes the controllers' rows, so from then on the step keeps those that it began with.
  const [begunWith, setBegunWith] = useState<AutomationController[]>();
  // Becomes true only when every controller of a run has succeeded. It is needed because
  // `needsUnregister` and `needsClear` come from the kept rows and stay true after the work is
  // done.
  const [isDone, setIsDone] = useState(false);

  const controllers = begunWith ?? controllersWithProjects.filter((row) => devices.some(({ deviceId }) => deviceId === row.deviceId));
  const { clearObstacle } = useAutomationControllers({ locationId: controllers.length ? locationId : "" });
  const entries = controllers.map(
    ({ deviceId, name, projectType, registered }): ControllerEntry => ({
      deviceId,
      name,
      projectType,
      needsUnregister: registered,
      needsClear: isOrrin(projectType),
      ...progress[deviceId],
    }),
  );

  // Builds on the latest state rather than on that of the render, since controllers running side
  // by side write here in turn and would otherwise wipe out each other's progress.
  const note = (deviceId: string, news: Progress) => setProgress((all) => ({ ...all, [deviceId]: { ...all[deviceId], ...news } }));

  /** Answers what went wrong, if anything did. */
  async function performFor({ deviceId, projectType, ...entry }: ControllerEntry): Promise<string | undefined> {
    // The user's choice counts only where clearing is optional; an Orrin project is cleared
    // whatever was chosen.
    const isClearing = entry.needsClear || entry.isClearChosen;
    // Looked up among the current rows, not the kept ones. A controller that has left them is not
    // checked for an obstacle.
    const row = controllersWithProjects.find((controller) => controller.deviceId === deviceId);
    // Before the first step, or the project would be left half unregistered.
    const obstacle = row && isClearing && !entry.isUnregistered && clearObstacle(row);
    if (obstacle) return obstacle;

    if (entry.needsUnregister && !entry.isUnregistered) {
      if (!(await unregisterController(deviceId))) return `Failed to unregister controller ${deviceId}`;
      // Noted before clearing starts: if clearing then fails, the next run skips the registration
      // and goes straight to the project.
      note(deviceId, { isUnregistered: true });
    }
    // A registered controller that is not Orrin, and whose clearing was not chosen, ends here with
    // success after being unregistered.
    if (entry.isCleared || !isClearing) return undefined;
    if ((await clearProject({ deviceId })).error) return `Failed to clear project for ${deviceId}`;

    // Only selected devices with the same project type as the controller are moved. Without a
    // default room the move is left out.
    const ofProject = devices.filter(({ type }) => projectTypeOf(type) === projectTypeOf(projectType));
    if (defaultRoom) await assignToRoom(defaultRoom, locationId, ofProject);
    note(deviceId, { isCleared: true });
    return undefined;
  }

  async function perform() {
    // Keeps the list that was shown when the run began; a repeated run sets the same list again.
    setBegunWith(controllers);
    const outcomes = entries.map(async (entry) => {
      note(entry.deviceId, { state: "processing" });
      // A failure comes back as text instead of being thrown, so one controller's failure does not
      // keep the others from finishing.
      const failure = await performFor(entry);
      note(entry.deviceId, { state: failure ? "failed" : undefined });
      if (failure) enqueueErrorSnackbar(failure);
      return !failure;
    });
    setIsDone((await Promise.all(outcomes)).every(Boolean));
  }

  return {
    entries,
    isNeeded: !isDone && entries.some(({ needsUnregister, needsClear }) => needsUnregister || needsClear),
    isProcessing: entries.some(({ state }) => state === "processing"),
    // Merges into the same progress record, so the choice survives a failed run.
    chooseClear: (deviceId: string, isClearChosen: boolean) => note(deviceId, { isClearChosen }),
    perform,
  };
}
