/*
 * Lays out the fields of one list entry beside a remove button, and leaves the change of the list
 * itself to the parent.
 */
import DeleteIcon from "@mui/icons-material/DeleteOutlined";
import Box from "@mui/material/Box";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import type { ReactNode } from "react";

/**
 * `index` counts from 0 and is handed back unchanged to `onRemove`.
 */
type Props = { index: number; onRemove(index: number): void; children: ReactNode };

/** One line of a list in a form. The first cannot be removed. */
export function PtzFormLine({ index, onRemove, children }: Props) {
  return (
    <Stack direction="row" role="group" aria-label={`Line ${index + 1}`} sx={{ alignItems: "flex-start", gap: 1, mb: { xs: 3, sm: 0 } }}>
      <Box sx={{ flex: 1, display: "grid", gridTemplateColumns: "repeat(auto-fit, minmax(100px, 1fr))", columnGap: 2, rowGap: 5 }}>
        {children}
      </Box>
      <IconButton aria-label="Remove" disabled={index === 0} onClick={() => onRemove(index)}>
        <DeleteIcon />
      </IconButton>
    </Stack>
  );
}
