/*
 * Shows a router's clients in the older table, with sortable columns and a button on each row to
 * reserve or release. The outer component picks between failure, wait and table, and the stored
 * sort is read in the inner one, once there is a list to show. Pressing a heading stores a field
 * and an order in local storage; the next render sorts the clients by them and then turns them
 * into rows.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Paper from "@mui/material/Paper";
import Skeleton from "@mui/material/Skeleton";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { useLocalStorage } from "~/services/storage/useStorage";
import { FontIcon } from "~/ui/icons/FontIcon";
import { TooltipGlyph } from "~/ui/older/fields/TooltipGlyph";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { Table } from "~/ui/older/table/Table";
import type { SortOrder, TableColumn } from "~/ui/older/table/tableModel";
import { CLIENT_LIST_DESCRIPTION, ClientAddress, STATUS_DESCRIPTION } from "../clientCells";
import type { ReservableClient, RouterClients } from "../useRouterClients";
import { sortClients } from "./sortClients";

/**
 * `name` identifies the column to the table, `sortField` the client's field to sort by. They
 * differ in the last column: "reservation" sorts by `reserved`.
 */
const columns: (TableColumn & { sortField: keyof ReservableClient })[] = [
  { name: "status", label: "Status", sortField: "status", tooltip: STATUS_DESCRIPTION },
  { name: "deviceName", label: "Device Name", sortField: "deviceName" },
  { name: "manufacturer", label: "Manufacturer", sortField: "manufacturer" },
  { name: "macAddress", label: "MAC Address", sortField: "macAddress" },
  { name: "ipAddress", label: "IP Address", sortField: "ipAddress" },
  {
    name: "reservation",
    label: "Reserve",
    sortField: "reserved",
    tooltip: "Click to reserve the device's current IP. Locked icon denotes reservation.",
    tooltipAlign: "left",
  },
];

type TableProps = { clients: RouterClients; isDisconnected: boolean; storageKey: string };

/**
 * A failure comes before the wait, and the wait before the table, so a failed read is told even
 * while another is loading.
 */
export function LegacyRouterClientTable({ failure, ...props }: TableProps & { failure: ReactNode }) {
  const wait = props.clients.isLoading && (
    <>
      <LegacyProgress variant="horizontal" data-testid="isLoading" />
      <Skeleton variant="rectangular" height={640} />
    </>
  );
  return (
    <Paper elevation={1} sx={{ maxWidth: "94vw", overflow: "hidden", bgcolor: "background.default", backgroundImage: "none" }}>
      <Typography variant="h2" sx={{ p: 4 }}>
        Router Client List&nbsp;
        <sup>
          <TooltipGlyph variant="more-info" anchor="top" content={CLIENT_LIST_DESCRIPTION} />
        </sup>
        {props.isDisconnected && <FontIcon variant="popup-alert" color="danger" />}
      </Typography>
      {failure || wait || <ClientTable {...props} />}
    </Paper>
  );
}

function ClientTable({ clients: { clientList, isSaving, reservingMac, setReservation }, isDisconnected, storageKey }: TableProps) {
  const [field, storeField] = useLocalStorage<string | undefined>(`${storageKey}-clients-sortingBy`, undefined);
  const [order, storeOrder] = useLocalStorage<SortOrder | undefined>(`${storageKey}-clients-sortOrder`, undefined);
  // Needs both a stored order and a field that some column has. If either is missing, `sorted` is
  // falsy and the clients keep the order they came in.
  const sorted = order && columns.find(({ sortField }) => sortField === field);

  // `sortField` is taken out here, so the table gets the remaining column settings and a
  // `sortAction` that remembers the field.
  const columnConfig = columns.map(({ sortField, ...column }) => ({
    ...column,
    sortAction(chosenOrder: SortOrder) {
      // Stores the client's field and not the column's name: for the last column "reserved", which
      // is what the lookup above compares with.
      storeField(sortField);
      storeOrder(chosenOrder);
    },
  }));

  function toRow(client: ReservableClient) {
    // The client being reserved counts as locked before its reservation shows in the list. The
    // button's look and the lock change at once, while its text follows `reserved` and still says
    // "+ Reserve".
    const isLocked = client.reserved || client.macAddress === reservingMac;
    // While the router is unreachable, each client shows as not connected, whatever its last known
    // status.
    const isActive = client.status && !isDisconnected;
    // The MAC address is the row's key, so it must be unique. A press does nothing for a client
    // without a `sourceId`, and while one client is being saved each row's button shows as
    // loading.
    return {
      key: client.macAddress,
      status: (
        <Box
          role="img"
          aria-label={isActive ? "Connected" : "Not Connected"}
          sx={{ width: 12, height: 12, borderRadius: "50%", bgcolor: isActive ? "success.main" : "action.disabled" }}
        />
      ),
      deviceName: <Box sx={{ whiteSpace: "nowrap" }}>{client.deviceName}</Box>,
      manufacturer: <Box sx={{ whiteSpace: "nowrap" }}>{client.manufacturer}</Box>,
      macAddress: client.macAddress,
      ipAddress: <ClientAddress ipAddress={client.ipAddress} isLocked={isLocked} />,
      reservation: (
        <Button
          variant={isLocked ? "outlined" : "contained"}
          loading={isSaving}
          disabled={isDisconnected}
          sx={{ minWidth: 120 }}
          onClick={() => client.sourceId && setReservation(client)}
        >
          {client.reserved ? "- Release" : "+ Reserve"}
        </Button>
      ),
    };
  }

  // Sorting has to come before `toRow`, which turns most values into elements that can no longer
  // be compared. `sortingBy` wants the column's name, so a stored "reserved" is passed on as
  // "reservation".
  return (
    <Table
      columnConfig={columnConfig}
      rowData={(sorted ? sortClients(clientList, sorted.sortField, order) : clientList).map(toRow)}
      storageKey={storageKey}
      sortingBy={sorted?.name}
      sortOrder={order}
      noResultsTitle={null}
      noResultsDescription="There are no clients currently connected."
      noResultsIcon="members"
      scrollOnOverflow
    />
  );
}
