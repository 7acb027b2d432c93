/*
 * Puts a heading with a link for adding a group above one of two lists of groups, which a feature
 * flag picks at each render.
 */
import Add from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import { Link } from "react-router";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { TabHeading } from "../../TabHeading";
import { ADD_GROUP_ADDRESS } from "../groupAddresses";

/**
 * Dynamic imports keep both lists out of this module's own code. The string has to repeat the name
 * under which the module exports its component.
 */
const GroupsTableV2 = lazyScreen(() => import("./GroupsTableV2"), "GroupsTableV2");
const LegacyGroupsList = lazyScreen(() => import("../older/LegacyGroupsList"), "LegacyGroupsList");

export function GroupsTab() {
  const [isNewer] = useSplitTreatment(FeatureFlag.uiNewAccountSection);
  return (
    <>
      <TabHeading
        title="Groups"
        description="Create, add, and edit groups of users. Assign users to groups to manage account permissions and customer access."
      >
        <Button id="groups__addBtn" aria-label="Add Group" component={Link} to={ADD_GROUP_ADDRESS} startIcon={<Add />}>
          Add Group
        </Button>
      </TabHeading>
      {isNewer ? <GroupsTableV2 /> : <LegacyGroupsList />}
    </>
  );
}
