import DeleteOutlined from "@mui/icons-material/DeleteOutlined";
import EditOutlined from "@mui/icons-material/EditOutlined";
import Launch from "@mui/icons-material/Launch";
import MeetingRoomOutlined from "@mui/icons-material/MeetingRoomOutlined";
import NotificationsOutlined from "@mui/icons-material/NotificationsOutlined";
import RestartAlt from "@mui/icons-material/RestartAlt";
import SwapHoriz from "@mui/icons-material/SwapHoriz";
import SystemUpdateAlt from "@mui/icons-material/SystemUpdateAlt";
import type { GridAction } from "~/ui/grid/GridColumn";

/** Every entry of a device card's menu. Each list's `withHook` picks by `id` those that apply, and wires them. */
export const deviceCardActions: GridAction[] = [
  { id: "updateAvailable", label: "Update Available", icon: <SystemUpdateAlt />, showInMenu: true },
  { id: "editDevice", label: "Edit Device", icon: <EditOutlined />, showInMenu: true },
  { id: "webConnect", label: "Web Connect", icon: <Launch />, showInMenu: true },
  { id: "rebootDevice", label: "Reboot Device", icon: <RestartAlt />, showInMenu: true },
  { id: "assignToRoom", label: "Move to Room", icon: <MeetingRoomOutlined />, showInMenu: true },
  { id: "monitor", label: "Monitor", icon: <NotificationsOutlined />, showInMenu: true },
  { id: "transfer", label: "Transfer", icon: <SwapHoriz />, showInMenu: true },
  { id: "delete", label: "Delete Device", icon: <DeleteOutlined />, showInMenu: true },
];
