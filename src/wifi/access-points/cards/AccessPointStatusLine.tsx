/*
 * Reduces the state of an access point to at most one message, shown with a matching icon. A
 * function without React picks the message and the component draws it, rendering nothing when
 * there is none. Errors are looked for before warnings, and the first condition that holds wins.
 */
import CancelIcon from "@mui/icons-material/Cancel";
import HelpIcon from "@mui/icons-material/HelpOutlined";
import WarningIcon from "@mui/icons-material/Warning";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import dayjs from "dayjs";
import { isOnline } from "~/services/devices/ConnectionState";
import { getEnvironmentValue } from "~/services/environment";
import { formatTimeSince } from "~/services/format/formatTimeSince";
import { ExternalLink } from "~/ui/text/ExternalLink";
import { type AccessPointItem, isOrb, lacksAfc } from "../AccessPointItem";

// An earlier time is the service's way to say "never".
const FIRST_REAL_TIME = "2019-01-01";

/**
 * `hasAfcHelp` asks for a help link beside the text.
 */
type Status = { text: string; severity: "error" | "warning"; hasAfcHelp?: boolean };

/**
 * The order of the tests is the ranking. A connected device of an unsupported model that also has
 * an update says "Model not supported", and the update stays unmentioned. Orb devices skip the
 * tests for the model and the import, but not the one for firmware.
 */
export function accessPointStatus(item: AccessPointItem): Status | undefined {
  const { connected, lastSeenTime } = item;
  // Both signs must agree before a device counts as disconnected. One that is online but not
  // `connected` goes on to the warnings.
  if (!connected && !isOnline(item.connectionState)) {
    // A last seen time in 1970 lies before the limit, so the text is a plain "Disconnected"
    // without a duration. A missing time has the same effect.
    const wasSeen = lastSeenTime && dayjs(lastSeenTime).isAfter(FIRST_REAL_TIME);
    return { severity: "error", text: wasSeen ? `${formatTimeSince(lastSeenTime)} disconnected` : "Disconnected" };
  }
  if (connected && item.hasAllWapsError) return { severity: "error", text: "Error - please power cycle device" };
  if (!item.metadata.isSsidManagementCapable && !isOrb(item)) return { severity: "warning", text: "Model not supported" };
  if (item.isFirmwareUpdateAvailable) return { severity: "warning", text: "Firmware update required" };
  if (!item.currentSettings.hasTemplate && !isOrb(item)) return { severity: "warning", text: "Import Required" };
  return lacksAfc(item) ? { severity: "warning", text: "6GHz Disabled, AFC Required", hasAfcHelp: true } : undefined;
}

export function AccessPointStatusLine({ radioItem }: { radioItem: AccessPointItem }) {
  const status = accessPointStatus(radioItem);
  if (!status) return null;
  const Icon = status.severity === "error" ? CancelIcon : WarningIcon;
  // Without a configured address the status text still appears, just with no link.
  const helpUrl = status.hasAfcHelp && getEnvironmentValue("AFC_HELP_URL");
  return (
    <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
      <Icon color={status.severity} sx={{ fontSize: 16 }} />
      <Typography variant="body2">{status.text}</Typography>
      {helpUrl && (
        <ExternalLink href={helpUrl} aria-label="Configuring AFC" sx={{ display: "flex", p: 0.5 }}>
          <HelpIcon sx={{ fontSize: 18 }} />
        </ExternalLink>
      )}
    </Stack>
  );
}
