import type { SxProps, Theme } from "@mui/material/styles";
import type { ReactNode, Ref } from "react";
import type { CardToggle } from "./cards/useCardToggle";
import type { DataGridProps, GridSlotProps, GridSlots } from "./DataGridProps";
import type { FilterGroup, SimpleFilterConfig } from "./filters/FilterConfig";
import type { CardsApi } from "./GridApi";

export type CardViewProps<Row> = {
  /** A press on a card beside its controls. The keyboard needs a link or an action that does the same. */
  onCardClick?(row: Row): void;
  /** Set while cards are shown, as `apiRef` is while the table is. */
  cardsRef?: Ref<CardsApi>;
  cardSx?: SxProps<Theme>;
  /** Cards show their menu button. */
  showMobileMenu?: boolean;
  showMobileSorting?: boolean;
  hideMobileSearch?: boolean;
  disableCardTitle?: boolean;
  /** Together with `checkboxSelection`. */
  showCheckboxInCard?: boolean;
  cardSelectionMode?: "multiple" | "single";
  showFilterBy?: boolean;
  simpleFilterConfig?: SimpleFilterConfig;
  filterGroups?: FilterGroup[];
  /** The newer look, in table and cards. */
  v2?: boolean;
};

export type TableViewProps<Row> = Omit<DataGridProps<Row>, "sx"> & {
  /** Names the stored columns, sort and density. */
  name?: string;
  /** Names the stored filter, widths, grouping and scroll position. */
  storageKey?: string;
  toolbar?: boolean;
  dataGridSx?: SxProps<Theme>;
  hideColumnHeader?: boolean;
  hideRowSeparators?: boolean;
  pinActionsColumn?: boolean;
  /** Without this, `slots` or `slotProps`, the CSV file is not named after the grid. */
  useSlots?: boolean;
  /** The older spelling of `disableRowSelectionOnClick`. */
  disableSelectionOnClick?: boolean;
  /** Accepted from older screens. There are no pages: every row is reached by scrolling. */
  pageSize?: number;
  /** The older spelling of `slots`, with that of `slotProps`; its toolbar takes no settings, so it knows no grouping. */
  components?: { [Slot in keyof GridSlots as Capitalize<Slot>]: GridSlots[Slot] };
  componentsProps?: Omit<GridSlotProps<Row>, "toolbar">;
};

export type ResponsiveDataGridProps<Row> = TableViewProps<Row> &
  CardViewProps<Row> & {
    title?: string;
    /** Shows the alert glyph beside the title. */
    error?: boolean;
    noTitle?: boolean;
    /** Takes the whole content away; `loading` leaves toolbar and headers. */
    isLoading?: boolean;
    /** For a screen that draws the switch itself. */
    cardToggle?: CardToggle;
    onResponsiveChange?(view: { isCardView: boolean; isMobile: boolean }): void;
    actionsLeft?: ReactNode;
    actionsRight?: ReactNode;
    /** While it is not empty, the actions row shows that work is under way. */
    rowsPerformingAction?: readonly unknown[];
    showActionsOnCardView?: boolean;
    noMobileMenu?: boolean;
    /** Leaves the scrolling to the page, unless a `height` is given. */
    noStickyHeaders?: boolean;
    sx?: SxProps<Theme>;
  };
