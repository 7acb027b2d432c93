/*
 * Creates a group, or edits the one whose id is given. `GroupEditor` waits for the users and start
 * values, and only then mounts `GroupForm`, which owns the form that the information card and the
 * tabs write to. Saving sends the values, announces the result and returns to the list; a failure
 * keeps the editor open. The back arrow and the cancel button share `leave`, which may itself end
 * in a save.
 */
import Box from "@mui/material/Box";
import Card from "@mui/material/Card";
import CardContent from "@mui/material/CardContent";
import CardHeader from "@mui/material/CardHeader";
import { useForm } from "react-hook-form";
import { useNavigate } from "react-router";
import { failureText, withLostAnswer } from "~/services/failure";
import { useCompany } from "~/services/session/CompanyContext";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { FormActions } from "~/ui/form/FormActions";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { changeAccess } from "../../accessChanges";
import { GROUPS_ADDRESS } from "../groupAddresses";
import { usePutGroupsV1Mutation } from "../groups.slice";
import { createGroup } from "../groupWrites";
import { GroupEditorTabs } from "./GroupEditorTabs";
import { GroupEditorTitle, UnreadGroup } from "./GroupEditorTitle";
import { type GroupFormValues, toGroupBody } from "./groupForm";
import { type EditedGroup, useEditedGroup, withGroupEdits } from "./useEditedGroup";

const stickyBar = {
  position: "sticky",
  bottom: 0,
  zIndex: 2,
  mt: 2,
  borderTop: 1,
  borderColor: "divider",
  bgcolor: "background.default",
};

export function GroupEditor({ groupId }: { groupId?: string }) {
  // While there is no data, an ongoing fetch counts as loading and a finished one as failed, which
  // offers the reload.
  const edited = useEditedGroup(groupId);
  return (
    <BaseLayout page="groups-settings">
      {edited.currentData ? (
        <GroupForm groupId={groupId} {...edited.currentData} />
      ) : (
        <UnreadGroup hasFailed={!edited.isFetching} onReload={edited.refetch} />
      )}
    </BaseLayout>
  );
}

function GroupForm({ groupId, users, startValues }: EditedGroup & { groupId?: string }) {
  const navigate = useNavigate();
  const { leaveTo } = useLeaveScreen();
  const dialog = useDialog();
  const { companyId } = useUserDetails();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [updateGroup] = usePutGroupsV1Mutation();
  // The start values are taken when the form mounts, which is why it is rendered only once they
  // exist. A later read doesn't overwrite what the user has typed.
  const form = useForm({ mode: "onChange", defaultValues: startValues });
  // Reading these two here subscribes the component to them; react-hook-form tracks only the form
  // state that is read.
  const { isDirty, isSubmitting } = form.formState;

  async function save(values: GroupFormValues) {
    try {
      // An existing group goes through `withGroupEdits` with both the start values and the
      // submitted ones, and its result is what gets saved. It is inside the `try`, so its failure
      // is reported as a failed save.
      const latest = groupId ? await withGroupEdits(groupId, startValues, values) : values;
      // The counts come from the same values as the body and stand after the spread, so they win
      // over fields of the same name: three customer ids and two user ids give 3 and 2.
      const body = { ...toGroupBody(latest), customerCount: latest.customerIds.length, userCount: latest.userIds.length };
      // `unwrap` turns a refused update into an exception; otherwise the success message would
      // follow it. Only a new group is sent with the company's id.
      await (groupId ? changeAccess(() => updateGroup({ ...body, groupId }).unwrap()) : createGroup({ ...body, companyId }));
    } catch (failure) {
      const fallback = groupId ? "Unable to update group. Please try again." : "Unable to create group. Please try again.";
      enqueueErrorSnackbar(withLostAnswer(failureText(failure, fallback), failure));
      // Stops before the success message and the move to the list, leaving the entered values in
      // the form.
      return;
    }
    enqueueSuccessSnackbar(groupId ? "Group updated successfully" : "Group created successfully");
    leaveTo(GROUPS_ADDRESS);
  }

  async function leave() {
    // With nothing changed, or a save already under way, it goes to the list without asking, so a
    // second save can't start from the dialog.
    if (!isDirty || isSubmitting) return navigate(GROUPS_ADDRESS);
    const answer = dialog.open({
      variant: "confirm",
      color: "danger",
      titleContent: "Save changes?",
      content: "Would you like to save changes made to this group?",
      closeButtonContent: "Cancel",
      confirmButtonContent: "Ok",
    });
    // Confirming runs the usual validation and then `save`, which leaves on success. Invalid
    // fields or a declined dialog keep the user in the editor with the edits intact.
    if (await isConfirmed(answer)) await form.handleSubmit(save)();
  }

  return (
    <>
      <Box sx={{ py: 3 }}>
        <GroupEditorTitle onBack={leave} />
      </Box>
      <FormV2 formContext={form} onSuccess={save}>
        <GroupInformationCard />
        <GroupEditorTabs users={users} />
        <Box sx={stickyBar}>
          <FormActions
            rightAligned
            sx={{ py: 2 }}
            closeButtonId="addeditgroup__cancelBtn"
            confirmButtonId="addeditgroup__saveBtn"
            onCancel={leave}
          />
        </Box>
      </FormV2>
    </>
  );
}

function GroupInformationCard() {
  const company = useCompany();
  return (
    <Card id="add-edit-group-information" variant="outlined" sx={{ mb: 2 }}>
      <CardHeader title="Group Information" subheader={company.name} />
      <CardContent sx={{ display: "grid", gap: 3.5 }}>
        <FormField name="name" label="Group Name" required fullWidth />
        <FormField name="description" label="Description" multiline rows={3} fullWidth />
      </CardContent>
    </Card>
  );
}
