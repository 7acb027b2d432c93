/*
 * Offers a button that leads to the form for a new network or, where the site manages the networks
 * or the device has Wi-Fi 6, a banner that leads to Wi-Fi management. The caller gives one
 * address, which serves either case.
 */
import AddCircleIcon from "@mui/icons-material/AddCircle";
import ErrorOutlinedIcon from "@mui/icons-material/ErrorOutlineOutlined";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import { Link, useNavigate } from "react-router";
import { logAnalyticsEvent } from "~/services/analytics/logAnalyticsEvent";
import { AlertBanner } from "~/ui/feedback/AlertBanner";

type Props = { isDeviceConnected: boolean; isSiteManaged?: boolean; hasWiFi6?: boolean; isDisabled?: boolean; linkTo: string };

export function AddNetworkAction({ isDeviceConnected, isSiteManaged, hasWiFi6, isDisabled, linkTo }: Props) {
  // An address such as "/a/wifi-management" becomes "/a/wifi-management/networks"; one with
  // another ending is used as it is. This case is decided before the button's, so the banner's
  // link works for a disconnected device too.
  if (isSiteManaged || hasWiFi6)
    return <SiteManagedWifiBanner linkTo={linkTo.endsWith("/wifi-management") ? `${linkTo}/networks` : linkTo} />;
  return (
    <Box sx={{ display: "flex", justifyContent: "flex-end", mt: 2 }}>
      <Button component={Link} to={linkTo} variant="contained" startIcon={<AddCircleIcon />} disabled={!isDeviceConnected || isDisabled}>
        Add New Network
      </Button>
    </Box>
  );
}

function SiteManagedWifiBanner({ linkTo }: { linkTo: string }) {
  const navigate = useNavigate();

  function openWifiManagement() {
    // Logged before navigating, since the new page may unmount this banner.
    logAnalyticsEvent("routeToSsidManagement", { entrypoint: "Device Banner" });
    navigate(linkTo);
  }

  return (
    <AlertBanner
      role="note"
      variant="danger"
      icon={<ErrorOutlinedIcon />}
      title="Wireless Network Settings for this device are managed at a site level"
      content="Go to Wi-Fi Management to edit wireless network settings for this device."
      actionText="MANAGE WI-FI"
      actionId="link-to-wifi-management"
      showActionInTitle
      onClick={openWifiManagement}
      sx={{ my: 2 }}
    />
  );
}
