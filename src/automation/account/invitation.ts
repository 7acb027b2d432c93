import { serviceNow } from "~/services/serviceClock";
import type { AutomationAccountRecord } from "~/services/slices/automationAccounts.slice";
import type { EndUserAppUser } from "~/services/slices/endUsers.slice";
import { projectTypeName } from "../projectTypes";

type Invitation = Pick<AutomationAccountRecord, "inviteStatus" | "inviteInfo">;

const statusTexts: Record<string, string | undefined> = {
  NOT_SENT: "Not Sent",
  PENDING: "Pending",
  COMPLETE: "Complete",
  EXPIRED: "Expired",
};

function pendingText(remainingMs: number): string {
  const minutes = Math.floor(remainingMs / 60_000);
  const hours = Math.floor(minutes / 60);
  // A day that has only just begun is not counted, so that a fresh invitation of seven days says seven.
  const days = Math.floor(hours / 24) - (minutes % 1440 === 0 ? 1 : 0);
  if (days > 0) return `Pending (${days + 1} days left)`;
  if (hours > 0) return `Pending (${hours + 1} hours left)`;
  return hours === 0 ? "Pending (1 hour left)" : "Expired";
}

/** The state of the invitation that hands a project over to the customer. */
export function formatInviteStatus({ inviteStatus, inviteInfo }: Invitation = {}): string {
  if (inviteStatus === "PENDING" && inviteInfo) return pendingText(Date.parse(inviteInfo.approxExpiry) - serviceNow());
  const status = inviteStatus ?? "NOT_SENT";
  return statusTexts[status] ?? status.toUpperCase();
}

/** Also for an invitation that the service still calls pending. */
export const isInviteExpired = (account?: Invitation) => formatInviteStatus(account).toUpperCase() === "EXPIRED";

export const hasInvitation = (account?: Invitation) => ["PENDING", "EXPIRED", "COMPLETE"].includes(account?.inviteStatus ?? "");

export type ProjectAccessRow = { id: string; email: string; projectType: string; projects: string[]; status: string };

/** Who has access at a location: the end-user app's users, then the customer invited to the automation project. */
export function buildProjectAccessRows(account?: AutomationAccountRecord, users: EndUserAppUser[] = []): ProjectAccessRow[] {
  const rows = users.map(({ connectUserId, username, oculinView, status }) => ({
    id: connectUserId,
    email: username,
    projectType: oculinView ? "Velmora Connect + Oculin View" : "Velmora Connect",
    projects: ["connect"],
    status,
  }));
  if (!account || (account.inviteStatus ?? "NOT_SENT") === "NOT_SENT") return rows;

  const invited = {
    id: `${account.locationId}-${account.projectType ?? ""}-acct`,
    email: account.inviteInfo?.invitedEmail || account.email || "",
    projectType: projectTypeName(account.projectType),
    projects: ["kt"],
    status: formatInviteStatus(account),
  };
  return [...rows, invited];
}
