import { useParams } from "react-router";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";
import { ZigbeeCategoryTitle } from "./ZigbeeCategoryTitle";

/** The side menu is still to come, and of the categories only Zigbee has its content. */
export function LocationCategoriesPage() {
  const [hasZigbee] = useSplitTreatment(FeatureFlag.zigbeeMesh);
  const categoryId = useParams()["*"];
  return hasZigbee && categoryId === "zigbee" ? <ZigbeeCategoryTitle /> : <NotBuiltYet title="Categories" />;
}
