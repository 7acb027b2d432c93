import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ComponentProps, ReactNode } from "react";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { HeaderCardToggle } from "~/ui/grid/cards/HeaderCardToggle";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import { DownloadCsvButton } from "~/ui/grid/export/DownloadCsvButton";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { useGrid } from "~/ui/grid/GridContext";
import { ResponsiveDataGrid } from "~/ui/grid/ResponsiveDataGrid";
import { GridToolbarColumnsButton, GridToolbarContainer } from "~/ui/grid/toolbar/GridToolbarContainer";

type ToolbarProps = { tableId?: string; hasColumnsButton?: boolean };

function Toolbar({ tableId, hasColumnsButton }: ToolbarProps) {
  const { api } = useGrid();
  return (
    <GridToolbarContainer sx={{ justifyContent: "flex-end" }}>
      <DownloadCsvButton id={`${tableId}-toolbar-export`} apiRef={{ current: api }} sx={{ display: { xs: "none", md: "inline-flex" } }} />
      {hasColumnsButton && <GridToolbarColumnsButton />}
    </GridToolbarContainer>
  );
}

const slots = { toolbar: Toolbar };

type Props<Row> = Pick<ToolbarProps, "hasColumnsButton"> & {
  id: string;
  title: string;
  read: ComponentProps<typeof WaitOrFailure>["read"];
  /** Absent until `read` has answered. */
  rows?: Row[];
  columns: GridColumn<Row>[];
  action?: ReactNode;
};

/** The heading stands outside the grid, whose toolbar the cards don't have. */
export function DisplayTable<Row extends { id: string }>({ id, title, read, rows, columns, action, hasColumnsButton }: Props<Row>) {
  const cardToggle = useCardToggle(id);
  return (
    <Stack component="section" aria-label={title} sx={{ py: 2 }}>
      <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
        <Typography variant="h2" sx={{ flex: 1 }}>
          {title}
        </Typography>
        {action}
        <HeaderCardToggle cardToggle={cardToggle} />
      </Stack>
      {rows ? (
        <ResponsiveDataGrid
          v2
          id={id}
          name={id}
          storageKey={id}
          label={title}
          noTitle
          noMobileMenu
          hideMobileSearch
          hideFooterRowCount
          autoHeight
          toolbar
          cardToggle={cardToggle}
          rows={rows}
          columns={columns}
          slots={slots}
          slotProps={{ toolbar: { tableId: id, hasColumnsButton } }}
        />
      ) : (
        <WaitOrFailure read={read} text={`The display's ${title.toLowerCase()} could not be read.`} />
      )}
    </Stack>
  );
}
