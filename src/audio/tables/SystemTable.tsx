/*
 * Draws a titled table from rows and from the reads behind them. One failed read replaces the
 * whole grid with a message, and until every read has data the grid shows as loading. The card
 * toggle is created here because the button in the heading and the grid must share its state.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { isFailedRead } from "~/services/failure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGrid } from "~/ui/grid/ResponsiveDataGrid";

/**
 * Just the part of a query result used here, so reads of different data fit in one array.
 */
type Read = { currentData?: unknown; error?: unknown; isFetching: boolean; refetch(): unknown };

type Props<Row> = { id: string; title: string; storageKey?: string; reads: Read[]; rows: Row[]; columns: GridColumn<Row>[] };

/**
 * Put before the caller's columns as the row key, so ids must be unique within a table.
 */
const idColumn = { field: "id", headerName: "", hide: true, isKey: true };

export function SystemTable<Row extends { id: number }>({ title, reads, columns, ...grid }: Props<Row>) {
  const cardToggle = useCardToggle(grid.id);
  return (
    <Box sx={{ py: 3 }}>
      <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between", mb: cardToggle.isCardView ? 1 : 0 }}>
        <Typography variant="h4" component="h2">
          {title}
        </Typography>
        {(cardToggle.isMobile || cardToggle.isCardView) && cardToggle.cardToggleButton}
      </Stack>
      {reads.some(isFailedRead) ? (
        <WaitOrFailure read={reads} text={`"${title}" could not be read.`} />
      ) : (
        <ResponsiveDataGrid
          {...grid}
          label={title}
          noTitle
          cardToggle={cardToggle}
          hideMobileSearch
          noMobileMenu={!columns.some(({ type }) => type === "actions")}
          columns={[idColumn, ...columns]}
          isLoading={reads.some(({ currentData }) => !currentData)}
        />
      )}
    </Box>
  );
}
