/*
 * Builds the device's "more" menu and the two dialogs it opens. Editing the name is handed up to
 * the header, while transfer and deletion first set a local state that opens their dialog. On
 * narrow screens the actions that are icons elsewhere come first, with a divider before the
 * regular items where one is due. Which items appear depends on the device, its location's record
 * and the location's header data; the last two arrive by query, so items can appear or go after
 * the first render.
 */
import DeleteIcon from "@mui/icons-material/Delete";
import EditIcon from "@mui/icons-material/Edit";
import LanguageIcon from "@mui/icons-material/Language";
import NotificationsIcon from "@mui/icons-material/Notifications";
import NotificationsOffIcon from "@mui/icons-material/NotificationsOff";
import RestartAltIcon from "@mui/icons-material/RestartAlt";
import SwapHorizIcon from "@mui/icons-material/SwapHoriz";
import SystemUpdateAltIcon from "@mui/icons-material/SystemUpdateAlt";
import Divider from "@mui/material/Divider";
import ListItemIcon from "@mui/material/ListItemIcon";
import MenuItem from "@mui/material/MenuItem";
import { type ReactNode, useState } from "react";
import { Link } from "react-router";
import { useLocationRecord } from "~/locations/useLocationRecord";
import { type DeviceFacts, DeviceSource } from "~/services/devices/deviceDetails";
import { useGetLocationsHeaderV1Query } from "~/services/slices/locationHeader.slice";
import { isRemoval, removalEntry } from "~/ui/menus/removalEntry";
import { useIsBelowMd } from "~/ui/theme/useIsBelowMd";
import { useDeviceMatch } from "../../useDeviceMatch";
import { DeleteDevicesDialog } from "../deletion/DeleteDevicesDialog";
import { useDeleteDevice } from "../deletion/useDeleteDevice";
import { deviceConditions } from "../deviceConditions";
import { useRebootDevice } from "../reboot/useRebootDevice";
import { DeviceTransferDialog } from "../transfer/DeviceTransferDialog";
import { canBeTransferred } from "../transfer/transferRules";
import { useIsOlderHeader } from "../useIsOlderHeader";
import { DeviceMenuButton } from "./DeviceMenuButton";
import { useDeviceNotificationsToggle } from "./useDeviceNotificationsToggle";
import { useDeviceWebConnect } from "./useDeviceWebConnect";

/**
 * Shared by the icon row and the menu, so DeviceHeaderActions can pass its props on unchanged.
 */
export type DeviceActionProps = { deviceDetails: DeviceFacts; onEditName: () => void };

export function DeviceMenu({ deviceDetails: device, onEditName }: DeviceActionProps) {
  // A device in the inventory has no location in its route. The empty string stands for that and
  // makes the site query below skip.
  const { customerId, locationId = "" } = useDeviceMatch().params;
  const { data: location } = useLocationRecord(locationId, customerId);
  const { currentData: site } = useGetLocationsHeaderV1Query({ locationId }, { skip: !locationId });
  const { handleDelete, handleHide, hidesAll } = useDeleteDevice(device);
  // One value for both dialogs, so they can't be open together; undefined means neither. The
  // dialogs stand beside the menu rather than in it, so they don't depend on the menu staying
  // open.
  const [dialog, setDialog] = useState<"transfer" | "delete">();
  const [isMobile] = useIsBelowMd();
  const closeDialog = () => setDialog(undefined);

  // The agent would find a discovered device again, so "Delete" only hides it.
  const isDiscovered = device.class === DeviceSource.Discovered;
  // A discovered device can be hidden only where the site has a scanning agent, and until the
  // site's data is there the item stays away. Other devices can be deleted unless they are
  // virtual. So a virtual hub can show "Edit Name, Transfer" and no "Delete".
  const canDelete = isDiscovered ? site?.hasScanDevice : !device.isVirtualDevice;

  return (
    <>
      <DeviceMenuButton id="deviceMenu">
        {isMobile && <PhoneItems deviceDetails={device} onEditName={onEditName} />}
        <Item id="deviceMenu__editItem" label="Edit Name" icon={<EditIcon />} onClick={onEditName} />
        {!location?.isSharedIn && canBeTransferred(device, site?.hubDeviceId) && (
          <Item id="deviceMenu__transferItem" label="Transfer" icon={<SwapHorizIcon />} onClick={() => setDialog("transfer")} />
        )}
        {canDelete && (
          <Item
            id={isDiscovered ? "deviceMenu__hideItem" : "deviceMenu__deleteItem"}
            label="Delete"
            icon={<DeleteIcon />}
            onClick={() => setDialog("delete")}
          />
        )}
      </DeviceMenuButton>
      <DeviceTransferDialog isOpen={dialog === "transfer"} onClose={closeDialog} />
      <DeleteDevicesDialog
        open={dialog === "delete"}
        closeDialog={closeDialog}
        items={[device]}
        warning={hidesAll && "This device is inactive. All other inactive devices of this location will be deleted with it."}
        handleSubmit={isDiscovered ? handleHide : handleDelete}
      />
    </>
  );
}

/**
 * Mounted only below the breakpoint, where ActionIcons is not, so the action hooks run once per
 * header.
 */
function PhoneItems({ deviceDetails: device, onEditName }: DeviceActionProps) {
  const { url } = useDeviceMatch();
  const { isShowNotificationsBell, handleToggleNotifications } = useDeviceNotificationsToggle({ ...device, onEditName });
  const { showConnectAction, handleConnectDevice } = useDeviceWebConnect(device);
  const { showRebootAction, handleRebootDevice } = useRebootDevice(device);
  // The older header differs in two ways here: it draws a divider for the bell alone, and it
  // leaves Reboot enabled while the device is disconnected.
  const isOlder = useIsOlderHeader();
  const { isDisconnected, isLimited, isUpdateBusy } = deviceConditions(device);

  // A disconnected device loses the item altogether, where the wide header keeps a disabled icon.
  const showUpdate = device.hasFirmwareUpdate && !isDisconnected;
  // Changes only the icon's colour; the link still leads to the update page. A busy update counts
  // for KT_OS alone, so a busy "FIRMWARE" update keeps the normal colour unless the device is
  // limited as well.
  const isUpdateHindered = isLimited || (device.updateType === "KT_OS" && isUpdateBusy);
  // In the newer header the bell by itself earns no divider: a discovered device that has only the
  // bell reads "Notifications On, Edit Name, Delete" without a line between them. With Connect or
  // Reboot present, the divider follows the last of these items.
  const hasDivider = showUpdate || showConnectAction || showRebootAction || (isOlder && isShowNotificationsBell);

  return (
    <>
      {showUpdate && (
        <MenuItem id="deviceMenu__updateFirmwareItem" component={Link} to={`${url}/update-firmware`}>
          <ListItemIcon>
            <SystemUpdateAltIcon color={isUpdateHindered ? "warning" : "inherit"} />
          </ListItemIcon>
          Update
        </MenuItem>
      )}
      {isShowNotificationsBell && (
        <Item
          id="deviceMenu__notifyToggleItem"
          label={device.hasNotificationsEnabled ? "Notifications On" : "Notifications Off"}
          icon={device.hasNotificationsEnabled ? <NotificationsIcon /> : <NotificationsOffIcon />}
          onClick={handleToggleNotifications}
        />
      )}
      {showConnectAction && <Item id="deviceMenu__webconnectItem" label="Connect" icon={<LanguageIcon />} onClick={handleConnectDevice} />}
      {showRebootAction && (
        <Item
          id="deviceMenu__resetItem"
          label="Reboot"
          icon={<RestartAltIcon />}
          disabled={isDisconnected && !isOlder}
          onClick={handleRebootDevice}
        />
      )}
      {hasDivider && !device.isVirtualDevice && <Divider />}
    </>
  );
}

type ItemProps = { id: string; label: string; icon: ReactNode; disabled?: boolean; onClick: () => void };

/**
 * The label decides the styling through isRemoval, so rewording an item can change its look. The
 * id, the disabled state and the handler go to MenuItem as they are.
 */
function Item({ label, icon, ...props }: ItemProps) {
  return (
    <MenuItem {...props} sx={isRemoval(label) ? removalEntry : undefined}>
      <ListItemIcon>{icon}</ListItemIcon>
      {label}
    </MenuItem>
  );
}
