import Typography from "@mui/material/Typography";
import type { LocationIds } from "~/services/session/addresses";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { FormV2 } from "~/ui/form/FormV2";
import { useDiscardWifiChanges } from "../site/siteCommands";
import { useSiteWifiManagement } from "../site/useSiteWifiManagement";
import { WifiApplyChangesBar } from "../site/WifiApplyChangesBar";

/** The cards are still to come; the site's staged changes can be applied or discarded here already. */
export function AccessPointsSection({ locationId }: LocationIds) {
  const site = useSiteWifiManagement(locationId);
  const { handleDiscard, isDiscarding } = useDiscardWifiChanges(locationId);
  return (
    <section>
      <Typography variant="h2" gutterBottom>
        Access Points
      </Typography>
      {site.isLoadingTable ? <PageLoadingIndicator /> : <Typography color="textSecondary">This area is not available yet.</Typography>}
      {site.hasPendingSettings && !site.isLoadingTable && (
        <FormV2 onSuccess={site.handlePush}>
          <WifiApplyChangesBar
            pendingChangesCount={site.pendingChangesCount}
            applyFailed={site.applyFailed}
            disabled={site.isBusyApProximity || site.isBusyChannelOpt}
            isDiscarding={isDiscarding}
            isPushing={site.isPushInProgress}
            onDiscard={handleDiscard}
            onCancel={handleDiscard}
          />
        </FormV2>
      )}
    </section>
  );
}
