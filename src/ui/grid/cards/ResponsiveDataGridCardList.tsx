/*
 * Shows the grid's rows as a list of cards below a bar for search, sorting and filters. The rows
 * pass through useCardViewRows, and what it returns as `shown` feeds the selection, the scrolling
 * and the CardWindow, so an index means the same row in all three. Each row is identified by
 * `getKey`, which must give one stable value per row. Without rows the whole view, bar included,
 * gives way to NoCards.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import { useCallback, useEffect, useImperativeHandle, useMemo, useRef } from "react";
import type { DataGridProps } from "../DataGridProps";
import { ActiveFilterChips } from "../filters/ActiveFilterChips";
import { FilterOptionsButton } from "../filters/FilterOptionsButton";
import { getField, getValue, readRowId } from "../GridColumn";
import { defaultModels } from "../GridState";
import type { CardViewProps } from "../ResponsiveDataGridProps";
import { useSelection } from "../rows/useSelection";
import { useSteadyFunction } from "../rows/useSteadyFunction";
import { StatusFilterChips } from "../status/StatusFilterChips";
import { SearchField } from "../toolbar/SearchField";
import { CardAction } from "./CardActions";
import { CardSortBy } from "./CardSortBy";
import { CardWindow, type CardWindowHandle } from "./CardWindow";
import { NoCards, NoSearchResults } from "./NoCards";
import { ResponsiveDataGridCard } from "./ResponsiveDataGridCard";
import { useCardViewRows } from "./useCardViewRows";

type Props<Row> = Omit<DataGridProps<Row>, "sx"> & CardViewProps<Row>;

export function ResponsiveDataGridCardList<Row>(props: Props<Row>) {
  const { id, rows, columns, showMobileSorting, simpleFilterConfig, filterGroups, onFilterModelChange } = props;
  const { filterModel = defaultModels.filterModel, sortModel = defaultModels.sortModel, cardSelectionMode = "multiple" } = props;
  const { shown, search, setSearch } = useCardViewRows(props);

  // The first column marked `isKey` supplies the key when `getRowId` gives null or undefined. An
  // id of 0 is kept, because `??` does not pass over it.
  const keyColumn = columns.find(({ isKey }) => isKey);
  const getRowId = useSteadyFunction(props.getRowId ?? readRowId);
  // The table's row id comes first: both views share one selection.
  const getKey = useCallback(
    (row: Row) => getRowId(row) ?? (keyColumn && (getField(row, keyColumn.field) ?? getValue(keyColumn, row))),
    [keyColumn, getRowId],
  );
  const { selected, selectRows } = useSelection(props, shown, getKey, cardSelectionMode === "single");
  const select = useSteadyFunction((row: Row, isSelected: boolean) => selectRows([row], isSelected));
  // Looks up `onCardClick` at the time of the press. The card receives `open` only if that prop is
  // set, and so shows a pointer only where a press does something.
  const open = useSteadyFunction((row: Row) => props.onCardClick?.(row));

  const cardWindow = useRef<CardWindowHandle>(null);
  // There is no dependency list, so the handle is rebuilt after each render and searches the
  // current `shown`.
  useImperativeHandle(props.cardsRef, () => ({
    scrollToRow(rowId, behavior = "instant") {
      const index = shown.findIndex((row) => getKey(row) === rowId);
      // A row that is not in `shown` gives -1 and the call does nothing.
      if (index >= 0) cardWindow.current?.scrollToIndex(index, behavior);
    },
  }));

  // Only the first actions column is asked for a wrapper, and that one then serves all actions of
  // the card.
  const withHook = columns.find(({ type }) => type === "actions")?.withHook;
  // Must keep its identity between renders: a new component type would make React remount each
  // action and lose its state, including a dialog it has open. For the same reason `withHook`
  // itself should be a stable function.
  const Action = useMemo(() => withHook?.(CardAction) ?? CardAction, [withHook]);

  // An empty list does not count as lacking a key. The effect depends on this flag alone, so the
  // message is not repeated at each render.
  const lacksKey = !keyColumn && rows.length > 0;
  useEffect(() => {
    if (!lacksKey) return;
    console.error(
      'No key index found for ResponsiveDataGrid Card. Please mark a column with "isKey: true" prop and make sure that it has a unique value (without the use of valueFormatter, valueParser, renderCell etc...)',
    );
  }, [lacksKey]);

  // This return has to stay below the hooks, since rows may come and go and React needs the same
  // hooks in each render.
  if (!rows.length) return <NoCards id={id} loading={props.loading} slots={props.slots} slotProps={props.slotProps} />;

  const filter = { filterModel, onFilterModelChange };
  // Falsy unless `showFilterBy` is set and at least one kind of filter is configured; the button
  // and the chips then both stay away.
  const filterConfig = props.showFilterBy &&
    (simpleFilterConfig || filterGroups) && { ...filter, simpleConfig: simpleFilterConfig, filterGroups };
  // The `:empty` rule hides the bar when none of its three controls is drawn. If rows exist but
  // none is shown, the bar stays, so that the user can change the search or filter that led there.
  return (
    <Stack useFlexGap spacing={2} sx={{ minHeight: 0 }}>
      <Box sx={{ display: "flex", alignItems: "center", gap: 1, pt: 1, "&:empty": { display: "none" } }}>
        {!props.hideMobileSearch && <SearchField name="search" sx={{ flex: 1 }} text={search} onChange={setSearch} />}
        {showMobileSorting && <CardSortBy columns={columns} sortModel={sortModel} onChange={props.onSortModelChange} />}
        {filterConfig && <FilterOptionsButton {...filterConfig} buttonProps={{ size: "small", "aria-label": "Filter table data" }} />}
      </Box>
      {filterConfig && <ActiveFilterChips {...filterConfig} />}
      <StatusFilterChips {...filter} />
      <Box id={id} sx={{ overflowY: props.autoHeight ? undefined : "auto" }}>
        {!shown.length && <NoSearchResults />}
        <CardWindow ref={cardWindow} count={shown.length} drawsAll={props.disableVirtualization}>
          {(index) => {
            const row = shown[index];
            // The same key serves selection, scrolling and `data-id`. Without a key column React
            // keys the cards by position instead, so an unfolded state stays with the place and
            // not with the row when the order changes. Only an explicit false from
            // `isRowSelectable` blocks selection.
            const key = getKey(row);
            return (
              <ResponsiveDataGridCard
                key={keyColumn ? key : index}
                rowId={key}
                row={row}
                columns={columns}
                Action={Action}
                selectionMode={props.showCheckboxInCard && props.checkboxSelection ? cardSelectionMode : undefined}
                isSelected={selected.has(key)}
                isSelectable={props.isRowSelectable?.(row) !== false}
                onSelect={select}
                onOpen={props.onCardClick && open}
                showMobileMenu={props.showMobileMenu}
                disableCardTitle={props.disableCardTitle}
                v2={props.v2}
                className={props.getRowClassName?.(row)}
                sx={props.cardSx}
              />
            );
          }}
        </CardWindow>
      </Box>
    </Stack>
  );
}
