/*
 * Deletes a room after one, or in graver cases two, confirmations. The button just opens the
 * dialog; the dialog takes the facts about the room and the deletion itself from one hook. A
 * harmless deletion is confirmed with a single press. When the hook asks for a warning, the first
 * press leads from the warnings to a field where a phrase must be typed, and the second one
 * deletes. Afterwards the dialog closes and the parent is told.
 */
import DeleteOutlined from "@mui/icons-material/DeleteOutlined";
import Alert from "@mui/material/Alert";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import LinearProgress from "@mui/material/LinearProgress";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { type RoomToDelete, useDeleteRoom } from "./useDeleteRoom";

/**
 * Compared exactly: lower case or a trailing space does not count. The prompt and the hint show
 * this same constant.
 */
const CONFIRMATION_WORD = "DELETE ROOM";

/**
 * The room may still be missing, for example while it is read. The button is drawn then too, but
 * the dialog waits for the room.
 */
type Props = Partial<RoomToDelete> & { disabled?: boolean; handleParentDialogClose?: () => void };

export function DeleteRoomButton({ disabled, selectedRoom, handleParentDialogClose, ...room }: Props) {
  // The dialog is mounted just while this is set, so each opening starts again at the first step
  // with an empty field.
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Button
        id="rooms_room_actions_delete_room"
        aria-label="Delete Room"
        variant="text"
        size="small"
        color="error"
        startIcon={<DeleteOutlined />}
        disabled={disabled}
        sx={{ mr: "auto", minWidth: 0 }}
        onClick={() => setIsOpen(true)}
      >
        <Box component="span" sx={{ display: { xs: "none", md: "inline" } }}>
          Delete Room
        </Box>
      </Button>
      {isOpen && selectedRoom && (
        <DeleteRoomDialog {...room} selectedRoom={selectedRoom} onClose={() => setIsOpen(false)} onEnded={handleParentDialogClose} />
      )}
    </>
  );
}

function DeleteRoomDialog({ onClose, onEnded, ...room }: RoomToDelete & { onClose: () => void; onEnded?: () => void }) {
  const deletion = useDeleteRoom(room);
  const { isBusy, needsWarning, clearObstacle } = deletion;
  const [isWordAsked, setIsWordAsked] = useState(false);
  const [typed, setTyped] = useState("");

  // True for the first of the two steps. It stays false throughout when no warning is needed, and
  // the first press then deletes at once.
  const isWarning = needsWarning && !isWordAsked;
  // Unknown projects block the deletion because its effect can't be judged, and so does an
  // obstacle to clearing the project. The typed phrase counts just in the second step: there
  // "DELETE ROO" keeps the button disabled.
  const canConfirm = !isBusy && !deletion.areProjectsUnknown && !clearObstacle && (!isWordAsked || typed === CONFIRMATION_WORD);

  async function confirm() {
    // Needed besides the disabled button, because Enter in the text field calls this directly.
    if (!canConfirm) return;
    if (isWarning) return setIsWordAsked(true);
    // Both callbacks wait for the deletion, and would not run if it were rejected. The dialog
    // closes before the parent's handler runs.
    await deletion.deleteRoom();
    onClose();
    onEnded?.();
  }

  function content() {
    // Must be tested before needsWarning, which is still true in the second step; the other order
    // would never show the field.
    if (isWordAsked) return <DeleteRoomTypedConfirmation typed={typed} onType={setTyped} onHandleDelete={confirm} />;
    if (needsWarning) return <DeleteRoomWarnings {...deletion} />;
    return (
      <Typography>
        This action will remove the room, delete settings, and move the devices to the {deletion.defaultRoomName} room.
      </Typography>
    );
  }

  // While the deletion runs, neither Escape nor a click beside the dialog closes it, and both
  // buttons are disabled.
  return (
    <Dialog id="rooms_popup" open fullWidth maxWidth="sm" onClose={isBusy ? undefined : onClose}>
      {isBusy && <LinearProgress aria-label="Working" sx={{ position: "absolute", inset: "0 0 auto" }} />}
      <DialogTitle>Delete this room?</DialogTitle>
      <DialogContent>
        <QuestionTarget lines={[room.selectedRoom.name]} />
        {content()}
        {deletion.areProjectsUnknown && (
          <ReadFailure text="The controllers of this location could not be read." onReload={deletion.retry} />
        )}
      </DialogContent>
      <DialogActions>
        <Button id="rooms_popup_cancel" variant="text" disabled={isBusy} onClick={onClose}>
          Cancel
        </Button>
        <Button
          id="rooms_popup_confirm_delete"
          data-testid="delete-room-confirmation"
          color="error"
          disabled={!canConfirm}
          onClick={confirm}
        >
          {isWarning ? "Yes, continue" : "Delete Room"}
        </Button>
      </DialogActions>
    </Dialog>
  );
}

/**
 * The part of the hook's result that the warnings need; the dialog passes the whole result on.
 */
type Warnings = { roomHasPrimaryController: boolean; roomHasSecondaryControllers: boolean; clearObstacle: string };

/**
 * Both warnings can appear together, when the room holds the primary controller and secondary
 * ones.
 */
function DeleteRoomWarnings(room: Warnings) {
  return (
    <Stack spacing={2}>
      {room.roomHasPrimaryController && (
        <Alert severity="warning">Deleting room will clear the entire project. Do you wish to continue? {room.clearObstacle}</Alert>
      )}
      {room.roomHasSecondaryControllers && (
        <Alert severity="warning">Deleting room will modify how the system operates. Do you wish to continue?</Alert>
      )}
    </Stack>
  );
}

type ConfirmationProps = { typed: string; onType: (text: string) => void; onHandleDelete: () => void };

/**
 * The typed text lives in the dialog, which needs it to enable its button; just the hint is kept
 * here. The hint appears on leaving the field with a text that doesn't match and goes when the
 * field is entered again, so nobody is corrected while typing.
 */
function DeleteRoomTypedConfirmation({ typed, onType, onHandleDelete }: ConfirmationProps) {
  const [hint, setHint] = useState("");
  return (
    <Stack spacing={2}>
      <Typography>
        Deleting will remove the room, delete the device's configuration, and impact the system's functionality. To delete the selected
        room, type "{CONFIRMATION_WORD}" below
      </Typography>
      <TextField
        required
        autoFocus
        autoComplete="off"
        variant="outlined"
        value={typed}
        error={Boolean(hint)}
        // Always a line high, or leaving the field would move the buttons from under the pointer.
        helperText={hint || " "}
        slotProps={{ htmlInput: { "aria-label": "Confirmation" } }}
        onChange={({ target }) => onType(target.value)}
        onFocus={() => setHint("")}
        onBlur={() => setHint(typed === CONFIRMATION_WORD ? "" : `Your input doesn't match ${CONFIRMATION_WORD}`)}
        onKeyDown={({ key }) => key === "Enter" && onHandleDelete()}
      />
    </Stack>
  );
}
