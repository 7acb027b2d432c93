import Typography from "@mui/material/Typography";
import { useForm } from "react-hook-form";
import { useNavigate } from "react-router";
import { RoutePath } from "~/services/session/RoutePath";
import { FormTextField } from "~/ui/form/FormTextField";
import { ScreenName } from "~/ui/page/ScreenName";
import { emailRegex } from "~/ui/validators/patterns";
import { CardForm } from "../CardForm";
import { MessageDialog } from "../MessageDialog";
import { usePostUsersForgotpasswordV1Mutation } from "./passwords.slice";

const dialogIds = { titleId: "email-dialog-title", descriptionId: "email-dialog-description" };

export function ForgotPasswordPage({ isLegacy = false }: { isLegacy?: boolean }) {
  const navigate = useNavigate();
  const form = useForm({ mode: "onChange", defaultValues: { username: "" } });
  const [requestLink, request] = usePostUsersForgotpasswordV1Mutation();

  return (
    <>
      <ScreenName>Forgot Password</ScreenName>
      <CardForm form={form} isLegacy={isLegacy} onSubmit={requestLink} confirmButtonContent="Continue">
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
          Please check your email to complete your password reset.
        </MessageDialog>
      )}
      {request.isError && (
        <MessageDialog {...dialogIds} title="Error" buttonText="Close" onClose={request.reset}>
          Something went wrong. Email not sent!
        </MessageDialog>
      )}
    </>
  );
}
