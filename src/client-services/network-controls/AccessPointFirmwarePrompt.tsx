/*
 * Lists access points that wait for new firmware, each as a link to its device page, where the
 * update is carried on. It loads and changes nothing itself: the parent passes in the devices, and
 * each row is drawn from its connection and update status.
 */
import UpdateIcon from "@mui/icons-material/SystemUpdateAlt";
import ListItemButton from "@mui/material/ListItemButton";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { Link } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { deviceAddress } from "~/services/session/addresses";
import { FontIcon } from "~/ui/icons/FontIcon";
import { Card } from "~/ui/older/Card";
import { CardHeader } from "~/ui/older/CardHeader";

/**
 * The keys are the values of firmwareUpdateStatus and have to match them exactly. NONE also serves
 * devices without a status, so those read "Update available".
 */
const firmwareTexts = { NONE: "Update available", WAITING: "Waiting...", "IN-PROGRESS": "Updating...", COMPLETE: "Updated" };

/** `accessPoints` are those with new firmware waiting. */
export function AccessPointFirmwarePrompt({ accessPoints }: { accessPoints: DeviceListItem[] }) {
  // The customer comes from the address, but each link takes the location from its device, because
  // the list can hold access points of other locations than the one being viewed.
  const { customerId } = useLocationIds();
  // The address is shown when the device is connected and has one, otherwise the row reads
  // "Disconnected". The update text has its own condition: a disconnected device with status
  // WAITING shows none, while one that is IN-PROGRESS shows "Updating..." beside "Disconnected".
  return (
    <Card background="lighter">
      <CardHeader noBorder noMargin>
        <Typography variant="h2">Update Firmware</Typography>
      </CardHeader>
      <Typography sx={{ mb: 2 }}>
        Please update all Velmora-enabled access points at this location to create wireless profiles. If any device is disconnect, please
        connect and then click the update firmware <UpdateIcon color="primary" fontSize="small" sx={{ verticalAlign: "middle" }} /> button
        below to update each device.
      </Typography>
      {accessPoints.map(({ deviceId, locationId, name, lanAddress, connected, firmwareUpdateStatus }) => (
        <ListItemButton key={deviceId} component={Link} to={deviceAddress({ customerId, locationId, deviceId }, "details")} sx={{ gap: 2 }}>
          <UpdateIcon color="primary" fontSize="large" />
          <FontIcon variant="network-wap" color="gray" size="xx-large" />
          <Stack sx={{ flexGrow: 1, minWidth: 0, overflowWrap: "anywhere" }}>
            <Typography>{name}</Typography>
            {lanAddress && connected ? (
              <Typography variant="caption">{lanAddress}</Typography>
            ) : (
              <Typography variant="caption" sx={{ color: "ink.error" }}>
                Disconnected
              </Typography>
            )}
          </Stack>
          {/* One that is updating drops off the network meanwhile. */}
          {(connected || firmwareUpdateStatus === "IN-PROGRESS") && (
            <Typography variant="body2">{firmwareTexts[firmwareUpdateStatus ?? "NONE"]}</Typography>
          )}
        </ListItemButton>
      ))}
    </Card>
  );
}
