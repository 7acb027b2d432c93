import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import { isFailedRead } from "~/services/failure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGrid } from "~/ui/grid/ResponsiveDataGrid";

type Read = { currentData?: unknown; error?: unknown; isFetching: boolean; refetch(): unknown };

type Props<Row> = { id: string; title: string; storageKey?: string; reads: Read[]; rows: Row[]; columns: GridColumn<Row>[] };

const idColumn = { field: "id", headerName: "", hide: true, isKey: true };

export function SystemTable<Row extends { id: number }>({ title, reads, columns, ...grid }: Props<Row>) {
  return (
    <Box sx={{ py: 3 }}>
      <Typography variant="h4" component="h2">
        {title}
      </Typography>
      {reads.some(isFailedRead) ? (
        <WaitOrFailure read={reads} text={`"${title}" could not be read.`} />
      ) : (
        <ResponsiveDataGrid
          {...grid}
          label={title}
          columns={[idColumn, ...columns]}
          isLoading={reads.some(({ currentData }) => !currentData)}
        />
      )}
    </Box>
  );
}
