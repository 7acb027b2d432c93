/*
 * Gives a room two ways to open the same dialog for adding devices. Both rest on one hook, which
 * ties the open state and the list of chosen devices to a name and the route's room, so each room
 * and each button keeps its own. The ordinary button renders its dialog beside itself. The button
 * of the empty room takes just the opener from a context, and the provider around it owns and
 * renders the dialog.
 */
import Add from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import { createContext, type ReactNode, use } from "react";
import { useParams } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { localJson } from "~/services/storage/useStorage";
import { usePersistedDialogState } from "~/ui/dialogs/usePersistedDialogState";
import { useIsBelowMd } from "~/ui/theme/useIsBelowMd";
import { RoomsProjectContext } from "../RoomsProjectContext";
import { useSelectedRoom } from "../useSelectedRoom";
import { AddDevicesToRoomDialog } from "./AddDevicesToRoomDialog";

const NO_DEVICES: DeviceListItem[] = [];
/**
 * Differs by one letter from the name the ordinary button uses, which keeps the two stored dialogs
 * apart.
 */
const EMPTY_ROOM_DIALOG = "add-device-to-room";

/**
 * Reads storage directly, so the key must stay the one under which the dialog is persisted: for
 * the room "living-room" that is "dialog-add-device-to-room-living-room".
 */
export const isEmptyRoomDialogOpen = (roomId?: string) => localJson.readText(`dialog-${EMPTY_ROOM_DIALOG}-${roomId}`) === "open";

/** The dialog for the route's room. A reload brings it back with its list. */
function useAddDevicesDialog(name: string) {
  const { roomId } = useParams();
  const { selectedRoom } = useSelectedRoom(useLocationIds().locationId, roomId);
  // Without a room in the route no key is built, as it would otherwise end in "undefined".
  const state = usePersistedDialogState(false, roomId && `${name}-${roomId}`, NO_DEVICES, { restoreIdle: true });

  return {
    selectedRoom,
    // A fresh opening starts from an empty list; just a restored dialog comes with devices.
    open: () => state.open(NO_DEVICES),
    dialog: state.isOpen && selectedRoom && (
      <AddDevicesToRoomDialog
        selectedRoom={selectedRoom}
        devicesToAdd={state.data ?? NO_DEVICES}
        setDevicesToAdd={state.updateData}
        isDialogLoading={state.loading}
        setDialogLoading={state.setLoading}
        handleCloseAddDevices={state.close}
      />
    ),
  };
}

type Props = { isSyncProjectAndControllerNotRegistered?: boolean /** Keeps the label on narrow screens too. */; v2?: boolean };

export function AddDevicesToRoomButton({ isSyncProjectAndControllerNotRegistered: isBlocked = false, v2 = false }: Props) {
  const [isNarrow] = useIsBelowMd();
  const { open, dialog } = useAddDevicesDialog("add-devices-to-room");
  return (
    <>
      {isNarrow && !v2 ? (
        <IconButton aria-label="Add Devices to Room" color="primary" onClick={open}>
          <Add />
        </IconButton>
      ) : (
        <Button id="roomDeviceList-addDevicesToRoom" size="small" startIcon={<Add />} disabled={isBlocked} onClick={open}>
          Add Devices to Room
        </Button>
      )}
      {dialog}
    </>
  );
}

/**
 * The empty default lets the button render outside the provider, where a click does nothing.
 */
const EmptyRoomDialogContext = createContext<Partial<ReturnType<typeof useAddDevicesDialog>>>({});

/** Stands around the grid: the button goes when the room gets a device, and its open dialog must stay. */
export function EmptyRoomDialogProvider({ children }: { children: ReactNode }) {
  const addDevices = useAddDevicesDialog(EMPTY_ROOM_DIALOG);
  return (
    <EmptyRoomDialogContext value={addDevices}>
      {children}
      {addDevices.dialog}
    </EmptyRoomDialogContext>
  );
}

export function AddDevicesToEmptyRoomButton() {
  const { primary } = use(RoomsProjectContext);
  const { selectedRoom, open } = use(EmptyRoomDialogContext);
  // A room that is synchronised with the project needs a registered primary controller. With no
  // primary at all the second test is true as well, so the button is disabled; a room that is not
  // synchronised ignores the controller.
  return (
    <Button
      id="rooms_room_devices_add_devices_to_empty_room"
      variant="text"
      disabled={selectedRoom?.syncToProject && !primary?.registered}
      onClick={open}
    >
      Add devices to room
    </Button>
  );
}
