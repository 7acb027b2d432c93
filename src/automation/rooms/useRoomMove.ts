/*
 * Collects for a dialog everything about one intended move: the devices that can go, the warnings,
 * the state of the buttons and the way to project setup. The project's controllers feed the
 * selection check, the eligibility supplies the devices to hold back and the obstacle to clearing,
 * and both flow into the buttons. The two sets of props share one base, so warnings and actions
 * judge by the same verdict.
 */
import { useLocationIds } from "~/locations/useLocationIds";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import type { Room } from "~/services/slices/rooms.slice";
import { isAutomationControllerType } from "../controller/controllerRegistration";
import {
  unregisteredSelection,
  useAssignToRoomButtonState,
  useAssignToRoomEligibility,
  useControllerSelectionCheck,
  useProjectSetupNavigation,
} from "./roomAssignment";
import { useLocationRooms } from "./useLocationRooms";
import { useProjectControllerDevices } from "./useProjectControllerDevices";

/** The rules of a move into a room, put together for a dialog that shows `AssignToRoomWarnings` and `AssignToRoomActions`. */
export function useRoomMove({ devices, room, isBusy }: { devices: DeviceListItem[]; room?: Room; isBusy: boolean }) {
  const [ktOrrinUpgrade] = useSplitTreatment(FeatureFlag.ktOrrinUpgrades);
  const rooms = useLocationRooms(useLocationIds().locationId).currentData?.items;
  const project = useProjectControllerDevices();
  const eligibility = useAssignToRoomEligibility({ selectedRows: devices, selectedRoom: room });
  const { navigateToProjectSetup } = useProjectSetupNavigation({ selectedRoom: room });
  const { isControllerRegistered } = project;
  // The registration is added because `unregisteredSelection` needs it next to the flags; the
  // result goes to the buttons and to the warnings alike.
  const check = { ...useControllerSelectionCheck({ ...project, ktOrrinUpgrade, devicesToAdd: devices }), isControllerRegistered };

  // Other devices move whatever the project's state, so only controllers wait for it.
  const hasControllers = devices.some(({ type }) => isAutomationControllerType(type));
  // Kept apart from `isLoading` and returned with `retry`, so a dialog can tell a state that could
  // not be learned from one still being read.
  const areControllersUnknown = hasControllers && eligibility.areProjectsUnknown;
  // Unknown projects count as loading here, which keeps the buttons off for controllers; a choice
  // without controllers waits only for `isBusy`.
  const isLoading = isBusy || areControllersUnknown || (hasControllers && eligibility.isLoading);
  const { clearObstacle } = eligibility;
  const buttons = useAssignToRoomButtonState({ ...check, isLoading, devicesToAdd: devices, selectedRoom: room, rooms, clearObstacle });

  const controllersToMove = eligibility.allControllerKindSelectedDevicesNotInSelectedRoom;
  // Until a room is chosen nothing is disabled, although several projects at the location would
  // already hold controllers back. The entries are the very objects from `devices`, which is why
  // `includes` can pick out the movable ones by identity.
  const disabledSelectedDevices = room ? eligibility.anyKindSelectedDevicesNotToTouch : [];
  const shared = { ...eligibility, disabledSelectedDevices, selectedRows: devices, selectedRoom: room };

  return {
    movableDevices: devices.filter((device) => !disabledSelectedDevices.includes(device)),
    needsSyncedRoom:
      isControllerRegistered && eligibility.locationHasPrimaryController && controllersToMove.length > 0 && devices.length > 1,
    // Does nothing unless controllers are bound for an ordinary room at a location without a
    // primary. Only those controllers are passed on, so other chosen devices don't influence which
    // setup page opens.
    openProjectSetupIfNeeded() {
      if (eligibility.roomCanNotAcceptControllerKindSelectedDevicesUntilProjectCreation) navigateToProjectSetup(controllersToMove);
    },
    areControllersUnknown,
    retry: eligibility.retry,
    warningsProps: {
      ...shared,
      ...unregisteredSelection(check),
      numberOfAnyKindSelectedDevicesAlreadyInSelectedRoom: eligibility.anyKindSelectedDevicesAlreadyInSelectedRoom.length,
      numberOfAllControllerKindSelectedDevicesNotInSelectedRoom: controllersToMove.length,
    },
    actionsProps: { ...shared, ...buttons },
  };
}
