/*
 * Works out what deleting a room involves and carries it out. While the dialog is open it tells
 * whether the room holds controllers, whether a warning is due and what stands in the way. On
 * confirmation it reads the location's devices, turns them into an ordered list of requests and
 * sends these one by one, with a notice after each. After the last one it leaves for the default
 * room's page.
 */
import { useState } from "react";
import { idsOf } from "~/devices/list/bulk-actions/BulkDeviceAction";
import { roomAddress } from "~/devices/list/useDeviceLinks";
import { useLocationIds } from "~/locations/useLocationIds";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { locationDevicesQuery } from "~/services/devices/useLocationDevices";
import { failureText, withLostAnswer } from "~/services/failure";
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

/**
 * The request is wrapped in a function so that building the plan sends nothing. The text in done
 * is shown once the request has succeeded.
 */
type Step = { done: string; send: () => { unwrap(): Promise<unknown> } };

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

  // The first controller with a project counts as the primary one. Without any,
  // roomHasPrimaryController is false and the plan has no project steps.
  const primary = rows.locationControllersWithProjects.at(0);
  const roomHasPrimaryController = primary?.roomId === room.id;
  // Secondary here means an Orrin controller in this room that has no project of its own.
  const roomHasSecondaryControllers = rows.locationControllers.some(
    ({ projectType, hasProject, roomId }) => isOrrin(projectType) && !hasProject && roomId === room.id,
  );
  const isBusy = isDeleting || project.isLoading || project.isFetching || rows.isFetching;
  const defaultRoomName = defaultRoom?.name ?? "Unassigned";

  // The order matters: unregister, clear, move, delete. A room with a registered primary
  // controller and other devices gets all four steps, an unregistered one skips the first, and an
  // empty room gets just the last.
  function plan(devices: DeviceListItem[]) {
    const steps: Step[] = [];
    if (primary && roomHasPrimaryController) {
      const { deviceId, name, registered } = primary;
      if (registered) steps.push({ done: `${name} successfully unregistered.`, send: () => unregister({ deviceId }) });
      steps.push({ done: "Project has been cleared", send: () => clearProject({ deviceId }) });
    }
    if (devices.length) {
      steps.push({
        done: `Devices successfully moved to ${defaultRoomName} room.`,
        send: () => move({ locationId, ids: idsOf(devices), roomId: defaultRoom?.id ?? "" }),
      });
    }
    steps.push({ done: `${room.name} was successfully deleted`, send: () => remove({ locationId, roomId: room.id }) });
    return steps;
  }

  /** Stops at the first failure; the steps before it stay done. */
  async function deleteRoom() {
    setIsDeleting(true);
    try {
      const { items } = await storedRecord(getDevicesV1, locationDevicesQuery(locationId)).read();
      // Filters the list read just now, so a device moved elsewhere since the dialog opened is
      // left where it is.
      for (const { send, done } of plan(items.filter(({ roomId }) => roomId === room.id))) {
        // Awaited one at a time, and unwrap throws on a refusal, so a later step never starts
        // before the earlier one has succeeded.
        await send().unwrap();
        enqueueSuccessSnackbar(done);
      }
      // Reached only after all steps, as the room's own page has nothing left to show by then.
      leaveTo(roomAddress(ids, defaultRoom?.id));
    } catch (failure) {
      // Also catches a failed reading of the devices, in which case no step has been sent.
      enqueueErrorSnackbar(withLostAnswer(failureText(failure, "Could not delete room"), failure));
    }
  }

  // A secondary controller calls for a warning only if the primary one is an Orrin as well. The
  // obstacle stays blank while anything is loading, so callers must look at isBusy before taking a
  // blank as leave to go on.
  return {
    roomHasPrimaryController,
    roomHasSecondaryControllers,
    needsWarning: roomHasPrimaryController || (isOrrin(primary?.projectType) && roomHasSecondaryControllers),
    defaultRoomName,
    /** Why the project isn't to be cleared, and so the room can't go. */
    clearObstacle: primary && roomHasPrimaryController && !isBusy ? project.ownershipObstacle(primary) : "",
    isBusy,
    areProjectsUnknown: rows.areProjectsUnknown,
    retry: rows.retry,
    deleteRoom,
  };
}
