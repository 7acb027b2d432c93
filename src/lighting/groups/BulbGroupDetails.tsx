/*
 * Lays out one bulb group as three cards: its connection, its properties with a flash button, and
 * the table of its bulbs. The group arrives through props, while the mesh controller's name comes
 * from the mesh scan hook. The small components further down each deal with a gap in the data,
 * such as a group without devices or without an id.
 */
import LightbulbOutlined from "@mui/icons-material/LightbulbOutlined";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import { DetailCard } from "~/device-page/cards/DetailCard";
import { DetailItem } from "~/device-page/cards/DetailItem";
import { useLocationIds } from "~/locations/useLocationIds";
import { ConnectionState } from "~/services/devices/ConnectionState";
import { encodeSegment } from "~/services/requests";
import { locationAddress } from "~/services/session/addresses";
import { SideScrollBox } from "~/ui/cards/SideScrollBox";
import { getDeviceStatusCell } from "~/ui/grid/status/statusCells";
import { TextLink } from "~/ui/text/TextLink";
import { type BulbColor, type BulbGroup, type BulbRoom, brightnessText, colorText } from "../bulb";
import { DiscoveredBulbTable } from "../bulbs/DiscoveredBulbTable";
import { useZigbeeMeshScan } from "../mesh/useZigbeeMeshScan";
import { useBulbFlash } from "../useBulbFlash";
import { ColorBox } from "./groupColumns";

const valueRow = { display: "flex", flexWrap: "wrap", columnGap: 8, rowGap: 2 };

export function BulbGroupDetails({ group, isLoading }: { group: BulbGroup; isLoading: boolean }) {
  // Only the first network is shown as the controller. With an empty list, `?.` passes undefined
  // as the value instead of throwing.
  const { meshNetworks } = useZigbeeMeshScan();
  // Spread into all three cards so that they show loading together. The connection state is a
  // constant and says nothing about the bulbs; `ConnectionCard` reports that. `as const` keeps
  // "small" a literal type, where a plain object would widen it to string.
  const card = { v2: true, size: "small", connectionState: ConnectionState.Connected, loading: isLoading } as const;
  // The flash button depends on `online_devices`, wrapped in `Boolean()` because React prints a
  // bare 0 as text but draws nothing for false.
  return (
    <Stack spacing={2}>
      <ConfigurationToggle {...card} title="Group Details">
        <Box sx={valueRow}>
          <DetailItem title="Control Method" value="Zigbee" />
          <DetailItem title="Mesh Controller" value={meshNetworks[0]?.name} />
        </Box>
        <SideScrollBox>
          <ConnectionCard group={group} />
        </SideScrollBox>
      </ConfigurationToggle>
      <ConfigurationToggle
        {...card}
        title="Group Properties"
        sx={{ maxWidth: 756 }}
        action={Boolean(group.online_devices) && <BulbGroupFlashButton id={group.id} />}
      >
        <Box sx={valueRow}>
          <DetailItem title="Color/Temperature" value={group.color ? <ColorValue color={group.color} /> : "No data"} />
          <DetailItem title="Brightness" value={brightnessText(group.brightness)} />
          <DetailItem title="Room" value={group.room?.name ? <RoomLink room={group.room} /> : "N/A"} />
        </Box>
      </ConfigurationToggle>
      <ConfigurationToggle {...card}>
        <DiscoveredBulbTable
          id="bulb-group-details-bulbs-grid"
          tableTitle="Bulbs"
          addButtonTitle="Add Bulb"
          tableType="bulbGroupDetailsBulbsList"
          emptyGridLabel="No bulbs are currently assigned to this group."
          bulbs={group.bulbs}
          bulbGroup={group}
        />
      </ConfigurationToggle>
    </Stack>
  );
}

/** An empty group is neither online nor offline. */
function ConnectionCard({ group }: { group: BulbGroup }) {
  // Covers a count of 0 as well as a missing one, so the division into online and offline below
  // applies only to groups that have devices.
  if (!group.total_devices) return null;
  // One online device is enough: 1 of 5 gives the online status, 0 of 5 the offline one. The
  // destructuring takes the second and fourth entries of the status cell, its label and its icon,
  // and skips the others by position.
  const [, label, , icon] = getDeviceStatusCell({ status: group.online_devices ? "DEVICE_STATUS_ONLINE" : "DEVICE_STATUS_OFFLINE" });
  return <DetailCard title="Connection" value={label} iconComponent={icon} />;
}

function ColorValue({ color }: { color: BulbColor }) {
  // Only the first preset is named, and a color with no presets shows its plain text. The swatch
  // beside it gets the whole color either way.
  const preset = color.presets?.[0];
  return (
    <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
      {preset ? `${colorText(color)} (${preset.name} presets)` : colorText(color)}
      <ColorBox color={color} />
    </Stack>
  );
}

function RoomLink({ room }: { room: BulbRoom }) {
  // The hook call sits inside the JSX but still runs once on each render, so the order of hooks
  // holds. If `encodeSegment` gives null or undefined, the path ends after "room-management/" and
  // does not contain the word "undefined".
  return (
    <TextLink to={locationAddress(useLocationIds(), `room-management/${encodeSegment(room.velmoraRoomId) ?? ""}`)}>{room.name}</TextLink>
  );
}

function BulbGroupFlashButton({ id }: { id?: number }) {
  // Called before the id check because React needs the same hooks in the same order on each
  // render. Without an id it gets an empty list, and the component then draws nothing.
  const { color, onFlash, isFlashing } = useBulbFlash(id ? [id] : []);
  if (!id) return null;
  return (
    <Button
      size="small"
      variant="outlined"
      aria-pressed={isFlashing}
      startIcon={<LightbulbOutlined color={color} sx={{ width: 20, height: 20 }} />}
      onClick={onFlash}
    >
      Flash
    </Button>
  );
}
