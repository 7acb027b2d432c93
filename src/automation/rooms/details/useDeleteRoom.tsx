import { useState } from "react";
import { idsOf } from "~/devices/list/bulk-actions/BulkDeviceAction";
import { roomAddress } from "~/devices/list/useDeviceLinks";
import { useLocationIds } from "~/locations/useLocationIds";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { failureText } from "~/services/failure";
import {
  type Room,
  useDeleteLocationsRoomsV1Mutation,
  usePostLocationsRoomsDevicesV1Mutation,
} from "~/services/slices/locationsRoomsV1.slice";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useControllerRows } from "../../project/useControllerRows";
import { isOrrin } from "../../projectTypes";
import { useClearProjectMutation, useDeleteV2AccountsAutomationRegistrationMutation } from "../../registration/registration.slice";

export type RoomToDelete = { selectedRoom: Room; defaultRoom?: Room; devices?: DeviceListItem[] };

type Step = { doing: string; done: string; send: () => { unwrap(): Promise<unknown> } };

/** For an open dialog: the controllers are read anew, since what is deleted with the room depends on where they stand now. */
export function useDeleteRoom({ selectedRoom: room, defaultRoom, devices = [] }: RoomToDelete) {
  const ids = useLocationIds();
  const { locationId } = ids;
  const { leaveTo } = useLeaveScreen();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const rows = useControllerRows(locationId, { refetchOnMountOrArgChange: true });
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
  const defaultRoomName = defaultRoom?.name ?? "Unassigned";

  function plan() {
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

  async function runStep({ doing, done, send }: Step) {
    try {
      await send().unwrap();
      enqueueSuccessSnackbar(done);
      return true;
    } catch (failure) {
      enqueueErrorSnackbar(
        <div>
          <div>{failureText(failure, "Could not delete room")}</div>
          <div>Stopped while {doing}.</div>
        </div>,
      );
      return false;
    }
  }

  /** Stops at the first failure; the steps before it stay done. */
  async function deleteRoom() {
    setIsDeleting(true);
    for (const step of plan()) if (!(await runStep(step))) return;
    leaveTo(roomAddress(ids, defaultRoom?.id));
  }

  return {
    roomHasPrimaryController,
    roomHasSecondaryControllers,
    needsWarning: roomHasPrimaryController || (isOrrin(primary?.projectType) && roomHasSecondaryControllers),
    defaultRoomName,
    isBusy: isDeleting || rows.isLoading || rows.isFetching,
    areProjectsUnknown: rows.areProjectsUnknown,
    retry: rows.retry,
    deleteRoom,
  };
}
