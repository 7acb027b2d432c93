/*
 * Shows the page of one bulb group, taking the group's id from the route. `useBulbGroupDetails`
 * supplies the group to both the title and the details tab; until it arrives, the tab shows the
 * wait or the failure and the title offers no edit button. Renaming is kept inside
 * `EditableGroupTitle`, which holds its own edit state and sends its own request.
 */
import EditOutlined from "@mui/icons-material/EditOutlined";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { useParams } from "react-router";
import { PrimaryControllerProvider } from "~/devices/list/PrimaryControllerProvider";
import { useLocationIds } from "~/locations/useLocationIds";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { LegacyTab } from "~/ui/older/tabs/LegacyTab";
import { LegacyTabs } from "~/ui/older/tabs/LegacyTabs";
import { PageTitleEditable } from "~/ui/page/PageTitleEditable";
import { GeneratedRoutes } from "~/ui/routing/GeneratedRoutes";
import { useRouteBase } from "~/ui/routing/useRouteBase";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { type BulbGroup, checkGroupName } from "../bulb";
import { useUpdateBulbGroupMutation } from "../lighting.slice";
import { BulbGroupDetails } from "./BulbGroupDetails";
import { useBulbGroupDetails } from "./useBulbGroups";

export function BulbGroupPage() {
  const { locationId } = useLocationIds();
  // Leading digits count, so "12" and "12abc" both give 12. A missing or non-numeric parameter
  // parses to NaN, which `|| 0` turns into 0, so the hook below gets a number it can compare with
  // `===`.
  const groupId = Number.parseInt(useParams().groupId ?? "", 10) || 0;
  const { groupDetails, isLoading, read } = useBulbGroupDetails(locationId, groupId);
  const base = useRouteBase();
  // A group at hand takes precedence over the state of the read. This matters after a 404, when
  // the group can come from the list although `read` itself holds an error.
  const details = groupDetails ? (
    <BulbGroupDetails group={groupDetails} isLoading={isLoading} />
  ) : (
    <WaitOrFailure read={read} text="The group could not be loaded." />
  );

  // `key={groupId}` remounts everything inside when the route moves to another group. Without it,
  // React would keep the title's state, and an edit begun on one group would stay open on the
  // next.
  return (
    <PrimaryControllerProvider locationId={locationId}>
      <Stack key={groupId} sx={{ gap: 2, py: 2 }}>
        <EditableGroupTitle group={groupDetails} />
        <LegacyTabs shadowless>
          <LegacyTab path={`${base}/details`} label="Details" />
        </LegacyTabs>
        <GeneratedRoutes config={[{ path: "details", element: details }]} fallbackRoute="details" />
      </Stack>
    </PrimaryControllerProvider>
  );
}

/**
 * Declared outside the component, so the field gets the same object on each render.
 */
const nameField = {
  placeholder: "Group name",
  validation: { required: "Group name cannot be empty", validate: checkGroupName },
};

function EditableGroupTitle({ group }: { group?: BulbGroup }) {
  const { locationId } = useLocationIds();
  const [updateGroup, { isLoading }] = useUpdateBulbGroupMutation();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [isEditing, setIsEditing] = useState(false);

  async function rename({ groupName }: { groupName: string }) {
    // With no group loaded, `||` stops before the request. That case and a failed request end in
    // the same message, and the early return leaves edit mode on so that the user can try again or
    // discard.
    if (!group || (await updateGroup({ locationId, id: group.id, name: groupName })).error)
      return enqueueErrorSnackbar("Failed to update group name.");
    enqueueSuccessSnackbar("Group name updated successfully.");
    // Reached only after a successful update. While the request runs, `isLoading` disables the
    // submit button, which keeps a second click from sending the rename twice.
    setIsEditing(false);
  }

  return (
    <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
      <PageTitleEditable
        backArrow
        name="groupName"
        value={group?.name}
        editMode={isEditing}
        disableSubmitButton={isLoading}
        TextFieldElementProps={nameField}
        onSuccess={rename}
        onDiscard={() => setIsEditing(false)}
      />
      {group && !isEditing && (
        <IconButton aria-label="Edit group name" color="primary" size="small" onClick={() => setIsEditing(true)}>
          <EditOutlined fontSize="small" />
        </IconButton>
      )}
    </Stack>
  );
}
