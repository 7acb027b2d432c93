/*
 * Draws the lists of what a deletion takes along: a customer's locations with their device counts,
 * or a location's devices by name. Both tables cut their input to the same limit and hand the full
 * length to `Remainder`, which says how many entries were left out. Rows keep the order of the
 * arrays passed in.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { countText } from "~/services/format/pluralize";
import type { Customer } from "~/services/slices/Customer";

/**
 * Both slices and `Remainder` must share this limit, or the stated remainder would not fit the
 * rows drawn.
 */
const MAX_ROWS = 100;

/**
 * A location without a `deviceCount` is shown with 0 devices. An empty `locations` draws nothing,
 * unlike an empty device list below.
 */
export function DeleteCustomerTable({ locations }: Pick<Customer, "locations">) {
  return (
    <>
      {locations.slice(0, MAX_ROWS).map(({ locationId, name, deviceCount = 0 }) => (
        <Row key={locationId} id={`customerList-${locationId}`}>
          <Typography id={`customerList-${locationId}-name`} noWrap>
            {name}
          </Typography>
          <Typography id={`customerList-${locationId}-deviceCount`} color="textSecondary" sx={{ flexShrink: 0 }}>
            {countText(deviceCount, "device")}
          </Typography>
        </Row>
      ))}
      <Remainder total={locations.length} items="locations" />
    </>
  );
}

export function DeleteLocationTable({ devices, locationId }: { devices: DeviceListItem[]; locationId: string }) {
  // Without this row an empty location would leave a blank space, since `Remainder` draws nothing
  // for 0.
  if (devices.length === 0) {
    return (
      <Row id={`device-location-${locationId}`}>
        <Typography id={`device-deviceCount-location-${locationId}`}>0 devices</Typography>
      </Row>
    );
  }
  return (
    <>
      {devices.slice(0, MAX_ROWS).map(({ deviceId, name }) => (
        <Row key={deviceId} id={`locationList-${deviceId}`}>
          <Typography id={`locationList-${deviceId}-name`} noWrap>
            {name}
          </Typography>
        </Row>
      ))}
      <Remainder total={devices.length} items="devices" />
    </>
  );
}

function Row({ id, children }: { id: string; children: ReactNode }) {
  return (
    <Stack id={id} direction="row" sx={{ justifyContent: "space-between", gap: 2, px: 2, py: 1, borderBottom: 1, borderColor: "divider" }}>
      {children}
    </Stack>
  );
}

function Remainder({ total, items }: { total: number; items: string }) {
  // Exactly 100 entries add no line; 130 devices give 100 rows and "30 more devices".
  if (total <= MAX_ROWS) return null;
  return (
    <Typography color="textSecondary" sx={{ py: 1, textAlign: "center" }}>
      {total - MAX_ROWS} more {items}
    </Typography>
  );
}
