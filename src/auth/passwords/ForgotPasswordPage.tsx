/*
 * Asks the service to e-mail a password reset link and reports the outcome. While the page is
 * shown, the state of the mutation opens a success or an error dialog; if the user has left before
 * the answer arrives, a snackbar carries the same message instead. Closing the success dialog
 * leads to login, and closing the error dialog resets the mutation and returns to the form.
 */
import Typography from "@mui/material/Typography";
import { useForm } from "react-hook-form";
import { useNavigate } from "react-router";
import { RoutePath } from "~/services/session/RoutePath";
import { FormTextField } from "~/ui/form/FormTextField";
import { ScreenName } from "~/ui/page/ScreenName";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { emailRegex } from "~/ui/validators/patterns";
import { CardForm } from "../CardForm";
import { MessageDialog } from "../MessageDialog";
import { usePostUsersForgotpasswordV1Mutation } from "./passwords.slice";

/**
 * Both texts serve the dialog and the snackbar, so the outcome reads the same wherever it is told.
 */
const EMAIL_SENT = "Please check your email to complete your password reset.";
const NOT_SENT = "Something went wrong. Email not sent!";

/**
 * The two dialogs can share these ids because a request is never successful and failed at once.
 */
const dialogIds = { titleId: "email-dialog-title", descriptionId: "email-dialog-description" };

export function ForgotPasswordPage({ isLegacy = false }: { isLegacy?: boolean }) {
  const navigate = useNavigate();
  const form = useForm({ mode: "onChange", defaultValues: { username: "" } });
  const [requestLink, request] = usePostUsersForgotpasswordV1Mutation();
  const isStillShown = useIsStillShown();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();

  async function send(values: { username: string }) {
    const { error } = await requestLink(values);
    // The dialogs below already tell the outcome here; a snackbar as well would say it twice.
    if (isStillShown()) return;
    if (error) enqueueErrorSnackbar(NOT_SENT);
    else enqueueSuccessSnackbar(EMAIL_SENT);
  }

  // The older generation leaves the type at "text", so the browser adds no e-mail handling of its
  // own, but the pattern applies to both. Only the newer one replaces the history entry on the way
  // to login, so that Back doesn't return to the finished request.
  return (
    <>
      <ScreenName>Forgot Password</ScreenName>
      <CardForm form={form} isLegacy={isLegacy} onSubmit={send} confirmButtonContent="Continue">
        <Typography sx={{ mb: 5 }}>
          Please enter the email associated with your account. We will email you a link to reset your password.
        </Typography>
        <FormTextField
          name="username"
          type={isLegacy ? "text" : "email"}
          label="Email"
          placeholder="Email"
          autoComplete="username"
          required
          validation={{ pattern: { value: emailRegex, message: "Email must be in valid format." } }}
        />
      </CardForm>
      {request.isSuccess && (
        <MessageDialog
          {...dialogIds}
          title="Email Sent"
          buttonText="Log In"
          onClose={() => navigate(RoutePath.login, { replace: !isLegacy })}
        >
          {EMAIL_SENT}
        </MessageDialog>
      )}
      {request.isError && (
        <MessageDialog {...dialogIds} title="Error" buttonText="Close" onClose={request.reset}>
          {NOT_SENT}
        </MessageDialog>
      )}
    </>
  );
}
