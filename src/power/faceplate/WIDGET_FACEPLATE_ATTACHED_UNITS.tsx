/*
 * Shows the power units attached to a faceplate in a grid, with their port, name, state, current
 * and voltage. One hook supplies two lists of rows and the state of the faceplate read, and that
 * state decides which list is shown. A failed read still leaves a grid if the other list has
 * units, with the failure text below it.
 */
import Stack from "@mui/material/Stack";
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { FirmwareUpdateStatus } from "~/services/devices/deviceDetails";
import { isFailedRead } from "~/services/failure";
import { isFirstLoad } from "~/services/isFirstLoad";
import { deviceAddress } from "~/services/session/addresses";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { linkCell } from "~/ui/grid/table/linkCell";
import { HealthDot } from "~/ui/health/HealthDot";
import { type AttachedPowerUnit, useFaceplateAttachedDevices } from "./useFaceplateAttachedDevices";

const GRID_ID = "faceplateAttachedUnits";

/**
 * Makes a formatter for one unit: 0 gives "0 A", while a value that is not a number gives a dash,
 * so a missing reading is never taken for zero.
 */
const reading = (unit: string) => (value: unknown) => (typeof value === "number" ? `${value} ${unit}` : "—");

/**
 * Ports are counted from 0 in the data and from 1 on the screen, so port 0 is shown as 1.
 */
const columns: GridColumn<AttachedPowerUnit>[] = [
  { field: "port", headerName: "Port", width: 80, isKey: true, isImportant: true, valueGetter: (_, { port }) => port + 1 },
  { field: "name", headerName: "Name", flex: 1, minWidth: 160, isTitle: true, renderCell: linkCell((unit) => deviceAddress(unit)) },
  {
    field: "status",
    headerName: "State",
    flex: 1,
    minWidth: 160,
    isImportant: true,
    // A firmware update in progress takes the place of the status text, and being the column's
    // value it is also what the cell receives.
    valueGetter: (status, unit) => (unit.firmwareUpdateStatus === FirmwareUpdateStatus.InProgress ? "Updating firmware" : status),
    // The dot takes the row's own status instead of the cell's value, which may be the update text
    // and no health state.
    renderCell: ({ row, value }) => (
      <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
        <HealthDot health={row.status} />
        {String(value)}
      </Stack>
    ),
  },
  { field: "currentValue", headerName: "Current", width: 120, isImportant: true, valueFormatter: reading("A") },
  { field: "voltageValue", headerName: "Voltage", width: 120, isImportant: true, valueFormatter: reading("V") },
];

/**
 * Rows are identified by device, so a unit keeps its row when the list changes order. Defined
 * outside the component, the function stays the same from render to render.
 */
const unitId = (unit: AttachedPowerUnit) => unit.deviceId;

export default function FaceplateAttachedUnitsWidget({ deviceId, deviceDetails }: WidgetProps) {
  const { data, dataV2, isLoading, attachedRead } = useFaceplateAttachedDevices(deviceId);
  // Where the faceplate does not answer, the location's list still knows its units.
  const hasFailed = isFailedRead(attachedRead);
  // When the read has failed and this list is empty too, the grid is left out, so that an empty
  // table does not suggest that nothing is attached.
  const rows = hasFailed ? data : dataV2;
  return (
    <ConfigurationToggle
      title="Attached Power Units"
      connectionState={deviceDetails.connectionState}
      loading={isLoading || isFirstLoad(attachedRead)}
    >
      {(!hasFailed || rows.length > 0) && (
        <ResponsiveDataGridV2
          id={GRID_ID}
          label="Attached power units"
          autoHeight
          noToolbar
          showMobileMenu={false}
          hideMobileSearch
          {...{ columns, rows }}
          getRowId={unitId}
        />
      )}
      <WaitOrFailure read={attachedRead} text="The readings of the attached units could not be read." wait={null} />
    </ConfigurationToggle>
  );
}
