/*
 * Draws the buttons below the assign-to-room dialog, choosing them by the room and the selected
 * devices. Cancel is there from the start, the others once a room is selected. Moving and creating
 * go to the caller through handleSubmit, while clearing a project first opens a confirmation
 * dialog whose open state is kept here.
 */
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import { useState } from "react";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import type { Room } from "~/services/slices/rooms.slice";
import { ClearProjectDialog } from "../project/ClearProjectDialog";
import type { RoomEligibility } from "./roomEligibility";

type Props = Pick<RoomEligibility, "roomCanNotAcceptControllerKindSelectedDevicesUntilProjectCreation" | "selectedDevicesState"> & {
  /** The devices that will not be touched. */
  disabledSelectedDevices: DeviceListItem[];
  selectedRows: DeviceListItem[];
  selectedRoom?: Room;
  handleCancel: () => void;
  disableContinue: () => boolean;
  disableClear: () => boolean;
  /** With true, no project is to be created after the move. */
  handleSubmit: (moveOnly?: boolean) => void;
  cancelDisabled?: boolean;
};

export function AssignToRoomActions({ selectedRoom, selectedDevicesState, handleSubmit, ...props }: Props) {
  const [isConfirmingClear, setIsConfirmingClear] = useState(false);
  const primary = selectedDevicesState.primaryControllerKindSelectedDevice;
  // True while at least one selected device can move: with three rows, two disabled ones leave one
  // to move, three leave none.
  const canMoveSome = props.disabledSelectedDevices.length < props.selectedRows.length;
  const disabled = props.disableContinue();

  // The order of the checks matters: a room that needs a project first gets the create buttons,
  // even if it is the default room. If no device can move, Create alone remains.
  function actions() {
    if (props.roomCanNotAcceptControllerKindSelectedDevicesUntilProjectCreation) {
      return canMoveSome ? (
        <>
          <Button
            id="device-list_assign-to-room-move-only-button"
            variant="outlined"
            disabled={disabled}
            onClick={() => handleSubmit(true)}
          >
            Move only
          </Button>
          <Button id="device-list_assign-to-room-move-create-button" disabled={disabled} onClick={() => handleSubmit()}>
            Move + Create
          </Button>
        </>
      ) : (
        <Button id="device-list_assign-to-room-create-button" disabled={disabled} onClick={() => handleSubmit()}>
          Create
        </Button>
      );
    }
    // With a primary controller selected, the default room offers clearing its project in place of
    // Continue.
    if (selectedRoom?.isDefault && primary) {
      return (
        <Button
          id="device-list_assign-to-room_clear-project-button"
          color="error"
          disabled={props.disableClear()}
          onClick={() => setIsConfirmingClear(true)}
        >
          Clear Project
        </Button>
      );
    }
    // If nothing can move, this yields false, which React draws as nothing. The arrow function
    // keeps the click event out of handleSubmit, where it would count as a true moveOnly.
    return (
      canMoveSome && (
        <Button id="device-list_assign-to-room_continue-button" disabled={disabled} onClick={() => handleSubmit()}>
          Continue
        </Button>
      )
    );
  }

  // The confirmation dialog is mounted whenever a primary controller is selected, and the clear
  // button merely switches it open.
  return (
    <DialogActions sx={{ flexWrap: "wrap", rowGap: 1 }}>
      <Button id="device-list_assign-to-room_cancel-button" variant="text" disabled={props.cancelDisabled} onClick={props.handleCancel}>
        Cancel
      </Button>
      {selectedRoom && actions()}
      {primary && (
        <ClearProjectDialog
          deviceId={primary.deviceId}
          isClearProjectConfirmationOpen={isConfirmingClear}
          setIsClearProjectConfirmationOpen={setIsConfirmingClear}
        />
      )}
    </DialogActions>
  );
}
