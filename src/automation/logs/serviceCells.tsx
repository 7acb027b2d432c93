/*
 * Draws the cells of the services grid that can be edited or clicked. Each takes its row from the
 * grid and its functions from `useRowEditing`, so all cells of a row agree on whether it is being
 * saved and which setting is already settled. In the wide layout, values change through `setValue`
 * and the actions cell saves or cancels the row. In the compact layout, a menu opens the dialog
 * instead.
 */
import Check from "@mui/icons-material/Check";
import HighlightOff from "@mui/icons-material/HighlightOff";
import MoreVert from "@mui/icons-material/MoreVert";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import IconButton from "@mui/material/IconButton";
import MenuItem from "@mui/material/MenuItem";
import Popover from "@mui/material/Popover";
import Select from "@mui/material/Select";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import { useState } from "react";
import type { GridCellParams } from "~/ui/grid/GridColumn";
import { belowRight } from "~/ui/menus/belowRight";
import { type ControllerServiceRow, isSwitchable, logLevelsOf, statusOf } from "./controllerServices";
import { GetServiceLogButton } from "./GetServiceLogButton";
import { useRowEditing } from "./useServiceEditing";

/** `setValue` is there while the row is being edited. */
type Cell = GridCellParams<ControllerServiceRow> & { setValue?(value: unknown): void };

/**
 * The switch holds no state: it shows `row.status` and passes a change on through `setValue`. It
 * is disabled outside edit mode, during a save, and once its own setting was saved while the level
 * failed, so that a second attempt concerns the level alone.
 */
export function StatusCell({ row, tabIndex, setValue }: Cell) {
  const { isSettled, isSaving } = useRowEditing();
  // A status such as "none" cannot be switched, and its cell stays empty.
  if (!isSwitchable(row.status)) return null;
  return (
    <Switch
      checked={row.status === "enabled"}
      disabled={!setValue || isSettled(row.id, "status") || isSaving(row.id)}
      onChange={(_, isEnabled) => setValue?.(statusOf(isEnabled))}
      slotProps={{ input: { role: "switch", "aria-label": `Status of ${row.name}`, tabIndex } }}
    />
  );
}

export function LogLevelEditCell({ row, setValue }: Cell) {
  const { isSettled, isSaving } = useRowEditing();
  // Plain text replaces the select when there is no level to change, or when the level was saved
  // and only the status is still open.
  if (!row.logLevel || isSettled(row.id, "logLevel")) return row.logLevel;
  return (
    <Select
      fullWidth
      variant="standard"
      value={row.logLevel}
      disabled={isSaving(row.id)}
      onChange={({ target }) => setValue?.(target.value)}
      inputProps={{ "aria-label": `Log level of ${row.name}` }}
    >
      {logLevelsOf(row.name, row.logLevel).map((level) => (
        <MenuItem key={level} value={level}>
          {level}
        </MenuItem>
      ))}
    </Select>
  );
}

export function EditActionsCell({ row, isEditing, tabIndex }: Cell) {
  const { start, stop, saveRow, isSaving } = useRowEditing();
  // Comes before the look at `isEditing`, since a row stays in edit mode until its save has ended.
  // Without that order, save and cancel could be clicked again in the meantime.
  if (isSaving(row.id)) return <CircularProgress size={20} aria-label="Saving" />;
  if (!isEditing) {
    return (
      <Button variant="text" size="small" tabIndex={tabIndex} onClick={() => start(row.id)} sx={{ minWidth: 0 }}>
        edit
      </Button>
    );
  }
  // `saveRow` gets the row as it stands in the grid, with the edited values, and compares it with
  // the stored row of the same id. Cancel only ends the edit mode and sends nothing.
  return (
    <>
      <IconButton size="small" color="primary" aria-label="save" tabIndex={tabIndex} onClick={() => saveRow(row)}>
        <Check fontSize="small" />
      </IconButton>
      <IconButton size="small" aria-label="cancel" tabIndex={tabIndex} onClick={() => stop(row.id)}>
        <HighlightOff fontSize="small" />
      </IconButton>
    </>
  );
}

export function CompactActionsCell({ row, tabIndex }: Cell) {
  const { openDialog } = useRowEditing();
  // The button that was clicked is both the menu's anchor and its open state; null means closed.
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);

  // Closes the menu first, so that it doesn't stay open beneath the dialog.
  function edit() {
    setAnchor(null);
    // A copy, by which this opening can be told from an earlier one.
    openDialog({ ...row });
  }

  // The cell's `tabIndex` goes only to the button that opens the menu; those inside the menu keep
  // the normal tab order.
  return (
    <>
      <IconButton
        id="controller-service-logs-actions_more"
        aria-label="actions_more"
        size="small"
        tabIndex={tabIndex}
        onClick={({ currentTarget }) => setAnchor(currentTarget)}
      >
        <MoreVert fontSize="small" />
      </IconButton>
      <Popover
        id="controller-service-logs-actions_menu"
        open={anchor !== null}
        anchorEl={anchor}
        {...belowRight}
        onClose={() => setAnchor(null)}
      >
        <Stack sx={{ minWidth: 120, p: 1, "& > button": { minHeight: 44 } }}>
          <GetServiceLogButton row={row} />
          <Button variant="text" size="small" onClick={edit}>
            Edit
          </Button>
        </Stack>
      </Popover>
    </>
  );
}
