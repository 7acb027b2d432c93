/*
 * Puts two gates in front of a deletion question. The first is a dialog body with Cancel as its
 * one action, shown while facts are being read or when they could not be read. The second follows
 * the automation workflow of a customer or location and borrows the first for its own waiting and
 * failure views, so both phases look alike to the user.
 */
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import { capitalize } from "@mui/material/utils";
import type { ReactNode } from "react";
import { useAutomationWorkflow } from "~/automation/deletion/useAutomationWorkflow";
import { AutomationProjectScope } from "~/automation/deletion/useLocationAutomationProject";
import { DialogButton } from "~/ui/dialogs/DialogButton";
import { DeleteAutomationProjectsStep, PreparingDeletionMessage } from "./DeleteCustomerLocationsMessage";
import type { DeletionType } from "./deletionRules";
import { UnreadDevicesAlert, UnreadProjects } from "./UnreadDevicesAlert";

type Props = { type: DeletionType; isLoading: boolean; onClose: () => void; failure?: ReactNode };

/** What a deletion dialog holds while it reads what is to go, and when that could not be read. */
export function DeletionPreparation({ type, isLoading, onClose, failure = <UnreadDevicesAlert type={type} /> }: Props) {
  return (
    <>
      <DialogTitle>Delete {capitalize(type)}</DialogTitle>
      <DialogContent>{isLoading ? <PreparingDeletionMessage type={type} /> : failure}</DialogContent>
      <DialogActions>
        <DialogButton autoFocus variant="text" onClick={() => onClose()}>
          Cancel
        </DialogButton>
      </DialogActions>
    </>
  );
}

type ProjectsProps = Pick<Props, "type" | "onClose"> & { customerId: string; locationId?: string; children: ReactNode };

/** Shows `children` once the automation projects of the location, or without one of the whole customer, are out of the way. */
export function AfterAutomationProjects({ type, customerId, locationId, onClose, children }: ProjectsProps) {
  // Scope and ids must agree: a locationId narrows the workflow to that location, and an undefined
  // or empty one widens it to the whole customer.
  const scope = locationId ? AutomationProjectScope.location : AutomationProjectScope.customer;
  const { state, flowProps, failedReads } = useAutomationWorkflow({ scope, locationId, customerId });
  // Both states have to be caught before the children can render. Otherwise the question would
  // appear while it is still unknown whether a project stands in the way.
  if (state === "reading" || state === "unread") {
    const failure = <UnreadProjects type={type} read={failedReads} />;
    return <DeletionPreparation type={type} isLoading={state === "reading"} onClose={onClose} failure={failure} />;
  }
  // Children are what remains once reading, unread and pending are ruled out, so a state added to
  // the workflow would let the question through unless it is handled here.
  return state === "pending" ? <DeleteAutomationProjectsStep type={type} {...flowProps} handleClose={onClose} /> : children;
}
