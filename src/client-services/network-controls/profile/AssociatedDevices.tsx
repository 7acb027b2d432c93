/*
 * Lets the user tick the devices that belong to a profile. The list joins the clients the network
 * reports with the profile's stored devices that are not among them, so both kinds can be kept or
 * removed. The choice goes into the surrounding form under one field name, which the placeholder
 * for an empty list registers as well.
 */
import Chip from "@mui/material/Chip";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { GroupSelect } from "~/ui/fields/group-select/GroupSelect";
import type { GroupItem } from "~/ui/fields/group-select/groupItems";
import { FontIcon } from "~/ui/icons/FontIcon";
import { Card } from "~/ui/older/Card";
import { CardHeader } from "~/ui/older/CardHeader";
import { useFormEntry } from "~/ui/older/fields/useFormEntry";
import { Placeholder } from "~/ui/page/Placeholder";
import type { WirelessClientRecord } from "~/wifi/clients/NetworkClientLists";
import type { WirelessProfileDevice } from "../wirelessProfiles";
import { absentDevices, dedupeWirelessClients, describeClientOs, shortProfileName, toProfileDevice } from "./wirelessClients";

const FIELD = "associatedDevicesSelect";

// Astride the tile's edge: beside the texts it would break the MAC address in two.
const ownerChip = { position: "absolute", top: -8, right: 12, textTransform: "none" };

/**
 * The MAC address is the value, so two entries for one device stand for the same choice. The name
 * stays empty when there is none; "Unspecified" is just for display.
 */
function toItem({ name, macAddress, manufacturer, os }: WirelessProfileDevice): GroupItem {
  const content = (
    <Stack direction="row" sx={{ alignItems: "center", gap: 2 }}>
      <FontIcon variant="network-hubfound" color="primary" size="xx-large" />
      <div>
        <Typography sx={{ fontWeight: 500 }}>{name || "Unspecified"}</Typography>
        <Typography variant="body2">{macAddress}</Typography>
        <Typography variant="body2">{describeClientOs(manufacturer, os)}</Typography>
      </div>
    </Stack>
  );
  return { value: macAddress, name: name ?? "", content };
}

type Props = { profileName?: string; profileDevices: WirelessProfileDevice[]; clients: WirelessClientRecord[] };

export function AssociatedDevices({ profileName, profileDevices, clients }: Props) {
  const connected = dedupeWirelessClients(clients).map((client): GroupItem => {
    const selected = profileDevices.some(({ macAddress }) => macAddress === client.Mac);
    const owner = client.WirelessProfileName ?? "";
    // The key adds the IP address because one device can be listed under several, and the MAC
    // address alone would repeat. A client owned by another profile is closed: editing Mia, one of
    // Theodore James's can't be ticked. A new profile has no name yet, so any owner closes the
    // client. A device already in this profile stays open, so it can be unticked.
    return {
      ...toItem(toProfileDevice(client)),
      key: `${client.Mac} ${client.Ip}`,
      selected,
      disabled: !selected && owner !== "" && owner !== profileName,
      disabledContent: <Chip size="small" label={shortProfileName(owner)} sx={ownerChip} />,
    };
  });
  // Stored devices that are not connected start ticked; left out, they would be lost from the
  // profile at the next save.
  const items = [...connected, ...absentDevices(profileDevices, clients).map((device) => ({ ...toItem(device), selected: true }))];

  // A device is required as long as clients are known. When none could be read, the profile's
  // stored devices still show, and the form can be saved without insisting on a choice.
  return (
    <Card>
      <CardHeader
        title="Associated Devices"
        description="Add devices to this profile to control when they access the wireless network. Pause them on demand or add schedules to automatically control network access."
      />
      {items.length > 0 ? (
        <GroupSelect name={FIELD} displayName="AssociatedDevices" required={clients.length > 0} hasActionBar={false} items={items} />
      ) : (
        <NoDevices />
      )}
    </Card>
  );
}

/**
 * Registers the field as required and incomplete although there is nothing to tick, so the form
 * does not count as complete without a device.
 */
function NoDevices() {
  useFormEntry(FIELD, { value: undefined, isRequired: true, isComplete: false });
  return <Placeholder icon="devices" description="No wireless devices connected" />;
}
