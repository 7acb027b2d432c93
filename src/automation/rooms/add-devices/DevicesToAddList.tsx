/*
 * Draws the chosen devices as rows with name, addresses and a button that asks the parent to take
 * the device out. It holds no state, so a row disappears when the parent passes a shorter list.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import List from "@mui/material/List";
import ListItem from "@mui/material/ListItem";
import Typography from "@mui/material/Typography";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";

type Props = {
  devicesToAdd: DeviceListItem[];
  /**
   * Compared by identity, so these must be the same objects as in devicesToAdd; an equal copy
   * would not be greyed out.
   */
  anyKindSelectedDevicesNotToTouch: DeviceListItem[];
  removeFromAddingList: (deviceId: string) => void;
  removeDisabled?: boolean;
};

/**
 * The start of the element ids, which continue with the row's position. After row 0 is removed,
 * the former row 1 becomes "rooms_add_devices_modal_item_name_0", while the React key stays with
 * the device.
 */
const ID = "rooms_add_devices_modal";

export function DevicesToAddList({ devicesToAdd, anyKindSelectedDevicesNotToTouch, removeFromAddingList, removeDisabled }: Props) {
  return (
    <List disablePadding aria-label="Devices to add">
      {devicesToAdd.map((device, index) => (
        <ListItem key={device.deviceId} id={`${ID}_Item_${index}`} disableGutters divider sx={{ gap: 2 }}>
          <Box
            sx={[
              { flex: 1, minWidth: 0, display: "flex", flexWrap: "wrap", columnGap: 2 },
              anyKindSelectedDevicesNotToTouch.includes(device) && { "& .MuiTypography-root": { color: "text.disabled" } },
            ]}
          >
            <Typography id={`${ID}_item_name_${index}`} noWrap sx={{ width: "100%" }}>
              {device.name}
            </Typography>
            <Typography id={`${ID}_item_lan_${index}`} variant="body2">
              {device.lanAddress}
            </Typography>
            <Typography id={`${ID}_item_mac_${index}`} variant="body2">
              {device.macAddress}
            </Typography>
          </Box>
          <Button
            id={`${ID}_delete_room_${index}`}
            variant="text"
            size="small"
            disabled={removeDisabled}
            onClick={() => removeFromAddingList(device.deviceId)}
          >
            Remove
          </Button>
        </ListItem>
      ))}
    </List>
  );
}
