/*
 * Shows the chosen AV profile for confirmation before it is sent. Values not filled in get a
 * placeholder text, and long port lists are cut short until expanded. It only displays what it is
 * given; the expanded state belongs to each list alone.
 */
import Link from "@mui/material/Link";
import Stack from "@mui/material/Stack";
import { useState } from "react";
import type { SelectOption } from "~/ui/fields/multi-select/selection";
import { InfoItem } from "~/ui/text/InfoItem";
import { type AvProfileValues, isDefaultVlan } from "./avProfile";

const SHOWN_PORTS = 3;

function PortList({ ports }: { ports: SelectOption[] }) {
  const [isExpanded, setIsExpanded] = useState(false);
  const ids = ports.map(({ id }) => id);
  // With 5 ports, 3 are listed and the link reads "+2 more"; with 3 or fewer this is zero or
  // negative and there is no link.
  const others = ids.length - SHOWN_PORTS;
  // The link is a `type="button"` because the summary stands inside the dialog's form, where a
  // plain button would submit it.
  return (
    <>
      {(isExpanded ? ids : ids.slice(0, SHOWN_PORTS)).join(", ") || "Not specified"}
      {others > 0 && (
        <Link
          component="button"
          type="button"
          sx={{ font: "inherit", verticalAlign: "baseline", whiteSpace: "pre" }}
          onClick={() => setIsExpanded(!isExpanded)}
        >
          {isExpanded ? " (show less)" : ` ... +${others} more`}
        </Link>
      )}
    </>
  );
}

export function AvProfileSummary({ profile: { avProfile, vlanID, accessPorts, trunkPorts, isIgmpQuerier } }: { profile: AvProfileValues }) {
  const name = avProfile || "Not specified";
  return (
    <Stack spacing={2}>
      <InfoItem title="Profile" value={name} />
      <InfoItem title="VLAN ID" value={vlanID || "Not selected"} />
      <InfoItem title="VLAN Name" value={name} />
      <InfoItem title="Port Selection" value={<PortList ports={accessPorts} />} />
      {!isDefaultVlan(vlanID) && trunkPorts.length > 0 && <InfoItem title="Trunk Ports" value={<PortList ports={trunkPorts} />} />}
      <InfoItem title="IGMP Querier" value={isIgmpQuerier === "yes" ? "Yes" : "No"} />
    </Stack>
  );
}
