/*
 * Works out, for a set of chosen devices and a target room, what may move, which warnings apply
 * and which buttons are off. `useAssignToRoomEligibility` joins the location's controllers and
 * rooms and hands them to `roomEligibility`; its `clearObstacle` is later an input of the buttons.
 * `useControllerSelectionCheck` tells which project controllers are among the devices, and
 * `unregisteredSelection` turns that answer into warning flags. `useAssignToRoomButtonState` calls
 * `unregisteredSelection` itself, so warnings and buttons follow the same flags.
 * `useProjectSetupNavigation` stands apart and leads to the project setup page.
 */
import { useNavigate } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { locationAddress } from "~/services/session/addresses";
import type { Room } from "~/services/slices/rooms.slice";
import { useAutomationControllers } from "../project/useAutomationControllers";
import { AutomationProjectType, isOrrin, projectSetupPage } from "../projectTypes";
import { roomEligibility } from "./roomEligibility";
import { useLocationRooms } from "./useLocationRooms";

// What a dialog that moves devices into a room of the route's location asks, in the order in which it needs the answers.

type Identified = { deviceId: string };

/** The verdict means nothing while `isLoading` or `areProjectsUnknown`; `retry` reads again what has failed. */
export function useAssignToRoomEligibility({ selectedRows = [], selectedRoom }: { selectedRows?: DeviceListItem[]; selectedRoom?: Room }) {
  const { locationId } = useLocationIds();
  const [ktOrrinUpgrades] = useSplitTreatment(FeatureFlag.ktOrrinUpgrades);
  const project = useAutomationControllers({ locationId });
  // Unread rooms are passed as an empty list, so until they arrive no device counts as coming from
  // a synced room.
  const eligibility = roomEligibility({
    selectedRows,
    selectedRoom,
    controllers: project.locationControllers,
    rooms: useLocationRooms(locationId).currentData?.items ?? [],
    ktOrrinUpgrades,
    primaryControllerHasMismatch: project.isMismatchBetweenCloudServiceAndController,
  });
  // True only when the target is the default room and the primary controller is among the rows; in
  // other moves the project is not asked for an obstacle.
  const clearsProject = eligibility.defaultRoomCanNotAcceptPrimaryControllerUntilClearingTheProject;
  const { areProjectsUnknown, retry } = project;
  return {
    ...eligibility,
    /** Why the project can't be cleared now, where the move would do so. */
    clearObstacle: clearsProject ? project.clearObstacle(eligibility.primaryLocationController) : "",
    isLoading: project.isLoading || project.isFetching,
    areProjectsUnknown,
    retry,
  };
}

type Selection = {
  ktOrrinUpgrade: boolean;
  devicesToAdd: Identified[];
  isControllerRegistered: boolean;
  primaryController?: Identified;
  projectType: string | false;
  secondaryControllers: Identified[];
};

export function useControllerSelectionCheck({ devicesToAdd, projectType, ...project }: Selection) {
  // A KT project counts only with the upgrades on. While this is false, both selection flags are
  // false, whatever devices were chosen.
  const applies = isOrrin(projectType) || (project.ktOrrinUpgrade && projectType === AutomationProjectType.KT);
  // A missing primary controller gives an undefined id, which matches no device, so it never
  // counts as selected.
  const isSelected = (controller?: Identified) => applies && devicesToAdd.some(({ deviceId }) => deviceId === controller?.deviceId);
  const isPrimarySelected = isSelected(project.primaryController);
  const isSecondarySelected = project.secondaryControllers.some(isSelected);
  // The two "only" results need exactly one chosen device. With an unregistered project, the
  // primary alone sets `controllerNotRegisteredOnlyPrimarySelected`; the primary with a lamp sets
  // neither, though `isPrimarySelected` stays true.
  const isAloneAndUnregistered = !project.isControllerRegistered && devicesToAdd.length === 1;
  return {
    isPrimarySelected,
    isSecondarySelected,
    controllerNotRegisteredOnlyPrimarySelected: isAloneAndUnregistered && isPrimarySelected,
    controllerNotRegisteredOnlySecondarySelected: isAloneAndUnregistered && isSecondarySelected,
  };
}

type SelectionCheck = ReturnType<typeof useControllerSelectionCheck> & { isControllerRegistered: boolean };

/** The two inputs of `AssignToRoomWarnings` that concern a project without registration. */
export function unregisteredSelection(check: SelectionCheck) {
  // Primary and secondary chosen together make at least two devices, so neither "only" flag can be
  // set; this catches that case and counts it as non-primary. A secondary chosen with an ordinary
  // device sets neither result.
  const areBothSelected = check.isPrimarySelected && check.isSecondarySelected && !check.isControllerRegistered;
  return {
    controllerNotRegisteredPrimarySelected: check.controllerNotRegisteredOnlyPrimarySelected,
    controllerNotRegisteredNonPrimarySelected: check.controllerNotRegisteredOnlySecondarySelected || areBothSelected,
  };
}

type ButtonInputs = SelectionCheck & {
  isLoading: boolean;
  devicesToAdd: Identified[];
  selectedRoom?: Room;
  rooms?: Room[];
  clearObstacle?: string;
};

/** A button is off exactly where a warning says why, and while the room is not among the location's. */
export function useAssignToRoomButtonState({ isLoading, devicesToAdd, selectedRoom, rooms = [], clearObstacle, ...check }: ButtonInputs) {
  const { controllerNotRegisteredPrimarySelected, controllerNotRegisteredNonPrimarySelected } = unregisteredSelection(check);
  // Without a room, or before the rooms are read, no id matches and both buttons stay off.
  const isReady = !isLoading && devicesToAdd.length > 0 && rooms.some(({ id }) => id === selectedRoom?.id);
  // The part that both buttons share: an unregistered project with a secondary chosen alone, or
  // along with the primary, blocks either way on.
  const disableMove = () => !isReady || controllerNotRegisteredNonPrimarySelected;
  return {
    disableClear: () => disableMove() || Boolean(clearObstacle),
    // An unregistered primary chosen alone may go on only into the default room.
    disableContinue: () => disableMove() || (controllerNotRegisteredPrimarySelected && !selectedRoom?.isDefault),
  };
}

export function useProjectSetupNavigation({ selectedRoom }: { selectedRoom?: Room }) {
  const ids = useLocationIds();
  const navigate = useNavigate();
  const [ktOrrinUpgrades] = useSplitTreatment(FeatureFlag.ktOrrinUpgrades);

  function navigateToProjectSetup(devices: Pick<DeviceListItem, "type">[]) {
    // One device of another type is enough for the KT page: Orrin with Orrin gives ORRIN, Orrin
    // with Keystead gives KT. An empty list gives ORRIN, because `every` holds for no elements.
    const kind = devices.every(({ type }) => isOrrin(type)) ? AutomationProjectType.ORRIN : AutomationProjectType.KT;
    // The room travels in the navigation state and not in the address, so the setup page can
    // preselect it.
    navigate(locationAddress(ids, projectSetupPage(kind, ktOrrinUpgrades)), { state: { preselectedRoomId: selectedRoom?.id } });
  }

  return { navigateToProjectSetup };
}
