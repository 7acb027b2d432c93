import NotificationsOutlined from "@mui/icons-material/NotificationsOutlined";
import SystemUpdateAlt from "@mui/icons-material/SystemUpdateAlt";
import Box from "@mui/material/Box";
import IconButton from "@mui/material/IconButton";
import Link from "@mui/material/Link";
import { Link as RouterLink } from "react-router";
import type { Customer } from "~/services/slices/Customer";
import { HealthStatus } from "../HealthStatus";
import { customerPaths } from "./customerPaths";

type Props = { customer: Customer; tabIndex: number };

/** A card has no columns for status and firmware, so its title carries both. */
export function CustomerName({ customer, tabIndex, isCardView }: Props & { isCardView: boolean }) {
  return (
    <Box sx={{ display: "flex", alignItems: "center", gap: 1, flex: 1, minWidth: 0 }}>
      {isCardView && <HealthStatus health={customer} withCount={false} />}
      <Link component={RouterLink} to={customerPaths(customer).detail} noWrap color="textPrimary" tabIndex={tabIndex}>
        {customer.name}
      </Link>
      {customer.hasNotificationsEnabled && <NotificationsOutlined titleAccess="Monitored" sx={{ fontSize: 16, color: "text.secondary" }} />}
      {isCardView && <FirmwareLink customer={customer} tabIndex={tabIndex} sx={{ ml: "auto" }} />}
    </Box>
  );
}

/** The older device list reads the first, the grid the second. */
const UPDATES_FIRST = { sortValue: "update:asc", rdgSortOverride: "update:desc" };

export function FirmwareLink({ customer, tabIndex, sx }: Props & { sx?: { ml: string } }) {
  if (!customer.hasFirmwareUpdates) return null;
  return (
    <IconButton
      component={RouterLink}
      to={customerPaths(customer).firmware}
      state={UPDATES_FIRST}
      size="small"
      color="primary"
      aria-label="Update Firmware"
      title="Update Firmware"
      tabIndex={tabIndex}
      sx={sx}
    >
      <SystemUpdateAlt fontSize="small" />
    </IconButton>
  );
}
