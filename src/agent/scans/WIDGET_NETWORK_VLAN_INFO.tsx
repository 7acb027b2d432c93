/*
 * Shows the VLANs a device scans for reading only, one card per VLAN inside a common card, and
 * takes them from a polled source.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import type { WidgetProps } from "~/device-page/WidgetProps";
import type { ScannedVlan, VlanSettings } from "~/services/facades/HubActions";
import { usePolledSources } from "~/services/usePolledSources";
import { Card } from "~/ui/older/Card";
import { CardHeader } from "~/ui/older/CardHeader";
import { Data } from "~/ui/older/Data";

export default function NetworkVlanInfoWidget({ deviceId, widgetData }: WidgetProps) {
  // Only the first source's answer is used. With no answer there, the chain ends in undefined
  // instead of throwing.
  const vlans = usePolledSources<Partial<VlanSettings>>(widgetData.sources, { deviceId }).at(0)?.vlans;
  // A missing list and an empty one both hide the whole card, heading included.
  if (!vlans?.length) return null;
  return (
    <Card background="lighter" sx={{ my: 3 }}>
      <CardHeader title="VLANs Scanned" />
      <Stack spacing={2}>
        {vlans.map((vlan) => (
          <VlanCard key={vlan.id} {...vlan} />
        ))}
      </Stack>
    </Card>
  );
}

function VlanCard({ id, ip, subnetMask }: ScannedVlan) {
  return (
    <Card>
      <Box sx={{ display: "grid", gridTemplateColumns: "repeat(auto-fit, minmax(120px, 1fr))", gap: 2 }}>
        <Data label="VLAN ID">{id}</Data>
        <Data label="VLAN Static IP">{ip}</Data>
        <Data label="Subnet Mask">{subnetMask}</Data>
      </Box>
    </Card>
  );
}
