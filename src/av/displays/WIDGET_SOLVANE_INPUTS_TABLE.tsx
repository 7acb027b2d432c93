/*
 * Lists a display's inputs with the names given to them and links to the page where these are
 * edited. The authorization status gates both the query and the output, and the fixed list of
 * inputs, not the answer, determines the rows and their order.
 */
import Edit from "@mui/icons-material/Edit";
import Button from "@mui/material/Button";
import { Link } from "react-router";
import type { WidgetProps } from "~/device-page/WidgetProps";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { DisplayTable } from "./DisplayTable";
import { useSolvaneAuthorizationStatus } from "./displayAuthorization";
import { DISPLAY_INPUTS } from "./displayInputs";
import { useGetSolvaneInputsV1Query } from "./displays.slice";

/**
 * The id is there to key the rows; it is hidden and can't be switched on.
 */
const columns: GridColumn<{ id: string; value: string; type: string }>[] = [
  { field: "id", headerName: "ID", isKey: true, hide: true, togglable: false },
  { field: "value", headerName: "Input Name", minWidth: 400, isImportant: true },
  { field: "type", headerName: "Type", minWidth: 200, flex: 1, isTitle: true },
];

export default function SolvaneInputsTableWidget({ deviceId, match }: WidgetProps) {
  const { data: isAuthenticated } = useSolvaneAuthorizationStatus(deviceId);
  const read = useGetSolvaneInputsV1Query({ deviceId }, { skip: !isAuthenticated });
  if (!isAuthenticated) return null;

  // `currentData` is undefined while another device's names load, so the previous device's names
  // never show under the new one. Absent names leave `rows` absent too, which makes `DisplayTable`
  // show the read's state. With { hdmi2: "Console" } the HDMI 2 row reads "Console" and the other
  // five show a dash.
  const names = read.currentData;
  const configure = (
    <Button variant="text" size="small" component={Link} to={`${match.url}/inputs-configuration`} startIcon={<Edit />}>
      Configure
    </Button>
  );
  return (
    <DisplayTable
      id="SolvaneInputsTable"
      title="Inputs"
      read={read}
      rows={names && DISPLAY_INPUTS.map((input) => ({ ...input, value: names[input.id] || "—" }))}
      columns={columns}
      action={configure}
    />
  );
}
