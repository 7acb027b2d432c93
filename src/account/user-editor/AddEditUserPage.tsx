/*
 * Runs the page that adds users or edits one, and owns the form that its cards share. The user id
 * in the address chooses the mode, and the session tells whether operations staff are at work.
 * When editing, the user is read first, the groups found then reset the form, and only from then
 * on can it be saved; when adding, the form is ready at once. The group and customer cards meet in
 * the form's usersGroups, so choosing a group changes the customers listed.
 */
import Person from "@mui/icons-material/Person";
import Box from "@mui/material/Box";
import Grid from "@mui/material/Grid";
import Stack from "@mui/material/Stack";
import { useEffect } from "react";
import { useForm } from "react-hook-form";
import { useParams } from "react-router";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { PageTitle } from "~/ui/page/PageTitle";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { usersAddress } from "../accountAddress";
import { AddEditUserCard } from "./AddEditUserCard";
import { UserCustomerAccessCard, UserGroupsCard } from "./UserGroupsCard";
import { useEditedUser } from "./useEditedUser";
import { type UserForm, useUserChanges } from "./useUserChanges";

/** Adds or edits, as the address has a user or not; a company's users or, for operations staff, their colleagues. */
export function AddEditUserPage() {
  const { userId } = useParams();
  // The key mounts a new editor for another id. useForm takes its default values at the first
  // render only, so without the key the fields and groups of the previous user or mode would carry
  // over.
  return <UserEditor key={userId} userId={userId} />;
}

/**
 * Editing is checked first, as it needs the groups alone, whoever is at work. For adding, the
 * lists start with one blank entry, so that there is a row to fill in from the start.
 */
function startingValues(isEditing: boolean, isOps: boolean): UserForm {
  if (isEditing) return { usersGroups: [] };
  if (!isOps) return { usersGroups: [], usernames: [{ value: "" }] };
  return { usersGroups: [], opsusers: [{ firstName: "", lastName: "", technicianId: "", phoneNumber: "", phoneNumberIntl: "" }] };
}

function UserEditor({ userId }: { userId?: string }) {
  const { isOps = false } = useUserDetails();
  const { goBackOr } = useLeaveScreen();
  const goBack = () => goBackOr(usersAddress(isOps));
  const isEditing = Boolean(userId);
  const read = useEditedUser(userId, isOps);
  // Undefined until the user is read. A user in no group gives an empty list, which is truthy, so
  // such a user can still be saved.
  const currentGroups = read.currentData?.groups;
  const { save, askToDelete } = useUserChanges(userId, isOps, goBack);
  const form = useForm<UserForm>({ mode: "onChange", defaultValues: startingValues(isEditing, isOps) });

  // The ids read become the form's new default values. A later read that brings a new list resets
  // the form again, replacing the groups chosen until then. When adding there is no list, and the
  // starting values stay.
  useEffect(() => {
    if (currentGroups) form.reset({ usersGroups: currentGroups.map(({ groupId }) => groupId) });
  }, [currentGroups, form]);

  // The list is saved whole: sent before it was read, it would take the user out of every group.
  const isReady = !isEditing || Boolean(currentGroups);

  // isReady is checked again in onSuccess, besides disabling the button and the group field, so
  // that a submission by another way, such as Enter, saves nothing early. On lg screens the cards
  // for a company take 4 and 8 of the 12 columns, side by side; operations staff have no customer
  // card, and theirs take 8.
  return (
    <BaseLayout page="add-edit-user">
      <Box sx={{ py: 3 }}>
        <PageTitle
          id="editUser__pageTitle"
          backArrow
          backClickHandler={goBack}
          IconComponent={Person}
          title={isEditing ? "Edit User" : "Add User(s)"}
          description={isEditing ? "Change the groups that this user belongs to." : "Invite users and place them in groups."}
        />
      </Box>
      {!isReady && <WaitOrFailure read={read} wait={null} text="The user and the user's groups could not be read." />}
      <FormV2 formContext={form} onSuccess={(values) => isReady && save(values)}>
        <Grid container spacing={3}>
          <Grid size={{ xs: 12, lg: isOps ? 8 : 4 }}>
            <Stack sx={{ gap: 3, height: "100%" }}>
              <AddEditUserCard
                isEditing={isEditing}
                user={read.currentData}
                isLoading={read.isFetching}
                isOps={isOps}
                onDelete={askToDelete}
              />
              <UserGroupsCard isOps={isOps} currentGroups={currentGroups} disabled={!isReady || form.formState.isSubmitting} />
            </Stack>
          </Grid>
          {!isOps && (
            <Grid size={{ xs: 12, lg: 8 }}>
              <UserCustomerAccessCard areGroupsKnown={isReady} />
            </Grid>
          )}
          <Grid size={{ xs: 12, lg: isOps ? 8 : 12 }}>
            <FormActions rightAligned confirmButtonDisabled={!isReady} onCancel={goBack} />
          </Grid>
        </Grid>
      </FormV2>
    </BaseLayout>
  );
}
