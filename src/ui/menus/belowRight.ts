import type { PopoverProps } from "@mui/material/Popover";

/** Places a menu or popover under its button, right edge to right edge. */
export const belowRight = {
  anchorOrigin: { vertical: "bottom", horizontal: "right" },
  transformOrigin: { vertical: "top", horizontal: "right" },
} satisfies Partial<PopoverProps>;
