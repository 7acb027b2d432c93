import { useState } from "react";
import { idsOf } from "~/devices/list/bulk-actions/BulkDeviceAction";
import { roomAddress } from "~/devices/list/useDeviceLinks";
import { useLocationIds } from "~/locations/useLocationIds";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { locationDevicesQuery } from "~/services/devices/useLocationDevices";
import { failureText } from "~/services/failure";
import { getDevicesV1 } from "~/services/slices/devices.slice";
import { type Room, useDeleteLocationsRoomsV1Mutation, usePostLocationsRoomsDevicesV1Mutation } from "~/services/slices/rooms.slice";
import { storedRecord } from "~/services/storedRecord";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useAutomationControllers } from "../../project/useAutomationControllers";
import { useControllerRows } from "../../project/useControllerRows";
import { isOrrin } from "../../projectTypes";
import { useClearProjectMutation, useDeleteV2AccountsAutomationRegistrationMutation } from "../../registration/registration.slice";

export type RoomToDelete = { selectedRoom: Room; defaultRoom?: Room };

type Step = { doing: string; done: string; send: () => { unwrap(): Promise<unknown> } };

/** For an open dialog: controllers and devices are read anew, since what becomes of them depends on where they stand now. */
export function useDeleteRoom({ selectedRoom: room, defaultRoom }: RoomToDelete) {
  const ids = useLocationIds();
  const { locationId } = ids;
  const { leaveTo } = useLeaveScreen();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const rows = useControllerRows(locationId, { refetchOnMountOrArgChange: true });
  const project = useAutomationControllers({ locationId });
  const [unregister] = useDeleteV2AccountsAutomationRegistrationMutation();
  const [clearProject] = useClearProjectMutation();
  const [move] = usePostLocationsRoomsDevicesV1Mutation();
  const [remove] = useDeleteLocationsRoomsV1Mutation();
  const [isDeleting, setIsDeleting] = useState(false);

  const primary = rows.locationControllersWithProjects.at(0);
  const roomHasPrimaryController = primary?.roomId === room.id;
  const roomHasSecondaryControllers = rows.locationControllers.some(
    ({ projectType, hasProject, roomId }) => isOrrin(projectType) && !hasProject && roomId === room.id,
  );
  const isBusy = isDeleting || project.isLoading || project.isFetching || rows.isFetching;
  const defaultRoomName = defaultRoom?.name ?? "Unassigned";

  function plan(devices: DeviceListItem[]) {
    const steps: Step[] = [];
    if (primary && roomHasPrimaryController) {
      const { deviceId, name, registered } = primary;
      if (registered) {
        steps.push({ doing: `unregistering ${name}`, done: `${name} successfully unregistered.`, send: () => unregister({ deviceId }) });
      }
      steps.push({ doing: "clearing the project", done: "Project has been cleared", send: () => clearProject({ deviceId }) });
    }
    if (devices.length) {
      steps.push({
        doing: "moving the devices",
        done: `Devices successfully moved to ${defaultRoomName} room.`,
        send: () => move({ locationId, ids: idsOf(devices), roomId: defaultRoom?.id ?? "" }),
      });
    }
    steps.push({
      doing: "deleting the room",
      done: `${room.name} was successfully deleted`,
      send: () => remove({ locationId, roomId: room.id }),
    });
    return steps;
  }

  function reportStop(doing: string, failure: unknown) {
    enqueueErrorSnackbar(
      <div>
        <div>{failureText(failure, "Could not delete room")}</div>
        <div>Stopped while {doing}.</div>
      </div>,
    );
  }

  async function runStep({ doing, done, send }: Step) {
    try {
      await send().unwrap();
      enqueueSuccessSnackbar(done);
      return true;
    } catch (failure) {
      reportStop(doing, failure);
      return false;
    }
  }

  /** Stops at the first failure; the steps before it stay done. */
  async function deleteRoom() {
    setIsDeleting(true);
    const list = await storedRecord(getDevicesV1, locationDevicesQuery(locationId))
      .read()
      .catch((failure) => reportStop("reading the devices", failure));
    if (!list) return;
    for (const step of plan(list.items.filter(({ roomId }) => roomId === room.id))) if (!(await runStep(step))) return;
    leaveTo(roomAddress(ids, defaultRoom?.id));
  }

  return {
    roomHasPrimaryController,
    roomHasSecondaryControllers,
    needsWarning: roomHasPrimaryController || (isOrrin(primary?.projectType) && roomHasSecondaryControllers),
    defaultRoomName,
    /** Why the project can't be cleared now, and so the room can't go. */
    clearObstacle: roomHasPrimaryController && !isBusy ? project.disableCardText("ClearProject", primary) : "",
    isBusy,
    areProjectsUnknown: rows.areProjectsUnknown,
    retry: rows.retry,
    deleteRoom,
  };
}
