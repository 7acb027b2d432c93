import NotificationsOutlined from "@mui/icons-material/NotificationsOutlined";
import SystemUpdateAlt from "@mui/icons-material/SystemUpdateAlt";
import Box from "@mui/material/Box";
import IconButton from "@mui/material/IconButton";
import Link from "@mui/material/Link";
import { Link as RouterLink } from "react-router";
import { locationAddress } from "~/services/session/addresses";
import type { LocationSummary } from "~/services/slices/Location";
import { deviceHealthStatuses } from "~/ui/health/DeviceHealth";

type Props = { customerId: string; location: LocationSummary; tabIndex: number };

/** Unlike a customer's, it knows no "Limited" and never shortens its count. */
export function LocationStatus({ offlineCount, withCount = true }: { offlineCount: number; withCount?: boolean }) {
  const [, label, , icon] = offlineCount > 0 ? deviceHealthStatuses.Critical : deviceHealthStatuses.Healthy;
  const isCounted = withCount && offlineCount > 0;
  return (
    <Box
      component="span"
      role="img"
      aria-label={isCounted ? `${label}: ${offlineCount}` : label}
      title={label}
      sx={{ display: "inline-flex", alignItems: "center", gap: 1, flexShrink: 0 }}
    >
      {icon}
      {isCounted && offlineCount}
    </Box>
  );
}

/** A card has no columns for status and firmware, so its title carries both. */
export function LocationName({ isCardView, ...props }: Props & { isCardView: boolean }) {
  const { customerId, location, tabIndex } = props;
  const dashboard = locationAddress({ customerId, locationId: location.locationId }, "dashboard");
  const bell = location.hasNotificationsEnabled && (
    <NotificationsOutlined titleAccess="Monitored" sx={{ fontSize: 16, color: "text.secondary" }} />
  );
  return (
    <Box sx={{ display: "flex", alignItems: "center", gap: 1, flex: 1, minWidth: 0 }}>
      {isCardView && <LocationStatus offlineCount={location.offlineDeviceCount} withCount={false} />}
      {isCardView && bell}
      <Link component={RouterLink} to={dashboard} noWrap color="textPrimary" tabIndex={tabIndex}>
        {location.name}
      </Link>
      {isCardView ? <FirmwareLink {...props} sx={{ ml: "auto" }} /> : bell}
    </Box>
  );
}

export function FirmwareLink({ customerId, location, tabIndex, sx }: Props & { sx?: { ml: string } }) {
  if (!location.hasFirmwareUpdates) return null;
  return (
    <IconButton
      component={RouterLink}
      to={locationAddress({ customerId, locationId: location.locationId }, "devices")}
      state={{ rdgSortOverride: "update:desc", sortValue: "update:asc" }}
      size="small"
      color="primary"
      aria-label="View firmware updates"
      title="View firmware updates"
      tabIndex={tabIndex}
      sx={sx}
    >
      <SystemUpdateAlt fontSize="small" />
    </IconButton>
  );
}
