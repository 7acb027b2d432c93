/*
 * Shows the newer or the older settings page, as the feature flag decides; the older one is loaded
 * only when it is first rendered.
 */
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { UserSettingsForm } from "./UserSettingsForm";

const LegacyUserSettingsPage = lazyScreen(() => import("./older/LegacyUserSettingsPage"), "LegacyUserSettingsPage");

export function UserSettingsPage() {
  const [isNewer] = useSplitTreatment(FeatureFlag.UINewUserSettings);
  return isNewer ? <UserSettingsForm /> : <LegacyUserSettingsPage />;
}
