/*
 * Shows the newer grid or the older page, as the `UINewUserSettings` flag says. Only the older
 * page is loaded lazily; the grid comes with this module.
 */
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { KnownDevicesGrid } from "./KnownDevicesGrid";

const LegacyKnownDevicesPage = lazyScreen(() => import("./older/LegacyKnownDevicesPage"), "LegacyKnownDevicesPage");

export function KnownDevicesPage() {
  const [isNewer] = useSplitTreatment(FeatureFlag.UINewUserSettings);
  return isNewer ? <KnownDevicesGrid /> : <LegacyKnownDevicesPage />;
}
