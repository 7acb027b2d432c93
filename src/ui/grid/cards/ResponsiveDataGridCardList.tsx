import Box from "@mui/material/Box";
import Card from "@mui/material/Card";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useCallback, useDeferredValue, useEffect, useImperativeHandle, useMemo, useRef, useState } from "react";
import type { DataGridProps } from "../DataGridProps";
import { ActiveFilterChips } from "../filters/ActiveFilterChips";
import { FilterOptionsButton } from "../filters/FilterOptionsButton";
import { getField, getValue, readRowId } from "../GridColumn";
import { GridLoadingOverlay, GridNoRowsOverlay, GridOverlayMessage } from "../GridOverlayMessage";
import { defaultModels, FILTER_CHANGE } from "../GridState";
import type { CardViewProps } from "../ResponsiveDataGridProps";
import { sortRows } from "../rows/sortRows";
import { useSelection } from "../rows/useSelection";
import { useSteadyFunction } from "../rows/useSteadyFunction";
import { StatusFilterChips } from "../status/StatusFilterChips";
import { SearchField } from "../toolbar/SearchField";
import { CardAction } from "./CardActions";
import { CardSortBy } from "./CardSortBy";
import { CardWindow, type CardWindowHandle } from "./CardWindow";
import { filterCardRows } from "./cardRows";
import { ResponsiveDataGridCard } from "./ResponsiveDataGridCard";

type Props<Row> = Omit<DataGridProps<Row>, "sx"> & CardViewProps<Row>;

export function ResponsiveDataGridCardList<Row>(props: Props<Row>) {
  const { id, rows, columns, showMobileSorting, simpleFilterConfig, filterGroups, onFilterModelChange } = props;
  const { filterModel = defaultModels.filterModel, sortModel = defaultModels.sortModel, cardSelectionMode = "multiple" } = props;
  const [search, setSearch] = useCardSearch(props);
  const appliedSearch = useDeferredValue(search);

  const shown = useMemo(() => {
    const passing = filterCardRows(rows, columns, filterModel, appliedSearch);
    return showMobileSorting ? sortRows(passing, columns, sortModel) : passing;
  }, [rows, columns, filterModel, appliedSearch, showMobileSorting, sortModel]);

  const keyColumn = columns.find(({ isKey }) => isKey);
  const getRowId = useSteadyFunction(props.getRowId ?? readRowId);
  const getKey = useCallback(
    (row: Row) => (keyColumn ? ((getField(row, keyColumn.field) ?? getValue(keyColumn, row)) as string | number) : getRowId(row)),
    [keyColumn, getRowId],
  );
  const { selected, selectRows } = useSelection(props, getKey, cardSelectionMode === "single");
  const select = useSteadyFunction((row: Row, isSelected: boolean) => selectRows([row], isSelected));
  const open = useSteadyFunction((row: Row) => props.onCardClick?.(row));

  const cardWindow = useRef<CardWindowHandle>(null);
  useImperativeHandle(props.cardsRef, () => ({
    scrollToRow(rowId, behavior = "instant") {
      const index = shown.findIndex((row) => getKey(row) === rowId);
      if (index >= 0) cardWindow.current?.scrollToIndex(index, behavior);
    },
  }));

  const withHook = columns.find(({ type }) => type === "actions")?.withHook;
  const Action = useMemo(() => withHook?.(CardAction) ?? CardAction, [withHook]);

  const lacksKey = !keyColumn && rows.length > 0;
  useEffect(() => {
    if (!lacksKey) return;
    console.error(
      'No key index found for ResponsiveDataGrid Card. Please mark a column with "isKey: true" prop and make sure that it has a unique value (without the use of valueFormatter, valueParser, renderCell etc...)',
    );
  }, [lacksKey]);

  if (!rows.length) return <NoCards {...props} />;

  const filter = { filterModel, onFilterModelChange };
  const filterConfig = props.showFilterBy &&
    (simpleFilterConfig || filterGroups) && { ...filter, simpleConfig: simpleFilterConfig, filterGroups };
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
        {!shown.length && (
          <Box role="status" sx={{ display: "grid", minHeight: 200 }}>
            <GridOverlayMessage text="No results found." />
          </Box>
        )}
        <CardWindow ref={cardWindow} count={shown.length} drawsAll={props.disableVirtualization}>
          {(index) => {
            const row = shown[index];
            const key = getKey(row);
            return (
              <ResponsiveDataGridCard
                key={keyColumn ? key : index}
                rowId={getRowId(row) ?? key}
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
                sx={props.cardSx}
              />
            );
          }}
        </CardWindow>
      </Box>
    </Stack>
  );
}

/** The text is the list's own, since a caller that holds the filter may answer late or not at all. */
function useCardSearch<Row>({ filterModel, onFilterModelChange }: Props<Row>) {
  const inModel = filterModel?.quickFilterValues?.join(" ") ?? "";
  const [text, setText] = useState(inModel);
  const [known, setKnown] = useState(inModel);
  if (known !== inModel) {
    setKnown(inModel);
    setText(inModel);
  }

  function search(typed: string) {
    setText(typed);
    onFilterModelChange?.({ items: [], ...filterModel, quickFilterValues: typed ? typed.split(" ") : [] }, FILTER_CHANGE);
  }
  return [text, search] as const;
}

function NoCards<Row>({ id, loading, slots, slotProps }: Props<Row>) {
  if (loading) {
    const Loading = slots?.loadingOverlay ?? GridLoadingOverlay;
    return <Loading {...slotProps?.loadingOverlay} />;
  }
  const NoRows = slots?.noRowsOverlay ?? (slotProps?.noRowsOverlay && GridNoRowsOverlay);
  if (NoRows) return <NoRows {...slotProps?.noRowsOverlay} />;
  return (
    <Card id={id} variant="outlined" sx={{ p: 4, textAlign: "center" }}>
      <Typography variant="body2" data-testid="no-results-card-message">
        Looks like there's nothing here.
      </Typography>
    </Card>
  );
}
