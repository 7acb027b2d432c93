/*
 * Shows a list of bulk actions and runs the chosen one when Apply is pressed. Choosing only stores
 * an id; the handler comes from the caller's `actions` and runs on the click.
 */
import Button from "@mui/material/Button";
import MenuItem from "@mui/material/MenuItem";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import { useState } from "react";

export type RoutineBulkAction = { actionId: number; displayName: string; handler(): void };

type Props = { actions: RoutineBulkAction[]; disabled?: boolean; itemsSelected: boolean };

export function BulkActionsSelect({ actions, disabled, itemsSelected }: Props) {
  const [chosenId, setChosenId] = useState<number>();
  // Looked up again at each render, so Apply calls the handler from the latest `actions`, which
  // may close over a newer selection. If the action is gone from the list, nothing is found and
  // Apply is off.
  const chosen = actions.find(({ actionId }) => actionId === chosenId);
  return (
    <Stack direction="row" sx={{ gap: 1, flex: "0 1 300px", minWidth: 0 }}>
      <TextField
        select
        label="Bulk Actions"
        value={chosenId ?? ""}
        disabled={disabled}
        slotProps={{ inputLabel: { id: "select-label" }, select: { labelId: "select-label" } }}
        onChange={({ target }) => setChosenId(Number(target.value))}
      >
        {actions.map(({ actionId, displayName }) => (
          <MenuItem key={actionId} value={actionId}>
            {displayName}
          </MenuItem>
        ))}
      </TextField>
      <Button variant="outlined" sx={{ flex: "none" }} disabled={disabled || !chosen || !itemsSelected} onClick={() => chosen?.handler()}>
        Apply
      </Button>
    </Stack>
  );
}
