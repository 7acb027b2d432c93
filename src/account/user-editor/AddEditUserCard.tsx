/*
 * Draws the editor's card about the user in one of three shapes. When adding, it holds input:
 * fields for one colleague if operations staff are at work, otherwise a list of email rows. When
 * editing, it holds no fields but shows the user that the page has read, with a button that passes
 * the deletion on to the page.
 */
import Badge from "@mui/icons-material/Badge";
import Business from "@mui/icons-material/Business";
import Delete from "@mui/icons-material/Delete";
import Person from "@mui/icons-material/Person";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { IntlTelFormTextField } from "~/ui/fields/phone/IntlTelFormTextField";
import { FormTextField } from "~/ui/form/FormTextField";
import { EditorCard } from "./EditorCard";
import { UserEmailRows } from "./UserEmailRows";
import { UserFact } from "./UserFact";
import type { EditedUser } from "./useEditedUser";

type Props = { isEditing: boolean; user?: EditedUser; isLoading: boolean; isOps: boolean; onDelete: () => void };

export function AddEditUserCard({ isEditing, user, isLoading, isOps, onDelete }: Props) {
  // Shared by adding and editing. The minimum height also holds while the spinner stands in for
  // the contents, which limits how far the card jumps.
  const card = { subheader: "User information, and company details", contentSx: { minHeight: 162 } };
  if (!isEditing) {
    return (
      <EditorCard {...card} title="Add User">
        {isOps ? <OpsUserFields /> : <UserEmailRows />}
      </EditorCard>
    );
  }

  // Disabled until the user has been read, and for an owner even after that.
  const deleteButton = (
    <Button
      id="editUser__deleteButton"
      variant="outlined"
      color="error"
      size="small"
      startIcon={<Delete />}
      disabled={!user || user.isOwner}
      sx={{ flex: "none" }}
      onClick={onDelete}
    >
      Delete user
    </Button>
  );
  return (
    <EditorCard {...card} title={user?.fullName} action={deleteButton} isLoading={isLoading}>
      <EditedUserSummary user={user} isOps={isOps} />
    </EditorCard>
  );
}

/**
 * The empty default matters after a failed read: loading has ended, there is no user, and the
 * labels then stand over empty values instead of the destructuring throwing.
 */
function EditedUserSummary({ user = {}, isOps }: Pick<Props, "user" | "isOps">) {
  const { fullName, username, companyName, isExternal } = user;
  return (
    <Stack sx={{ gap: 2 }}>
      <UserFact Icon={isExternal ? Business : Person} label="User Name" value={fullName} isExternal={isExternal} />
      {!isOps && (
        <>
          <UserFact id="editUser__email" label="Email" value={username} />
          <div id="editUser__company">{isExternal && <UserFact Icon={Business} label="Company" value={companyName} isExternal />}</div>
        </>
      )}
    </Stack>
  );
}

/**
 * From md on, the children fill rows of three: icon, field, field. Their order in the markup
 * therefore matters. Below md the icons are taken out of the grid, or each would use up a row of
 * the single column. The selector reaches direct children only and so spares icons inside the
 * fields.
 */
const opsFieldsGrid = {
  display: "grid",
  gridTemplateColumns: { xs: "minmax(0, 1fr)", md: "auto repeat(2, minmax(0, 1fr))" },
  alignItems: "start",
  gap: 3,
  "& > svg": { display: { xs: "none", md: "block" }, mt: 1, color: "text.secondary" },
};

function OpsUserFields() {
  // The index is fixed at 0, matching the single opsusers entry in the page's starting values:
  // operations staff add one colleague at a time.
  const field = (name: string, label: string) => ({ name: `opsusers.0.${name}`, label, placeholder: label, required: true });
  return (
    <Box sx={opsFieldsGrid}>
      <Person />
      <FormTextField {...field("firstName", "First Name")} />
      <FormTextField {...field("lastName", "Last Name")} />
      <Badge />
      <FormTextField {...field("technicianId", "Technician ID")} />
      <IntlTelFormTextField {...field("phoneNumber", "Phone Number")} />
    </Box>
  );
}
