/*
 * Defines the columns and grouping choices for the grid of bulb groups, along with the color
 * swatch that the details page also uses. The table passes in its link ids, its view and a
 * function that builds row actions; the columns place those actions in their own column and, in
 * card view, in the title as well. Type and brightness use the same text helpers for cells and for
 * group headings, so the two read alike.
 */
import Box from "@mui/material/Box";
import { type LocationIds, locationAddress } from "~/services/session/addresses";
import type { GroupByOption } from "~/ui/grid/DataGridProps";
import type { GridAction, GridColumn } from "~/ui/grid/GridColumn";
import { linkCell } from "~/ui/grid/table/linkCell";
import { type BulbColor, type BulbGroupRow, brightnessText, colorText, typeLabel } from "../bulb";
import { CardTitle, statusColumn } from "../gridParts";

/**
 * Apart from the default, each option groups by a value first and by the group's id second, so
 * groups with equal values stay separate entries. `model` names row fields, while `modelGetter`
 * computes the path: a group with id 7 and no color text gives `["No data", 7]`.
 */
export const groupGroupings: GroupByOption<BulbGroupRow>[] = [
  { id: "default", label: "Default" },
  { id: "health", label: "Device Health", model: ["status", "id"] },
  { id: "type", label: "Type", modelGetter: ({ type, id }) => [typeLabel(type), id] },
  { id: "color", label: "Color/Temp", modelGetter: ({ color, id }) => [colorText(color) || "No data", id] },
  { id: "brightness", label: "Brightness", modelGetter: ({ brightness, id }) => [brightnessText(brightness), id] },
  { id: "status", label: "Status", model: ["status", "id"] },
];

const swatch = { display: "inline-block", flex: "none", width: 20, height: 20, borderRadius: "10px", border: "2px solid #000" };

export function ColorBox({ color }: { color?: BulbColor }) {
  // The color differs by row, so it is set through `style`; in `sx`, each new color would generate
  // another CSS class. A missing or empty `rgb` falls back to white, and the border keeps that
  // swatch visible on a white page.
  return <Box component="span" sx={swatch} style={{ backgroundColor: color?.rgb || "#FFFFFF" }} />;
}

function BulbGroupColorCell({ color }: { color?: BulbColor }) {
  return (
    <Box component="span" sx={{ display: "inline-flex", alignItems: "center", gap: 1 }}>
      <ColorBox color={color} />
      {colorText(color)}
    </Box>
  );
}

/**
 * The result depends on `isCardView` in both the status column and the name cell, so the columns
 * have to be rebuilt when the view changes.
 */
export function groupColumns(
  ids: LocationIds,
  isCardView: boolean,
  actionsOf: (group: BulbGroupRow) => GridAction[],
): GridColumn<BulbGroupRow>[] {
  // Group 7 links to "group/7/details" within the current location.
  const nameLink = linkCell<BulbGroupRow>(({ id }) => locationAddress(ids, `group/${id}/details`));
  return [
    { field: "id", headerName: "Group ID", isKey: true, hide: true, togglable: false },
    statusColumn(isCardView),
    {
      field: "name",
      headerName: "Group Name",
      flex: 1,
      minWidth: 150,
      isTitle: true,
      // A card shows its health and actions beside the name, so the link is wrapped in
      // `CardTitle`. The table has separate columns for those and needs the link alone.
      renderCell: (cell) =>
        isCardView ? (
          <CardTitle health={cell.row.status} actions={actionsOf(cell.row)}>
            {nameLink(cell)}
          </CardTitle>
        ) : (
          nameLink(cell)
        ),
    },
    { field: "type", headerName: "Type", width: 150, resizable: false, isImportant: true, valueGetter: (_, { type }) => typeLabel(type) },
    {
      field: "online_devices",
      headerName: "Online/Bulbs",
      width: 150,
      align: "center",
      // Reads both counts from the row, since the cell's own value covers only the first. 3 online
      // of 5 reads "3/5", and a group with neither count reads "0/0".
      valueFormatter: (_, { online_devices = 0, total_devices = 0 }) => `${online_devices}/${total_devices}`,
    },
    {
      field: "color",
      headerName: "Color Scene",
      width: 150,
      // Gives the cell plain text as its value in place of the color object. The swatch is added
      // only by `renderCell`, which goes back to the row for the color.
      valueGetter: (_, { color }) => colorText(color),
      renderCell: ({ row }) => <BulbGroupColorCell color={row.color} />,
    },
    {
      field: "brightness",
      headerName: "Brightness",
      width: 120,
      align: "center",
      valueFormatter: (_, row) => brightnessText(row.brightness),
    },
    { field: "message", headerName: "Status Message", width: 250, minWidth: 250, maxWidth: 250 },
    { field: "actions", headerName: "Actions", type: "actions", width: 90, getActions: ({ row }) => actionsOf(row) },
  ];
}
