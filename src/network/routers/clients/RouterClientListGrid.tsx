/*
 * Shows a router's clients as a grid or as cards, with a control on each to reserve or release its
 * address. The columns depend on the view: cards fold the status icon into the name and swap the
 * button column for a menu. Both controls hand the row to `setReservation`, and `isSaving` blocks
 * them in all rows at once. A failure takes the place of the list.
 */
import CircleIcon from "@mui/icons-material/Circle";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import type { ReactNode } from "react";
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGrid } from "~/ui/grid/ResponsiveDataGrid";
import { Explanation } from "~/ui/text/Explanation";
import { CLIENT_LIST_DESCRIPTION, ClientAddress, STATUS_DESCRIPTION } from "./clientCells";
import type { ReservableClient, RouterClients } from "./useRouterClients";

const GRID_ID = "DHCPClientListWidget";
/** The room of ten clients, which is kept while they are read: few networks have less. */
const USUAL_HEIGHT = 640;

/**
 * Serves both as the status column's value and as the icon's label, so the two agree.
 */
const statusText = (isConnected: unknown) => (isConnected ? "Connected" : "Not Connected");
const actionText = ({ reserved }: ReservableClient) => (reserved ? "Release" : "Reserve");

/**
 * `SvgIcon` hides itself from assistive technology when it has no `titleAccess`;
 * `aria-hidden={false}` undoes that, so that the role and label are heard.
 */
function StatusIcon({ client }: { client: ReservableClient }) {
  return (
    <Explanation title={STATUS_DESCRIPTION}>
      <CircleIcon
        color={client.status ? "success" : "disabled"}
        sx={{ fontSize: 14 }}
        role="img"
        aria-hidden={false}
        aria-label={statusText(client.status)}
      />
    </Explanation>
  );
}

function clientColumns({ isSaving, setReservation }: RouterClients, isCardView: boolean): GridColumn<ReservableClient>[] {
  return [
    { field: "id", headerName: "ID", hide: true, togglable: false },
    {
      field: "status",
      headerName: "Status",
      hide: isCardView,
      width: 80,
      align: "center",
      resizable: false,
      valueGetter: statusText,
      // Draws from the row, since the column's value is already text.
      renderCell: ({ row }) => <StatusIcon client={row} />,
    },
    {
      field: "deviceName",
      headerName: "Device Name",
      isTitle: true,
      flex: 2,
      minWidth: 160,
      // In card view the status column is hidden, so the icon moves in beside the name.
      renderCell: ({ row }) =>
        isCardView ? (
          <Stack component="span" direction="row" sx={{ alignItems: "center", gap: 1 }}>
            <StatusIcon client={row} />
            {row.deviceName}
          </Stack>
        ) : (
          row.deviceName
        ),
    },
    { field: "manufacturer", headerName: "Manufacturer", flex: 1, minWidth: 140 },
    { field: "macAddress", headerName: "MAC Address", isKey: true, isImportant: true, flex: 1, minWidth: 170 },
    {
      field: "ipAddress",
      headerName: "IP Address",
      flex: 1,
      minWidth: 170,
      // The lock follows `reserved` alone, so it closes when the list shows the reservation and
      // not at the press.
      renderCell: ({ row }) => <ClientAddress ipAddress={row.ipAddress} isLocked={row.reserved} />,
    },
    {
      field: "reserved",
      headerName: "Reserved",
      hide: isCardView,
      isImportant: true,
      width: 140,
      align: "right",
      headerAlign: "right",
      // As text, "Not Reserved" comes before "Reserved", the same order as false before true.
      valueGetter: (isReserved) => (isReserved ? "Reserved" : "Not Reserved"),
      // `tabIndex` comes from the grid, so that its keyboard navigation decides which button Tab
      // can reach. `isSaving` is shared, so saving one client puts each row's button in its
      // loading state.
      renderCell: ({ row, tabIndex }) => (
        <Button
          size="small"
          variant={row.reserved ? "outlined" : "contained"}
          tabIndex={tabIndex}
          loading={isSaving}
          onClick={() => setReservation(row)}
        >
          {actionText(row)}
        </Button>
      ),
    },
    {
      field: "actions",
      type: "actions",
      hide: !isCardView,
      width: 100,
      // The card view's counterpart of the button, with the same text and the same call.
      getActions: ({ row }) => [{ label: actionText(row), showInMenu: true, disabled: isSaving, onClick: () => setReservation(row) }],
    },
  ];
}

type Props = { clients: RouterClients; failure: ReactNode; connectionState?: string };

export function RouterClientListGrid({ clients, failure, connectionState }: Props) {
  // Called here and not further down because two places need it: the heading holds its button, and
  // the columns depend on its view.
  const cardToggle = useCardToggle(GRID_ID);
  // `failure` is looked at first, so that a failed read does not pass for an empty list. Rows are
  // identified by MAC address, which must therefore be unique in the list.
  return (
    <ConfigurationToggle
      v2
      title="Router Client List"
      description={CLIENT_LIST_DESCRIPTION}
      connectionState={connectionState}
      action={cardToggle.cardToggleButton}
    >
      {failure || (
        <Box sx={{ minHeight: clients.isLoading ? USUAL_HEIGHT : undefined }}>
          <ResponsiveDataGrid
            id={GRID_ID}
            name={GRID_ID}
            label="Router Client List"
            noTitle
            cardToggle={cardToggle}
            rows={clients.clientList}
            columns={clientColumns(clients, cardToggle.isCardView)}
            getRowId={({ macAddress }) => macAddress}
            isLoading={clients.isLoading}
          />
        </Box>
      )}
    </ConfigurationToggle>
  );
}
