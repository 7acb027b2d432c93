/*
 * Lets the user collect devices in a list and then move them all to one room. The list and the
 * busy flag belong to the parent, which can store them; this component looks up the current record
 * of each listed device and derives everything else from those. The search field adds to the list
 * and the rows take away from it. For some project types the move follows extra rules: warnings
 * appear, other action buttons are used, and just the movable devices are sent.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import LinearProgress from "@mui/material/LinearProgress";
import Stack from "@mui/material/Stack";
import { idsOf } from "~/devices/list/bulk-actions/BulkDeviceAction";
import { useLocationIds } from "~/locations/useLocationIds";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { useLocationDevices } from "~/services/devices/useLocationDevices";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import type { Room } from "~/services/slices/rooms.slice";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { isAutomationControllerType } from "../../controller/controllerRegistration";
import { AutomationProjectType, isOrrin } from "../../projectTypes";
import { AssignToRoomActions } from "../AssignToRoomActions";
import { AssignToRoomWarnings } from "../AssignToRoomWarnings";
import { useDevicesWithRooms } from "../useDevicesWithRooms";
import { useProjectControllerDevices } from "../useProjectControllerDevices";
import { useRoomActions } from "../useRoomActions";
import { useRoomMove } from "../useRoomMove";
import { isInRoom } from "../useSelectedRoom";
import { DeviceSearch } from "./DeviceSearch";
import { DevicesToAddList } from "./DevicesToAddList";

type Props = {
  selectedRoom: Room;
  devicesToAdd: DeviceListItem[];
  /**
   * Replaces the whole list. Both callers build the new one from the current records, so an edit
   * also drops stored devices that are gone by then.
   */
  setDevicesToAdd: (devices: DeviceListItem[]) => void;
  isDialogLoading: boolean;
  setDialogLoading: (isLoading: boolean) => void;
  handleCloseAddDevices: () => void;
};

const NO_DEVICES: DeviceListItem[] = [];

/** Mounted while it is open. Only its buttons close it, so that a slip loses no list. */
export function AddDevicesToRoomDialog({ selectedRoom: room, devicesToAdd, setDevicesToAdd, isDialogLoading: isBusy, ...props }: Props) {
  const { locationId } = useLocationIds();
  const isStillShown = useIsStillShown();
  const [hasUpgrades] = useSplitTreatment(FeatureFlag.ktOrrinUpgrades);
  const { assignToRoom } = useRoomActions();
  const { projectType, isLoading } = useProjectControllerDevices();
  const devices = useDevicesWithRooms(locationId, useLocationDevices(locationId).data ?? NO_DEVICES);

  // The list may have waited in storage for days: the rules need to know where its devices stand now.
  const chosenIds = idsOf(devicesToAdd);
  // Keeps the order in which the devices were chosen and drops ids that no longer exist: for a, b,
  // c with b removed from the location the result is a, c. As long as the devices are not read
  // this is empty, which also blocks submitting.
  const chosen = chosenIds.flatMap((id) => devices.find(({ deviceId }) => deviceId === id) ?? []);
  const move = useRoomMove({ devices: chosen, room, isBusy });
  // Orrin projects have the rules regardless of the flag, KT projects just with the upgrade flag
  // on. Without rules the dialog shows plain buttons and sends all chosen devices.
  const hasRules = isOrrin(projectType) || (hasUpgrades && projectType === AutomationProjectType.KT);
  // The default room takes any number of controllers. Another room that already has one refuses
  // further ones, and the search then shows them as disabled.
  const refusesControllers = hasRules && !room.isDefault && move.warningsProps.selectedRoomState.roomHasLocationController;
  // Submitting waits until the project type and the controllers are known, because the rules would
  // otherwise be judged on incomplete data.
  const canSubmit = !isBusy && !isLoading && !move.areControllersUnknown && chosen.length > 0;

  // With moveOnly set the devices are moved without going on to the project's set-up.
  async function submit(moveOnly = false) {
    if (!canSubmit) return;
    props.setDialogLoading(true);
    // The busy flag is reset on the next line, so this call has to resolve after a failure too; a
    // rejection would leave the dialog locked. Its result decides whether the dialog closes, and a
    // failed move therefore keeps the list for another try.
    const isMoved = await assignToRoom(room, locationId, hasRules ? move.movableDevices : chosen);
    props.setDialogLoading(false);
    // The user may have left the page during the move, and must not be taken from there to the
    // set-up.
    if (hasRules && !moveOnly && isStillShown()) move.openProjectSetupIfNeeded();
    if (isMoved) props.handleCloseAddDevices();
  }

  // The upper part is hidden while nothing is chosen, so warnings and read failures appear with
  // the first device. The search leaves out devices that are in the room or already in the list,
  // which keeps duplicates from being added.
  return (
    <Dialog open fullWidth maxWidth="sm">
      {isBusy && <LinearProgress aria-label="Moving" sx={{ position: "absolute", inset: "0 0 auto" }} />}
      <DialogTitle>Add Devices to {room.name}</DialogTitle>
      <DialogContent>
        <Stack id="rooms_add_devices_modal" spacing={2} sx={{ display: chosen.length ? "flex" : "none", mb: 3 }}>
          {move.areControllersUnknown && <ReadFailure text="The controllers of this location could not be read." onReload={move.retry} />}
          {hasRules && <AssignToRoomWarnings {...move.warningsProps} />}
          <Box sx={{ maxHeight: 260, overflowY: "auto" }}>
            <DevicesToAddList
              devicesToAdd={chosen}
              anyKindSelectedDevicesNotToTouch={hasRules ? move.warningsProps.disabledSelectedDevices : NO_DEVICES}
              removeFromAddingList={(id) => setDevicesToAdd(chosen.filter(({ deviceId }) => deviceId !== id))}
              removeDisabled={isBusy}
            />
          </Box>
        </Stack>
        <DeviceSearch
          devices={devices.filter((device) => !isInRoom(device, room) && !chosenIds.includes(device.deviceId))}
          isRefused={({ type }) => refusesControllers && isAutomationControllerType(type)}
          disabled={isBusy}
          onChoose={(device) => setDevicesToAdd([...chosen, device])}
        />
      </DialogContent>
      {hasRules ? (
        <AssignToRoomActions
          {...move.actionsProps}
          handleSubmit={submit}
          handleCancel={props.handleCloseAddDevices}
          cancelDisabled={isBusy}
        />
      ) : (
        <DialogActions>
          <Button id="rooms_popup_cancel" variant="text" disabled={isBusy} onClick={props.handleCloseAddDevices}>
            Cancel
          </Button>
          <Button id="rooms_popup_add_devices" disabled={!canSubmit} onClick={() => submit()}>
            Add Devices
          </Button>
        </DialogActions>
      )}
    </Dialog>
  );
}
