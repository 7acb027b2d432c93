/*
 * Lists the dealer's templates as a grid or as cards, with chips for the conditions that are
 * filtering them. The filter lives in a shared hook and not in the page, so another page can set
 * it before it navigates here; the chips and the grid both change it through the same handler.
 * Until the templates are there, a waiting or failure notice takes the place of the grid, while
 * title, chips and dialog are rendered in either case.
 */
import Box from "@mui/material/Box";
import { useMemo } from "react";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { HeaderCardToggle } from "~/ui/grid/cards/HeaderCardToggle";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import { ChipRow } from "~/ui/grid/filters/ChipRow";
import type { GridAction, GridColumn } from "~/ui/grid/GridColumn";
import type { GridState } from "~/ui/grid/GridState";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { PageTitle } from "~/ui/page/PageTitle";
import { TruncatedText } from "~/ui/text/TruncatedText";
import { configOf, formatBackupDate, type ListedBackup } from "./backups";
import { TEMPLATES_TABLE_ID, useTemplatesTableFilter } from "./templatesFilter";
import { useBackupRowActions } from "./useBackupRowActions";
import { useDealerTemplates } from "./useBackupTemplates";

/**
 * Firmware starts hidden but remains a column, so a condition on it can still match, such as the
 * one set from the restore page. The filter isn't part of this state, as the grid gets it as a
 * prop.
 */
const initialState: GridState = {
  columns: { columnVisibilityModel: { id: false, firmware: false } },
  sorting: { sortModel: [{ field: "createdDate", sort: "desc" }] },
};

/**
 * The model comes first and the row's id last, so two templates of one model share a group and are
 * still told apart.
 */
const viewByOptions = [
  { id: "default", label: "Default" },
  { id: "model", label: "Model", modelGetter: (row: ListedBackup) => [configOf(row).model, row.id] },
];

/**
 * The platform is decided first, so a manufacturer stored beside "voltaro" is not shown. An empty
 * manufacturer gives the dash just as a missing one does, because `||` catches both.
 */
function manufacturerOf(row: ListedBackup) {
  const { platform, manufacturer } = configOf(row);
  return platform === "voltaro" ? "Voltaro" : manufacturer || " - ";
}

function templateColumns(actionsOf: (row: ListedBackup) => GridAction[], isCardView: boolean): GridColumn<ListedBackup>[] {
  const data = { minWidth: 50, width: 200 };
  return [
    { field: "id", headerName: "ID", isKey: true, hide: true, togglable: false },
    {
      field: "notes",
      headerName: "Template Name",
      minWidth: 240,
      flex: 1,
      isTitle: true,
      // The default keeps `length` from failing where a template has no name. The tooltip goes by
      // the number of characters and not by the width: a name of 50 gets none, one of 51 does.
      renderCell: ({ row: { notes = "" } }) => (
        <TruncatedText showTooltip={notes.length > 50} maxLines={isCardView ? 2 : 1} variant="inherit">
          {notes}
        </TruncatedText>
      ),
    },
    { ...data, field: "model", headerName: "Model", isImportant: true, valueGetter: (_, row) => configOf(row).model ?? "" },
    { ...data, field: "firmware", headerName: "Firmware", valueGetter: (_, row) => configOf(row).firmware },
    { ...data, field: "manufacturer", headerName: "Manufacturer", valueGetter: (_, row) => manufacturerOf(row) },
    { ...data, field: "createdDate", headerName: "Created Date", valueGetter: (_, row) => formatBackupDate(row.createdDate) },
    { field: "actions", type: "actions", width: 56, align: "right", getActions: ({ row }) => actionsOf(row) },
  ];
}

export function ConfigurationTemplatesPage() {
  const { templates, read } = useDealerTemplates();
  const { filterModel, handleChangeFilter } = useTemplatesTableFilter();
  const { getBackupRowActions, nameDialog } = useBackupRowActions();
  const cardToggle = useCardToggle(TEMPLATES_TABLE_ID);
  // Memoised on the two things the columns are built from, so the grid doesn't get a new array on
  // every render of the page.
  const columns = useMemo(() => templateColumns(getBackupRowActions, cardToggle.isCardView), [getBackupRowActions, cardToggle.isCardView]);

  // Conditions without a value get no chip, and a filter that was never set counts as having no
  // conditions.
  return (
    <BaseLayout page="configuration-templates">
      <Box sx={{ display: "flex", alignItems: "center", justifyContent: "space-between", gap: 1, pt: 3, pb: 2 }}>
        <PageTitle title="Configuration Templates" />
        <HeaderCardToggle cardToggle={cardToggle} />
      </Box>
      {/* Above the grid, since cards are filtered too but have no toolbar. */}
      <ChipRow
        caption="Filter By:"
        chips={(filterModel?.items ?? [])
          .filter(({ value }) => value)
          .map(({ field, value }) => ({
            label: String(value),
            // Removal goes by field: with conditions on model and firmware, deleting the model
            // chip leaves firmware. The rest of the filter, such as its logic operator, is carried
            // over.
            onDelete: () => handleChangeFilter({ ...filterModel, items: filterModel?.items.filter((item) => item.field !== field) ?? [] }),
          }))}
      />
      {templates ? (
        <ResponsiveDataGridV2
          id={TEMPLATES_TABLE_ID}
          name={TEMPLATES_TABLE_ID}
          storageKey={TEMPLATES_TABLE_ID}
          label="Configuration Templates"
          noTitle
          autoHeight
          cardToggle={cardToggle}
          rows={templates}
          columns={columns}
          initialState={initialState}
          filterModel={filterModel}
          onFilterModelChange={handleChangeFilter}
          slotProps={{ toolbar: { tableID: TEMPLATES_TABLE_ID, groupByProps: { options: viewByOptions } } }}
        />
      ) : (
        <WaitOrFailure read={read} text="The templates could not be read." />
      )}
      {nameDialog}
    </BaseLayout>
  );
}
