/*
 * Defines the columns of a recorder's two camera grids and the cells that act on a row. Both sets
 * are built by functions that receive their callbacks, so a cell holds no dialog state and passes
 * a request with its row to the owner instead. The name, room and connection columns are shared
 * pieces, which keeps the two grids alike. A linked camera's name leads to that camera's own page,
 * while an empty channel offers a button to assign one.
 */
import CheckCircle from "@mui/icons-material/CheckCircle";
import ErrorIcon from "@mui/icons-material/Error";
import PhotoCameraOutlined from "@mui/icons-material/PhotoCameraOutlined";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import Link from "@mui/material/Link";
import { useNavigate } from "react-router";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { reloadPage } from "~/services/page";
import { deviceAddress } from "~/services/session/addresses";
import type { GridAction, GridCellParams, GridColumn } from "~/ui/grid/GridColumn";
import type { AvailableCameraRow, NvrChannelRow } from "./channelRows";
import type { OpenCameraDialog } from "./RecorderCameraModal";

type CameraRow = NvrChannelRow | AvailableCameraRow;
/**
 * A cell passes the grid's `tabIndex` on to the control inside it, so that the grid decides
 * whether the Tab key reaches that control.
 */
type CellProps<Row> = Pick<GridCellParams<Row>, "row" | "tabIndex">;

const cameraName = {
  field: "cameraName",
  headerName: "Camera Name",
  flex: 1,
  minWidth: 170,
  isTitle: true,
  isImportant: true,
  disableColumnMenu: true,
};
const room = { field: "room", headerName: "Room", width: 110 };
const connectionColumns = [
  { field: "model", headerName: "Model", width: 140 },
  { field: "ipAddress", headerName: "IP Address", width: 130 },
  { field: "protocol", headerName: "Protocol", width: 110 },
];
const port = { field: "port", headerName: "Port", width: 80 };

/**
 * A status without an entry here, such as the "" used for an undefined one, finds nothing and
 * leaves the cell empty. `titleAccess` gives the icon a text that screen readers can tell.
 */
const statusMarks: Record<string, React.ReactNode> = {
  online: <CheckCircle color="success" fontSize="small" titleAccess="online" />,
  offline: <ErrorIcon color="error" fontSize="small" titleAccess="offline" />,
};

type ChannelCommands = {
  openDialog: OpenCameraDialog;
  reboot(channelNumber: number): void;
  openPushDialog(channelId: number, cameraName: string): void;
  hasPushNotifications: boolean;
};

function channelActionsMenu(row: NvrChannelRow, commands: ChannelCommands): GridAction[] {
  // A camera that the recorder has yet to place has channel number 0. The commands below address a
  // camera by its channel, so such a row gets no menu at all.
  if (!row.channelNumber) return [];
  // Entries that don't apply are disabled, not left out, so the menu has the same three on every
  // placed channel. An offline camera without PoE power, for example, can be edited but neither
  // rebooted nor given notifications.
  return [
    { label: "Reboot Camera", disabled: !row.power, onClick: () => commands.reboot(row.channelNumber) },
    { label: "Edit", disabled: !row.isLinked, onClick: () => commands.openDialog({ type: "AdditionalActionsModal", title: "Edit", row }) },
    {
      label: "Push Notifications",
      disabled: row.status !== "online" || !commands.hasPushNotifications,
      // The channel number serves as the `channelId` of the notifications.
      onClick: () => commands.openPushDialog(row.channelNumber, row.cameraName),
    },
  ].map((action) => ({ ...action, showInMenu: true }));
}

export const channelColumns = (commands: ChannelCommands): GridColumn<NvrChannelRow>[] => [
  {
    field: "channel",
    headerName: "Channel",
    width: 90,
    isKey: true,
    isImportant: true,
    // The column reads the channel number and not the row's id, because cameras without a channel
    // have the ids -1, -2 and so on.
    valueGetter: (_, row) => row.channelNumber,
    // The 0 of an unplaced camera is falsy and shows as an empty cell, while channel 4 shows as
    // "4".
    valueFormatter: (channel) => (channel ? String(channel) : ""),
  },
  { field: "status", headerName: "Status", width: 80, isImportant: true, renderCell: ({ row }) => statusMarks[row.status ?? ""] },
  { field: "power", headerName: "POE", width: 90, valueFormatter: (power) => (power ? "Enabled" : "") },
  {
    ...cameraName,
    // The choice rests on `isLinked` and not on the name, since a linked camera may have an empty
    // name and its channel is still taken.
    renderCell: (cell) =>
      cell.row.isLinked ? <CameraLink {...cell} /> : <AssignCameraButton {...cell} openDialog={commands.openDialog} />,
  },
  room,
  ...connectionColumns,
  { ...port, valueFormatter: (value, row) => (row.isLinked ? String(value) : "") },
  { field: "subChannelId", headerName: "Sub Channel", width: 120 },
  { field: "actions", type: "actions", width: 56, getActions: ({ row }) => channelActionsMenu(row, commands) },
];

export const availableColumns = (openDialog: OpenCameraDialog): GridColumn<AvailableCameraRow>[] => [
  { ...cameraName, isKey: true, renderCell: (cell) => <CameraLink {...cell} /> },
  room,
  {
    field: "snapshot",
    headerName: "Snapshot",
    width: 110,
    sortable: false,
    // `snapshotSupported` is a real boolean, so a camera without snapshots yields false, which
    // React renders as nothing.
    renderCell: (cell) => cell.row.snapshotSupported && <SnapshotButton {...cell} openDialog={openDialog} />,
  },
  ...connectionColumns,
  port,
];

function CameraLink({ row: { cameraName, deviceId }, tabIndex }: CellProps<CameraRow>) {
  const navigate = useNavigate();
  const { params } = useDeviceMatch();
  // Without a device id there is no page to go to, and without a name there would be nothing to
  // click, so both cases show plain text. The check stands below the hooks because they must run
  // on every render.
  if (!deviceId || !cameraName) return <span className="cell-text">{cameraName}</span>;

  async function openCamera() {
    // The current route's other parameters are kept and only the device is exchanged, which leads
    // from the recorder to its camera. The navigation is awaited so that the reload after it loads
    // the camera's address and not the recorder's.
    await navigate(deviceAddress({ ...params, deviceId }, "details"));
    reloadPage();
  }

  return (
    <Link
      component="button"
      className="cell-text"
      variant="inherit"
      sx={{ font: "inherit", textAlign: "left" }}
      tabIndex={tabIndex}
      onClick={openCamera}
    >
      {cameraName}
    </Link>
  );
}

function AssignCameraButton({ row, tabIndex, openDialog }: CellProps<NvrChannelRow> & { openDialog: OpenCameraDialog }) {
  const subtitle = "Select which camera will be assigned to this channel.";
  return (
    <Button
      variant="text"
      size="small"
      tabIndex={tabIndex}
      onClick={() => openDialog({ type: "AddButtonModal", title: "Assign Camera", subtitle, row })}
    >
      Add Camera
    </Button>
  );
}

function SnapshotButton({ row, tabIndex, openDialog }: CellProps<AvailableCameraRow> & { openDialog: OpenCameraDialog }) {
  // One text serves as the dialog's title and as the label of the button, which has only an icon
  // to show.
  const title = `${row.cameraName} Snapshot`;
  return (
    <IconButton
      size="small"
      color="primary"
      aria-label={title}
      tabIndex={tabIndex}
      onClick={() => openDialog({ type: "SnapshotModal", title, row })}
    >
      <PhotoCameraOutlined fontSize="small" />
    </IconButton>
  );
}
