/*
 * Holds the wording that both lists of groups share: the removal question, the customer count and
 * the permissions. The two components build on `permissionsText`, whose empty result makes them
 * show their own styled notice.
 */
import Typography from "@mui/material/Typography";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import type { GroupPermissions, UserGroup } from "../groups.slice";

export const GROUP_REMOVED = "Group removed successfully";

export const removeGroupTexts = (groupName?: string) => ({
  title: "Remove Group?",
  subTitle: (
    <>
      Are you sure you want to remove this group?
      <QuestionTarget lines={[groupName]} />
    </>
  ),
  description: "All users assigned to this group will lose permissions and customer access associated with this group.",
  validationKey: "REMOVE GROUP",
  successfulMessage: GROUP_REMOVED,
});

const PERMISSION_WORDS = [
  ["hasAdministrationActions", "Administration"],
  ["hasSurveillanceActions", "Surveillance"],
  ["hasDeleteActions", "Delete"],
] as const;

/**
 * "All" wins over any count that the group also carries, and a missing count reads as "0".
 */
export const customerCountText = (group: UserGroup) => (group.hasAllCustomers ? "All" : String(group.customerCount ?? 0));

/** Empty for a group without any. */
export function permissionsText(group: GroupPermissions): string {
  // Keeps the order of `PERMISSION_WORDS`: surveillance and delete give "Surveillance, Delete".
  // With all three set, the lengths match and the answer is "All".
  const words = PERMISSION_WORDS.filter(([field]) => group[field]).map(([, word]) => word);
  return words.length === PERMISSION_WORDS.length ? "All" : words.join(", ");
}

export function GroupPermissionsSummary({ group }: { group: GroupPermissions }) {
  return (
    permissionsText(group) || (
      <Typography component="span" variant="inherit" color="textSecondary" sx={{ fontStyle: "italic" }}>
        No permissions
      </Typography>
    )
  );
}

export function GroupPermissionsCaption({ group }: { group: GroupPermissions }) {
  const text = permissionsText(group);
  // Shorter than the summary: anything between none and all is "Custom", without naming the
  // permissions.
  if (text) return text === "All" ? "All" : "Custom";
  return (
    <Typography component="span" variant="inherit" sx={{ color: "ink.error" }}>
      No Permissions
    </Typography>
  );
}
