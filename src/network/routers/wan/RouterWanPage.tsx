/*
 * Picks the newer or the older WAN settings page by a feature flag.
 */
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { AdvancedWanSettingsPage } from "./older/AdvancedWanSettingsPage";
import { WanSettingsPage } from "./WanSettingsPage";

/** What `WIDGET_WAN_SETTINGS_LINK` leads to, in either generation. */
export function RouterWanPage() {
  const [isNewer, isReady] = useSplitTreatment(FeatureFlag.wanSettingsV2);
  // Choosing before the flag is ready could show one page and then swap it for the other.
  if (!isReady) return <PageLoadingIndicator />;
  return isNewer ? <WanSettingsPage /> : <AdvancedWanSettingsPage />;
}
