/*
 * Builds the state of one table and the api that reads and changes it. Props and models flow
 * through useGridLines and arrangeColumns into lines and columns, while selection, drafts, the
 * open panel and the scroll position are kept here. Api methods write through change or a state
 * setter, and events then tell subscribers. Values that a listener may ask for before the next
 * render, such as the selection, sit in refs beside the React state. The api object stays the same
 * across renders, though its methods run against the latest one.
 */
import dayjs from "dayjs";
import { useMemo, useRef, useState } from "react";
import type { DataGridHandle } from "react-data-grid";
import { arrangeColumns, moveField, orderFields } from "../columns/columnLayout";
import type { DataGridProps } from "../DataGridProps";
import type { GridApi, GridEvent } from "../GridApi";
import { type GridRowId, readRowId } from "../GridColumn";
import { type GridScrollPosition, readGridState, toGridState } from "../GridState";
import { GroupRow } from "../rows/groupRows";
import { useSelection } from "../rows/useSelection";
import { useSteadyFunction } from "../rows/useSteadyFunction";
import { useGridLines } from "./useGridLines";
import { useGridModels } from "./useGridModels";

/** The edited values of each row that is being edited. */
export type Drafts = ReadonlyMap<GridRowId, object>;

export type Table<Row> = ReturnType<typeof useTable<Row>>;

/** All that a table knows, and the api through which it is changed from inside and outside alike. */
export function useTable<Row>(props: DataGridProps<Row>) {
  // Made once by the initializer, so that subscriptions outlive the render in which they were
  // made.
  const [events] = useState(() => new EventTarget());
  const emit = (event: GridEvent) => events.dispatchEvent(new Event(event));

  const getRowId = useSteadyFunction(props.getRowId ?? readRowId);
  const { models, getModels, change } = useGridModels(props, emit);
  const layout = useGridLines(props, models, getRowId);
  const columns = useMemo(
    () => arrangeColumns(props.columns, models.orderedFields, models.pinnedColumns),
    [props.columns, models.orderedFields, models.pinnedColumns],
  );

  // Holds the newest ids between a selection change and the render that draws it.
  const latestSelection = useRef<Iterable<GridRowId>>([]);
  const { selected, setSelection, selectRows } = useSelection(
    {
      ...props,
      // Comes after the spread of props so that it replaces the caller's handler, which it then
      // calls itself. The ref is written first: whoever calls getRowSelectionModel from the
      // handler or the event gets the new ids.
      onRowSelectionModelChange(ids, details) {
        latestSelection.current = ids;
        props.onRowSelectionModelChange?.(ids, details);
        emit("rowSelectionChange");
      },
    },
    layout.leaves,
    getRowId,
    Boolean(props.disableMultipleRowSelection),
  );
  latestSelection.current = selected;

  const [drafts, setDrafts] = useState<Drafts>(new Map());
  const [panel, setPanel] = useState<{ anchor?: HTMLElement }>();
  const base = useRef<DataGridHandle>(null);
  // Kept apart from the element, which is gone by the time a leaving page asks.
  const scrollPosition = useRef<GridScrollPosition>({ top: 0, left: 0 });

  // Reads getModels() rather than models, so that two moves in one handler build on each other.
  const getOrderedFields = () => orderFields(props.columns, getModels().orderedFields);

  const api = useSteadyApi<Row>({
    subscribeEvent(event, listener) {
      // A new function for each subscription, because an EventTarget ignores a listener that it
      // already has. The same listener subscribed twice is thus called twice, and each unsubscribe
      // ends just its own subscription.
      const hear = () => listener();
      events.addEventListener(event, hear);
      return () => events.removeEventListener(event, hear);
    },
    exportState: () => toGridState({ ...getModels(), orderedFields: getOrderedFields() }),
    restoreState: (state) => change(readGridState(state)),

    getAllColumns: () => columns,
    setColumnVisibilityModel: (columnVisibilityModel) => change({ columnVisibilityModel }),
    setColumnVisibility: (field, isVisible) =>
      change({ columnVisibilityModel: { ...getModels().columnVisibilityModel, [field]: isVisible } }),
    // Other fields keep their widths; a drag to 120.6 is stored as 121.
    setColumnWidth: (field, width) => change({ dimensions: { ...getModels().dimensions, [field]: { width: Math.round(width) } } }),
    moveColumn: (field, target) => change({ orderedFields: moveField(getOrderedFields(), field, target) }),
    setPinnedColumns: (pinnedColumns) => change({ pinnedColumns }),
    showColumnsPanel: (anchor) => setPanel({ anchor }),

    setSortModel: (sortModel) => change({ sortModel }),
    setFilterModel: (filterModel) => change({ filterModel }),
    setQuickFilterValues: (quickFilterValues) => change({ filterModel: { ...getModels().filterModel, quickFilterValues } }),
    setDensity: (density) => change({ density }),
    getFilteredRows: () => [...layout.leaves],
    getRowId,
    // An empty prefix falls back to the default one, but an empty fileName is kept, since ??
    // passes over null and undefined alone.
    getCsvFileName: () =>
      props.csvOptions?.fileName ?? `${props.csvOptions?.prefix || "velmora"}_${dayjs().format("YYYY-MMM-DD_HH-mm-ss")}`,

    getRowSelectionModel: () => [...latestSelection.current],
    setRowSelectionModel: setSelection,
    selectRows,
    setRowChildrenExpansion: layout.setGroupExpanded,

    getScrollPosition: () => scrollPosition.current,
    scroll: ({ top, left }) => base.current?.element?.scrollTo({ top, left, behavior: "instant" }),
    scrollToRow(id, behavior = "instant") {
      // Group rows are skipped in the comparison but still counted in the index, which topOf needs
      // as a position among all lines.
      const index = layout.lines.findIndex((line) => !(line instanceof GroupRow) && getRowId(line) === id);
      const element = base.current?.element;
      if (index < 0 || !element) return;
      // With autoHeight the page scrolls, so the offset is taken from the table's top edge and has
      // to include the header.
      if (props.autoHeight) scrollPageTo(element, layout.headerHeight + layout.topOf(index), behavior);
      else element.scrollTo({ top: layout.topOf(index), behavior });
    },

    // Starting again on a row that is already being edited keeps its draft. Drafts are changed by
    // copying the map, since React skips a state that is the same object.
    startRowEditMode: (id) => setDrafts((before) => new Map(before).set(id, before.get(id) ?? {})),
    // A value for a row that is not being edited is dropped, so a late change can't reopen a draft
    // that was ended.
    setEditCellValue: (id, field, value) =>
      setDrafts((before) => (before.has(id) ? new Map(before).set(id, { ...before.get(id), [field]: value }) : before)),
    stopRowEditMode: (id) => setDrafts((before) => new Map([...before].filter(([edited]) => edited !== id))),
  });

  function noteScroll({ scrollTop, scrollLeft }: Element) {
    scrollPosition.current = { top: scrollTop, left: scrollLeft };
    emit("scrollPositionChange");
  }

  return { ...layout, api, models, columns, selected, drafts, base, noteScroll, panel, closePanel: () => setPanel(undefined) };
}

/** One object for the table's lifetime, whose methods run those of the last render. */
function useSteadyApi<Row>(current: GridApi<Row>) {
  const latest = useRef(current);
  latest.current = current;
  const [api] = useState(() => {
    // The names are read on the first render alone, so each render must pass an object with the
    // same methods. They are called without a this and can't rely on one.
    const names = Object.keys(current) as (keyof GridApi<Row>)[];
    const methods = names.map((name) => [name, (...args: unknown[]) => Reflect.apply(latest.current[name], undefined, args)]);
    return Object.fromEntries(methods) as GridApi<Row>;
  });
  return api;
}

/** The row is not drawn yet, so the nearest ancestor that scrolls is moved to where it will be. */
function scrollPageTo(table: HTMLElement, offset: number, behavior: ScrollBehavior) {
  const scrolls = (element: Element) =>
    element.scrollHeight > element.clientHeight && /auto|scroll/.test(getComputedStyle(element).overflowY);
  let scroller = table.parentElement;
  while (scroller && !scrolls(scroller)) scroller = scroller.parentElement;
  // Both tops are measured from the window, and their difference is how far to move from the
  // present position. With the table at 100, an offset of 500 and the scroller at 60, it scrolls
  // by 540; without a scroller the window moves by 600.
  const top = table.getBoundingClientRect().top + offset - (scroller?.getBoundingClientRect().top ?? 0);
  (scroller ?? window).scrollBy({ top, behavior });
}
