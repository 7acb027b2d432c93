import Alert from "@mui/material/Alert";
import MuiLink from "@mui/material/Link";
import { Link } from "react-router";
import { useAreNotificationsDisabled } from "~/services/session/useAreNotificationsDisabled";

const spread = { display: "flex", flexWrap: "wrap", justifyContent: "space-between", gap: 2, width: "100%" };

/** For settings whose effect reaches the user as a "Limited Device Event". */
export function LimitedDeviceEventsAlert() {
  const { areNotificationsDisabled } = useAreNotificationsDisabled();
  if (!areNotificationsDisabled) return null;
  return (
    <Alert severity="warning" slotProps={{ message: { sx: spread } }}>
      <span>Limited Device Events notification are currently turned off. You will not receive notifications.</span>
      <MuiLink component={Link} to="/user-settings">
        MODIFY NOTIFICATIONS SETTINGS
      </MuiLink>
    </Alert>
  );
}
