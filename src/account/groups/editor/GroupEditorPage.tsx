import { useParams } from "react-router";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { lazyScreen } from "~/ui/routing/lazyScreen";

const GroupEditor = lazyScreen(() => import("./GroupEditor"), "GroupEditor");
const AddEditGroup = lazyScreen(() => import("../older/AddEditGroup"), "AddEditGroup");

/** Adds a group, or edits the one in the address. Each generation of the list leads to its own editor. */
export function GroupEditorPage() {
  const { groupId } = useParams();
  const [isNewer] = useSplitTreatment(FeatureFlag.uiNewAccountSection);
  const Editor = isNewer ? GroupEditor : AddEditGroup;
  return <Editor key={groupId} groupId={groupId} />;
}
