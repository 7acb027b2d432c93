/*
 * Describes a grid of company users: its columns, the ways to group its rows and the menu of each
 * row. What a menu entry does is handed in by the caller, so nothing here sends a request or
 * navigates.
 */
import Delete from "@mui/icons-material/Delete";
import Edit from "@mui/icons-material/Edit";
import Send from "@mui/icons-material/Send";
import SwapHoriz from "@mui/icons-material/SwapHoriz";
import type { GroupByOption } from "~/ui/grid/DataGridProps";
import type { GridAction, GridColumn } from "~/ui/grid/GridColumn";
import { TruncatedText } from "~/ui/text/TruncatedText";
import type { CompanyUser } from "./users.slice";

export type UserRowActions = Record<"transfer" | "resend" | "edit", (userId: string) => void> & { remove: (user: CompanyUser) => void };

/**
 * When grouping, a status not listed here appears as it came, and a missing one as an empty text.
 */
const statusLabels = { ENABLED: "Active", PENDING: "Pending" };

/**
 * Serves both the column and the grouping. A user in two groups falls under the joined name,
 * "Technicians, Sales", and not under each of the two.
 */
const groupNames = ({ groups }: CompanyUser) => groups.join(", ");

/**
 * The user id follows the group's text, so two active users give ["Active", "a"] and ["Active",
 * "b"]: one group, yet distinct rows.
 */
const by = (groupOf: (user: CompanyUser) => string) => (user: CompanyUser) => [groupOf(user), user.userId];

export const userViewByOptions: GroupByOption<CompanyUser>[] = [
  { id: "all", label: "All" },
  { id: "status", label: "Status", modelGetter: by(({ status }) => statusLabels[status] ?? status ?? "") },
  { id: "group", label: "Group", modelGetter: by((user) => groupNames(user) || "No Group") },
  { id: "external", label: "External", modelGetter: by(({ isExternal }) => (isExternal ? "External" : "Internal")) },
];

/**
 * The owner's row offers the transfer alone, disabled unless `canTransferOwnership` is set.
 */
function menuOf(user: CompanyUser, actions: UserRowActions): GridAction[] {
  const { userId, isOwner, canTransferOwnership, status } = user;
  if (isOwner)
    return [{ label: "Transfer", icon: <SwapHoriz />, disabled: !canTransferOwnership, onClick: () => actions.transfer(userId) }];
  return [
    ...(status === "PENDING" ? [{ label: "Resend Invitation", icon: <Send />, onClick: () => actions.resend(userId) }] : []),
    { label: "Edit", icon: <Edit />, onClick: () => actions.edit(userId) },
    { label: "Delete", icon: <Delete />, onClick: () => actions.remove(user) },
  ];
}

export function userColumns(actions: UserRowActions, isMobile: boolean): GridColumn<CompanyUser>[] {
  // Spread first into each text column, so that a column's own settings win, as `renderCell` does
  // for the company name.
  const text: Partial<GridColumn<CompanyUser>> = {
    flex: isMobile ? 0 : 1,
    minWidth: 180,
    renderCell: ({ value }) => <TruncatedText>{String(value ?? "")}</TruncatedText>,
  };
  return [
    { field: "userId", headerName: "User ID", isKey: true, hide: true, togglable: false, filterable: false },
    { ...text, field: "fullName", headerName: "User", isTitle: true },
    { ...text, field: "groups", headerName: "Groups", isImportant: true, valueGetter: (_groups, user) => groupNames(user) },
    { ...text, field: "username", headerName: "Email Address", isImportant: true },
    {
      ...text,
      field: "companyName",
      headerName: "External Company Name",
      // A company name on a user who isn't external stays hidden.
      renderCell: ({ row }) => row.isExternal && <TruncatedText>{row.companyName}</TruncatedText>,
    },
    {
      field: "actions",
      type: "actions",
      align: "right",
      width: 56,
      // With every entry in the menu, the fixed width only has to hold one button.
      getActions: ({ row }) => menuOf(row, actions).map((action) => ({ ...action, showInMenu: true })),
    },
  ];
}
