/*
 * Draws the older change-password page: a lock icon and title, the UserInfo card, two masked
 * inputs and a list of requirements. The form state, the request and the clearing come from
 * usePasswordChange, so only layout and validation rules are kept here. Submitting FormPage runs
 * save, which bumps inputKey when it ends. The Stack keyed by it then mounts both inputs anew.
 */
import LockIcon from "@mui/icons-material/Lock";
import LockOpenIcon from "@mui/icons-material/LockOpen";
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { isFailedRead } from "~/services/failure";
import { useCompany } from "~/services/session/CompanyContext";
import { useGetCompaniesV1Query } from "~/services/slices/companies.slice";
import { passwordRules } from "~/ui/fields/password/passwordRequirements";
import { FormTextField, type FormTextFieldProps } from "~/ui/form/FormTextField";
import { Footer } from "~/ui/older/form/Footer";
import { FormPage } from "~/ui/older/form/FormPage";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { PageTitle } from "~/ui/page/PageTitle";
import { UserInfo } from "~/user-settings/UserInfo";
import { newPasswordInput, oldPasswordInput, usePasswordChange } from "../usePasswordChange";

/**
 * Looser than the rules for a new password, so that a password set before them can still be typed:
 * "simple" has 6 characters and passes here, but would fail the minimum of 8 below.
 */
const oldPasswordRules = { minLength: { value: 2, message: "Must have at least 2 characters" } };
/**
 * Length and pattern fail with separate messages. "NoSpecial1" has 10 characters, so it passes the
 * length and is stopped by the pattern.
 */
const newPasswordRules = {
  minLength: { value: 8, message: "Must be 8 characters or more" },
  pattern: { value: passwordRules(true).pattern.value, message: "Password requirements are not matched." },
};

/**
 * Text for the list only, checking nothing. The limits are enforced by newPasswordRules and by the
 * maxLength in LockedInput, so a change there has to be repeated here.
 */
const requirements = { "Password length:": "8-64", "Uppercase:": "1", "Lowercase:": "1", "Numbers:": "1", "Special characters:": "1" };

export function LegacyChangePasswordPage() {
  const { companyId } = useCompany();
  const { form, inputKey, save } = usePasswordChange();
  // Only the card needs the company; one that can't be read keeps nobody from a new password.
  const isUnread = isFailedRead(useGetCompaniesV1Query({}));
  // Draws nothing until a company is known or its read has failed.
  if (!companyId && !isUnread) return null;

  return (
    <BaseLayout page="change-password">
      <Stack spacing={4} sx={{ pt: 4 }}>
        <PageTitle title="Change Password" IconComponent={LockOpenIcon} />
        <UserInfo />
        <FormPage useFormMethods={form} onSubmit={save} footer={<Footer />}>
          <Stack key={inputKey} spacing={5} sx={{ maxWidth: 560 }}>
            <LockedInput {...oldPasswordInput} validation={oldPasswordRules} />
            <LockedInput {...newPasswordInput} validation={newPasswordRules} />
          </Stack>
          <Typography sx={{ mt: 6 }}>
            Your password must meet the <strong>minimum</strong> password requirements outlined below:
          </Typography>
          <Box component="ul" sx={{ mt: 1, mb: 0, pl: 4, listStyle: "disc" }}>
            {Object.entries(requirements).map(([label, value]) => (
              <Typography key={label} component="li">
                {label} <strong>{value}</strong>
              </Typography>
            ))}
          </Box>
        </FormPage>
      </Stack>
    </BaseLayout>
  );
}

/**
 * The fixed props follow the spread, so a caller can't unmask the input, make it optional or lift
 * the cap of 64 characters.
 */
function LockedInput(props: FormTextFieldProps) {
  return (
    <Stack direction="row" sx={{ alignItems: "center", gap: 2 }}>
      <LockIcon color="disabled" />
      <FormTextField {...props} type="password" required slotProps={{ htmlInput: { maxLength: 64 } }} />
    </Stack>
  );
}
