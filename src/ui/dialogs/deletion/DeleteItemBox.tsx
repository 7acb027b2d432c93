/*
 * Frames a list of selected items in a box of fixed height that scrolls, under a heading that
 * agrees in number with the count. The element ids derive from `dialogId`, so two boxes on one
 * page need different ones.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { pluralize } from "~/services/format/pluralize";

/**
 * `itemCount` is not checked against `children`; the caller keeps them in step.
 */
type Props = { itemName: string; itemCount: number; dialogId?: string; children?: ReactNode };

export function DeleteItemBox({ itemName, itemCount, dialogId = "dialog-id", children }: Props) {
  const items = pluralize(itemName, itemCount);
  const titleId = `${dialogId}-selectedItemsTitle`;
  // The scrolling box takes the focus so that the keyboard can scroll it, and the title gives it
  // its accessible name.
  return (
    <Stack id={`${dialogId}-selectedItems`} spacing={1} sx={{ mb: 3 }}>
      <Stack direction="row" sx={{ justifyContent: "space-between" }}>
        <Typography id={titleId} sx={{ fontWeight: 500 }}>{`Selected ${items}`}</Typography>
        {itemCount > 1 && <Typography id={`${dialogId}-selectedItemsInfo`}>{`${itemCount} ${items}`}</Typography>}
      </Stack>
      <Box
        role="group"
        aria-labelledby={titleId}
        tabIndex={0}
        sx={{ height: 135, overflow: "auto", border: 1, borderColor: "divider", borderRadius: 1 }}
      >
        {children}
      </Box>
    </Stack>
  );
}
