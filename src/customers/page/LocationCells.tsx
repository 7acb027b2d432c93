/*
 * Renders a location's status, name and firmware link for both layouts of the grid. In the table
 * each is a cell of its own, while in a card the name cell draws the other two itself. The tab
 * index handed in reaches the links, so keyboard focus stays under the control of the grid.
 */
import NotificationsOutlined from "@mui/icons-material/NotificationsOutlined";
import Box from "@mui/material/Box";
import Link from "@mui/material/Link";
import { Link as RouterLink } from "react-router";
import { locationAddress } from "~/services/session/addresses";
import type { LocationSummary } from "~/services/slices/Location";
import { FirmwareLink } from "../FirmwareLink";
import { HealthStatus } from "../HealthStatus";

type Props = { customerId: string; location: LocationSummary; tabIndex: number };

/** Unlike a customer's, it knows no "Limited" and never shortens its count. */
export function LocationStatus({ offlineCount, withCount = true }: { offlineCount: number; withCount?: boolean }) {
  // A count of 3 gives Critical with a 3, or a bare Critical without withCount; 0 gives Healthy.
  return offlineCount > 0 ? (
    <HealthStatus health="Critical" count={withCount ? offlineCount : undefined} />
  ) : (
    <HealthStatus health="Healthy" />
  );
}

/** A card has no columns for status and firmware, so its title carries both. */
export function LocationName({ isCardView, ...props }: Props & { isCardView: boolean }) {
  // The props are also kept whole, to be spread into LocationUpdates below.
  const { customerId, location, tabIndex } = props;
  const dashboard = locationAddress({ customerId, locationId: location.locationId }, "dashboard");
  // With notifications off this is a falsy value, for which React draws nothing.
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
      {isCardView ? <LocationUpdates {...props} sx={{ ml: "auto" }} /> : bell}
    </Box>
  );
}

/**
 * The ids are taken out here, so that just tabIndex and sx are spread onto the link. Without
 * updates the falsy flag is returned and nothing appears.
 */
export function LocationUpdates({ customerId, location: { locationId, hasFirmwareUpdates }, ...props }: Props & { sx?: { ml: string } }) {
  const devices = locationAddress({ customerId, locationId }, "devices");
  return hasFirmwareUpdates && <FirmwareLink label="View firmware updates" to={devices} {...props} />;
}
