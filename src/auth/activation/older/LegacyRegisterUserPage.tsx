/*
 * The older form for completing an invited account, built on `apiClient` and local state where the
 * newer page uses query hooks. The details are read for the link's id, and the outcome of that
 * read and of each attempt to register meet in one `outcome` state, which opens the dialog. Since
 * both write to it, the order in which they finish matters. The check for an attempt that went
 * through unheard is shared with the newer page through `registered`.
 */
import Stack from "@mui/material/Stack";
import { useRef, useState } from "react";
import { Navigate, useNavigate, useParams } from "react-router";
import { apiClient } from "~/services/apiClient";
import { isRefusal } from "~/services/failure";
import { RoutePath } from "~/services/session/RoutePath";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FormActions } from "~/ui/form/FormActions";
import { Data } from "~/ui/older/Data";
import { Input } from "~/ui/older/fields/Input";
import { LegacyForm } from "~/ui/older/form/LegacyForm";
import { ScreenName } from "~/ui/page/ScreenName";
import { useOnceFor } from "../../useOnceFor";
import { type Activation, type ActivationDetails, registered } from "../activation.slice";
import { DETAILS_UNREAD, RegistrationDialog, type RegistrationOutcome } from "../RegistrationDialog";

const passwordValidators = [
  { method: (password: string) => !password || password.length >= 6, message: "Password must be longer than 6 characters" },
];

export function LegacyRegisterUserPage() {
  const { id } = useParams();
  // The key discards details, outcome and the mark of a lost attempt when the link changes, so
  // nothing read for one invitation is sent with another.
  return id ? <Registration key={id} activationId={id} /> : <Navigate replace to={RoutePath.login} />;
}

function Registration({ activationId }: { activationId: string }) {
  const navigate = useNavigate();
  const [details, setDetails] = useState<ActivationDetails>();
  const [isUnread, setIsUnread] = useState(false);
  const [outcome, setOutcome] = useState<RegistrationOutcome>();
  // Has to outlive a single attempt, because the next one uses it to learn that an earlier answer
  // was lost.
  const wasLost = useRef(false);

  function readDetails() {
    // Cleared first, so that the notice goes away during a reload and comes back only if that read
    // fails too.
    setIsUnread(false);
    return apiClient.get<ActivationDetails>("/v1/users/activate", { params: { activationId } }).then(
      ({ data }) => setDetails(data),
      (failure) => {
        // An outcome that is already there wins: a refusal that arrives after the registration was
        // accepted must not turn "registered" into "expired". Failures that are no refusal leave
        // the link undecided and only offer the reload.
        if (isRefusal(failure)) setOutcome((earlier) => earlier ?? "expired");
        else setIsUnread(true);
      },
    );
  }

  // Sending the form does not run `readDetails` again, so company and email stay on the page after
  // an attempt.
  useOnceFor(activationId, readDetails);

  async function register(values: Omit<Activation, "activationId">) {
    const send = () => apiClient.post("/v1/users/activate", { activationId, ...values });
    // `registered` asks about the link through the API slice, apart from `readDetails`, so its
    // refusal does not reach `outcome` as "expired". Without details nothing shows that the link
    // was ever good, and the form is sent without that check.
    await (details ? registered(activationId, send, wasLost) : send()).then(
      () => setOutcome("registered"),
      () => setOutcome("failed"),
    );
  }

  return (
    <>
      <ScreenName>Register</ScreenName>
      {isUnread && <ReadFailure text={DETAILS_UNREAD} onReload={readDetails} />}
      <LegacyForm onSubmit={register}>
        <Input name="firstName" label="First Name" placeholder="First Name" autoComplete="given-name" required maxLength={20} />
        <Input name="lastName" label="Last Name" placeholder="Last Name" autoComplete="family-name" required maxLength={20} />
        <Stack spacing={3} sx={{ mb: 4, overflowWrap: "anywhere", "& > *": { minHeight: "2.75rem" } }}>
          <Data label="Company Name">{details?.companyName}</Data>
          <Data label="Email">{details?.email}</Data>
        </Stack>
        <Input
          name="password"
          type="password"
          label="Create Password"
          placeholder="Create Password"
          autoComplete="new-password"
          hasShowPassword
          required
          maxLength={32}
          validators={passwordValidators}
        />
        <FormActions
          rightAligned
          confirmButtonContent="Register"
          onCancel={() => navigate(RoutePath.login, { replace: true })}
          sx={{ pt: 2, pb: 0 }}
        />
      </LegacyForm>
      {outcome && <RegistrationDialog isLegacy outcome={outcome} onBackToForm={() => setOutcome(undefined)} />}
    </>
  );
}
