/*
 * Builds the columns of a port table from what the table supports and whether it is shown as rows
 * or cards. Most columns are made by textColumn, which turns a fact about the port into the cell's
 * value and lets drawText render it. The PoE, reboot, device and actions cells draw themselves,
 * because they need the table's handlers or its list of busy ports. The columns must be built anew
 * when those change, as the cells close over them.
 */
import RestartAlt from "@mui/icons-material/RestartAlt";
import IconButton from "@mui/material/IconButton";
import LinearProgress from "@mui/material/LinearProgress";
import Typography from "@mui/material/Typography";
import type { CardToggle } from "~/ui/grid/cards/useCardToggle";
import type { GridCellParams, GridColumn } from "~/ui/grid/GridColumn";
import type { PortControlRow } from "../ports/portRows";
import type { PortTable } from "./PortControlsGridProps";
import { PortDeviceCell } from "./PortDeviceCell";
import { portMenu } from "./portActions";
import { avProfileText, canReboot, connectionText, deviceText, NO_VALUE, poeText, portName, powerText, primaryDevice } from "./portFacts";

type Column = GridColumn<PortControlRow>;

/**
 * Greys out values that mean nothing is happening. The comparison ignores case, so "Disabled" and
 * "0W" from portFacts both match.
 */
function drawText({ value }: GridCellParams<PortControlRow>) {
  const text = String(value);
  const isFaint = ["", "not connected", "disabled", "0w"].includes(text.toLowerCase());
  return (
    <Typography noWrap variant="body2" data-testid="port-controls-table-custom-cell" color={isFaint ? "textSecondary" : undefined}>
      {text}
    </Typography>
  );
}

/**
 * The look is spread last, so a column can replace the renderer as well as the sizes.
 */
function textColumn(field: string, headerName: string, text: (port: PortControlRow) => string, look: Partial<Column>): Column {
  return { field, headerName, valueGetter: (_, port) => text(port), renderCell: drawText, ...look };
}

const wide = { minWidth: 100, width: 180, flex: 1.5 };
const fixed = { width: 90, resizable: false };

const linkColumns = [
  textColumn("macAddress", "MAC Address", (port) => primaryDevice(port)?.mac || port.macAddress || NO_VALUE, { ...wide, minWidth: 155 }),
  textColumn("manufacturer", "Manufacturer", (port) => primaryDevice(port)?.manufacturer || port.manufacturer || NO_VALUE, wide),
  textColumn("actualSpeed", "Connection", connectionText, { ...wide, flex: 2, isImportant: true }),
];
const powerColumn = textColumn("poePower", "Power", powerText, { ...fixed, width: 80, align: "right" });
/**
 * The undefined renderer overrides drawText and leaves the drawing to the grid. Leaving the key
 * out would keep drawText.
 */
const avProfileColumn = textColumn("avProfile", "AV Profile", avProfileText, { ...wide, width: 150, renderCell: undefined });
const castlineColumn = textColumn("hasCastline", "Castline", (port) => (port.hasCastline ? "Enabled" : "Disabled"), fixed);

function poeColumns({ portsPerformingAction = [], disableActions, handleRebootPort }: PortTable): Column[] {
  // The marks hold only port numbers, so a module's port is ruled out first; otherwise one that
  // shares its number with a marked port would show progress too.
  const isBusy = (port: PortControlRow) => !port.isModule && portsPerformingAction.includes(port.number);
  return [
    textColumn("maxPowerAllocation", "PoE", poeText, {
      ...fixed,
      // The bar stands in for the state while a change runs, as the old "Enabled" or "Disabled"
      // may no longer hold.
      renderCell: (cell) =>
        isBusy(cell.row) ? <LinearProgress aria-label="Working" sx={{ width: "100%", maxWidth: 100 }} /> : drawText(cell),
    }),
    {
      ...fixed,
      field: "reboot",
      headerName: "Reboot",
      sortable: false,
      disableExport: true,
      // The cell stays empty without a handler, or where canReboot says no: a port drawing 0.4 W
      // gets no button, one drawing 5 W does, provided it is connected and its PoE is not off.
      renderCell: ({ row, tabIndex }) =>
        handleRebootPort &&
        canReboot(row) && (
          <IconButton
            size="small"
            color="primary"
            aria-label="Reboot Port"
            data-testid="reboot-port-action"
            tabIndex={tabIndex}
            disabled={disableActions}
            onClick={() => handleRebootPort([row.number])}
          >
            <RestartAlt fontSize="small" />
          </IconButton>
        ),
    },
  ];
}

function deviceColumn({ customerId, locationId, openIdentify }: PortTable): Column {
  const column = { field: "deviceName", headerName: "Device Name", minWidth: 150, width: 150, flex: 2 };
  // The link to a device's page needs both ids, so without them the column shows only the
  // placeholder and offers no identify button either.
  if (!customerId || !locationId) return { ...column, valueGetter: () => NO_VALUE };
  return {
    ...column,
    // The grid gets the same text as the cell's value that PortDeviceCell draws, even where the
    // cell shows a button instead.
    valueGetter: (_, port) => deviceText(port),
    renderCell: ({ row, tabIndex }) => (
      <PortDeviceCell port={row} {...{ customerId, locationId, tabIndex }} onIdentify={() => openIdentify(row)} />
    ),
  };
}

/**
 * Power, AV profile and Castline come after the link columns, and the PoE and reboot pair closes
 * the details. On a phone the details are hidden in the row view but kept in the card view, which
 * has room for them, while the number column is hidden in cards.
 */
export function portColumns(table: PortTable, { isCardView, isMobile }: CardToggle): Column[] {
  const details = [
    ...linkColumns,
    ...(table.supportsPoe ? [powerColumn] : []),
    ...(table.supportsAVProfiles ? [avProfileColumn] : []),
    ...(table.supportsCastline ? [castlineColumn] : []),
    ...(table.supportsPoe ? poeColumns(table) : []),
  ];
  return [
    { ...fixed, field: "number", headerName: "No.", width: 52, align: "center", disableColumnMenu: true, isKey: true, hide: isCardView },
    deviceColumn(table),
    { field: "name", headerName: "Port Name", minWidth: 100, width: 150, flex: 2, isTitle: true, valueGetter: (_, port) => portName(port) },
    ...details.map((column) => ({ ...column, hide: isMobile && !isCardView })),
    { field: "actions", type: "actions", width: 50, maxWidth: 50, getActions: ({ row }) => portMenu(table, row) },
  ];
}
