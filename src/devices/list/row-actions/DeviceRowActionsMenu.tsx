/*
 * Draws the three-dot button of a device row and, after its first click, the menu of actions for
 * that row. The button's component owns the anchor element, and once the menu is mounted the
 * anchor alone decides whether it shows. What the entries do and which of them appear comes from
 * `useDeviceRowActions` and the row.
 */
import DeleteOutlined from "@mui/icons-material/DeleteOutlined";
import EditOutlined from "@mui/icons-material/EditOutlined";
import Launch from "@mui/icons-material/Launch";
import MeetingRoomOutlined from "@mui/icons-material/MeetingRoomOutlined";
import MoreVert from "@mui/icons-material/MoreVert";
import NotificationsOutlined from "@mui/icons-material/NotificationsOutlined";
import RestartAlt from "@mui/icons-material/RestartAlt";
import SwapHoriz from "@mui/icons-material/SwapHoriz";
import IconButton from "@mui/material/IconButton";
import ListItemIcon from "@mui/material/ListItemIcon";
import ListItemText from "@mui/material/ListItemText";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import { type ReactNode, useState } from "react";
import { Link } from "react-router";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { belowRight } from "~/ui/menus/belowRight";
import { removalEntry } from "~/ui/menus/removalEntry";
import { Explanation } from "~/ui/text/Explanation";
import { useDeviceRowActions } from "./useDeviceRowActions";

type Props = { row: DeviceListItem; tabIndex?: number };

/**
 * Ids carry the device id, so the entries of different rows don't clash: device 7 with part "edit"
 * gives device-list_7-actions_edit.
 */
const idOf = ({ deviceId }: DeviceListItem, part: string) => `device-list_${deviceId}-actions_${part}`;

export function DeviceRowActionsMenu({ row, tabIndex }: Props) {
  // Null means closed; an element means open and tells the menu where to stand.
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  // Rows that only scroll past don't pay for the menu's hooks. Once opened it stays, for the request it may have under way.
  const [wasOpened, setWasOpened] = useState(false);
  return (
    <>
      <IconButton
        id={idOf(row, "more")}
        size="small"
        aria-label="actions_more"
        aria-haspopup="menu"
        aria-expanded={anchor !== null}
        tabIndex={tabIndex}
        onClick={({ currentTarget }) => {
          // Closing resets the anchor only. `wasOpened` stays true, so the second opening reuses
          // the same mounted `ActionsMenu`.
          setAnchor(currentTarget);
          setWasOpened(true);
        }}
      >
        <MoreVert fontSize="small" />
      </IconButton>
      {wasOpened && <ActionsMenu row={row} anchor={anchor} onClose={() => setAnchor(null)} />}
    </>
  );
}

function ActionsMenu({ row, anchor, onClose }: { row: DeviceListItem; anchor: HTMLElement | null; onClose: () => void }) {
  // Must stand before the early return: the hook then runs while the menu is closed too, which
  // keeps the hook order steady and its state alive.
  const actions = useDeviceRowActions(row);
  if (!anchor) return null;

  // Gives the id, icon and title in the form that the entries share; an entry spreads it and adds
  // its own handler or link.
  const entry = (part: string, icon: ReactNode, title: string) => ({
    id: idOf(row, part),
    children: (
      <>
        <ListItemIcon id={idOf(row, `${part}-icon`)}>{icon}</ListItemIcon>
        <ListItemText id={idOf(row, `${part}-title`)}>{title}</ListItemText>
      </>
    ),
  });
  // Asks for the menu to close before it acts, so the menu doesn't stay open over a dialog. `act`
  // is called without arguments, so handlers such as `actions.reboot` don't receive the click
  // event.
  const closeAnd = (act: () => void) => () => {
    onClose();
    act();
  };

  // A greyed Transfer keeps its pointer events so that hovering can show the reason; its click
  // handler is therefore taken away.
  return (
    <Menu id="basic-menu" open anchorEl={anchor} {...belowRight} onClose={onClose}>
      <MenuItem {...entry("edit", <EditOutlined />, "Edit Device")} component={Link} to={actions.deviceDetailsLink} />
      {!row.isFaceplate && (
        <MenuItem
          {...entry("delete", <DeleteOutlined />, "Delete Device")}
          sx={removalEntry}
          onClick={closeAnd(() => actions.openDialog("delete"))}
        />
      )}
      {actions.canWebConnect && <MenuItem {...entry("web-connect", <Launch />, "Web Connect")} onClick={closeAnd(actions.connect)} />}
      {actions.canReboot && <MenuItem {...entry("reboot", <RestartAlt />, "Reboot Device")} onClick={closeAnd(actions.reboot)} />}
      <MenuItem {...entry("move", <MeetingRoomOutlined />, "Move to Room")} onClick={closeAnd(() => actions.openDialog("assignToRoom"))} />
      <MenuItem
        {...entry("monitor", <NotificationsOutlined />, "Monitor")}
        disabled={actions.isSwitchingMonitoring}
        onClick={closeAnd(actions.switchMonitoring)}
      />
      {actions.isTransferOffered && (
        <Explanation describeChild title={actions.transferHindrance}>
          <MenuItem
            {...entry("transfer", <SwapHoriz />, "Transfer")}
            style={{ pointerEvents: "auto" }}
            disabled={Boolean(actions.transferHindrance)}
            onClick={actions.transferHindrance ? undefined : closeAnd(() => actions.openDialog("transfer"))}
          />
        </Explanation>
      )}
    </Menu>
  );
}
