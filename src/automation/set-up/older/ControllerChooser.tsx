/*
 * Shows the given controllers in a grid with one radio button per row, and a room field beneath
 * it. The chosen device and room are held by the parent: they come in as props, and changes go
 * back through the two setters. The OS versions are asked for separately and joined to the rows by
 * device id, so the grid can be shown before they arrive.
 */
import Radio from "@mui/material/Radio";
import Stack from "@mui/material/Stack";
import { skipToken } from "@reduxjs/toolkit/query";
import { useMemo } from "react";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { compareNaturally } from "~/services/format/compareNaturally";
import type { Room } from "~/services/slices/rooms.slice";
import { DataGrid } from "~/ui/grid/DataGrid";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { useGetDriversOsversionsV1Query } from "../../account/useControllerAccountInfo";
import { ControllerRoomField } from "../setUpParts";

type Controller = DeviceListItem & { osVersion?: string };

const flexible = { flex: 1, minWidth: 150 };
const detailColumns: GridColumn<Controller>[] = [
  { ...flexible, field: "name", headerName: "Device Name" },
  { ...flexible, field: "model", headerName: "Model" },
  { ...flexible, field: "lanAddress", headerName: "IP Address", sortComparator: compareNaturally },
  { ...flexible, field: "macAddress", headerName: "MAC Address" },
  { ...flexible, field: "osVersion", headerName: "OS Version" },
];

type Props = {
  controllers: Controller[];
  selectedDevice: string;
  setSelectedDevice: (deviceId: string) => void;
  disableAction?: boolean;
  selectedRoom?: Room;
  setSelectedRoom: (room?: Room) => void;
};

export function ControllerChooser({ controllers, selectedDevice, setSelectedDevice, disableAction, selectedRoom, setSelectedRoom }: Props) {
  const asked = controllers.map(({ deviceId }) => ({ deviceId }));
  // An empty list sends no request. While the answer for a changed list is pending, currentData is
  // undefined, so no version of the earlier list is used.
  const versions = useGetDriversOsversionsV1Query(asked.length ? asked : skipToken).currentData?.driversOSVersions;

  const columns = useMemo(() => {
    const radioColumn: GridColumn<Controller> = {
      field: "bypass_group_id",
      headerName: " ",
      width: 40,
      sortable: false,
      align: "center",
      // With disableAction set, no radio is checked and a change is ignored, whatever
      // selectedDevice holds. The grid's tabIndex is handed to the input, which is what takes the
      // keyboard focus.
      renderCell: ({ row: { deviceId, name }, tabIndex }) => (
        <Radio
          name="radio-buttons"
          value={deviceId}
          checked={!disableAction && deviceId === selectedDevice}
          onChange={() => !disableAction && setSelectedDevice(deviceId)}
          slotProps={{ input: { "aria-label": name, tabIndex } }}
          sx={{ p: 0 }}
        />
      ),
    };
    return [radioColumn, ...detailColumns];
  }, [disableAction, selectedDevice, setSelectedDevice]);
  // This return stands after the hooks because React needs the same hooks to run in every render.
  if (controllers.length === 0) return null;

  // The device is spread after the looked-up version, so an osVersion of its own wins. An answer
  // of "3.4.1-res" is shown as "3.4.1".
  const rows = controllers.map((device) => ({
    osVersion: versions?.find(({ deviceId }) => deviceId === device.deviceId)?.osVersion?.replace("-res", ""),
    ...device,
    id: device.deviceId,
  }));
  return (
    // On narrow screens the page's footer lies over the end of the page.
    <Stack sx={{ gap: 6, pb: { xs: 24, md: 0 } }}>
      <DataGrid
        label="Controllers"
        rows={rows}
        columns={columns}
        autoHeight
        hideFooter
        disableColumnMenu
        disableRowSelectionOnClick
        sx={{ border: 1, borderColor: "divider" }}
      />
      <ControllerRoomField roomId={selectedRoom?.id} onChange={setSelectedRoom} />
    </Stack>
  );
}
