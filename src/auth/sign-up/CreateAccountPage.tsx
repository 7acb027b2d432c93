/*
 * Runs the sign-up page in both generations, with isLegacy choosing the frame, the consents and
 * the way the document ids are obtained. CardForm calls signUp with the validated values, which
 * sends them through useSignUpRequest and records an outcome. That outcome decides which dialog
 * lies over the form. A user who has left before the answer came is told by snackbar instead.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { useForm } from "react-hook-form";
import { useNavigate } from "react-router";
import { withLostAnswer } from "~/services/failure";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { RoutePath } from "~/services/session/RoutePath";
import { ScreenName } from "~/ui/page/ScreenName";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useBotCheck } from "../botCheck/useBotCheck";
import { CardForm } from "../CardForm";
import { MessageDialog } from "../MessageDialog";
import { SupportContacts } from "../SupportContacts";
import { CreateAccountFields, type CreateAccountFormFields, emptyAccountForm } from "./CreateAccountFields";
import { LegacySignUpConsents } from "./older/LegacySignUpConsents";
import { SignUpConsents } from "./SignUpConsents";
import { useSignUpRequest } from "./useSignUpRequest";

const ACTIVATION_NEEDED =
  "To verify your email address, we have sent you an email with a link to activate your Velmora account. You will need to complete activation prior to logging in.";

/**
 * Shared by the three dialogs below. The ids stay unique in the page because outcome lets only one
 * of them be drawn at a time.
 */
const dialogIds = { titleId: "create-account-dialog-title", descriptionId: "create-account-dialog-description" };

export function CreateAccountPage({ isLegacy = false }: { isLegacy?: boolean }) {
  const navigate = useNavigate();
  const form = useForm({ mode: "onChange", defaultValues: emptyAccountForm });
  const botCheck = useBotCheck(FeatureFlag.turnstileEnforceSignup);
  const sendSignUp = useSignUpRequest(isLegacy);
  // Undefined means that the form is in use and no dialog is open.
  const [outcome, setOutcome] = useState<"unverified" | "failed" | "sent">();
  const [failureText, setFailureText] = useState("");
  const isStillShown = useIsStillShown();
  // These messages stay for 10 seconds, as they reach a user who is already busy on another page.
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar({ autoHideDuration: 10_000 });
  // Drops only the outcome. The form stays mounted under the dialog, so what was typed is still
  // there.
  const backToForm = () => setOutcome(undefined);

  // Picks the fields to be sent. The repeated address and the two consents are only checked in the
  // form and go no further.
  async function signUp({ firstName, lastName, companyName, email, password, zipCode }: CreateAccountFormFields) {
    // Save is disabled in this state, but a form can also be submitted without its button, so the
    // handler checks again before anything is sent.
    if (botCheck.isMissing) return setOutcome("unverified");
    try {
      await sendSignUp({ firstName, lastName, companyName, email, password, zipCode, ...botCheck.requestField });
      // Asked after the wait, because the user may have left in the meantime and a dialog on this
      // page would then go unseen.
      if (!isStillShown()) return enqueueSuccessSnackbar(ACTIVATION_NEEDED);
      setOutcome("sent");
    } catch (failure) {
      // Adds a note if no answer came, since the account may have been created even so.
      const text = withLostAnswer("Error registering a user!", failure);
      if (!isStillShown()) return enqueueErrorSnackbar(text);
      // A check counts for one attempt. Starting over makes it missing again, which disables Save
      // until it has been passed anew.
      botCheck.startOver();
      setFailureText(text);
      setOutcome("failed");
    }
  }

  // Leaving the last dialog for the login replaces this page in the history in the newer
  // generation, so Back doesn't return to the finished form. The older one adds an entry.
  return (
    <>
      <ScreenName>Create Account</ScreenName>
      <CardForm form={form} isLegacy={isLegacy} onSubmit={signUp} confirmButtonDisabled={botCheck.isMissing}>
        <Typography sx={{ mb: 5, overflowWrap: "anywhere", "&:empty": { display: "none" } }}>
          <SupportContacts lead="Please confirm your contact information. If any information is incorrect, call us at" />
        </Typography>
        <CreateAccountFields />
        <Stack sx={{ mt: 3, gap: 2 }}>
          {isLegacy ? <LegacySignUpConsents /> : <SignUpConsents />}
          {botCheck.widget}
        </Stack>
      </CardForm>
      {outcome === "unverified" && (
        <MessageDialog {...dialogIds} title="Verification Required" buttonText="Close" onClose={backToForm}>
          Please complete the security verification.
        </MessageDialog>
      )}
      {outcome === "failed" && (
        <MessageDialog {...dialogIds} title="Error" buttonText="Close" onClose={backToForm}>
          {failureText}
        </MessageDialog>
      )}
      {outcome === "sent" && (
        <MessageDialog
          {...dialogIds}
          title="Activation Needed"
          buttonText="Log In"
          buttonId="activationScreen_closeButton"
          onClose={() => navigate(RoutePath.login, { replace: !isLegacy })}
        >
          {ACTIVATION_NEEDED}
        </MessageDialog>
      )}
    </>
  );
}
