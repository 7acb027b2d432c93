/*
 * Shows the two switches of a room, for the project sync and for hiding it from the navigator,
 * with an explanation under each. It holds no values of its own: a switch reports to the parent,
 * which changes its draft and passes the new value back. Save hands over to the parent's save and
 * closes at once, while Cancel merely closes.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import FormControlLabel from "@mui/material/FormControlLabel";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import type { Room } from "~/services/slices/rooms.slice";

type Props = {
  modalOpen: boolean;
  setModalOpen: (isOpen: boolean) => void;
  /** As it is saved. */
  selectedRoom?: Room;
  /**
   * The value in the draft, which may be ahead of selectedRoom.syncToProject until a save
   * succeeds.
   */
  syncToProject: boolean;
  handleSyncTheRoom: (isOn: boolean) => void;
  hideFromNavigator: boolean;
  handleHideFromNavigator: (isOn: boolean) => void;
  handleUpdateRoom: () => void;
  /**
   * Comes from the whole draft, so an unsaved name on the card also enables Save here.
   */
  saveButtonDisabled: boolean;
};

/** The switches belong to the room's form, which keeps their values when this closes. */
export function RoomSettingsDialog({ modalOpen, setModalOpen, selectedRoom, syncToProject, ...props }: Props) {
  const close = () => setModalOpen(false);

  // Does not wait for the answer. After a failure the draft is still in the parent's form, so the
  // user can save again from the card or reopen this dialog.
  function save() {
    props.handleUpdateRoom();
    close();
  }

  // The sync switch is locked by the saved room, not by the draft: a sync just switched on can be
  // taken back until it is saved, and not afterwards. The hide switch goes by the draft, so it
  // becomes usable as soon as the sync is switched on.
  return (
    <Dialog id="rooms_popup" open={modalOpen} fullWidth maxWidth="sm" onClose={close}>
      <DialogTitle>Room Settings</DialogTitle>
      <DialogContent>
        <Stack spacing={3}>
          <Setting
            id="rooms_room_settings_sync_with_project"
            testId="sync-with-project-switch"
            label="Sync with Project"
            isOn={syncToProject}
            disabled={selectedRoom?.syncToProject}
            onSwitch={props.handleSyncTheRoom}
          >
            This room will adopt all drivers and bindings associated with the project. <br />
            Removing this room will remove all drivers and bindings associated with this device and room.
          </Setting>
          <Setting
            id="rooms_room_settings_hide_from_nav"
            testId="hide-from-nav-switch"
            label="Hide Room from Navigator"
            isOn={props.hideFromNavigator}
            // One that has been hidden without the sync can be shown again.
            disabled={!syncToProject && !props.hideFromNavigator}
            onSwitch={props.handleHideFromNavigator}
          >
            This room will not show up on the Customer’s touchscreens or Keystead app.
          </Setting>
        </Stack>
      </DialogContent>
      <DialogActions>
        <Button variant="text" onClick={close}>
          Cancel
        </Button>
        <Button disabled={props.saveButtonDisabled} onClick={save}>
          Save
        </Button>
      </DialogActions>
    </Dialog>
  );
}

/**
 * Needs both isOn and onSwitch, since the switch is controlled and does not move until the parent
 * passes the new value.
 */
type SettingProps = {
  id: string;
  testId: string;
  label: string;
  isOn: boolean;
  disabled?: boolean;
  onSwitch: (isOn: boolean) => void;
  children: ReactNode;
};

/**
 * The label wraps the switch, so a click on its text toggles it too and tests can find it by that
 * text. FormControlLabel passes its disabled state on to the switch, which is why that is set just
 * once.
 */
function Setting({ id, testId, label, isOn, disabled, onSwitch, children }: SettingProps) {
  return (
    <div>
      <FormControlLabel
        label={label}
        labelPlacement="start"
        disabled={disabled}
        sx={{ display: "flex", justifyContent: "space-between", m: 0 }}
        control={<Switch id={id} data-testid={testId} checked={isOn} onChange={(_, checked) => onSwitch(checked)} />}
      />
      <Typography variant="body2" color="textSecondary">
        {children}
      </Typography>
    </div>
  );
}
