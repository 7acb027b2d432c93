/*
 * Lets an invited person complete an account: the link's id fetches company and email, the user
 * adds a name and password, and the form sends all of it together with the id. What the page shows
 * comes from two sources, the state of the read and the end of the last attempt, and the latter
 * takes precedence. A refused read ends in the expired dialog, while one that failed otherwise
 * offers a reload above the form.
 */
import Stack from "@mui/material/Stack";
import { useRef, useState } from "react";
import { Navigate, useNavigate, useParams } from "react-router";
import { isRefusal } from "~/services/failure";
import { RoutePath } from "~/services/session/RoutePath";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { PasswordField } from "~/ui/fields/password/PasswordField";
import { FormActions } from "~/ui/form/FormActions";
import { FormTextField } from "~/ui/form/FormTextField";
import { FormV2 } from "~/ui/form/FormV2";
import { TextField } from "~/ui/form/TextField";
import { ScreenName } from "~/ui/page/ScreenName";
import { type Activation, registered, useGetUsersActivateV1Query, usePostUsersActivateV1Mutation } from "./activation.slice";
import { DETAILS_UNREAD, RegistrationDialog } from "./RegistrationDialog";

/**
 * The limit is set twice: the input stops typing at 20 characters, and the form's rule also judges
 * values that did not come from typing.
 */
const nameField = (subject: string) => ({
  required: true,
  allowShrink: true,
  validation: { required: `${subject} is required`, maxLength: { value: 20, message: `${subject} must be 20 characters or less` } },
  slotProps: { htmlInput: { maxLength: 20 } },
});

/** Where the link in an invitation leads. */
export function RegisterUserPage() {
  const { id } = useParams();
  // With the id as key, another link starts with fresh state, so neither an outcome nor the mark
  // of a lost attempt carries over from the previous one.
  return id ? <Registration key={id} activationId={id} /> : <Navigate replace to={RoutePath.login} />;
}

function Registration({ activationId }: { activationId: string }) {
  const navigate = useNavigate();
  // `currentData` belongs to this id only and stays in place when a later read of it fails, which
  // is what lets `details` stand for "the link was good once".
  const { currentData: details, error, isFetching, refetch } = useGetUsersActivateV1Query({ activationId });
  const [sendRegistration] = usePostUsersActivateV1Mutation();
  const [ended, setEnded] = useState<"registered" | "failed">();
  // Shared by the successive attempts at this link. It is a ref because a change to it has nothing
  // to redraw.
  const wasLost = useRef(false);

  // Each attempt has the details read again, and the link that was just used is refused then. Only the first read judges it.
  // Where the service has not refused it, nobody knows whether the link is still good.
  const isExpired = !details && isRefusal(error);
  const isUnread = !details && Boolean(error) && !isExpired;
  // Once "failed" is dismissed, `ended` is undefined again and no dialog is left, provided that
  // the details had been read.
  const outcome = ended ?? (isExpired && "expired");

  async function register(values: Omit<Activation, "activationId">) {
    const send = () => sendRegistration({ activationId, ...values }).unwrap();
    // Looking for a used link makes sense only if the link is known to have been good. Without
    // details, a refusal could just as well date from before this visit, so the form is simply
    // sent.
    await (details ? registered(activationId, send, wasLost) : send()).then(
      () => setEnded("registered"),
      () => setEnded("failed"),
    );
  }

  return (
    <>
      <ScreenName>Register</ScreenName>
      {isUnread && <ReadFailure text={DETAILS_UNREAD} isReloading={isFetching} onReload={refetch} />}
      <FormV2 defaultValues={{ firstName: "", lastName: "", password: "" }} onSuccess={register}>
        <Stack spacing={5}>
          <FormTextField name="firstName" label="First Name" autoComplete="given-name" {...nameField("First name")} />
          <FormTextField name="lastName" label="Last Name" autoComplete="family-name" {...nameField("Last name")} />
          <TextField name="companyName" label="Company Name" disabled value={details?.companyName ?? ""} />
          <TextField name="email" type="email" label="Email" autoComplete="username" disabled value={details?.email ?? ""} />
          <PasswordField />
        </Stack>
        <FormActions
          rightAligned
          confirmButtonContent="Register"
          onCancel={() => navigate(RoutePath.login, { replace: true })}
          sx={{ pb: 0 }}
        />
      </FormV2>
      {outcome && <RegistrationDialog outcome={outcome} onBackToForm={() => setEnded(undefined)} />}
    </>
  );
}
