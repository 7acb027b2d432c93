/*
 * Shows at most one notice about the state of a location's access points. The checks run in a
 * fixed order: loading hides everything, running work gives a warning, and only after that can a
 * required set-up give the text with the link to the wizard.
 */
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import { Link } from "react-router";
import type { LocationIds } from "~/services/session/addresses";
import { wifiAddress } from "../../site/wifiAddress";

type Props = LocationIds & {
  isLoading?: boolean;
  isSetupInProgress?: boolean;
  isSetupRequired?: boolean;
  isOptimizationUpdateInProgress?: boolean;
};

export const SETUP_REQUIRED_TEXT = "The Skylane Networks access points at this location have not been set up yet.";

const look = {
  flexWrap: "wrap",
  alignItems: "center",
  "& .MuiAlert-message": { flex: "1 1 200px", fontSize: "1rem" },
  "& .MuiAlert-action": { pt: 0, mr: 0 },
};

export function ConfigureNetworkAlert({ isLoading, isSetupInProgress, isSetupRequired, isOptimizationUpdateInProgress, ...ids }: Props) {
  if (isLoading) return null;
  // With both flags set the optimization text wins. Either flag also holds back the set-up notice
  // below, so the wizard is not offered while work is running.
  if (isOptimizationUpdateInProgress || isSetupInProgress) {
    return (
      <Alert severity="warning" sx={look}>
        {isOptimizationUpdateInProgress
          ? "The channel optimization mode is being updated. This may take a few minutes."
          : "Skylane Networks setup is in progress. This may take a few minutes."}
      </Alert>
    );
  }
  if (!isSetupRequired) return null;

  const setupLink = (
    <Button component={Link} variant="text" to={wifiAddress(ids, "configuration/skylane-networks-wizard")}>
      Configure Network
    </Button>
  );
  return (
    <Alert severity="info" sx={look} action={setupLink}>
      {SETUP_REQUIRED_TEXT}
    </Alert>
  );
}
