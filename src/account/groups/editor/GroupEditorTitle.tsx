/*
 * Draws the heading of the group editor, and a page for the time when there is no group to edit,
 * with that heading above either a loading indicator or a failure that offers a reload. The
 * heading doesn't navigate by itself: whoever renders it decides what the back arrow does.
 */
import GroupsOutlined from "@mui/icons-material/GroupsOutlined";
import Box from "@mui/material/Box";
import { useNavigate } from "react-router";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { PageTitle } from "~/ui/page/PageTitle";
import { GROUPS_ADDRESS } from "../groupAddresses";

export function GroupEditorTitle({ onBack }: { onBack: () => void }) {
  return (
    <PageTitle
      title="Groups Settings"
      description="Create, add, and edit groups of users. Assign users to groups to manage account permissions and customer access."
      IconComponent={GroupsOutlined}
      backArrow
      backClickHandler={onBack}
    />
  );
}

/** Stands in for an editor that has nothing to start from yet. */
export function UnreadGroup({ hasFailed, onReload }: { hasFailed: boolean; onReload: () => void }) {
  // Nothing can have been edited yet, so the arrow goes straight to the list of groups without
  // asking.
  const navigate = useNavigate();
  return (
    <>
      <Box sx={{ py: 3 }}>
        <GroupEditorTitle onBack={() => navigate(GROUPS_ADDRESS)} />
      </Box>
      {hasFailed ? <ReadFailure text="The group and its users could not be loaded." onReload={onReload} /> : <PageLoadingIndicator />}
    </>
  );
}
