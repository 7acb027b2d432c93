/*
 * Lists the phones paired with a Bluetooth plate and lets one or all of them be forgotten. The
 * hook polls the plate's settings and turns their devices into grid rows; the grid's menu and the
 * button above it both end in the hook's forget function. A failed read puts a message in place of
 * the grid.
 */
import BluetoothDisabledIcon from "@mui/icons-material/BluetoothDisabled";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { devicePolling } from "~/device-page/record/deviceQueryOptions";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isFailedRead } from "~/services/failure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { useCommand } from "~/ui/writes/useCommand";
import { storedBluetooth, useGetAurixBluetoothV1Query, usePostAurixBluetoothforgetdeviceV1Mutation } from "../bluetooth/bluetooth.slice";

/**
 * `id` repeats the MAC address, which is what the row menu and the button pass on to name a phone.
 */
type Row = { id: string; deviceName: string; macAddress: string; status: boolean };

function useAurixPairedDevices(deviceId: string) {
  // Phones are paired at the plate itself.
  const read = useGetAurixBluetoothV1Query({ deviceId }, devicePolling);
  const [forget] = usePostAurixBluetoothforgetdeviceV1Mutation();
  // Commands are told apart by MAC address, so forgetting one phone does not bar forgetting
  // another.
  const { run, underWay } = useCommand<string>();
  return {
    read,
    pairedDeviceRows: (read.currentData?.devices ?? []).map(
      ({ name, macAddress, isConnected }): Row => ({ id: macAddress, deviceName: name, macAddress, status: isConnected }),
    ),
    setDeleteAurixBluetooth(forgetMacAddress: string) {
      // Asked a second time, the plate would refuse a phone that it has just forgotten.
      if (underWay.includes(forgetMacAddress)) return;
      run({
        asked: forgetMacAddress,
        // `unwrap` makes a refused request reject; without it the mutation would resolve with an
        // error object and look like a success.
        send: () => forget({ deviceId, forgetMacAddress }).unwrap(),
        success: "Successfully deleted",
        failure: "Unable to delete. Please try again",
        thenRead: storedBluetooth(deviceId),
      });
    },
  };
}

/**
 * A function, since the menu entry needs the forget function of the current render.
 */
const columnsWith = (forget: (macAddress: string) => void): GridColumn<Row>[] => [
  { field: "deviceName", headerName: "Device Name", isTitle: true, width: 300, flex: 1 },
  { field: "macAddress", headerName: "Bluetooth Address", isKey: true, width: 200 },
  {
    field: "status",
    headerName: "Status",
    isImportant: true,
    width: 150,
    // Turns the boolean into the text that the grid works with: `true` becomes "Connected".
    valueGetter: (status) => (status ? "Connected" : "Disconnected"),
  },
  {
    field: "actions",
    headerName: "",
    type: "actions",
    align: "right",
    width: 10,
    minWidth: 50,
    getActions: ({ row }) => [{ label: "Forget Device", icon: <BluetoothDisabledIcon />, showInMenu: true, onClick: () => forget(row.id) }],
  },
];

export default function AurixPairedDevicesWidget({ deviceId }: WidgetProps) {
  const { read, pairedDeviceRows, setDeleteAurixBluetooth } = useAurixPairedDevices(deviceId);

  // Sends a separate request for each phone listed, so some can fail while others succeed. Phones
  // whose request is already under way are passed over.
  function forgetAll() {
    for (const { id } of pairedDeviceRows) setDeleteAurixBluetooth(id);
  }

  // The grid counts as loading until there is data for this device, so an empty list is not
  // mistaken for a missing answer.
  return (
    <Stack sx={{ gap: 2, py: 3 }}>
      <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between", flexWrap: "wrap", gap: 2 }}>
        <Typography variant="h4">Paired Devices</Typography>
        <Button variant="outlined" disabled={pairedDeviceRows.length === 0} onClick={forgetAll}>
          Forget All Paired Devices
        </Button>
      </Stack>
      {isFailedRead(read) ? (
        <WaitOrFailure read={read} text="The paired devices could not be read." />
      ) : (
        <ResponsiveDataGridV2
          id="AURIXPairedDevices"
          autoHeight
          loading={!read.currentData}
          rows={pairedDeviceRows}
          columns={columnsWith(setDeleteAurixBluetooth)}
        />
      )}
    </Stack>
  );
}
