/*
 * Shows a device's wireless clients in a table that can be sorted by each of its columns. The
 * table only reports the order asked for; the sorting is done here, by the record field that the
 * column names. The sorted list is kept together with the `wirelessData` it was made from, so when
 * a new array arrives it is shown in its own order until a header is used again.
 */
import Paper from "@mui/material/Paper";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { formatBytes } from "~/services/format/formatBytes";
import { Table } from "~/ui/older/table/Table";
import type { SortOrder, TableColumn } from "~/ui/older/table/tableModel";
import type { WirelessClientRecord } from "./NetworkClientLists";
import { WirelessClientSignal } from "./WirelessClientSignal";

type SortKey = "Rssi" | "Name" | "Ssid" | "Mac" | "Tx" | "Rx";

/**
 * `name` must match a key made by `toRow`, while `sortsBy` names the field of the raw record, as a
 * finished cell can be an element that cannot be compared.
 */
const columns: (TableColumn & { sortsBy: SortKey })[] = [
  {
    name: "status",
    label: "Status",
    sortsBy: "Rssi",
    tooltip:
      "Currently connected devices will display with a signal strength indicator and dBm. Offline devices will not display in this list.",
  },
  { name: "deviceName", label: "Device Name", sortsBy: "Name" },
  { name: "networkID", label: "Network ID / Channel", sortsBy: "Ssid" },
  { name: "macAddress", label: "MAC Address / Manufacturer", sortsBy: "Mac" },
  { name: "txValue", label: "TX", sortsBy: "Tx", tooltip: "Data sent from the access point to the device.", tooltipAlign: "left" },
  { name: "rxValue", label: "RX", sortsBy: "Rx", tooltip: "Data received by the access point from the device.", tooltipAlign: "left" },
];

/** "asc", which a header asks for first, puts the greatest on top: the strongest signal, the most data. */
function sortClients(clients: WirelessClientRecord[], key: SortKey, order: SortOrder) {
  // Numbers are compared as numbers, so 9 ranks below 10. Text is put in upper case, so that case
  // does not matter, and a missing value counts as empty text.
  const rank = ({ [key]: value }: WirelessClientRecord) => (typeof value === "number" ? value : (value ?? "").toUpperCase());
  // For signals of -50 and -70, the comparison gives 1 for the first; times -1 that puts -50 on
  // top under "asc".
  const direction = order === "asc" ? -1 : 1;
  // `toSorted` returns a new array, which leaves the caller's list and the one in state as they
  // were.
  return clients.toSorted((a, b) => direction * (Number(rank(a) > rank(b)) - Number(rank(a) < rank(b))));
}

/**
 * Only numbers are formatted as bytes; text is shown as it came, and a missing amount leaves the
 * cell empty.
 */
const amountText = (amount?: number | string) => (typeof amount === "number" ? formatBytes(amount) : amount);

function TwoLines({ first, second }: { first?: string; second?: string }) {
  return (
    <div>
      {first}
      <Typography variant="body2" color="textSecondary">
        {second}
      </Typography>
    </div>
  );
}

const toRow = (client: WirelessClientRecord) => ({
  status: <WirelessClientSignal signal={client.Rssi} />,
  deviceName: <strong>{client.Name}</strong>,
  networkID: <TwoLines first={client.Ssid} second={client.Int} />,
  macAddress: <TwoLines first={client.Mac} second={client.Mfg} />,
  txValue: amountText(client.Tx),
  rxValue: amountText(client.Rx),
});

export function DeviceWirelessClientList({ isLoading, wirelessData }: { isLoading: boolean; wirelessData: WirelessClientRecord[] }) {
  const [sorted, setSorted] = useState({ from: wirelessData, clients: wirelessData });
  // Compared by identity: a parent that builds a new array at each render would lose the sorting
  // each time.
  const clients = sorted.from === wirelessData ? sorted.clients : wirelessData;
  const columnConfig = columns.map(({ sortsBy, ...column }) => ({
    ...column,
    // Starts from the order now shown, and the sort is stable: sorting by name and then by network
    // keeps the names in order within each network.
    sortAction: (order: SortOrder) => setSorted({ from: wirelessData, clients: sortClients(clients, sortsBy, order) }),
  }));

  return (
    <Paper elevation={1} sx={{ maxWidth: "94vw", overflow: "hidden", bgcolor: "background.default", backgroundImage: "none" }}>
      <Typography variant="h2" sx={{ p: 4 }}>
        Wireless Client List
      </Typography>
      <Table
        columnConfig={columnConfig}
        rowData={clients.map(toRow)}
        isLoading={isLoading}
        noResultsTitle={null}
        noResultsDescription="There are no clients currently connected."
        noResultsIcon="members"
        scrollOnOverflow
      />
    </Paper>
  );
}
