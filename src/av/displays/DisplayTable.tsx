/*
 * Frames a titled grid section for a display's data and covers the time before that data is there.
 * The caller passes both the read and the rows made from it: without rows the section shows the
 * read's progress or failure, with rows it shows a grid that can switch to cards. The heading and
 * the action sit either in the grid's toolbar or in a row above it, depending on screen width and
 * card view. The single `id` names the grid, its storage and its card toggle.
 */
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
import { useIsBelow } from "~/ui/theme/useIsBelow";

type ToolbarProps = { tableId?: string; heading?: ReactNode; action?: ReactNode; hasColumnsButton?: boolean };

/**
 * The grid renders this through `slots`, so nothing can be passed to it directly: the grid's api
 * comes from context and the rest through `slotProps.toolbar`. The export button's id derives from
 * the table's, as in "solvaneOutputTable-toolbar-export".
 */
function Toolbar({ tableId, heading, action, hasColumnsButton }: ToolbarProps) {
  const { api } = useGrid();
  return (
    <GridToolbarContainer sx={{ alignItems: "center", justifyContent: "flex-end" }}>
      {heading}
      <DownloadCsvButton id={`${tableId}-toolbar-export`} apiRef={{ current: api }} sx={{ display: { xs: "none", md: "inline-flex" } }} />
      {action}
      {hasColumnsButton && <GridToolbarColumnsButton />}
    </GridToolbarContainer>
  );
}

/**
 * Held outside the component so that the grid gets the same object at each render.
 */
const slots = { toolbar: Toolbar };

type Props<Row> = Pick<ToolbarProps, "hasColumnsButton"> & {
  id: string;
  title: string;
  /**
   * Used only while `rows` is absent, to tell waiting from failure.
   */
  read: ComponentProps<typeof WaitOrFailure>["read"];
  /** Absent until `read` has answered. */
  rows?: Row[];
  columns: GridColumn<Row>[];
  action?: ReactNode;
};

/**
 * An empty array counts as answered, since it is truthy: the grid then appears without rows. Only
 * absent rows bring up the wait or failure text.
 */
export function DisplayTable<Row extends { id: string }>({ id, title, read, rows, columns, action, hasColumnsButton }: Props<Row>) {
  const cardToggle = useCardToggle(id);
  const isNarrow = useIsBelow("md");
  // Cards have no toolbar, and a narrow table needs the way back to them beside its heading.
  const isHeadingInToolbar = Boolean(rows) && !isNarrow && !cardToggle.isCardView;
  // Built once and placed in one of two spots, so the title looks the same in the toolbar and
  // above the grid.
  const heading = (
    <Typography variant="h2" sx={{ flex: 1 }}>
      {title}
    </Typography>
  );

  // The row above the grid and the toolbar's heading exclude each other through
  // `isHeadingInToolbar`, so the title and the action appear no more than once. Below "md" the
  // action is left out altogether.
  return (
    <Stack component="section" aria-label={title} sx={{ py: 2 }}>
      {!isHeadingInToolbar && (
        <Stack direction="row" sx={{ alignItems: "center", gap: 1, mb: 1 }}>
          {heading}
          {!isNarrow && action}
          <HeaderCardToggle cardToggle={cardToggle} />
        </Stack>
      )}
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
          slotProps={{ toolbar: { tableId: id, hasColumnsButton, ...(isHeadingInToolbar && { heading, action }) } }}
        />
      ) : (
        <WaitOrFailure read={read} text={`The display's ${title.toLowerCase()} could not be read.`} />
      )}
    </Stack>
  );
}
