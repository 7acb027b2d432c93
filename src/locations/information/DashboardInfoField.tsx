/*
 * Lays out one titled value with optional icons beside it, as a dt and dd pair that needs a dl
 * around it.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";

type Props = { id: string; title: string; prefixIcon?: ReactNode; suffixIcon?: ReactNode; children?: ReactNode };

/**
 * noWrap clips whatever overflows the value, so the focus outline is drawn 1px inside. minWidth 0
 * lets the field shrink below the width of a long value.
 */
export function DashboardInfoField({ id, title, prefixIcon, suffixIcon, children }: Props) {
  return (
    <Box id={id} sx={{ minWidth: 0 }}>
      <Typography component="dt" variant="overline" color="textSecondary" sx={{ lineHeight: 1.5, py: 1 }}>
        {title}
      </Typography>
      <Stack component="dd" direction="row" sx={{ m: 0, alignItems: "center", gap: 1 }}>
        {prefixIcon}
        <Typography component="div" noWrap sx={{ "& :focus-visible": { outlineOffset: -1 } }}>
          {children}
        </Typography>
        {suffixIcon}
      </Stack>
    </Box>
  );
}
