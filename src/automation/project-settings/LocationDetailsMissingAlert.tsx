/*
 * Tells the user that setup needs a verified address, and links to the place where the location's
 * details are edited.
 */
import Alert from "@mui/material/Alert";
import AlertTitle from "@mui/material/AlertTitle";
import MuiLink from "@mui/material/Link";
import { Link } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { locationAddress } from "~/services/session/addresses";

/**
 * JSX drops whitespace at line breaks, so the non-breaking spaces are what separates the link from
 * the words around it.
 */
export function LocationDetailsMissingAlert() {
  const detailsPage = locationAddress(useLocationIds(), "project-settings/location-details#edit-location-info");
  return (
    <Alert severity="error" sx={{ mb: 3 }}>
      <AlertTitle>{" Location details missing "}</AlertTitle>A verified address, including Address 1, City, Postal Code, Country and
      Timezone, is required to begin setup. Add&nbsp;
      <MuiLink component={Link} to={detailsPage} color="inherit" underline="always">
        location details
      </MuiLink>
      &nbsp;for this customer.
    </Alert>
  );
}
