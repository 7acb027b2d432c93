/*
 * Puts one heading above the customer coverage and lets the uiNewAccountSection flag decide
 * between the grid and the older list. Each sits behind its own dynamic import, so the one that is
 * not chosen need not be loaded.
 */
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { TabHeading } from "../TabHeading";

const CustomerCoverageV2 = lazyScreen(() => import("./CustomerCoverageV2"), "CustomerCoverageV2");
const CustomerCoverageList = lazyScreen(() => import("./older/CustomerCoverageList"), "CustomerCoverageList");

export function CustomerCoverageTab() {
  const [isNewer] = useSplitTreatment(FeatureFlag.uiNewAccountSection);
  return (
    <>
      <TabHeading
        title="Customer Coverage"
        description="A high level view of customer coverage with groups. To assign customers to a group, navigate to the Groups tab."
      />
      {isNewer ? <CustomerCoverageV2 /> : <CustomerCoverageList />}
    </>
  );
}
