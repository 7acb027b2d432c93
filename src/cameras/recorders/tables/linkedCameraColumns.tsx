/*
 * Builds the grid columns for the cameras linked to a recorder or bridge. One `CameraTable` value
 * is handed from the column builder to the name cell and the address helpers, so headings,
 * hideable columns and links follow the same flags. Addresses are worked out per row while its
 * cells are drawn, and a row without one gets plain text instead of a link.
 */
import Bolt from "@mui/icons-material/Bolt";
import Download from "@mui/icons-material/Download";
import Box from "@mui/material/Box";
import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";
import Typography from "@mui/material/Typography";
import { Link } from "react-router";
import { type DevicePlace, deviceAddress } from "~/services/session/addresses";
import type { GridCellParams, GridColumn } from "~/ui/grid/GridColumn";
import { linkCell } from "~/ui/grid/table/linkCell";
import { HealthDot } from "~/ui/health/HealthDot";
import { Explanation } from "~/ui/text/Explanation";
import { TextLink } from "~/ui/text/TextLink";
import { type LinkedCamera, needsFirmwareUpdate } from "../linkedCamera";

/** Which of the four tables it is. `parameters` name the recorder or bridge. */
export type CameraTable = { isNVR: boolean; areCamerasUnassigned: boolean; isPackageDetectionEnabled: boolean; parameters: DevicePlace };

function cameraAddress({ deviceId }: LinkedCamera, { parameters }: CameraTable, page = "details") {
  // The camera's own `deviceId` is spread last, so it replaces one in `parameters`. Without an id
  // there is no page to open, and the callers take undefined as "no link".
  return deviceId ? deviceAddress({ ...parameters, deviceId }, page) : undefined;
}

/** A bridge's cameras lead to their areas of interest, which need a picture. */
function nameAddress(camera: LinkedCamera, table: CameraTable) {
  if (table.isNVR) return cameraAddress(camera, table);
  if (camera.status !== "operating") return undefined;
  const channel = Number(camera.channelNumber);
  // This page belongs to the bridge, so the address is built from the table's parameters and names
  // the camera by channel. Channel 3 gives `camera-3/areas-of-interest` with package detection and
  // `areas-of-interest/3` without.
  const page = table.isPackageDetectionEnabled ? `camera-${channel}/areas-of-interest` : `areas-of-interest/${channel}`;
  return deviceAddress(table.parameters, page);
}

function NameCell({ row, value, tabIndex, table }: GridCellParams<LinkedCamera> & { table: CameraTable }) {
  // Unassigned cameras of a bridge get neither health dot nor link, and keep the normal text
  // colour. Other names without an address are greyed.
  const isPlain = !table.isNVR && table.areCamerasUnassigned;
  const address = !isPlain && nameAddress(row, table);
  const updateAddress = cameraAddress(row, table, "update-firmware");
  // Either word counts as up. Another non-empty status gives a critical dot, and a missing one
  // gives no dot.
  const isUp = row.status === "online" || row.status === "operating";

  return (
    <Box sx={{ display: "flex", alignItems: "center", gap: 1, minWidth: 0, minHeight: 48, whiteSpace: "normal" }}>
      {!isPlain && row.status && <HealthDot health={isUp ? "Healthy" : "Critical"} sx={{ flex: "none" }} />}
      {address ? (
        <TextLink variant="inherit" to={address} tabIndex={tabIndex}>
          {String(value ?? "")}
        </TextLink>
      ) : (
        <Typography variant="inherit" color={isPlain ? undefined : "textSecondary"}>
          {String(value ?? "")}
        </Typography>
      )}
      {Boolean(row.power) && (
        <Explanation title="Camera is POE connected">
          <Bolt fontSize="small" color="action" role="img" aria-hidden={false} />
        </Explanation>
      )}
      {needsFirmwareUpdate(row) && updateAddress && (
        <Tooltip title="Firmware update required">
          <IconButton size="small" color="primary" component={Link} to={updateAddress} tabIndex={tabIndex}>
            <Download fontSize="small" />
          </IconButton>
        </Tooltip>
      )}
    </Box>
  );
}

export function linkedCameraColumns(table: CameraTable): GridColumn<LinkedCamera>[] {
  const { isNVR, areCamerasUnassigned } = table;
  const columns: GridColumn<LinkedCamera>[] = [
    {
      field: "name",
      headerName: isNVR ? "Camera Name" : "Driver Name",
      minWidth: 150,
      flex: 1.5,
      // A bridge's table shows the driver's name here, and leaves the camera's own name to the
      // next column.
      valueGetter: (name, row) => (isNVR ? name : row.driverName),
      renderCell: (cell) => <NameCell {...cell} table={table} />,
    },
    {
      field: "cameraName",
      headerName: "Velmora Name",
      minWidth: 150,
      flex: 1,
      hideable: isNVR,
      // The value comes from `name`, since `cameraName` only serves to tell this column from the
      // first.
      valueGetter: (_, row) => row.name,
      renderCell: linkCell((row) => cameraAddress(row, table)),
    },
    { field: "ipAddress", headerName: "IP Address", minWidth: 150, flex: 1 },
    { field: "macAddress", headerName: "MAC Address", minWidth: 150, flex: 1 },
    { field: "model", headerName: "Model", minWidth: 150, flex: 1 },
    { field: "protocolType", headerName: "Protocol", minWidth: 100, hideable: !isNVR },
    { field: "port", headerName: "Port", minWidth: 100, hideable: !isNVR },
    { field: "subChannelId", headerName: "Sub Channel", maxWidth: 100, wraps: true },
    ...(areCamerasUnassigned
      ? []
      : [{ field: "channelNumber", headerName: "NVR Channel", maxWidth: 100, wraps: true, disableColumnMenu: true }]),
  ];
  // The defaults stand before the spread so that a column's own setting wins: "Port" stays
  // hideable for a bridge, while "Model", which says nothing, is fixed.
  return columns.map((column) => ({ hideable: false, resizable: false, ...column }));
}
