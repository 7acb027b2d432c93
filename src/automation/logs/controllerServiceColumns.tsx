/*
 * Defines the grid's columns for the wide and the compact layout of the services page. Both share
 * the value columns, of which status and log level can be edited, and differ in how actions are
 * offered. The cells take their editing functions from a context, not from these definitions, so
 * the lists are plain constants and must be drawn inside a `ServiceEditingContext`.
 */
import { HeaderWithTooltip } from "~/ui/grid/columns/HeaderWithTooltip";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { allLogLevels, type ControllerServiceRow } from "./controllerServices";
import { GetServiceLogButton } from "./GetServiceLogButton";
import { CompactActionsCell, EditActionsCell, LogLevelEditCell, StatusCell } from "./serviceCells";

type Column = GridColumn<ControllerServiceRow>;

const header = (headerName: string, tooltip: string) => ({
  headerName,
  // The header is drawn with a tooltip, while `headerName` stays available as plain text. The
  // action columns pass an empty name and have the tooltip alone.
  renderHeader: () => <HeaderWithTooltip headerName={headerName} tooltip={tooltip} />,
});

const valueColumns: Column[] = [
  { field: "name", ...header("Service Name", "Name of the service running on the controller"), flex: 1, minWidth: 150 },
  {
    field: "status",
    ...header(
      "Status",
      "Enabled or disabled status of the service. Click 'EDIT' to change the status. Some services can't be enabled or disabled.",
    ),
    flex: 0.5,
    minWidth: 100,
    editable: true,
    // One component serves both modes: without `setValue` its switch is disabled, and in edit mode
    // the cell brings one.
    renderCell: (cell) => <StatusCell {...cell} />,
    renderEditCell: (cell) => <StatusCell {...cell} />,
  },
  {
    field: "logLevel",
    ...header(
      "Log Level",
      "Current logging level for the service. Click 'EDIT' to change the level. Not available for services that don't support changing the level. All levels may not apply to every service.",
    ),
    flex: 0.5,
    minWidth: 110,
    editable: true,
    type: "singleSelect",
    valueOptions: allLogLevels,
    // `valueOptions` lists the levels of all services; this cell narrows them to those of its own
    // row.
    renderEditCell: (cell) => <LogLevelEditCell {...cell} />,
  },
  { field: "loggerDestination", ...header("Log File Path", "Path of the log file on the controller"), flex: 1.5, minWidth: 150 },
];

const actionsColumn: Column = {
  field: "actions",
  ...header("", "Edit the service status and log level. Click ✓ to save or ⓧ to cancel."),
  width: 80,
  align: "center",
  headerAlign: "center",
  sortable: false,
  disableColumnMenu: true,
  // Covers reading, editing and saving by itself, choosing its buttons by `isEditing` and the save
  // under way.
  renderCell: (cell) => <EditActionsCell {...cell} />,
};

export const controllerServiceColumns: Column[] = [
  ...valueColumns,
  actionsColumn,
  {
    field: "getlog",
    ...header("", "Download the contents of the log file. Disabled for services that don't provide log files."),
    width: 80,
    align: "center",
    headerAlign: "center",
    sortable: false,
    resizable: false,
    // The button reads the log of `row.id` itself and needs nothing from the editing context.
    renderCell: ({ row, tabIndex }) => <GetServiceLogButton row={row} tabIndex={tabIndex} />,
  },
];

/**
 * Has no "getlog" column because the menu of `CompactActionsCell` holds the log button, and the
 * narrower actions column only has to fit the icon that opens it.
 */
export const compactServiceColumns: Column[] = [
  ...valueColumns,
  { ...actionsColumn, width: 44, resizable: false, renderCell: (cell) => <CompactActionsCell {...cell} /> },
];
