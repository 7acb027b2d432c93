/*
 * Turns a company user into a row of the older table, with plain text for the name and the address
 * and small components for the other cells. A cell is false where its button doesn't apply:
 * resending is for pending users, and deletion for everyone but the owner. A removal goes through
 * `UsersActions` and then calls `onRemoved`, because the stored rows don't change by themselves.
 */
import Button from "@mui/material/Button";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { useNavigate } from "react-router";
import { FontIcon } from "~/ui/icons/FontIcon";
import { IconButton } from "~/ui/older/IconButton";
import type { TableRowData } from "~/ui/older/table/tableModel";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { editUserAddress } from "../../accountAddress";
import { RemoveUserDialog } from "../RemoveUserDialog";
import { useResendInvitation } from "../useResendInvitation";
import type { CompanyUser } from "../users.slice";
import { UsersActions } from "./UsersActions";

const MOST_GROUPS_NAMED = 5;

type CellProps = { user: CompanyUser };

/** `number` counts the rows from 1. */
export const userRow = (user: CompanyUser, number: number, onRemoved: () => void): TableRowData => ({
  key: user.userId,
  status: <UserStatusCell user={user} />,
  user: user.isExternal && user.companyName ? `${user.fullName} (${user.companyName})` : user.fullName,
  groups: <UserGroupsCell user={user} />,
  email: user.username,
  resend: user.status === "PENDING" && <ResendButton user={user} />,
  edit: <EditUserButton id={`usersTable__editButton-${number}`} user={user} />,
  delete: !user.isOwner && <RemoveUserButton id={`usersTable__deleteButton-${number}`} user={user} onRemoved={onRemoved} />,
});

/**
 * The order of the checks decides which icon wins: pending comes before owner, and owner before
 * external. An external user who is still pending is therefore shown as pending.
 */
function UserStatusCell({ user: { status, isOwner, isExternal } }: CellProps) {
  if (status === "PENDING") {
    return (
      <>
        <FontIcon variant="pending" size="large" sx={{ color: "text.secondary" }} />
        <Typography component="div" variant="caption">
          Pending
        </Typography>
      </>
    );
  }
  if (isOwner) return <FontIcon variant="user" size="large" aria-label="Owner" sx={{ color: "success.main" }} />;
  if (isExternal) return <FontIcon variant="company" size="large" aria-label="External" sx={{ color: "ink.secondary" }} />;
  return <FontIcon variant="user" size="large" aria-label="Active" sx={{ color: "text.secondary" }} />;
}

function UserGroupsCell({ user: { groups, isOwner } }: CellProps) {
  if (groups.length === 0) return <GroupLines lines={["No Groups"]} color="ink.error" />;
  // Five groups are still named, one to a line; six become the single text "6 Groups".
  if (groups.length > MOST_GROUPS_NAMED) return <GroupLines lines={[`${groups.length} Groups`]} />;
  // An undefined color leaves the text in its inherited one.
  return <GroupLines lines={groups} color={isOwner ? "ink.success" : undefined} />;
}

/**
 * The lines are joined by newlines, which `pre-line` keeps as breaks while a long name can still
 * wrap.
 */
function GroupLines({ lines, color }: { lines: string[]; color?: string }) {
  return (
    <Typography component="div" variant="caption" sx={{ color, whiteSpace: "pre-line" }}>
      {lines.join("\n")}
    </Typography>
  );
}

function ResendButton({ user }: CellProps) {
  const resend = useResendInvitation();
  return (
    <Button size="small" variant="text" aria-label={`Resend invitation to ${user.username}`} onClick={() => resend(user.userId)}>
      Resend
    </Button>
  );
}

function EditUserButton({ id, user }: CellProps & { id: string }) {
  const navigate = useNavigate();
  return (
    <IconButton
      id={id}
      aria-label={`Edit ${user.fullName}`}
      iconVariant="edit"
      size="large"
      onClick={() => navigate(editUserAddress(user.userId))}
    />
  );
}

function RemoveUserButton({ id, user, onRemoved }: CellProps & { id: string; onRemoved: () => void }) {
  // Each row holds its own state, so the dialog asks about the user of that row. It is mounted
  // only while asking and starts afresh each time.
  const [isAsking, setIsAsking] = useState(false);
  const isStillShown = useIsStillShown();

  // The dialog closes whether or not the removal succeeds. `finally` passes a failure on, so
  // `onRemoved` is skipped and the caller of `onSubmit` receives the rejection.
  async function remove() {
    await UsersActions.delete({ ids: [user.userId] }).finally(() => setIsAsking(false));
    // A list that was opened or searched meanwhile has waited for the removal.
    if (isStillShown()) onRemoved();
  }

  return (
    <>
      <IconButton id={id} aria-label={`Delete ${user.fullName}`} iconVariant="trash" size="large" onClick={() => setIsAsking(true)} />
      {isAsking && <RemoveUserDialog isOpen user={user} onClose={() => setIsAsking(false)} onSubmit={remove} />}
    </>
  );
}
