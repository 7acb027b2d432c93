/*
 * Shows what was found: model, address and manufacturer, and for a claimed device also its
 * customer, location and name, linked where there is a page to open. The card decides the columns,
 * Place works out the addresses, and linkTo falls back to plain text.
 */
import Box from "@mui/material/Box";
import Card from "@mui/material/Card";
import Link from "@mui/material/Link";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { Link as RouterLink } from "react-router";
import { customerAddress, deviceAddress, locationAddress } from "~/services/session/addresses";
import { RoutePath } from "~/services/session/RoutePath";
import { LabeledValue } from "~/ui/text/LabeledValue";
import type { ClaimInfo, FoundDevice } from "./FoundDevice";

/** `place` is given for a device that is claimed already. */
export function FoundDeviceCard({ device, place }: { device: FoundDevice; place?: ClaimInfo }) {
  // Built once because its column changes: on the left for an unclaimed device, on the right when
  // the place takes the left.
  const identity = (
    <>
      <LabeledValue title="Mac Address" value={device.macAddress} />
      <LabeledValue title="Manufacturer" value={device.brand} />
    </>
  );
  return (
    <Card variant="outlined" sx={{ maxWidth: 692, p: 3 }}>
      <Typography variant="h5" component="h2" sx={{ mb: 2, overflowWrap: "anywhere" }}>
        {device.model?.toUpperCase()}
      </Typography>
      <Box sx={{ display: "grid", gridTemplateColumns: { xs: "1fr", sm: "1fr 1fr" }, gap: 2 }}>
        <Stack spacing={2}>{place ? <Place {...place} /> : identity}</Stack>
        <Stack spacing={2}>
          {place ? identity : <LabeledValue title="Model Number" value={device.model} />}
          {place?.lanAddress && (
            <LabeledValue
              title="IP Address"
              value={
                <Link href={`http://${place.lanAddress}`} target="_blank" rel="noreferrer">
                  {place.lanAddress}
                </Link>
              }
            />
          )}
        </Stack>
      </Box>
    </Card>
  );
}

/**
 * Without an address the text stands alone, and without text there is no empty link.
 */
function linkTo(address: string | undefined, text: string | undefined) {
  if (!address || !text) return text;
  return (
    <Link component={RouterLink} to={address}>
      {text}
    </Link>
  );
}

/**
 * No locationId means the inventory: the label becomes "Location", the text falls back to
 * INVENTORY and the link leads to the inventory's devices. With a locationId the link also needs
 * the customerId.
 */
function Place({ customerId, customerName, locationId, location, deviceId, deviceName }: ClaimInfo) {
  // Of a location that the user cannot reach the service names no customer, so there is nowhere to lead.
  const placePage = locationId ? customerId && locationAddress({ customerId, locationId }) : `${RoutePath.inventory}/devices`;
  // Hangs on placePage, so a device in an unreachable location gets no link either. A locationId
  // without a customerId leaves both as plain text.
  const devicePage = placePage && deviceId && deviceAddress({ customerId, locationId, deviceId }, "details");
  return (
    <>
      {customerId && <LabeledValue title="Customer Name" value={linkTo(customerAddress(customerId), customerName)} />}
      <LabeledValue title={locationId ? "Location Name" : "Location"} value={linkTo(placePage, location || "INVENTORY")} />
      <LabeledValue title="Device Name" value={linkTo(devicePage, deviceName)} />
    </>
  );
}
