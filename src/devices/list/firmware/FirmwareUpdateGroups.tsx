/*
 * Draws one block for each firmware group: a card with the new version on top and the group's
 * devices under it. The card's release notes come from the group's shared `firmwareDetails`, so
 * they describe the first device's package, while the list below shows each device's own name,
 * firmware and address.
 */
import ExpandMore from "@mui/icons-material/ExpandMore";
import Card from "@mui/material/Card";
import CardActionArea from "@mui/material/CardActionArea";
import Collapse from "@mui/material/Collapse";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { formatReleaseNotes } from "~/device-page/firmware/formatReleaseNotes";
import { ReleaseNotesText } from "~/device-page/firmware/ReleaseNotes";
import { DeviceLines } from "../bulk-actions/SelectedDevicesList";
import type { FirmwareUpdateGroup } from "./getFirmwareUpdateGroups";

export function FirmwareUpdateGroups({ groups }: { groups: FirmwareUpdateGroup[] }) {
  // `getFirmwareUpdateGroups` starts a group with a device and puts a device in one group only, so
  // the first device's id exists and can serve as the key.
  return groups.map((group) => (
    <Stack key={group.devices[0].deviceId} spacing={2}>
      <ReleaseCard group={group} />
      <DeviceLines
        devices={group.devices}
        sx={{ maxHeight: 160 }}
        getTexts={(device) => [device.name || device.deviceId, device.firmware || "Unknown", device.lanAddress || "N/A"]}
      />
    </Stack>
  ));
}

function ReleaseCard({ group }: { group: FirmwareUpdateGroup }) {
  // Each card keeps its own open state. `mountOnEnter` holds back the notes until the first
  // opening; after that they stay mounted while collapsed.
  const [isExpanded, setIsExpanded] = useState(false);
  // An empty version, date or size is shown as N/A below.
  const { version, date, size, html } = formatReleaseNotes(group.firmwareDetails.upgrade, group.devices[0]);

  return (
    <Card variant="outlined">
      <CardActionArea aria-expanded={isExpanded} sx={{ display: "flex", gap: 2, p: 2 }} onClick={() => setIsExpanded(!isExpanded)}>
        <Typography component="span" sx={{ flex: 1, fontWeight: 500 }}>
          Firmware Version
        </Typography>
        <Typography component="span">{group.upgradeVersion}</Typography>
        <ExpandMore sx={{ transition: "rotate 150ms", rotate: isExpanded ? "180deg" : "0deg" }} />
      </CardActionArea>
      <Collapse in={isExpanded} mountOnEnter>
        <Stack spacing={2} sx={{ p: 2, pt: 1 }}>
          <Stack component="dl" direction="row" spacing={5}>
            {Object.entries({ VERSION: version, DATE: date, SIZE: size }).map(([caption, value]) => (
              <div key={caption}>
                <Typography component="dt" variant="caption" color="textSecondary">
                  {caption}
                </Typography>
                <Typography component="dd" variant="body2">
                  {value || "N/A"}
                </Typography>
              </div>
            ))}
          </Stack>
          <ReleaseNotesText html={html} />
        </Stack>
      </Collapse>
    </Card>
  );
}
