/*
 * Shows why the device features are off and links to the location's page for requesting access,
 * with the address built from the ids in the route.
 */
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { Link, useParams } from "react-router";
import { locationAddress } from "~/services/session/addresses";

export function SurveillanceAccessNotice({ infoText = "Device features have been disabled following customer handoff." }) {
  // A route without these ids yields empty strings, so `locationAddress` gets text either way.
  const { customerId = "", locationId = "" } = useParams();
  return (
    <Stack spacing={2} sx={{ alignItems: "center", py: 4 }}>
      <Typography align="center">{infoText}</Typography>
      <Button size="small" component={Link} to={locationAddress({ customerId, locationId }, "project-settings/surveillance-access")}>
        Request surveillance access
      </Button>
    </Stack>
  );
}
