/*
 * Draws a grid of bulbs with selection, bulk actions and dialogs, either for the ungrouped bulbs
 * or for those of one group. The selection is kept as row ids and turned back into bulbs on each
 * render, which feeds the header button and the bulk actions. Actions of rows and of the toolbar
 * meet in `openDialog`, which hands the kind of dialog and the chosen bulbs to the host at the
 * bottom. While a mesh scan runs, the header button and the bulk actions are disabled.
 */
import Add from "@mui/icons-material/Add";
import { useState } from "react";
import { usePersistedDialogState } from "~/ui/dialogs/usePersistedDialogState";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import type { GridRowId } from "~/ui/grid/GridColumn";
import { GridOverlayMessage } from "~/ui/grid/GridOverlayMessage";
import type { GridState } from "~/ui/grid/GridState";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { type Bulb, type BulbGroup, isReachable } from "../bulb";
import { AddBulbsToGroupDialog } from "../dialogs/AddBulbsToGroupDialog";
import { AddUngroupedBulbDialog } from "../dialogs/AddUngroupedBulbDialog";
import { BulbActionButton } from "../dialogs/BulbActionButton";
import { BulbDialogHost, type BulbDialogType } from "../dialogs/BulbDialogHost";
import { GridHeader } from "../gridParts";
import { MeshScanButton } from "../mesh/MeshScanButton";
import { useZigbeeMeshScan } from "../mesh/useZigbeeMeshScan";
import { useFlashes } from "../useBulbFlash";
import type { BulbTableType } from "./bulbCells";
import { bulbColumns, bulbGroupings, bulkActionsOf } from "./bulbColumns";

const SCANNING_TABLE_ID = "DiscoveredBulbTable__id";
/**
 * One shared array, so that a missing `bulbs` prop does not give the grid new rows on each render.
 */
const NO_BULBS: Bulb[] = [];

const twoLines = (first: string, second: string) => (
  <>
    <div>{first}</div>
    <div>{second}</div>
  </>
);
const scanningText = twoLines(
  "We are scanning for devices now.",
  "Please wait for the scan to complete to view the full list of detected devices.",
);
const emptyText = twoLines(
  "Available lights will appear here.",
  "Click the button above to scan a mesh network and see all available lights.",
);

type Props = {
  bulbs?: Bulb[];
  id?: string;
  initialState?: GridState;
  isLoading?: boolean;
  autoHeight?: boolean;
  tableTitle?: string;
  addButtonTitle?: string;
  tableType?: BulbTableType;
  emptyGridLabel?: string;
  /** The group whose bulbs these are. */
  bulbGroup?: BulbGroup;
};

export function DiscoveredBulbTable({
  bulbs = NO_BULBS,
  id = SCANNING_TABLE_ID,
  initialState,
  isLoading = false,
  autoHeight = true,
  tableTitle = "Ungrouped Bulbs",
  addButtonTitle = "Add Bulbs to Group",
  tableType = "ungrouped",
  emptyGridLabel,
  bulbGroup,
}: Props) {
  const view = useCardToggle(id);
  const { isScanning } = useZigbeeMeshScan();
  const flashes = useFlashes();
  // The key joins the id and the table type, so tables that differ in either keep their dialog
  // states apart.
  const dialog = usePersistedDialogState<Bulb[]>(false, `${id}-${tableType}-dialog`);
  const [dialogType, setDialogType] = useState<BulbDialogType>("default");
  const [selection, setSelection] = useState<GridRowId[]>([]);
  // An id whose bulb has left the list drops out here: a selection of 3 and 8 with only bulb 3
  // remaining gives one bulb. The comparison is strict, so 3 does not match "3", and the selection
  // must hold the ids just as the rows carry them.
  const selectedBulbs = bulbs.filter((bulb) => selection.includes(bulb.id));
  // An id that merely contains the default one counts as well. Such a table gets the scan button,
  // and its header button needs a selection.
  const offersScan = id.includes(SCANNING_TABLE_ID);

  // The type is set together with the bulbs, so that the host does not show the former kind of
  // dialog for the new choice.
  function openDialog(type: BulbDialogType, chosen: Bulb[]) {
    setDialogType(type);
    dialog.open(chosen);
  }

  // Selecting all takes the whole `bulbs` list, not just the rows in view. Flashing leaves out
  // unreachable bulbs and toggles the others one by one. An action without a branch here is taken
  // for a dialog type, so a new bulk action needs either a branch or a dialog of that name.
  function applyBulkAction(action: string) {
    if (action === "selectAll") setSelection(bulbs.map((bulb) => bulb.id));
    else if (action === "deselectAll") setSelection([]);
    else if (action === "flashBulbs") for (const bulb of selectedBulbs.filter(isReachable)) flashes.toggle([bulb.id]);
    else openDialog(action as BulbDialogType, selectedBulbs);
  }

  // The header button works without a selection only where no scan is offered. With a `bulbGroup`
  // and nothing selected it opens the dialog that brings ungrouped bulbs into that group;
  // otherwise it opens the one that takes the selected bulbs. In the overlay for no rows, the
  // scanning text goes before a caller's own label, so an empty grid during a scan does not look
  // like a final result.
  return (
    <div>
      <GridHeader title={tableTitle} view={view}>
        {offersScan && <MeshScanButton />}
        {!view.isMobile && (
          <BulbActionButton
            idPrefix="add-bulb-to-group"
            variant="contained"
            startIcon={<Add />}
            buttonTitle={addButtonTitle}
            disabled={isScanning || (offersScan && selectedBulbs.length === 0)}
            dialogElement={(handleClose) =>
              bulbGroup && selectedBulbs.length === 0 ? (
                <AddUngroupedBulbDialog bulbGroup={bulbGroup} handleClose={handleClose} />
              ) : (
                <AddBulbsToGroupDialog selectedBulbs={selectedBulbs} handleClose={handleClose} />
              )
            }
          />
        )}
      </GridHeader>
      <ResponsiveDataGridV2
        {...{ id, initialState, autoHeight }}
        name={id}
        storageKey={id}
        label={tableTitle}
        noTitle
        noMobileMenu
        cardToggle={view}
        rows={bulbs}
        columns={bulbColumns({ tableType, isCardView: view.isCardView, flashes, openDialog })}
        isLoading={false}
        loading={isLoading}
        checkboxSelection={!view.isCardView}
        rowSelectionModel={selection}
        onRowSelectionModelChange={setSelection}
        slotProps={{
          toolbar: {
            tableID: id,
            groupByProps: { options: bulbGroupings },
            bulkActionsProps: {
              // A narrow toolbar has no "Apply" to disable.
              options: bulkActionsOf(tableType).map((option) => ({ ...option, disabled: isScanning })),
              applyButtonDisabled: isScanning,
              onClickApply: applyBulkAction,
            },
          },
          noRowsOverlay: { text: isScanning ? scanningText : (emptyGridLabel ?? emptyText) },
          loadingOverlay: { text: scanningText },
        }}
        slots={{ loadingOverlay: GridOverlayMessage }}
      />
      <BulbDialogHost dialogType={dialogType} isOpen={dialog.isOpen} onClose={dialog.close} bulbs={dialog.data} bulbGroup={bulbGroup} />
    </div>
  );
}
