/*
 * Lays out the group permissions in two titled columns, one for the account itself and one for the
 * customers of the group. The texts, form fields and switch ids stand in one constant table, and
 * `PermissionColumns` walks through it and hands each entry to `renderCard`. The caller thus
 * decides how a switch looks and how it is bound to the form, while wording, order and grouping
 * stay the same for every caller.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import { Fragment, type ReactNode } from "react";
import type { GroupPermissions } from "../groups.slice";

/**
 * `field` ties the entry to a value of the group and is also its React key, so a field may occur
 * only once within a column.
 */
type Permission = { field: keyof GroupPermissions; switchId: string; title: string; description: ReactNode };

/**
 * The line itself is the key, so the lines of one list have to differ.
 */
const listOf = (...lines: string[]) => (
  <Box component="ul" sx={{ m: 0, mt: 1, pl: 3 }}>
    {lines.map((line) => (
      <li key={line}>{line}</li>
    ))}
  </Box>
);

/**
 * Column titles serve as React keys and have to differ as well.
 */
const COLUMNS: { title: string; description: string; permissions: Permission[] }[] = [
  {
    title: "Global Permissions",
    description:
      "Manage access to account configuration, user management, and company administration. These permissions apply only to employees of this company.",
    permissions: [
      {
        field: "hasAdministrationActions",
        switchId: "hasAdminActionsToggle",
        title: "Administrative Actions",
        description: listOf(
          "View / edit Velmora account settings for this company",
          "Add / edit / delete users",
          "Add / edit / delete groups",
          "Assign / remove permissions",
        ),
      },
    ],
  },
  {
    title: "Customer Permissions",
    description:
      "Manage access to customer management, troubleshooting, and device control. These permissions apply to the customers associated with the group only.",
    permissions: [
      {
        field: "hasDeleteActions",
        switchId: "hasDeleteActionsToggle",
        title: "Delete Actions",
        description: listOf("Delete devices", "Delete locations", "Delete customers"),
      },
      {
        field: "hasSurveillanceActions",
        switchId: "hasSurveillanceActionsToggle",
        title: "View Snapshots",
        description: listOf("View IP camera snapshots", "View Castline transmitter snapshots"),
      },
    ],
  },
];

/** The three permissions with their explanations; each generation draws the switches with its own kit. */
export function PermissionColumns({ renderCard }: { renderCard: (permission: Permission) => ReactNode }) {
  // Each section spans three rows of the outer grid and shares them through `subgrid`: title,
  // description and cards. So the cards of both columns start at the same height even if one
  // description wraps onto more lines. A fourth child in a section would need a span of 4.
  return (
    <Box sx={{ display: "grid", gridTemplateColumns: { xs: "1fr", md: "1fr 1fr" }, columnGap: 4, pt: 2 }}>
      {COLUMNS.map(({ title, description, permissions }) => (
        <Box key={title} component="section" sx={{ display: "grid", gridRow: "span 3", gridTemplateRows: "subgrid" }}>
          <Typography variant="h3">{title}</Typography>
          <Typography variant="body2" color="textSecondary" sx={{ mt: 1, mb: 2 }}>
            {description}
          </Typography>
          <Box sx={{ pb: 3 }}>
            {permissions.map((permission) => (
              <Fragment key={permission.field}>{renderCard(permission)}</Fragment>
            ))}
          </Box>
        </Box>
      ))}
    </Box>
  );
}
