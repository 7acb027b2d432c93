/*
 * Supplies the header row, the health column and the card title row for grids that switch between
 * table and card view. In card view the status cell stays blank and the title row can carry the
 * health dot instead, so health is not drawn twice.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import type { CardToggle } from "~/ui/grid/cards/useCardToggle";
import type { GridAction, GridColumn } from "~/ui/grid/GridColumn";
import { RowActions } from "~/ui/grid/table/RowActions";
import type { DeviceHealth } from "~/ui/health/DeviceHealth";
import { HealthDot } from "~/ui/health/HealthDot";
import { healthOrder } from "./bulb";

// What the table of bulbs and the table of groups have in common.

export function GridHeader({ title, view, children }: { title?: string; view: CardToggle; children: ReactNode }) {
  return (
    <Stack direction="row" sx={{ flexWrap: "wrap", alignItems: "center", gap: 1, mb: 2 }}>
      {title && <Typography variant="h2">{title}</Typography>}
      <Stack direction="row" sx={{ flexWrap: "wrap", alignItems: "center", gap: 1, ml: "auto" }}>
        {children}
        {(view.isMobile || view.isCardView) && view.cardToggleButton}
      </Stack>
    </Stack>
  );
}

export function statusColumn<Row extends { status?: DeviceHealth }>(isCardView: boolean): GridColumn<Row> {
  return {
    field: "status",
    headerName: "Status",
    width: 90,
    align: "center",
    // Sorts by the rank `healthOrder` gives each value, not by the status text. Ranks 1 and 3 give
    // -2, which puts the first value ahead.
    sortComparator: (a, b) => healthOrder(a) - healthOrder(b),
    // In card view, or for a row without a status, the expression ends in a falsy value and no dot
    // is drawn.
    renderCell: ({ row }) => !isCardView && row.status && <HealthDot health={row.status} />,
  };
}

/**
 * Returns a fragment, so the caller's container lays out the parts. In a flex row, `minWidth: 0`
 * lets the middle box shrink below its content's width, so a long name does not push the actions
 * out.
 */
export function CardTitle({ health, actions, children }: { health?: DeviceHealth; actions: GridAction[]; children: ReactNode }) {
  return (
    <>
      {health && <HealthDot health={health} sx={{ flex: "none", mr: 1.5 }} />}
      <Box sx={{ flex: 1, minWidth: 0 }}>{children}</Box>
      <RowActions actions={actions} tabIndex={0} />
    </>
  );
}
