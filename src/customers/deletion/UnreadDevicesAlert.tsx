import Alert from "@mui/material/Alert";
import type { DeletionType } from "./deletionRules";

/** Stands in place of the question: going on would delete devices that nobody was asked about. */
export function UnreadDevicesAlert({ type }: { type: DeletionType }) {
  return <Alert severity="error">Unable to load this {type}'s devices. Please try again.</Alert>;
}
