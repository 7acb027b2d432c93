/*
 * Supplies a table with a column of "More" buttons and with the menu and dialogs they lead to. A
 * click keeps the button and its row in `menu`, from which the menu entries are made; an entry
 * then reboots, sets `edited`, or opens the push dialog through its hook. The caller has to render
 * both returned parts, because the column only sets state and `dialogs` is what shows it.
 */
import Cached from "@mui/icons-material/Cached";
import Edit from "@mui/icons-material/Edit";
import MoreVert from "@mui/icons-material/MoreVert";
import Notifications from "@mui/icons-material/Notifications";
import IconButton from "@mui/material/IconButton";
import ListItemIcon from "@mui/material/ListItemIcon";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import { useMemo, useState } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { useSurveillanceAccess } from "../../picture/useSurveillanceAccess";
import { PushNotificationDialog } from "../../push/PushNotificationDialog";
import { useCameraPushNotifications } from "../../push/useCameraPushNotifications";
import type { LinkedCamera } from "../linkedCamera";
import { EditLinkedCameraDialog } from "./EditLinkedCameraDialog";

export type RebootCamera = (camera: { channel: number; deviceId: string }) => void;

/** The row menu of a recorder's linked cameras: the column with its buttons, and what they open. */
export function useLinkedCameraMenu(deviceId: string, rebootFn?: RebootCamera) {
  const { isHandoffComplete } = useSurveillanceAccess();
  const [offersPush] = useSplitTreatment(FeatureFlag.oculinNvrPushNotifications);
  const push = useCameraPushNotifications({ deviceId });
  // One menu serves all rows. Its anchor and camera are set and cleared together, so undefined
  // means closed.
  const [menu, setMenu] = useState<{ anchor: HTMLElement; camera: LinkedCamera }>();
  const [edited, setEdited] = useState<LinkedCamera>();

  // Memoised so that opening a menu or dialog does not hand the grid a new column. The state
  // setter never changes, which leaves `isHandoffComplete` as the one dependency.
  const menuColumn = useMemo(
    (): GridColumn<LinkedCamera> => ({
      field: "additionalActions",
      type: "actions",
      align: "right",
      width: 56,
      // The entries address a camera by its channel, so a row without one cannot open the menu.
      // The comparison is with undefined because channel 0 is valid.
      renderCell: ({ row, tabIndex }) => (
        <IconButton
          size="small"
          aria-label="More"
          aria-haspopup="menu"
          tabIndex={tabIndex}
          disabled={isHandoffComplete || row.channelNumber === undefined}
          onClick={(event) => setMenu({ anchor: event.currentTarget, camera: row })}
        >
          <MoreVert fontSize="small" />
        </IconButton>
      ),
    }),
    [isHandoffComplete],
  );

  function entriesFor(camera: LinkedCamera) {
    // Rebooting uses `number` and push notifications use `channelNumber`. With channel 2 and
    // number 5 they get 5 and 2; without a number both get 2.
    const { channelNumber: channel = 0, number = channel, name, power, status } = camera;
    const isOnline = status === "online";
    const entries = [
      { label: "Reboot Device", Icon: Cached, disabled: !power, act: () => rebootFn?.({ channel: number, deviceId }) },
      { label: "Edit Camera", Icon: Edit, disabled: isOnline, act: () => setEdited(camera) },
    ];
    if (!offersPush) return entries;
    // Unread notifications would show as off.
    const disabled = !isOnline || !push.data;
    return [...entries, { label: "Push Notifications", Icon: Notifications, disabled, act: () => push.openDialog(channel, name) }];
  }

  const dialogs = (
    <>
      {menu && (
        <Menu open anchorEl={menu.anchor} slotProps={{ list: { dense: true } }} onClose={() => setMenu(undefined)}>
          {entriesFor(menu.camera).map(({ label, Icon, disabled, act }) => (
            <MenuItem
              key={label}
              disabled={disabled}
              onClick={() => {
                // The menu closes first, so that it does not stay open beneath a dialog. `act`
                // already holds its camera and does not need `menu` any more.
                setMenu(undefined);
                act();
              }}
            >
              <ListItemIcon>
                <Icon fontSize="small" />
              </ListItemIcon>
              {label}
            </MenuItem>
          ))}
        </Menu>
      )}
      {edited && <EditLinkedCameraDialog deviceId={deviceId} camera={edited} onClose={() => setEdited(undefined)} />}
      <PushNotificationDialog
        isOpen={push.isPushNotificationModalOpen}
        data={push.currentPushNotificationData}
        onClose={push.closeDialog}
        onSave={(records) => {
          // The dialog closes as soon as the records are handed over, without waiting for an
          // outcome.
          push.onToggle(records);
          push.closeDialog();
        }}
      />
    </>
  );

  return { menuColumn, dialogs };
}
