/*
 * Shows the services of one controller in a grid where their status and log level can be edited.
 * The device id comes from the route, the read's answer becomes rows, and those rows feed both the
 * grid and the editing state. Cells reach that state through `ServiceEditingContext`, so the
 * columns can stay constants outside the component. On narrow screens the columns change and
 * editing moves to a dialog, drawn while the editing state holds a dialog row.
 */
import Stack from "@mui/material/Stack";
import { skipToken } from "@reduxjs/toolkit/query";
import { useMemo } from "react";
import { useParams } from "react-router";
import { ON_OPENING, useReadOnOpening } from "~/services/useReadOnOpening";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { DataGrid } from "~/ui/grid/DataGrid";
import { useGridApiRef } from "~/ui/grid/GridApi";
import { useReadFailureMessage } from "~/ui/snackbar/useReadFailureMessage";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { DevicePageHeader } from "../system-management/DevicePageHeader";
import { compactServiceColumns, controllerServiceColumns } from "./controllerServiceColumns";
import { type ControllerServiceRow, toServiceRows } from "./controllerServices";
import { useGetKeysteadServicesV1Query } from "./controllerServices.slice";
import { EditControllerServiceDialog } from "./EditControllerServiceDialog";
import { ServiceEditingContext, useServiceEditing } from "./useServiceEditing";

/**
 * These are `field` names from the column lists. The compact list has no "getlog" column, so only
 * "actions" applies there.
 */
const PINNED = { right: ["getlog", "actions"] };

/**
 * The key remounts the grid when the route moves to another controller, so no edit mode,
 * half-saved setting or open dialog is carried over to it.
 */
export function ControllerServicesAndLogsPage() {
  const { deviceId = "" } = useParams();
  return (
    <Stack spacing={3} sx={{ py: 3 }}>
      <DevicePageHeader title="Controller Services & Logs" />
      <ServicesGrid key={deviceId} deviceId={deviceId} />
    </Stack>
  );
}

function ServicesGrid({ deviceId }: { deviceId: string }) {
  // Also the key of the `DataGrid` below: crossing the breakpoint mounts a new grid with the other
  // columns.
  const isCompact = useIsBelow("sm");
  const read = useGetKeysteadServicesV1Query(deviceId ? { deviceId } : skipToken, ON_OPENING);
  // What has changed is judged by these rows, so the last visit's will not do.
  const opening = useReadOnOpening(read);
  // `currentData` belongs to the present argument only, whereas `data` could still hold another
  // device's answer.
  const services = opening === "answered" ? read.currentData?.services : undefined;
  // `toServiceRows` builds a new array on each call, so the memo keeps the rows' identity until
  // the answer changes. The empty fallback stands inside it for the same reason.
  const rows = useMemo(() => toServiceRows(services ?? []), [services]);
  const grid = useGridApiRef<ControllerServiceRow>();
  // Takes the same ref that the `DataGrid` gets below, since it starts and stops the rows' edit
  // modes through it.
  const editing = useServiceEditing(deviceId, rows, grid);
  useReadFailureMessage(read, "Unable to retrieve controller services");

  if (opening === "failed") return <ReadFailure text="The controller's services could not be read." onReload={read.refetch} />;
  return (
    <ServiceEditingContext value={editing}>
      <DataGrid
        key={String(isCompact)}
        label="Controller services"
        apiRef={grid}
        rows={rows}
        columns={isCompact ? compactServiceColumns : controllerServiceColumns}
        pinnedColumns={PINNED}
        loading={opening === "waiting"}
        autoHeight
        hideFooter
        disableColumnMenu
        disableRowSelectionOnClick
        sx={{ border: 1, borderColor: "divider" }}
      />
      {editing.dialogRow && <EditControllerServiceDialog open params={editing.dialogRow} handleClose={editing.closeDialog} />}
    </ServiceEditingContext>
  );
}
