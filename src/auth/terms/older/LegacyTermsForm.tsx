/*
 * Shows the same notice and runs the same `useTermsStep` as `TermsUpdateStep`, but within the
 * older form page and footer. Submitting accepts the terms, cancelling returns to the login, and
 * the dialog is drawn beside the form page, not in it.
 */
import Box from "@mui/material/Box";
import { Footer } from "~/ui/older/form/Footer";
import { FormPage } from "~/ui/older/form/FormPage";
import type { LoginResponse } from "../../login/login.slice";
import { returnToLogin } from "../../returnToLogin";
import { TermsUpdateNotice } from "../TermsUpdateNotice";
import { useTermsStep } from "../useTermsStep";

export function LegacyTermsForm({ loginResponse }: { loginResponse: LoginResponse }) {
  const { accept, links, dialog } = useTermsStep(loginResponse, "dialog-title");
  return (
    <Box sx={{ "& .Footer__wrapper": { p: 0, pt: 5 } }}>
      <FormPage noPadding onSubmit={accept} footer={<Footer shadowless onCancel={returnToLogin} />}>
        <TermsUpdateNotice {...links} />
      </FormPage>
      {dialog}
    </Box>
  );
}
