/*
 * Asks for an email address and sends an invitation to it, either with a new code or with an
 * existing one once more. The hook owns the form and the sending, while the component decides when
 * the dialog closes. Submitting closes it at once and the request goes on behind it; only a
 * success then resets the form and calls onSent.
 */
import Button from "@mui/material/Button";
import Dialog, { type DialogProps } from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import { useForm } from "react-hook-form";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { emailRegex } from "~/ui/validators/patterns";
import { useCommand } from "~/ui/writes/useCommand";
import { useSendConnectInvite } from "./subscriptionCodes.slice";
import { useSendNewInvite } from "./useSendNewInvite";

type Invite = { email: string; existingCode: string };

/**
 * Passing `values` ties the form to the props: when either one changes, react-hook-form resets the
 * form to them, and a plain reset() returns to them as well. existingCode has no input and only
 * travels along, so that submit can see it.
 */
function useConnectInviteForm(email: string, existingCode: string) {
  const [sendAgain] = useSendConnectInvite();
  const sendNew = useSendNewInvite();
  const { run, isBusy } = useCommand();
  const form = useForm<Invite>({ mode: "onChange", values: { email, existingCode } });

  // A non-empty existingCode is sent again with the address as it now stands in the field, which
  // may have been edited; otherwise sendNew gets the address alone. unwrap() turns an error answer
  // into a rejection, without which run would take a refusal for a success.
  async function submit(invite: Invite) {
    const isSent = await run({
      send: () =>
        invite.existingCode
          ? sendAgain({ sku: "KT-CONNECT", inviteEmail: invite.email, inviteCode: invite.existingCode }).unwrap()
          : sendNew(invite.email),
      success: "Invite sent successfully!",
      failure: "Failed to send invite.",
    });
    if (isSent) form.reset();
    return isSent;
  }

  return { form, submit, isSending: isBusy };
}

type Props = Omit<DialogProps, "onClose"> & Partial<Invite> & { onClose(): void; onSent?(): void };

/** It closes before the answer comes. Keep it mounted, so that an address whose sending failed is still there the next time. */
export function ConnectInviteDialog({ email = "", existingCode = "", onClose, onSent, ...dialogProps }: Props) {
  const { form, submit, isSending } = useConnectInviteForm(email, existingCode);
  const { isValid } = form.formState;

  // Unlike send, this throws away what was typed, so the next opening starts from the props again.
  function cancel() {
    form.reset();
    onClose();
  }

  async function send(invite: Invite) {
    onClose();
    if (await submit(invite)) onSent?.();
  }

  // onClose follows the spread props, so they cannot replace it. If the dialog is opened again
  // while a request is still running, it cannot be cancelled and the address is read-only: a reset
  // at that moment would lose the address that a failure has to keep.
  return (
    <Dialog fullWidth maxWidth="sm" {...dialogProps} onClose={isSending ? undefined : cancel}>
      <FormV2 formContext={form} onSuccess={send}>
        <DialogTitle>{`${existingCode ? "Reinvite" : "Invite"} User to Keystead Connect`}</DialogTitle>
        <DialogContent>
          <DialogContentText sx={{ mb: 4 }}>
            {existingCode
              ? "Please confirm the email address for resending this invite."
              : "Send an invitation code to a user for a free Keystead Connect subscription."}
          </DialogContentText>
          <InviteEmailField readOnly={isSending} />
        </DialogContent>
        <DialogActions>
          <Button data-testid="cancel-button" variant="text" disabled={isSending} onClick={cancel}>
            Cancel
          </Button>
          <Button data-testid="send-invite-button" type="submit" loading={isSending} disabled={!isValid}>
            Send Invite
          </Button>
        </DialogActions>
      </FormV2>
    </Dialog>
  );
}

function InviteEmailField({ readOnly }: { readOnly: boolean }) {
  return (
    <FormField
      name="email"
      type="email"
      label="Email Address"
      placeholder="Email Address"
      autoComplete="email"
      required
      validation={{ pattern: { value: emailRegex, message: "Please enter a valid email address" } }}
      slotProps={{ htmlInput: { maxLength: 254, readOnly, "data-testid": "email-input" } }}
    />
  );
}
