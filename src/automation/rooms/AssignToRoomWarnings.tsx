/*
 * Turns the outcome of the room eligibility checks into the warning banners shown before selected
 * devices change rooms. A held-back move and the effects on the project are alternatives: the
 * project texts are looked at just when no controller is held back. A note on devices that are
 * already in the room is put in front of whichever came out. The result depends on the props
 * alone, and without a selected room or a text nothing is rendered.
 */
import Stack from "@mui/material/Stack";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { countText, pluralize } from "~/services/format/pluralize";
import type { Room } from "~/services/slices/rooms.slice";
import { AlertBanner } from "~/ui/feedback/AlertBanner";
import type { RoomEligibility } from "./roomEligibility";

type Props = Pick<
  RoomEligibility,
  | "roomCanNotAcceptControllerKindSelectedDevicesUntilProjectCreation"
  | "roomCanNotAcceptAnotherControllerKindSelectedDevices"
  | "selectedDevicesState"
  | "locationHasPrimaryController"
  | "hasDevicesMovingFromSyncedRoom"
  | "locationHasMultipleProjects"
> & {
  numberOfAnyKindSelectedDevicesAlreadyInSelectedRoom: number;
  numberOfAllControllerKindSelectedDevicesNotInSelectedRoom: number;
  /** The devices that will not be touched. */
  disabledSelectedDevices: DeviceListItem[];
  selectedRows: DeviceListItem[];
  selectedRoom?: Room;
  clearObstacle: string;
  controllerNotRegisteredNonPrimarySelected: boolean;
  controllerNotRegisteredPrimarySelected: boolean;
};

/** Why some controllers stay where they are. */
function holdBackWarning(props: Props): string | undefined {
  // This number drives the wording of the held-back texts, while movesNothing compares list
  // lengths. With 3 selected rows and 3 disabled ones nothing can move, so the plain refusal is
  // shown; with 2 disabled the text offers to move the rest.
  const count = props.numberOfAllControllerKindSelectedDevicesNotInSelectedRoom;
  const controllers = pluralize("controller", count);
  const movesNothing = props.disabledSelectedDevices.length === props.selectedRows.length;

  // The first case that applies wins. Several projects on the location matter just for
  // controllers, so with a count of 0 this falls through to the next checks.
  if (props.locationHasMultipleProjects && count > 0) {
    return `${count}\u00a0${controllers}\u00a0can not be moved because there is more than one project on location.`;
  }
  if (props.roomCanNotAcceptControllerKindSelectedDevicesUntilProjectCreation) {
    return movesNothing
      ? "The selected devices cannot be moved until a project is created."
      : `${count}\u00a0 devices cannot be moved until a project is created. Would you like to move the eligible devices?`;
  }
  if (props.roomCanNotAcceptAnotherControllerKindSelectedDevices) {
    const reason = "Orrin devices do not support multiple audio zones in the same room.";
    return movesNothing
      ? reason
      : `${reason}\u00a0${count}\u00a0 ${controllers}\u00a0 will not be moved. Would you like to move the eligible devices?`;
  }
  return undefined;
}

/** What the move would do to the project. */
function projectWarnings(props: Props, { isDefault }: Room): string[] {
  // Each condition must hold: the target is not the default room, at least one controller really
  // changes rooms, and the move is not already disabled by an unregistered primary controller,
  // which has its own text below.
  const changesSystem =
    props.locationHasPrimaryController &&
    !isDefault &&
    props.numberOfAllControllerKindSelectedDevicesNotInSelectedRoom > 0 &&
    !props.controllerNotRegisteredNonPrimarySelected &&
    props.hasDevicesMovingFromSyncedRoom;
  // The default room reverses the meaning: taking the primary controller there clears the project.
  // The obstacle text is appended to that question, and trim removes the space left when there is
  // none.
  const clearsProject = isDefault && props.selectedDevicesState.devicesHavePrimaryControllerKindDevice;
  return [
    changesSystem && "Changing rooms will modify how the system operates. Do you wish to continue?",
    clearsProject && `Changing rooms will clear the entire project. Do you wish to continue? ${props.clearObstacle}`.trim(),
    props.controllerNotRegisteredNonPrimarySelected &&
      "This action is disabled because the primary controller in this project is not registered.",
    props.controllerNotRegisteredPrimarySelected &&
      !isDefault &&
      "This action is disabled because the primary controller in this project is not registered. You may register the primary controller, or move the primary controller to Unassigned to clear the project.",
  ].filter((warning) => typeof warning === "string");
}

function alreadyThereWarning(count: number) {
  return `${countText(count, "device")}\u00a0will not be updated because ${count === 1 ? "it is" : "they are"}\u00a0already in the selected room.`;
}

export function AssignToRoomWarnings(props: Props) {
  const { selectedRoom, numberOfAnyKindSelectedDevicesAlreadyInSelectedRoom: alreadyThere } = props;
  if (!selectedRoom) return null;

  const holdBack = holdBackWarning(props);
  // The held-back text replaces the project warnings instead of joining them.
  const warnings = holdBack ? [holdBack] : projectWarnings(props, selectedRoom);
  if (alreadyThere > 0) warnings.unshift(alreadyThereWarning(alreadyThere));
  if (warnings.length === 0) return null;

  // The text can serve as the key because the possible warnings all differ from each other.
  return (
    <Stack spacing={1}>
      {warnings.map((warning) => (
        <AlertBanner key={warning} variant="warning" content={warning} />
      ))}
    </Stack>
  );
}
