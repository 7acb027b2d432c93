/*
 * Chooses between the newer and the older port forwarding page by a flag. Until the flag is ready
 * it shows a loading indicator, so neither page mounts too early.
 */
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { LegacyPortForwardingPage } from "./older/LegacyPortForwardingPage";
import { PortForwardingRulesPage } from "./PortForwardingRulesPage";

export function PortForwardingPage() {
  const [isNewer, isReady] = useSplitTreatment(FeatureFlag.portForwardingV2);
  if (!isReady) return <PageLoadingIndicator />;
  return isNewer ? <PortForwardingRulesPage /> : <LegacyPortForwardingPage />;
}
