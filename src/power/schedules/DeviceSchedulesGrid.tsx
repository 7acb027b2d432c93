/*
 * Shows a device's schedules in a grid that can switch between table and cards, with actions to
 * add, edit, delete and enable them. `useDeviceSchedules` holds the rows, the selection, the
 * dialogs and the writes; the code here turns them into columns and buttons. A row's `id` is
 * passed on as the schedule's position, both for the row actions and for deleting a selection. A
 * failed read replaces the grid with a message.
 */
import Add from "@mui/icons-material/Add";
import DeleteOutlined from "@mui/icons-material/DeleteOutlined";
import Button from "@mui/material/Button";
import Switch from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import { useMemo } from "react";
import { dividerBorder, WidgetSurface } from "~/device-page/cards/WidgetSurface";
import { isFailedRead } from "~/services/failure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { useSteadyFunction } from "~/ui/grid/rows/useSteadyFunction";
import { type ScheduleDialogKind, type ScheduleRow, useDeviceSchedules } from "./useDeviceSchedules";

const GRID_ID = "configureDeviceSchedules";
const TITLE = "Device Schedules";

/**
 * Table and cards use the same columns with different controls: the table has a switch in the
 * status column, while cards show the status as text and move the switching into the action menu.
 */
function scheduleColumns(
  isCardView: boolean,
  toggle: (enabled: boolean, position: number) => void,
  openDialog: (kind: ScheduleDialogKind, position: number) => void,
): GridColumn<ScheduleRow>[] {
  return [
    { field: "number", headerName: "No.", width: 48, align: "center", resizable: false, isKey: true, hide: isCardView },
    { field: "name", headerName: "Name", flex: 1, isTitle: true },
    { field: "occurs", headerName: "Occurs", flex: 2, isImportant: true },
    {
      field: "enabled",
      headerName: "Status",
      width: 80,
      isImportant: true,
      // Gives the cell readable text in place of a boolean, which is also what the cards print.
      valueGetter: (enabled) => (enabled ? "Enabled" : "Disabled"),
      // The switch reads `row.enabled` and not `value`: after the getter `value` is "Enabled" or
      // "Disabled", and both strings are truthy, so the switch would look on for every schedule.
      renderCell: ({ row, value, tabIndex }) =>
        isCardView ? (
          String(value)
        ) : (
          <Switch
            checked={Boolean(row.enabled)}
            onChange={(_, enabled) => toggle(enabled, row.id)}
            slotProps={{ input: { role: "switch", "aria-label": row.name, tabIndex } }}
          />
        ),
    },
    {
      field: "actions",
      type: "actions",
      width: 40,
      align: "right",
      // The menu passes the opposite of the current state, so an enabled schedule offers "Disable
      // Schedule" and calls `toggle(false, id)`. In the table that entry is left out because the
      // switch does the same.
      getActions: ({ row: { id, enabled } }) =>
        [
          ...(isCardView ? [{ label: enabled ? "Disable Schedule" : "Enable Schedule", onClick: () => toggle(!enabled, id) }] : []),
          { label: "Edit Schedule", onClick: () => openDialog("edit", id) },
          { label: "Delete Schedule", onClick: () => openDialog("delete", id) },
        ].map((action) => ({ ...action, showInMenu: true })),
    },
  ];
}

export function DeviceSchedulesGrid({ deviceId }: { deviceId: string }) {
  const controller = useDeviceSchedules(deviceId);
  const { read, selectedRowIds } = controller;
  const cardToggle = useCardToggle(GRID_ID);
  const toggle = useSteadyFunction(controller.handleToggleSchedule);
  const openDialog = useSteadyFunction(controller.handleOpenDialog);
  // The columns are rebuilt when the view changes or when one of the two functions does, which is
  // why the handlers go through `useSteadyFunction` first.
  const columns = useMemo(() => scheduleColumns(cardToggle.isCardView, toggle, openDialog), [cardToggle.isCardView, toggle, openDialog]);

  // The bulk action is disabled while the controller is busy, so a second deletion cannot be
  // started from here during a write.
  const bulkActionsProps = {
    options: [{ id: "delete", label: "Delete Schedules", icon: <DeleteOutlined />, disabled: controller.isBusy }],
    // There is a single bulk option, so the handler does not look at which one was chosen and
    // passes on the whole selection.
    onClickApply: () => controller.handleDeleteSchedule(selectedRowIds),
  };

  // The grid's row ids may be strings or numbers, so they are converted before they go back to the
  // controller as positions. The dialogs are rendered outside the condition and stay mounted if a
  // read fails while one is open.
  return (
    <WidgetSurface v2 sx={dividerBorder}>
      {isFailedRead(read) ? (
        <div>
          <Typography variant="h2">{TITLE}</Typography>
          <WaitOrFailure read={read} text="The schedules could not be read." />
        </div>
      ) : (
        <ResponsiveDataGridV2
          id={GRID_ID}
          name={GRID_ID}
          title={TITLE}
          autoHeight
          cardToggle={cardToggle}
          columns={columns}
          rows={controller.schedules}
          isLoading={controller.isLoading}
          checkboxSelection
          disableRowSelectionOnClick
          rowSelectionModel={selectedRowIds}
          onRowSelectionModelChange={(ids) => controller.setSelectedRowIds(ids.map(Number))}
          slotProps={{ toolbar: { bulkActionsProps } }}
          showActionsOnCardView
          actionsRight={
            <Button variant="outlined" startIcon={<Add />} onClick={() => openDialog("add")}>
              Add New Schedule
            </Button>
          }
        />
      )}
      {controller.dialogs}
    </WidgetSurface>
  );
}
