/*
 * Lets the user choose the wall's size, as a square preset or as two number fields, and turns the
 * choice into row and column actions for the caller. The caller owns the cells and passes their
 * grid as children.
 */
import Stack from "@mui/material/Stack";
import { type ReactNode, useState } from "react";
import { useFormContext } from "react-hook-form";
import { ConfigureCard } from "~/ui/cards/ConfigureCard";
import { FormField } from "~/ui/form/FormField";
import { TextField } from "~/ui/form/TextField";
import { type CellsAction, isWallSide, type WallCells } from "./wallCells";

const PRESETS = [2, 3, 4].map((side) => ({ value: side, label: `${side}x${side}` }));

/**
 * The conversion matters, because isWallSide tests with Number.isInteger, which refuses the text
 * "6".
 */
const sideRules = { valueAsNumber: true, required: "1-8", validate: (side: unknown) => isWallSide(side) || "1-8" };

type Props = { cells: WallCells; hasPresets: boolean; onChange(action: CellsAction): void; children: ReactNode };

/** The wall's size, over its grid. */
export function VideoWallLayoutCard({ cells, hasPresets, onChange, children }: Props) {
  const { setValue } = useFormContext();
  const rows = cells.length;
  const columns = cells[0].length;
  // Held at the size of the first render, so the fields' default values don't move while the wall
  // is resized.
  const [first] = useState({ rows, columns });

  // The reducer wants a difference: from 2 rows, 6 gives a count of 4 and 1 gives -1. An invalid
  // side sends nothing, so the grid keeps its last valid size.
  const setRows = (side: unknown) => isWallSide(side) && onChange({ type: "row", count: side - rows });
  const setColumns = (side: unknown) => isWallSide(side) && onChange({ type: "column", count: side - columns });

  function choosePreset(side: number) {
    setRows(side);
    setColumns(side);
    // With presets no height or width field is on the page, so the form's values are set by hand.
    setValue("height", side);
    setValue("width", side);
  }

  return (
    <ConfigureCard title="Configure Layout">
      <Stack direction="row" sx={{ gap: 2, maxWidth: 420, mb: 3 }}>
        {hasPresets ? (
          <TextField select label="Layout" options={PRESETS} value={rows} onChange={({ target }) => choosePreset(Number(target.value))} />
        ) : (
          <>
            <FormField type="number" name="height" label="Rows" defaultValue={first.rows} validation={sideRules} onValueChange={setRows} />
            <FormField
              type="number"
              name="width"
              label="Columns"
              defaultValue={first.columns}
              validation={sideRules}
              onValueChange={setColumns}
            />
          </>
        )}
      </Stack>
      {children}
    </ConfigureCard>
  );
}
