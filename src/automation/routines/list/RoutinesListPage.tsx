/*
 * Shows the routines installed on the location's controller and lets the user switch, edit and
 * delete them, one by one or in bulk. The controller read comes first and gives the device id, on
 * which the routines read, the writes and the activity feed depend. Deleting takes two steps: a
 * handler stores the ids, which opens the dialog, and confirming sends them. The two reads and the
 * running writes are merged into one busy flag and one status, which the toolbar, the empty grid
 * message and the feed share.
 */
import Backdrop from "@mui/material/Backdrop";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useEffect, useState } from "react";
import { useNavigate } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { GridLoadingOverlay } from "~/ui/grid/GridOverlayMessage";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import type { RoutineBulkAction } from "../BulkActionsSelect";
import { DeleteRoutineDialog } from "../DeleteRoutineDialog";
import { type Routine, routineAddress, routinesGalleryAddress } from "../routine";
import { RoutinesAvailabilityMessage, RoutinesUnsupportedOsWarning } from "./availability";
import { RoutinesActivityFeed } from "./RoutinesActivityFeed";
import { RoutinesGridToolbar } from "./RoutinesGridToolbar";
import { RoutineAgentStatus, useInstalledRoutines, useRoutinesController } from "./routineReads";
import { useRoutineChanges } from "./useRoutineChanges";
import { selectionColumn, useRoutineListColumns } from "./useRoutineListColumns";

const GRID_ID = "routines";
/**
 * Kept outside the component so that the grid gets the same object on each render.
 */
const slots = { toolbar: RoutinesGridToolbar, loadingOverlay: GridLoadingOverlay, noRowsOverlay: RoutinesAvailabilityMessage };

export function RoutinesListPage({ disableVirtualization = false }: { disableVirtualization?: boolean }) {
  const ids = useLocationIds();
  const navigate = useNavigate();
  const controller = useRoutinesController();
  const { deviceId } = controller;
  const routines = useInstalledRoutines(deviceId);
  // The rest, changes, holds the two delete functions and the lookup of names.
  const { toggleRoutine, isUpdating, isDeleting, ...changes } = useRoutineChanges(deviceId, routines.data);
  const cardToggle = useCardToggle(GRID_ID);
  const columns = useRoutineListColumns(toggleRoutine, { ...ids, deviceId }, cardToggle.isCardView);
  const [selection, setSelection] = useSelectionUntilNextRead(routines.queryStatus);
  // A single id comes from a row's menu, an array from the bulk action, and undefined keeps the
  // dialog closed.
  const [pendingDeletion, setPendingDeletion] = useState<number | number[]>();

  const { enqueueErrorSnackbar } = useSnackbar();
  // A controller without the feature is explained in the empty grid, so its error is not reported
  // as a fault.
  const unexpectedError = routines.isUnavailable ? undefined : routines.error;
  // The error text is gone while a read runs, so a reload that fails again is reported again.
  useEffect(() => {
    if (unexpectedError) enqueueErrorSnackbar(unexpectedError);
  }, [unexpectedError, enqueueErrorSnackbar]);

  // Counts a refresh too, so the grid shows as loading and the gallery button is disabled while
  // the list is read again after a write.
  const isBusy = routines.isLoading || controller.isLoading || isDeleting || isUpdating;
  // A read that got no answer leaves 200 behind, which must not pass for a controller without routines.
  const status = unexpectedError ? RoutineAgentStatus.Unknown : routines.status;

  // The controller's retry goes first, as without a device id there are no routines to read. A
  // controller problem that reading again can't be offered for, such as several systems, leaves
  // this undefined.
  const retry = controller.retry ?? (unexpectedError && routines.refetch);

  // The dialog closes before the requests start. The ids stay readable after that, because this
  // function keeps the value of the render it was made in. A bulk deletion empties the selection
  // even if some of the requests failed.
  async function confirmDeletion() {
    setPendingDeletion(undefined);
    if (typeof pendingDeletion === "number") return changes.deleteRoutine(pendingDeletion);
    await changes.deleteRoutines(pendingDeletion ?? []);
    setSelection([]);
  }

  function edit(routineId: number) {
    // Zero and negative ids have no page to open, and neither has a routine while the device is
    // unknown.
    if (routineId > 0 && deviceId) navigate(routineAddress(ids, { deviceId, routineId }));
  }

  // Starts one request per routine without waiting for the one before. Failures are reported by
  // toggleRoutine, one at a time.
  function toggleSelected(enabled: boolean) {
    for (const routineId of selection) toggleRoutine(routineId, enabled);
  }

  const actions: RoutineBulkAction[] = [
    { actionId: 1, displayName: "Enable Routines", handler: () => toggleSelected(true) },
    { actionId: 2, displayName: "Disable Routines", handler: () => toggleSelected(false) },
    { actionId: 3, displayName: "Delete Routines", handler: () => setPendingDeletion(selection) },
  ];

  const actionsColumn: GridColumn<Routine> = {
    field: "Actions",
    type: "actions",
    align: "right",
    width: 50,
    maxWidth: 50,
    // Acts on the row alone, whatever is selected.
    getActions: ({ row }) => [
      { label: row.enabled ? "Disable Routine" : "Enable Routine", showInMenu: true, onClick: () => toggleRoutine(row.id, !row.enabled) },
      { label: "Edit Routine", showInMenu: true, onClick: () => edit(row.id) },
      { label: "Delete Routine", showInMenu: true, onClick: () => setPendingDeletion(row.id) },
    ],
  };

  return (
    <>
      <Stack direction="row" sx={{ alignItems: "center", gap: 2, mb: 2 }}>
        <Typography variant="h2" sx={{ mr: "auto" }}>
          Routines
        </Typography>
        <RoutinesUnsupportedOsWarning visible={status === RoutineAgentStatus.UnsupportedOs} />
        <Button
          variant="outlined"
          disabled={isBusy || Boolean(controller.error || routines.error)}
          onClick={() => deviceId && navigate(routinesGalleryAddress(ids, deviceId))}
        >
          Routines Gallery
        </Button>
      </Stack>
      {retry && <ReadFailure text="The routines could not be read." onReload={retry} />}
      <ResponsiveDataGridV2
        id={GRID_ID}
        label="Routines"
        cardToggle={cardToggle}
        noStickyHeaders
        noMobileMenu
        // Pinning would take the switches to the right edge too.
        noPinnedActions
        disableVirtualization={disableVirtualization}
        rows={routines.data}
        // Its cells work in a table only.
        columns={cardToggle.isCardView ? columns : [selectionColumn, ...columns, actionsColumn]}
        isLoading={false}
        loading={isBusy}
        disableRowSelectionOnClick
        rowSelectionModel={selection}
        onRowSelectionModelChange={(ids) => setSelection(ids.map(Number))}
        slots={slots}
        slotProps={{
          toolbar: { actions, isLoading: isBusy, routinesSelected: selection.length > 0 },
          noRowsOverlay: { controllerError: retry ? undefined : controller.error, deviceId, status, isLoading: isBusy },
        }}
      />
      <DeleteRoutineDialog
        open={pendingDeletion !== undefined}
        names={[pendingDeletion ?? []].flat().map(changes.nameOf)}
        onClose={() => setPendingDeletion(undefined)}
        onConfirm={confirmDeletion}
      />
      {isDeleting && <Backdrop open sx={{ zIndex: "modal" }} />}
      <RoutinesActivityFeed deviceId={deviceId} routineAgentStatus={status} />
    </>
  );
}

/**
 * Empties the selection whenever a read of the routines succeeds, so that ids of routines that are
 * gone don't stay selected. Going from fulfilled to pending keeps the selection, from pending to
 * fulfilled clears it, and from pending to rejected keeps it.
 */
function useSelectionUntilNextRead(queryStatus: ReturnType<typeof useInstalledRoutines>["queryStatus"]) {
  const [selection, setSelection] = useState<number[]>([]);
  const [knownStatus, setKnownStatus] = useState(queryStatus);
  // Setting state while rendering makes React render again at once, before the children see the
  // old selection. The known status has to be updated here, or this would repeat without end.
  if (knownStatus !== queryStatus) {
    setKnownStatus(queryStatus);
    if (queryStatus === "fulfilled") setSelection([]);
  }
  return [selection, setSelection] as const;
}
