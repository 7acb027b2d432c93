/*
 * Lays out the Categories overview as a grid of cards, each linking to one category's address. The
 * cards come from a fixed table, and the caller's hasDevices decides which of them appear, so a
 * category without devices gets no card even where a menu still lists it.
 */
import DoorbellOutlined from "@mui/icons-material/DoorbellOutlined";
import LanOutlined from "@mui/icons-material/LanOutlined";
import ManageSearch from "@mui/icons-material/ManageSearch";
import MonitorHeartOutlined from "@mui/icons-material/MonitorHeartOutlined";
import PowerOutlined from "@mui/icons-material/PowerOutlined";
import SettingsRemoteOutlined from "@mui/icons-material/SettingsRemoteOutlined";
import TvOutlined from "@mui/icons-material/TvOutlined";
import Grid from "@mui/material/Grid";
import { locationAddress } from "~/services/session/addresses";
import { SettingsCard } from "~/ui/cards/SettingsCard";
import { useLocationIds } from "../useLocationIds";
import type { DeviceCategory } from "./categoryDevices";

/**
 * The array's order is the order on screen. The ids serve as address segments, React keys and
 * arguments for hasDevices, and "as const" keeps them literal so that they fit DeviceCategory.
 * Lighting and Zigbee have no entry and so no card.
 */
const cards = [
  {
    id: "control-automation",
    Icon: SettingsRemoteOutlined,
    title: "Control & Automation",
    description: "Manage control systems, automation rules, and device behaviors.",
  },
  { id: "entertainment", Icon: TvOutlined, title: "Entertainment", description: "Configure audio, video, and media devices." },
  { id: "networking", Icon: LanOutlined, title: "Networking", description: "Set up and optimize routers, switches, and network devices." },
  { id: "power", Icon: PowerOutlined, title: "Power", description: "Monitor and manage power devices, energy usage, and backup systems." },
  {
    id: "remote-management",
    Icon: MonitorHeartOutlined,
    title: "Remote Management & Monitoring",
    description: "Access, monitor, and control devices.",
  },
  {
    id: "surveillance",
    Icon: DoorbellOutlined,
    title: "Surveillance",
    description: "Configure cameras, recording settings, and monitoring tools.",
  },
  {
    id: "discovered",
    Icon: ManageSearch,
    title: "Discovered",
    description: "View and manage newly detected devices awaiting setup or assignment.",
  },
] as const;

/**
 * Control & Automation is not a device category, so it passes the filter without asking
 * hasDevices. The element id swaps the first hyphen for an underscore: "remote-management" gives
 * overview_setting_card_remote_management. Each id has at most one hyphen, so one replacement is
 * enough.
 */
export function CategoriesOverviewCards({ hasDevices }: { hasDevices: (category: DeviceCategory) => boolean }) {
  const ids = useLocationIds();
  return (
    <Grid container spacing={4}>
      {cards
        .filter(({ id }) => id === "control-automation" || hasDevices(id))
        .map(({ id, Icon, ...texts }) => (
          <Grid key={id} id={`overview_setting_card_${id.replace("-", "_")}`} size={{ xs: 12, md: 6 }}>
            <SettingsCard {...texts} icon={<Icon color="primary" />} linkTo={locationAddress(ids, `categories/${id}`)} />
          </Grid>
        ))}
    </Grid>
  );
}
