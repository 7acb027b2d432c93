/*
 * Shows one room's details as an editable card, either as a pane on the page or as the body of a
 * dialog. The draft comes from useRoomForm, and the text fields, the settings dialog and both Save
 * buttons work on that same draft, so a switch changed in the settings also goes out with the
 * card's own Save. The project context tells whether a primary controller is registered, which
 * decides if a synchronised room may be edited. A save reports its start and end to the parent and
 * closes the surrounding dialog once it has succeeded.
 */
import SettingsOutlined from "@mui/icons-material/SettingsOutlined";
import Button from "@mui/material/Button";
import Card from "@mui/material/Card";
import IconButton from "@mui/material/IconButton";
import LinearProgress from "@mui/material/LinearProgress";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import { use, useState } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { ROOM_NAME_MAX, type Room } from "~/services/slices/rooms.slice";
import { RestingForm } from "~/ui/form/Resting";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { AddDevicesToRoomButton } from "../add-devices/AddDevicesToRoomButton";
import { RoomsProjectContext } from "../RoomsProjectContext";
import { DeleteRoomButton } from "./DeleteRoomButton";
import { RoomSettingsDialog } from "./RoomSettingsDialog";
import { useRoomForm } from "./useRoomForm";

/**
 * RoomDialog names itself by this id through aria-labelledby. The heading takes it only inside a
 * dialog, so a card on the page behind does not carry the same id twice.
 */
export const ROOM_DIALOG_TITLE_ID = "rooms_popup_title";

type Props = {
  title: string;
  selectedRoom?: Room;
  defaultRoom?: Room;
  /**
   * Creating needs false here or no selectedRoom: useRoomForm updates just when both the mode and
   * a room are given.
   */
  isUpdateMode?: boolean;
  isDialog?: boolean;
  handleClose?: () => void;
  /**
   * Called with true before the request and with false once it has been answered, whether or not
   * it succeeded. RoomDialog keeps itself open in between.
   */
  onSavingChange?: (isSaving: boolean) => void;
  /** The older pane has no toolbar with that button. */
  offersAddDevices?: boolean;
};

export function RoomDetailsForm({ title, selectedRoom, isUpdateMode = true, isDialog = false, handleClose, ...props }: Props) {
  const project = use(RoomsProjectContext);
  const [hasUpgrades] = useSplitTreatment(FeatureFlag.ktOrrinUpgrades);
  // Held apart from the draft, so closing the settings dialog drops none of the switched values.
  const [areSettingsOpen, setAreSettingsOpen] = useState(false);
  const isStillShown = useIsStillShown();
  const form = useRoomForm(selectedRoom, isUpdateMode);
  const { values, edit } = form;

  // Covers the project's first load as well as a running save, since until then it is not known
  // whether the room is blocked.
  const isBusy = form.isSaving || project.isLoading;
  // Reads the draft and not the saved room. With no registered primary controller, switching the
  // sync on in the settings therefore locks the name, Display As and Delete at once, before
  // anything is saved. A project without a primary controller counts as not registered.
  const isBlocked = values.syncToProject && !project.primary?.registered;
  const isSaveDisabled = isBusy || !form.canSave;

  // Serves the form's submit and the settings dialog alike. It answers undefined when nothing was
  // sent, false after a failure and true after a success.
  async function save() {
    // Stops a submit that arrives while a save is running or while the draft has nothing to send,
    // whichever route it came by.
    if (isSaveDisabled) return;
    props.onSavingChange?.(true);
    const isSaved = await form.save();
    props.onSavingChange?.(false);
    // A failed save leaves the dialog open with the draft in it. Whether the form is still shown
    // has to be asked after the await, because the user may have gone elsewhere while the request
    // ran.
    if (isSaved && isStillShown()) handleClose?.();
    return isSaved;
  }

  return (
    <>
      <Card
        id="rooms_room_details"
        variant="outlined"
        sx={[{ position: "relative", overflowY: "auto" }, isDialog ? { border: 0 } : { width: { sm: "75%", lg: "50%" } }]}
      >
        {isBusy && <LinearProgress aria-label="Working" sx={{ position: "absolute", inset: "0 0 auto" }} />}
        <Stack component={RestingForm} spacing={2} sx={{ p: 3 }} onSubmit={save}>
          <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between" }}>
            <Typography id={isDialog ? ROOM_DIALOG_TITLE_ID : undefined} variant="h3" component="h2">
              {title}
            </Typography>
            {hasUpgrades && !project.hasOrrinProject && (
              <IconButton
                aria-label="Room Settings"
                size="small"
                disabled={selectedRoom?.isDefault || !project.acceptsRoomSettings}
                onClick={() => setAreSettingsOpen(true)}
              >
                <SettingsOutlined />
              </IconButton>
            )}
          </Stack>
          <TextField
            id="rooms_room_details_room_name_text"
            label="Room Name"
            autoFocus={isDialog}
            autoComplete="off"
            value={values.name}
            disabled={selectedRoom?.isDefault || isBlocked}
            slotProps={{ htmlInput: { maxLength: ROOM_NAME_MAX, "data-testid": "details-room-name-input" } }}
            onChange={({ target }) => edit({ name: target.value })}
          />
          {values.syncToProject && (
            <>
              <TextField
                id="rooms_room_details_display_as_text"
                label="Display As"
                autoComplete="off"
                value={values.nameInProject}
                disabled={isBlocked}
                slotProps={{ htmlInput: { maxLength: ROOM_NAME_MAX } }}
                onChange={({ target }) => edit({ nameInProject: target.value })}
              />
              <Typography variant="caption" color="textSecondary">
                Sync’d with project
              </Typography>
            </>
          )}
          <Stack direction="row" sx={{ alignItems: "center", justifyContent: "flex-end", gap: 1 }}>
            {isUpdateMode && (
              <DeleteRoomButton
                disabled={!selectedRoom?.id || selectedRoom.isDefault || isBlocked}
                selectedRoom={selectedRoom}
                defaultRoom={props.defaultRoom}
                handleParentDialogClose={handleClose}
              />
            )}
            {isDialog && (
              <Button id="rooms_popup_cancel" variant="text" disabled={isBusy} onClick={handleClose}>
                CANCEL
              </Button>
            )}
            <Button id="rooms_room_details_save" type="submit" variant="outlined" disabled={isSaveDisabled}>
              Save
            </Button>
          </Stack>
        </Stack>
      </Card>
      {props.offersAddDevices && (
        <div>
          <AddDevicesToRoomButton isSyncProjectAndControllerNotRegistered={isBlocked} />
        </div>
      )}
      <RoomSettingsDialog
        modalOpen={areSettingsOpen}
        setModalOpen={setAreSettingsOpen}
        selectedRoom={selectedRoom}
        syncToProject={values.syncToProject}
        handleSyncTheRoom={form.switchSync}
        hideFromNavigator={values.hideFromNavigator}
        handleHideFromNavigator={(hideFromNavigator) => edit({ hideFromNavigator })}
        handleUpdateRoom={save}
        saveButtonDisabled={isSaveDisabled}
      />
    </>
  );
}
