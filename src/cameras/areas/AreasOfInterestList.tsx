/*
 * Lists the areas that a camera can have, stored or not, as a table or as cards, with actions to
 * reset or edit them. The selection belongs to the parent: clicks go out through `onSelect` and
 * come back as `activeId`. Resetting all areas rewrites the list with the writer from `regions`,
 * while a row resets its own area with a separate mutation. Both empty the outline and leave the
 * area itself in the list.
 */
import DeleteOutlined from "@mui/icons-material/DeleteOutlined";
import EditIcon from "@mui/icons-material/Edit";
import RestartAltIcon from "@mui/icons-material/RestartAlt";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { Link } from "react-router";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGrid } from "~/ui/grid/ResponsiveDataGrid";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { useCommand } from "~/ui/writes/useCommand";
import { defaultRegionName, REGION_IDS } from "./regions";
import { type Stream, storedRegions, usePutOculinRegionofinterestV1Mutation } from "./regions.slice";
import type { Regions } from "./useRegions";

/**
 * The row carries its stream and form address because the columns are defined once, outside the
 * component, and a cell gets its data from the row.
 */
type AreaSlot = { id: number; name: string; stream: Stream; isStored: boolean; formAddress: string };

const TABLE_ID = "areas-of-interest-table";

const columns: GridColumn<AreaSlot>[] = [
  { field: "name", headerName: "Name", flex: 1, minWidth: 140, isKey: true, isTitle: true, hideable: false },
  {
    field: "rowActions",
    headerName: "Actions",
    width: 240,
    sortable: false,
    isImportant: true,
    disableExport: true,
    renderCell: ({ row, tabIndex }) => <AreaRowActions area={row} tabIndex={tabIndex} />,
  },
];

type Props = { stream: Stream; address: string; regions: Regions; activeId: number; onSelect(id: number): void };

export function AreasOfInterestList({ stream, address, regions: { list, isWriting, writer }, activeId, onSelect }: Props) {
  const cardToggle = useCardToggle(TABLE_ID);
  // Rows come from the fixed ids, so an area that the camera has not stored still gets a row,
  // under its default name and with its reset disabled. `||` rather than `??` lets an empty name
  // fall back too. Addresses count from 1: id 0 leads to a path ending in `/1`.
  const rows = REGION_IDS.map((id): AreaSlot => {
    const area = list?.find((other) => other.id === id);
    return { id, name: area?.name || defaultRegionName(id), stream, isStored: Boolean(area), formAddress: `${address}/${id + 1}` };
  });

  function resetAll() {
    const write = writer({ success: "Data updated", failure: "Unable to update data. Please try again." });
    // Built from the list as it is at the write, so names and other fields are kept and just the
    // points go. Ids that are not stored are not added.
    write({}, (fresh) => ({ regionsOfInterest: fresh.regionsOfInterest.map((area) => ({ ...area, points: [] })) }));
  }

  // A negative `activeId` selects nothing. When the grid reports an empty selection, as on
  // unticking the active card, the default in the destructuring keeps the current area, so the
  // user cannot end up with none that way. `Number` is there because grid row ids may also be
  // strings.
  return (
    <Stack spacing={2}>
      <Typography variant="h5" component="h2">
        Create your area of interest
      </Typography>
      <Typography>Areas of Interest, allows you to tailor your cameras monitoring to the areas that matter most.</Typography>
      <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between" }}>
        <Button variant="text" color="error" startIcon={<DeleteOutlined />} disabled={!list} loading={isWriting} onClick={resetAll}>
          Reset all Areas
        </Button>
        {cardToggle.cardToggleButton}
      </Stack>
      <ResponsiveDataGrid
        id={TABLE_ID}
        name={`${TABLE_ID}-${stream.deviceId}`}
        storageKey={`${TABLE_ID}-${stream.deviceId}`}
        label="Areas of Interest"
        noTitle
        noMobileMenu
        hideMobileSearch
        hideFooter
        cardToggle={cardToggle}
        rows={rows}
        columns={columns}
        isLoading={!list}
        disableMultipleRowSelection
        checkboxSelection={cardToggle.isCardView}
        showCheckboxInCard
        cardSelectionMode="single"
        rowSelectionModel={activeId < 0 ? [] : [activeId]}
        onRowSelectionModelChange={([id = activeId]) => onSelect(Number(id))}
        onRowClick={({ id }) => onSelect(id)}
        onCardClick={({ id }) => onSelect(id)}
      />
    </Stack>
  );
}

/**
 * Rendered once per row, so the mutation and busy state are the row's own, and resetting one area
 * does not show the others as loading.
 */
function AreaRowActions({ area: { id, stream, isStored, formAddress }, tabIndex }: { area: AreaSlot; tabIndex: number }) {
  const [updateArea] = usePutOculinRegionofinterestV1Mutation();
  const { run, isBusy } = useCommand();
  const showsIcons = useIsBelow("md");
  // `tabIndex` comes from the grid cell and must reach both buttons for keyboard focus to follow
  // the grid. `as const` keeps "small" and "text" as literal types, which the button's props
  // require.
  const button = { size: "small", variant: "text", tabIndex } as const;

  function reset() {
    run({
      // Passes through the list's record, as the detection form's save does, since the outline
      // being emptied is part of that list.
      send: () => storedRegions(stream).write(() => updateArea({ ...stream, regionId: id, points: [] }).unwrap()),
      success: "Area of Interest updated",
      failure: "Unable to update Area of Interest. Please try again.",
    });
  }

  return (
    <Stack direction="row" spacing={1}>
      <Button {...button} aria-label="Reset Area" disabled={!isStored} loading={isBusy} onClick={reset}>
        {showsIcons ? <RestartAltIcon /> : "Reset Area"}
      </Button>
      <Button {...button} aria-label="Edit Area" component={Link} to={formAddress}>
        {showsIcons ? <EditIcon /> : "Edit Area"}
      </Button>
    </Stack>
  );
}
