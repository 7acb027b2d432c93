/*
 * Chooses by flag between two lazily loaded screens for KT projects and gives either the same
 * project type.
 */
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { AutomationProjectType } from "../projectTypes";

/**
 * Created at module level: a lazy component made during render would be a new type each time and
 * would remount its screen.
 */
const AutomationProjectCardList = lazyScreen(() => import("./AutomationProjectCardList"), "AutomationProjectCardList");
const AutomationProjectSettingsPage = lazyScreen(
  () => import("../project-settings/older/AutomationProjectSettingsPage"),
  "AutomationProjectSettingsPage",
);

export function ControlAutomationCategoryView() {
  const [ktOrrinUpgrades] = useSplitTreatment(FeatureFlag.ktOrrinUpgrades);
  const Screen = ktOrrinUpgrades ? AutomationProjectCardList : AutomationProjectSettingsPage;
  return <Screen projectType={AutomationProjectType.KT} />;
}
