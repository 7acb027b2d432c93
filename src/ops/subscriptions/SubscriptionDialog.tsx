/*
 * Wraps the subscription form in a dialog and sends what it yields: an update when a plan is
 * given, otherwise an addition to the location from the context. The outcome is told in a
 * snackbar. A failed save leaves the dialog open with the user's input, a successful one closes
 * it, unless it was closed in the meantime.
 */
import Dialog from "@mui/material/Dialog";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import { createContext, use, useLayoutEffect, useRef } from "react";
import { failureText } from "~/services/failure";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { needsExpiration, SubscriptionForm, type SubscriptionValues } from "./SubscriptionForm";
import {
  type SubscribedLocationRow,
  type SystemSubscription,
  useAddSubscriptionMutation,
  useUpdateSubscriptionMutation,
} from "./subscriptions.slice";

/** The location whose subscriptions are open. */
export const SubscriptionLocationContext = createContext<{ location?: SubscribedLocationRow }>({});

type Props = {
  open: boolean;
  onClose: () => void;
  /** Absent when adding. */
  plan?: SystemSubscription;
};

export function SubscriptionDialog({ open, onClose, plan }: Props) {
  const { location } = use(SubscriptionLocationContext);
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [addSubscription] = useAddSubscriptionMutation();
  const [updateSubscription] = useUpdateSubscriptionMutation();

  // A save that ends late must not close a later opening.
  const closings = useRef(0);
  useLayoutEffect(() => {
    if (!open) closings.current++;
  }, [open]);

  async function save({ subscription: sku, expirationDate: date }: SubscriptionValues) {
    // The form can still be submitted while the dialog fades out, when `open` is already false;
    // such a submit is dropped.
    if (!open || !location?.locationId) return;
    // Say the count is 1 when a save starts. The user cancels, which makes it 2, and opens the
    // dialog again. When the save ends, 2 differs from 1 and the new opening stays.
    const closingsBefore = closings.current;
    // The mutation resolves with an `error` field and doesn't throw. An addition carries a date
    // only for plans that need one, so the form's hidden default date is not sent for others.
    const { error } = await (plan
      ? updateSubscription({ systemSubscriptionId: plan.systemSubscriptionId, expirationDate: date.toISOString() })
      : addSubscription({ locationId: location.locationId, sku, ...(needsExpiration(sku) && { expirationDate: date.toISOString() }) }));
    if (error) return enqueueErrorSnackbar(failureText(error, "Something went wrong, please try again or contact the administrator"));
    enqueueSuccessSnackbar(
      plan
        ? `${plan.planName} subscription successfully updated`
        : `Subscription successfully added to the ${location.locationName || "location"}`,
    );
    if (closings.current === closingsBefore) onClose();
  }

  return (
    <Dialog open={open} fullWidth maxWidth="xs" onClose={onClose}>
      <DialogTitle>{plan ? "Edit Subscription" : "Add Subscription"}</DialogTitle>
      <DialogContent>
        <SubscriptionForm plan={plan} onSubmit={save} onCancel={onClose} />
      </DialogContent>
    </Dialog>
  );
}
