/*
 * Turns the status codes of accounts and invitations into one set of labels, with checks, colours
 * and a grid column built on them. The checks go through `statusLabel`, so they take a code and a
 * finished label alike.
 */
import Chip from "@mui/material/Chip";
import type { GridColumn } from "~/ui/grid/GridColumn";

const labels: Record<string, string | undefined> = {
  ENABLED: "Active",
  ACCEPTED: "Active",
  COMPLETE: "Active",
  VALIDATING: "Pending",
  PENDING: "Pending",
  EXPIRED: "Expired",
  DISABLED: "Disabled",
};

/** One vocabulary for the accounts of the app and the invitations to an automation system. "Pending (3 days left)" stays as it is. */
export const statusLabel = (status = "") => labels[status.toUpperCase()] ?? status;

export const isActive = (status?: string) => statusLabel(status) === "Active";
/**
 * Looks for the word inside the label, since a text with the days left passes through unchanged.
 */
export const isPending = (status?: string) => statusLabel(status).includes("Pending");

function colorOf(status: string) {
  if (isActive(status)) return "success";
  if (isPending(status)) return "warning";
  return statusLabel(status) === "Expired" ? "error" : "default";
}

export const statusColumn = <Row extends { status?: string }>(): GridColumn<Row> => ({
  field: "status",
  headerName: "Status",
  minWidth: 200,
  // The cell's value is the label, so ACCEPTED and COMPLETE count as the same value.
  valueGetter: (_, row) => statusLabel(row.status),
  renderCell: ({ row: { status } }) =>
    status && (
      <Chip size="small" variant="outlined" label={statusLabel(status)} color={colorOf(status)} sx={{ "&&": { textTransform: "none" } }} />
    ),
});
