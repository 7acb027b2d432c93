/*
 * Renders the pieces of a customer's entry in the list: health, name and firmware link. As a card,
 * the name also takes in the other two, so they must not be rendered beside it again.
 */
import NotificationsOutlined from "@mui/icons-material/NotificationsOutlined";
import Box from "@mui/material/Box";
import Link from "@mui/material/Link";
import { Link as RouterLink } from "react-router";
import type { Customer } from "~/services/slices/Customer";
import { formatBadgeCount } from "../customerDisplay";
import { customerPaths } from "../customerPaths";
import { FirmwareLink } from "../FirmwareLink";
import { HealthStatus } from "../HealthStatus";

type Props = { customer: Customer; tabIndex: number };

/**
 * The worst state wins: a customer with both offline and degraded devices shows as Critical, with
 * the offline count alone. Healthy has no count.
 */
export function CustomerStatus({ customer, withCount = true }: { customer: Customer; withCount?: boolean }) {
  const badge = (count?: number) => (withCount ? formatBadgeCount(count) : undefined);
  if (customer.hasOfflineDevices) return <HealthStatus health="Critical" count={badge(customer.offlineDeviceCount)} />;
  if (customer.hasDegradedDevices) return <HealthStatus health="Limited" count={badge(customer.degradedDeviceCount)} />;
  return <HealthStatus health="Healthy" />;
}

/** A card has no columns for status and firmware, so its title carries both. */
export function CustomerName({ customer, tabIndex, isCardView }: Props & { isCardView: boolean }) {
  // `minWidth: 0` lets the row shrink below its text, without which a long name could not be cut
  // short by `noWrap`. The automatic left margin pushes the firmware link to the far end.
  return (
    <Box sx={{ display: "flex", alignItems: "center", gap: 1, flex: 1, minWidth: 0 }}>
      {isCardView && <CustomerStatus customer={customer} withCount={false} />}
      <Link component={RouterLink} to={customerPaths(customer).detail} noWrap color="textPrimary" tabIndex={tabIndex}>
        {customer.name}
      </Link>
      {customer.hasNotificationsEnabled && <NotificationsOutlined titleAccess="Monitored" sx={{ fontSize: 16, color: "text.secondary" }} />}
      {isCardView && <CustomerUpdates customer={customer} tabIndex={tabIndex} sx={{ ml: "auto" }} />}
    </Box>
  );
}

export function CustomerUpdates({ customer, ...props }: Props & { sx?: { ml: string } }) {
  // Renders nothing without updates. `customer` is taken out of the props, so just `tabIndex` and
  // `sx` are passed on to the link.
  return customer.hasFirmwareUpdates && <FirmwareLink label="Update Firmware" to={customerPaths(customer).firmware} {...props} />;
}
