/*
 * Stacks the set-up notice, the networks and the access points of one location. The notice waits
 * for both the controller's progress and the site's data, and the networks appear only with an ORB
 * device or a completed import.
 */
import Stack from "@mui/material/Stack";
import { useLocationIds } from "~/locations/useLocationIds";
import { AccessPointsSection } from "../../access-points/AccessPointsSection";
import { useSkylaneNetworksProgressController } from "../../controller/useSkylaneNetworksProgressController";
import { useSiteWifiManagement } from "../../site/useSiteWifiManagement";
import { ConfigureNetworkAlert } from "./ConfigureNetworkAlert";
import { NetworksSection } from "./NetworksSection";

export function NetworksTab() {
  const ids = useLocationIds();
  const progress = useSkylaneNetworksProgressController(ids.locationId);
  const site = useSiteWifiManagement(ids.locationId);
  // Comes after the hooks, because React needs the same hooks in the same order on each render.
  if (!ids.customerId || !ids.locationId) return null;

  return (
    <Stack spacing={6} sx={{ pt: 2 }}>
      <ConfigureNetworkAlert
        {...ids}
        isLoading={progress.isLoading || site.isLoading}
        isSetupInProgress={progress.isSetupInProgress}
        isSetupRequired={progress.isSetupRequired}
        isOptimizationUpdateInProgress={progress.isOptimizationUpdateInProgress}
      />
      {(site.familyData.hasORB || site.hasCompletedImport) && <NetworksSection />}
      <AccessPointsSection {...ids} />
    </Stack>
  );
}
