/*
 * Asks a user in the middle of a login to accept the updated terms, in the newer form.
 * `useTermsStep` supplies the acceptance, the document links and the dialog; cancelling leads back
 * to the login.
 */
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import type { LoginResponse } from "../login/login.slice";
import { returnToLogin } from "../returnToLogin";
import { TermsUpdateNotice } from "./TermsUpdateNotice";
import { useTermsStep } from "./useTermsStep";

export function TermsUpdateStep({ loginResponse }: { loginResponse: LoginResponse }) {
  const { accept, links, dialog } = useTermsStep(loginResponse, "reaccept-tos-dialog-title");
  return (
    <FormV2 onSuccess={accept}>
      <TermsUpdateNotice {...links} />
      <FormActions rightAligned onCancel={returnToLogin} sx={{ pb: 0 }} />
      {dialog}
    </FormV2>
  );
}
