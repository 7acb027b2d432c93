/*
 * Shows backups and templates in a grid in which one row can be chosen. The parent owns the
 * choice: the table is given the chosen id and reports a new one through the callback, whether it
 * came from the radio, a click on a row or card, or the grid's own selection. Whether a row is a
 * template is a hidden column that the filter works on. The row actions and their dialog come from
 * one hook, so the dialog is rendered beside the grid.
 */
import Radio from "@mui/material/Radio";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useMemo } from "react";
import { useSiteZone } from "~/locations/useSiteZone";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import type { SimpleFilterConfig } from "~/ui/grid/filters/FilterConfig";
import type { GridColumn } from "~/ui/grid/GridColumn";
import type { GridState } from "~/ui/grid/GridState";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { configOf, formatBackupDate, isTemplate, type ListedBackup } from "./backups";
import { useBackupRowActions } from "./useBackupRowActions";

/**
 * Used both as cell values and as filter values. If the two differed, an `equals` condition would
 * match no row.
 */
const TemplateFilterValue = { templates: "Yes", backups: "No" };

const templateFilter: SimpleFilterConfig = {
  field: "template",
  options: [
    { label: "Backups", value: TemplateFilterValue.backups },
    { label: "Templates", value: TemplateFilterValue.templates },
  ],
};

const text = { minWidth: 130, flex: 1 };

const dataColumns = (siteZone?: string): GridColumn<ListedBackup>[] => [
  { ...text, field: "notes", headerName: "Backup Name", flex: 2, isTitle: true },
  {
    ...text,
    field: "template",
    headerName: "Template",
    valueGetter: (_, row) => TemplateFilterValue[isTemplate(row) ? "templates" : "backups"],
  },
  { ...text, field: "macAddress", headerName: "MAC Address", minWidth: 155, valueGetter: (_, row) => configOf(row).macAddress ?? "" },
  { ...text, field: "model", headerName: "Model", sortable: false, valueGetter: (_, row) => configOf(row).model ?? "" },
  { ...text, field: "firmware", headerName: "Firmware Version", valueGetter: (_, row) => configOf(row).firmware ?? "" },
  {
    field: "createdDate",
    headerName: "Created Date",
    width: 200,
    isImportant: true,
    // The cell's value is the formatted text, and so is what the default sort has to work with. A
    // text like "2026-03-01 07:00:00" starts with the largest unit, so sorting it as text also
    // sorts it by time.
    valueGetter: (_, row) => formatBackupDate(row.createdDate, siteZone),
  },
];

type Props = {
  backups: ListedBackup[];
  tableId?: string;
  height: number;
  /** Holds until the user has chosen a filter in this browser tab. */
  defaultFilter?: keyof typeof TemplateFilterValue;
  /**
   * The type admits only `false`, so a caller can hide further columns but can't bring back one
   * that is hidden by default.
   */
  hiddenColumns?: Record<string, false>;
  hasActionsCell?: boolean;
  selectedId?: string;
  /**
   * Called without an id when the grid's selection becomes empty, so the parent has to treat
   * undefined as no choice.
   */
  onSelectionChange(backupId?: string): void;
};

/** Chooses one backup or template. */
export function BackupRestoreTable({ tableId = "backupRestoreTable", selectedId, onSelectionChange, hasActionsCell, ...props }: Props) {
  const toggle = useCardToggle(tableId);
  // Cards depend on `isMobile` alone. The value replaces the toggle's own `isCardView` below, so
  // that columns, frame and grid agree on the view.
  const isCardView = toggle.isMobile;
  const { getBackupRowActions, nameDialog } = useBackupRowActions();
  const siteZone = useSiteZone();

  // The radio's cell closes over `selectedId`, so it has to be a dependency: without it the mark
  // would stay on the row that was chosen before. The same goes for `siteZone`, which may arrive
  // after the first render and changes the dates.
  const columns = useMemo(() => {
    const choice: GridColumn<ListedBackup> = {
      field: "choice",
      width: 60,
      sortable: false,
      togglable: false,
      filterable: false,
      disableColumnMenu: true,
      headerName: "",
      hide: isCardView,
      // The grid passes the `tabIndex`, so the radio takes part in its keyboard navigation and
      // isn't a tab stop of its own in each row.
      renderCell: ({ row, tabIndex }) => (
        <Radio
          size="small"
          name="select-backup"
          checked={row.id === selectedId}
          slotProps={{ input: { "aria-label": "Select Backup", tabIndex } }}
          onChange={() => onSelectionChange(row.id)}
        />
      ),
    };
    const actions: GridColumn<ListedBackup> = {
      field: "actions",
      type: "actions",
      width: 56,
      getActions: ({ row }) => getBackupRowActions(row),
    };
    return [
      { field: "id", headerName: "ID", isKey: true, hide: true, togglable: false },
      choice,
      ...dataColumns(siteZone),
      ...(hasActionsCell ? [actions] : []),
    ];
  }, [isCardView, selectedId, onSelectionChange, hasActionsCell, getBackupRowActions, siteZone]);

  // With "templates" the single condition is `template` equals "Yes". Without a default the list
  // is empty and no row is hidden.
  const items = props.defaultFilter
    ? [{ id: 1, field: "template", operator: "equals", value: TemplateFilterValue[props.defaultFilter] }]
    : [];
  // `template` is hidden but remains a column, since a condition needs its field to exist.
  const initialState: GridState = {
    columns: { columnVisibilityModel: { template: false, ...props.hiddenColumns } },
    sorting: { sortModel: [{ field: "createdDate", sort: "desc" }] },
    filter: { filterModel: { items } },
  };
  // The selection given to the grid is derived from `selectedId`: "first" gives one entry,
  // undefined gives none. Its change handler reads only the first id, so an emptied selection
  // reports undefined. That is how a filter that hides the chosen row also takes back the choice.
  return (
    <Stack sx={isCardView ? { minHeight: 0, gap: 1 } : { p: 2, border: 1, borderColor: "divider", borderRadius: 1 }}>
      <Typography variant="h5" component="h2">
        Restore
      </Typography>
      <ResponsiveDataGridV2
        id={tableId}
        name={tableId}
        storageKey={tableId}
        label="Backups and templates"
        noTitle
        noMobileMenu={!hasActionsCell}
        height={isCardView ? undefined : props.height}
        // The grid's own minimum for an empty table would reach out of this frame.
        dataGridSx={{ "& .grid-overlay": { minHeight: 0 } }}
        cardToggle={{ ...toggle, isCardView }}
        rows={props.backups}
        columns={columns}
        initialState={initialState}
        // The table has a column of its own for the choice.
        checkboxSelection={isCardView}
        rowSelectionModel={selectedId ? [selectedId] : []}
        onRowSelectionModelChange={([id]) => onSelectionChange(id as string | undefined)}
        showCheckboxInCard
        cardSelectionMode="single"
        showFilterBy
        simpleFilterConfig={templateFilter}
        slotProps={{ toolbar: { tableID: tableId, filterConfig: templateFilter, showDensitySelector: false, showExportButton: false } }}
        onRowClick={({ id }) => onSelectionChange(id)}
        onCardClick={({ id }) => onSelectionChange(id)}
      />
      {nameDialog}
    </Stack>
  );
}
