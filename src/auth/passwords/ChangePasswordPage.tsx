/*
 * Shows the change-password screen in one of two generations, chosen by a feature flag. The newer
 * one puts the user's details above a form whose state, saving and clearing come from
 * usePasswordChange, so the component itself holds only layout and field rules. The older one is
 * loaded on demand.
 */
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { PasswordField } from "~/ui/fields/password/PasswordField";
import { FormActions } from "~/ui/form/FormActions";
import { FormTextField } from "~/ui/form/FormTextField";
import { FormV2 } from "~/ui/form/FormV2";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { PageBase } from "~/ui/page/PageBase";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { UserInfoCard } from "~/user-settings/UserInfoCard";
import { newPasswordInput, oldPasswordInput, usePasswordChange } from "./usePasswordChange";

/**
 * The import runs only when this screen is first rendered, so users of the newer page don't
 * download it.
 */
const LegacyChangePasswordPage = lazyScreen(() => import("./older/LegacyChangePasswordPage"), "LegacyChangePasswordPage");

/**
 * The choice sits in a component of its own, so that the hooks of the newer page run only when
 * that page is shown.
 */
export function ChangePasswordPage() {
  const [isNewer] = useSplitTreatment(FeatureFlag.UINewUserSettings);
  return isNewer ? <NewerChangePasswordPage /> : <LegacyChangePasswordPage />;
}

function NewerChangePasswordPage() {
  const { firstName, lastName, username } = useUserDetails();
  // The inputKey is the React key around both fields: when it changes they are mounted afresh and
  // lose any state of their own, which resetting the form's values alone would not clear.
  const { form, inputKey, save, clear } = usePasswordChange();

  return (
    <BaseLayout page="change-password">
      <PageBase page="change-password-form" title="Change Password">
        <Stack spacing={5} sx={{ maxWidth: 800 }}>
          <UserInfoCard firstName={firstName} lastName={lastName} username={username} />
          <Divider />
          <FormV2 formContext={form} onSuccess={save}>
            <Stack key={inputKey} spacing={5}>
              {/* The current password may be older than the rules, and is then the very one to replace. */}
              <FormTextField
                {...oldPasswordInput}
                type="password"
                allowShrink
                required
                validation={{ required: "Password is required." }}
              />
              <PasswordField {...newPasswordInput} />
            </Stack>
            <FormActions rightAligned onCancel={clear} />
          </FormV2>
        </Stack>
      </PageBase>
    </BaseLayout>
  );
}
