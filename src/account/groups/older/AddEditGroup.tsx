/*
 * Loads what the older group editor needs and then shows its form, for a new group as well as for
 * an existing one. `AddEditGroup` waits for the reads and shows a loading or failed state until
 * they are there; `LegacyGroupForm` then hands the data to `useAddEditGroup`, which keeps the
 * draft. The fields, the tabs, the footer and the removal dialog all work on that one editor
 * object.
 */
import { useCompany } from "~/services/session/CompanyContext";
import { RemoveConfirmationDialog } from "~/ui/dialogs/deletion/RemoveConfirmationDialog";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { FormActions } from "~/ui/form/FormActions";
import { Card } from "~/ui/older/Card";
import { CardHeader } from "~/ui/older/CardHeader";
import { Input } from "~/ui/older/fields/Input";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { PageContent } from "~/ui/page/PageContent";
import { useOwnCustomers } from "../editor/customerAccess";
import { GroupEditorTitle, UnreadGroup } from "../editor/GroupEditorTitle";
import { type EditedGroup, useEditedGroup } from "../editor/useEditedGroup";
import { ALL_GROUPS, type UserGroup, useGetGroupsV1Query } from "../groups.slice";
import { LegacyGroupTabs } from "./LegacyGroupTabs";
import { useAddEditGroup } from "./useAddEditGroup";

/** The older generation of the group editor. */
export function AddEditGroup({ groupId }: { groupId?: string }) {
  const edited = useEditedGroup(groupId);
  // Only an edited group's name is checked against the others.
  const groups = useGetGroupsV1Query(ALL_GROUPS, { skip: !groupId, refetchOnMountOrArgChange: true });
  // The read succeeded but brought no group for the id. Without an id there is nothing to miss, so
  // a new group never counts as unknown.
  const isUnknown = Boolean(groupId && edited.currentData && !edited.currentData.group);

  function reload() {
    edited.refetch();
    // For a new group this query is skipped, and RTK Query throws when a query that was never
    // started is refetched.
    if (groupId) void groups.refetch();
  }

  // The form is mounted only with its data complete, because its draft takes the start values
  // once, at the first render. A failure is reported only when the edited group is not being
  // fetched, so a reload shows as loading again.
  return (
    <BaseLayout page="groups-settings">
      {edited.currentData && !isUnknown && (!groupId || groups.currentData) ? (
        <LegacyGroupForm edited={edited.currentData} groups={groups.currentData?.items ?? []} />
      ) : (
        <UnreadGroup hasFailed={!edited.isFetching && (!edited.currentData || groups.isError || isUnknown)} onReload={reload} />
      )}
    </BaseLayout>
  );
}

function LegacyGroupForm({ edited, groups }: { edited: EditedGroup; groups: UserGroup[] }) {
  const company = useCompany();
  const customerRead = useOwnCustomers();
  const editor = useAddEditGroup(edited, groups);
  const { values, change } = editor;
  // Users who were in the group at the start and are not in the draft: from a, b and c down to a,
  // the dialog lists b and c.
  const removedUsers = edited.users.filter(({ userId }) => edited.startValues.userIds.includes(userId) && !values.userIds.includes(userId));

  // Saving stays disabled until the customers have been read. An empty list counts as read.
  const footer = (
    <FormActions
      rightAligned
      sx={{ py: 2 }}
      closeButtonId="editGroup__cancel"
      confirmButtonId="editGroup__save"
      confirmButtonDisabled={!customerRead.customers}
      isLoading={editor.isSaving}
      onCancel={editor.cancel}
    />
  );

  // The inputs pass on only text that differs from the draft, since each `change` marks the draft
  // as edited and makes leaving ask a question. The dialog takes its open state and handlers from
  // `userRemoval`, and its messages come from the editor.
  return (
    <>
      <PageContent header={<GroupEditorTitle onBack={editor.goBack} />} onSubmit={editor.submit} footer={footer}>
        <Card sx={{ mb: 3 }}>
          <CardHeader icon="members" title={company.name} description="Account" />
          <Input
            name="groupName"
            label="Group Name"
            placeholder="Enter Group Name"
            required={editor.isNameRequired}
            maxLength={30}
            value={values.name}
            onChange={(name) => name !== values.name && change({ name })}
          />
          <Input
            name="groupDescription"
            type="textarea"
            label="Description"
            placeholder="Enter Group Description"
            rows={6}
            maxLength={175}
            value={values.description}
            onChange={(description) => description !== values.description && change({ description })}
          />
        </Card>
        <LegacyGroupTabs isEditing={Boolean(edited.group)} users={edited.users} customerRead={customerRead} editor={editor} />
      </PageContent>
      <RemoveConfirmationDialog
        title="Remove Users?"
        subTitle={
          <>
            Are you sure you want to remove these users?
            <QuestionTarget lines={removedUsers.map(({ fullName, username }) => `${fullName} (${username})`)} />
          </>
        }
        description="This will remove all ability to access and monitor locations in this group. Re-sharing will require reconfiguring all monitoring bells."
        validationKey="REMOVE USERS"
        deleteButtonLabel="Update"
        handleMessagesExternally
        {...editor.userRemoval}
      />
    </>
  );
}
