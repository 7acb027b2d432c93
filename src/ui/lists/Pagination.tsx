/*
 * Turns a total row count into pages and tells the parent which rows to show. The page and the
 * page size are the only state; the last page and the row range are derived on every render, and
 * an effect reports the range on mount and whenever it changes.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import { useEffectEvent, useLayoutEffect, useState } from "react";
import { Filter, FilterOption } from "../menus/Filter";
import { IconButton } from "../older/IconButton";
import { mediaQueries } from "../theme/ThemeTokens";

export const FIRST_PAGE_SIZE = 10;
const PAGE_SIZES = [FIRST_PAGE_SIZE, 25, 50, 100];

type Props = {
  totalCount: number;
  /** The numbers of the first and the last shown row, counted from 1: unlike the service's offset and limit. */
  onChange?: (offset: number, limit: number) => void;
  className?: string;
};

const barStyle = {
  display: "flex",
  alignItems: "center",
  justifyContent: "space-between",
  gap: 1,
  p: 2,
  [mediaQueries.forTabletPortraitDown]: { flexDirection: "column" },
};
const groupStyle = { display: "flex", alignItems: "center", gap: 2 };

export function Pagination({ totalCount, onChange, className }: Props) {
  const [pageSize, setPageSize] = useState(FIRST_PAGE_SIZE);
  const [page, setPage] = useState(0);
  // Pages count from 0: 42 rows at 25 a page give ceil(1.68) - 1 = 1. An empty list still has page
  // 0.
  const lastPage = Math.max(Math.ceil(totalCount / pageSize) - 1, 0);
  // The total may shrink below the current page. Setting state while rendering makes React render
  // again at once, before the effect can report a range that no longer exists.
  if (page > lastPage) setPage(lastPage);

  const firstRow = page * pageSize + 1;
  const lastRow = Math.min(firstRow + pageSize - 1, totalCount);

  // An effect event, so a new `onChange` function alone causes no report.
  const report = useEffectEvent((offset: number, limit: number) => onChange?.(offset, limit));
  useLayoutEffect(() => {
    report(firstRow, lastRow);
  }, [firstRow, lastRow]);

  function choosePageSize(size = FIRST_PAGE_SIZE) {
    setPageSize(size);
    // The same page number means other rows at another size: page index 3 is rows 31-40 at 10, but
    // 76-100 at 25.
    setPage(0);
  }

  return (
    <Box className={className} sx={barStyle}>
      <Box sx={groupStyle}>
        <Typography variant="body2">Show Rows:</Typography>
        <Filter<number> size="small" defaultSelection={String(FIRST_PAGE_SIZE)} onChange={({ filter }) => choosePageSize(filter)}>
          {PAGE_SIZES.map((size) => (
            <FilterOption key={size} label={String(size)} value={size} />
          ))}
        </Filter>
      </Box>
      <Box sx={groupStyle}>
        <IconButton
          iconVariant="arrow-left"
          size="xx-large"
          aria-label="Previous page"
          disabled={page === 0}
          onClick={() => setPage(page - 1)}
        />
        <Typography variant="body2" role="status">
          Showing {firstRow} - {lastRow} of {totalCount}
        </Typography>
        <IconButton
          iconVariant="arrow-right"
          size="xx-large"
          aria-label="Next page"
          disabled={page === lastPage}
          onClick={() => setPage(page + 1)}
        />
      </Box>
    </Box>
  );
}
