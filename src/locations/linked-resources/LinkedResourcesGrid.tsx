/*
 * Lists the linked resources in a grid where a row can be edited, deleted or marked as a
 * favourite. The columns are built from one page record with the rows, the change calls, the grid
 * handle, the dialog opener and the id being saved, so cells and actions work on the same state.
 * An edit goes through the grid's row edit mode and the rules for name and address to saveEdited,
 * which sends the changed fields and leaves edit mode on success.
 */
import Close from "@mui/icons-material/Close";
import DeleteOutlined from "@mui/icons-material/DeleteOutlined";
import Done from "@mui/icons-material/Done";
import EditOutlined from "@mui/icons-material/EditOutlined";
import Star from "@mui/icons-material/Star";
import StarBorder from "@mui/icons-material/StarBorder";
import IconButton from "@mui/material/IconButton";
import Link from "@mui/material/Link";
import TextField from "@mui/material/TextField";
import { type ReactNode, useMemo, useState } from "react";
import type { DialogOperations } from "~/ui/dialogs/DialogRecord";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { useDialog } from "~/ui/dialogs/useDialog";
import { Resting } from "~/ui/form/Resting";
import { DataGrid } from "~/ui/grid/DataGrid";
import { type GridApiRef, useGridApiRef } from "~/ui/grid/GridApi";
import type { GridAction, GridColumn } from "~/ui/grid/GridColumn";
import { GridNoRowsOverlay } from "~/ui/grid/GridOverlayMessage";
import { LinkedResourceTypeMenu, ResourceType } from "./LinkedResourceTypeMenu";
import { addressRule, hasAllFavorites, isOpenable, lastModifiedText, MAX_NAME_LENGTH, nameRule } from "./linkedResource";
import type { LinkedResource } from "./linkedResources.slice";
import type { ResourceChanges } from "./useResourceChanges";

/**
 * An editable column must be named here too, or saveEdited would ignore its edits. Favourites are
 * left out because their button saves at once.
 */
const EDITED_FIELDS = ["type", "name", "url"] as const;
/**
 * This value both names the actions column and pins it to the right, so the two places must agree.
 */
const ACTIONS_FIELD = " ";

type Page = {
  resources: LinkedResource[];
  changes: ResourceChanges;
  grid: GridApiRef<LinkedResource>;
  ask: DialogOperations["open"];
  /** The edited row whose save is under way. */
  savingId?: string;
  setSavingId: (id?: string) => void;
};

type Editing = { rests(row: LinkedResource, field: ReactNode): ReactNode; finish(edited: LinkedResource): void };

function checkedText(
  headerName: string,
  rule: typeof addressRule,
  { rests, finish }: Editing,
  maxLength?: number,
): Omit<GridColumn<LinkedResource>, "field"> {
  return {
    headerName,
    flex: 1,
    minWidth: 150,
    editable: true,
    // A refused value can still be typed and shows the rule's message; it is canSave that keeps it
    // from being sent. Enter saves like the Done button.
    renderEditCell({ row, value, setValue }) {
      const isRefused = !rule.method(String(value));
      return rests(
        row,
        <TextField
          variant="standard"
          value={value}
          error={isRefused}
          helperText={isRefused && rule.message}
          onChange={({ target }) => setValue(target.value)}
          onKeyDown={({ key }) => key === "Enter" && finish(row)}
          slotProps={{ htmlInput: { "aria-label": headerName, maxLength } }}
        />,
      );
    },
  };
}

const canSave = ({ name, url }: LinkedResource, { changes }: Page) => nameRule.method(name) && addressRule.method(url) && !changes.isSaving;

/**
 * Enter gets here without the Done button and its disabled state, so the check is repeated and an
 * invalid row just stays open.
 */
async function saveEdited(edited: LinkedResource, page: Page) {
  if (!canSave(edited, page)) return;
  const { resources, changes, grid, setSavingId } = page;
  const id = edited.linkedResourceId;
  const listed = resources.find(({ linkedResourceId }) => linkedResourceId === id);
  // Only real changes are sent: renaming "Wiki" to "Docs" gives { name: "Docs" }. A row that is no
  // longer listed has nothing to compare with, so its values count as changed.
  const fields = EDITED_FIELDS.filter((field) => edited[field] !== listed?.[field]).map((field) => [field, edited[field]]);
  // Set before the request so that the row rests while it runs, and cleared afterwards whether it
  // worked or not. This relies on update resolving to a falsy value on failure instead of
  // rejecting.
  setSavingId(id);
  // With nothing changed, no request is made and the row just closes. After a failed update it
  // stays in edit mode.
  if (fields.length === 0 || (await changes.update(id, Object.fromEntries(fields)))) grid.current?.stopRowEditMode(id);
  setSavingId();
}

function editingActions(edited: LinkedResource, page: Page): GridAction[] {
  // Closing makes no update call, so the listed resource stays as it was.
  const stopEditing = () => page.grid.current?.stopRowEditMode(edited.linkedResourceId);
  return [
    { label: "Done", icon: <Done />, color: "primary", disabled: !canSave(edited, page), onClick: () => saveEdited(edited, page) },
    { label: "Close", icon: <Close />, color: "error", disabled: page.changes.isSaving, onClick: stopEditing },
  ];
}

function restingActions({ linkedResourceId: id, name, url }: LinkedResource, { changes, grid, ask }: Page): GridAction[] {
  async function remove() {
    const answer = ask({
      variant: "confirm",
      color: "warning",
      titleContent: "Delete Resource?",
      content: (
        <>
          This Linked Resource will be deleted from the list.
          <QuestionTarget lines={[name, url]} />
        </>
      ),
      closeButtonContent: "Cancel",
      confirmButtonContent: "Confirm",
    });
    if (await isConfirmed(answer)) await changes.remove(id);
  }
  return [
    { label: "Edit", icon: <EditOutlined />, onClick: () => grid.current?.startRowEditMode(id) },
    { label: "Delete", icon: <DeleteOutlined />, disabled: changes.isSaving, onClick: remove },
  ];
}

function resourceColumns(page: Page): GridColumn<LinkedResource>[] {
  function toggleFavorite({ linkedResourceId, isFavorite }: LinkedResource) {
    // The limit blocks only adding: an existing favourite can be taken off even when no more are
    // allowed.
    if (!isFavorite && hasAllFavorites(page.resources)) return;
    page.changes.update(linkedResourceId, { isFavorite: !isFavorite });
  }

  const editing: Editing = {
    rests: (row, field) => <Resting isResting={page.savingId === row.linkedResourceId}>{field}</Resting>,
    finish: (edited) => void saveEdited(edited, page),
  };

  return [
    {
      field: "type",
      headerName: "Type",
      width: 120,
      editable: true,
      sortable: false,
      renderCell: ({ row }) => <ResourceType type={row.type} />,
      renderEditCell: ({ row, setValue }) => editing.rests(row, <LinkedResourceTypeMenu type={row.type} onChange={setValue} />),
    },
    {
      field: "isFavorite",
      headerName: " ",
      width: 130,
      crowdedWidth: 54,
      sortable: false,
      align: "center",
      // The tabIndex comes from the grid, so the button follows its keyboard navigation.
      renderCell: ({ row, tabIndex }) => (
        <IconButton
          size="small"
          aria-label="Favorite"
          aria-pressed={row.isFavorite}
          tabIndex={tabIndex}
          onClick={() => toggleFavorite(row)}
        >
          {row.isFavorite ? <Star color="warning" /> : <StarBorder />}
        </IconButton>
      ),
    },
    { field: "name", ...checkedText("Resource Name", nameRule, editing, MAX_NAME_LENGTH), renderCell: ({ row }) => row.name },
    {
      field: "url",
      ...checkedText("Address", addressRule, editing),
      renderCell: ({ row: { url }, tabIndex }) =>
        isOpenable(url) ? (
          <Link href={url} target="_blank" rel="noreferrer" noWrap tabIndex={tabIndex}>
            {url}
          </Link>
        ) : (
          url
        ),
    },
    {
      field: "dateModified",
      headerName: "Last Modified",
      flex: 1,
      minWidth: 150,
      // The column's value is the time as a number, not the text shown in the cell. A missing date
      // parses to NaN.
      valueGetter: (_, row) => Date.parse(row.dateModified ?? ""),
      renderCell: ({ row }) => lastModifiedText(row),
    },
    {
      field: ACTIONS_FIELD,
      type: "actions",
      width: 90,
      getActions: ({ row, isEditing }) => (isEditing ? editingActions(row, page) : restingActions(row, page)),
    },
  ];
}

/**
 * These stay outside the component so that the grid gets the same objects on every render.
 */
const initialState = { pinnedColumns: { right: [ACTIONS_FIELD] } };
const slots = { noRowsOverlay: GridNoRowsOverlay };
const slotProps = { noRowsOverlay: { text: 'No linked resources yet. Choose "Add Resource" to keep a web address at hand.' } };
const getRowId = (resource: LinkedResource) => resource.linkedResourceId;

export function LinkedResourcesGrid({ resources, changes, isLoading }: Pick<Page, "resources" | "changes"> & { isLoading: boolean }) {
  const grid = useGridApiRef<LinkedResource>();
  const { open: ask } = useDialog();
  const [savingId, setSavingId] = useState<string>();
  // savingId must be in the list, or the cells would go on using an old value and not rest during
  // a save. setSavingId keeps its identity and can be left out.
  const columns = useMemo(
    () => resourceColumns({ resources, changes, grid, ask, savingId, setSavingId }),
    [resources, changes, grid, ask, savingId],
  );
  return (
    <DataGrid
      id="linked_resources_table"
      label="Linked Resources"
      apiRef={grid}
      rows={resources}
      columns={columns}
      getRowId={getRowId}
      loading={isLoading}
      initialState={initialState}
      slots={slots}
      slotProps={slotProps}
      autoHeight
      rowHeight="auto"
      disableColumnMenu
      disableRowSelectionOnClick
      sx={{ "& .rdg-row .rdg-cell": { display: "flex", alignItems: "center", minHeight: 52 } }}
    />
  );
}
