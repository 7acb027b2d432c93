import Alert from "@mui/material/Alert";
import type { ComponentProps } from "react";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import type { DeletionType } from "./deletionRules";

/** Stands in place of the question: going on would delete devices that nobody was asked about. */
export function UnreadDevicesAlert({ type }: { type: DeletionType }) {
  return <Alert severity="error">Unable to load this {type}'s devices. Please try again.</Alert>;
}

export function UnreadProjects({ type, read }: { type: DeletionType } & Pick<ComponentProps<typeof WaitOrFailure>, "read">) {
  return <WaitOrFailure read={read} text={`The automation projects of this ${type} could not be read.`} />;
}
