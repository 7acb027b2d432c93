/*
 * Decides from plain data, without hooks or requests, how a choice of devices relates to a target
 * room. It first settles whether the controller rules apply at this location, then finds the
 * location's controllers of those kinds and its primary, and sorts the chosen rows into those
 * already in the room and controllers that would move. From these follow the reasons to refuse
 * controllers: several projects, no project yet, or a full room. The result carries the verdicts
 * along with the lists they rest on, so that warnings can explain them.
 */
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import type { Room } from "~/services/slices/rooms.slice";
import { type AutomationController, isInRoom } from "../project/controllerRows";
import { AutomationProjectType, projectTypeOf } from "../projectTypes";

export type RoomMove = {
  selectedRows: DeviceListItem[];
  selectedRoom?: Room;
  controllers: AutomationController[];
  rooms: Room[];
  ktOrrinUpgrades: boolean;
  primaryControllerHasMismatch: boolean;
};

export type RoomEligibility = ReturnType<typeof roomEligibility>;

/** Which of the chosen devices may move into the room. Without the upgrades a Keystead site's controllers move like any other device. */
export function roomEligibility({
  selectedRows,
  selectedRoom,
  controllers,
  rooms,
  ktOrrinUpgrades,
  primaryControllerHasMismatch,
}: RoomMove) {
  const withProjects = controllers.filter(({ hasProject }) => hasProject);
  // Controllers with a project speak for the location; the others are asked only when none has
  // one.
  const referenceRows = withProjects.length > 0 ? withProjects : controllers;
  // One row that is not KT is enough, and with the upgrades any row is. A location without
  // controllers has no rows, so the rules stay off even with the upgrades.
  const areRulesInForce = referenceRows.some((row) => ktOrrinUpgrades || projectTypeOf(row.projectType) !== AutomationProjectType.KT);
  // With no kinds, `kindControllers`, `primary` and `controllersToMove` come out empty, so nothing
  // is held back for being a controller. Devices already in the room are still left out.
  const controllerKinds: string[] = areRulesInForce ? [AutomationProjectType.ORRIN, AutomationProjectType.KT] : [];
  const isControllerKind = (type?: string) => controllerKinds.includes(projectTypeOf(type));

  const kindControllers = controllers.filter(({ projectType }) => isControllerKind(projectType));
  // With several projects this is the first in the order of `controllers`;
  // `locationHasMultipleProjects` then holds the controllers back anyway.
  const primary = kindControllers.find(({ hasProject }) => hasProject);
  const controllerOf = (device: DeviceListItem) => kindControllers.find(({ deviceId }) => deviceId === device.deviceId);
  // Without the check for a room, a device with no `roomId` would match a missing room, as both
  // ids are undefined.
  const isInTarget = ({ roomId }: { roomId?: string }) => Boolean(selectedRoom) && roomId === selectedRoom?.id;

  const selectedPrimary = selectedRows.find(({ deviceId }) => deviceId === primary?.deviceId);
  const selectedOfKind = selectedRows.filter(({ type }) => isControllerKind(type));
  const alreadyInRoom = selectedRows.filter(isInTarget);
  // The type alone is not enough: the device must also be among the location's controllers,
  // because `isZoneConfig` is read from that row and not from the device.
  const controllersToMove = selectedOfKind.filter((device) => !isInTarget(device) && controllerOf(device));
  const controllersInRoom = kindControllers.filter(isInTarget);

  // A room holds one full controller; those that are only a zone come on top.
  const fullToMove = controllersToMove.filter((device) => !controllerOf(device)?.isZoneConfig).length;
  // With no full controller in the room there is one place: one full controller gives 1 > 1, which
  // fits, and two give 2 > 1, which is too many. Where one already stands there are no places, so
  // a single one gives 1 > 0. Zones count on neither side.
  const placesLeft = controllersInRoom.some(({ isZoneConfig }) => !isZoneConfig) ? 0 : 1;
  const isOrdinaryRoom = Boolean(selectedRoom) && !selectedRoom?.isDefault;
  // The default room takes controllers without a project, and any number of them; both this rule
  // and the next concern ordinary rooms only.
  const needsProject = isOrdinaryRoom && !primary && controllersToMove.length > 0;
  const isRoomFull = isOrdinaryRoom && fullToMove > placesLeft;
  const locationHasMultipleProjects = withProjects.length > 1;
  // Controllers are held back all together or not at all: of two full ones bound for an empty room
  // neither moves, zones chosen with them stay too, and ordinary devices still go. Several
  // projects hold them back even from the default room.
  const heldBack = locationHasMultipleProjects || needsProject || isRoomFull ? controllersToMove : [];

  return {
    isKTOrrinUpgradeSplitOrOrrinProject: areRulesInForce,
    locationHasMultipleProjects,
    locationControllersWithProjects: withProjects,
    primaryLocationController: primary,
    locationHasPrimaryController: Boolean(primary),
    anyKindSelectedDevicesAlreadyInSelectedRoom: alreadyInRoom,
    allControllerKindSelectedDevicesNotInSelectedRoom: controllersToMove,
    hasDevicesMovingFromSyncedRoom: rooms.some((room) => room.syncToProject && selectedRows.some(({ roomId }) => roomId === room.id)),
    defaultRoomCanNotAcceptPrimaryControllerUntilClearingTheProject: Boolean(selectedRoom?.isDefault && selectedPrimary),
    roomCanNotAcceptControllerKindSelectedDevicesUntilProjectCreation: needsProject,
    roomCanNotAcceptAnotherControllerKindSelectedDevices: isRoomFull,
    /** These are never sent. */
    anyKindSelectedDevicesNotToTouch: [...alreadyInRoom, ...heldBack],
    selectedRoomState: {
      roomHasPrimaryLocationController: Boolean(primary && isInTarget(primary)),
      roomHasLocationController: controllersInRoom.length > 0,
    },
    selectedDevicesState: {
      devicesHavePrimaryControllerKindDevice: Boolean(selectedPrimary),
      primaryControllerKindSelectedDevice: selectedPrimary,
      isPrimaryControllerConnected: Boolean(selectedPrimary?.connected),
      devicesHaveControllerKindDevices: selectedOfKind.length > 0,
      allControllerKindSelectedDevices: selectedOfKind,
      allSecondariesInRoom: kindControllers.filter((row) => isInRoom(row) && row.deviceId !== primary?.deviceId),
      primaryControllerHasMismatch,
    },
  };
}
