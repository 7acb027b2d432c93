/*
 * Decides which step of signing in is on the screen. `useLoginPage` holds the state of the
 * sign-in; this component turns it into a view, from the most pressing down: a further step that
 * the service asks for, the single sign-on view, and else the form. Password and biometric
 * sign-ins share `handleSubmit`, so both meet the same checks. A sign-up id in the path wraps the
 * form in its confirmation.
 */
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import Stack from "@mui/material/Stack";
import { Suspense, useEffect } from "react";
import { useParams } from "react-router";
import { usePlatform } from "~/services/phone/platform";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { useDarkModeClass } from "~/ui/theme/darkMode";
import { StatusBarSurface, setStatusBarStyle } from "~/ui/theme/statusBar";
import { useDeveloperMode } from "../developer/useDeveloperMode";
import { useEnvironmentSwitch } from "../developer/useEnvironmentSwitch";
import { returnToLogin } from "../returnToLogin";
import { LoginForm } from "./LoginForm";
import { useLoginPage } from "./useLoginPage";

const MfaStep = lazyScreen(() => import("../mfa/MfaStep"), "MfaStep");
const TermsUpdateStep = lazyScreen(() => import("../terms/TermsUpdateStep"), "TermsUpdateStep");
const LegacyTermsForm = lazyScreen(() => import("../terms/older/LegacyTermsForm"), "LegacyTermsForm");
const DeveloperMenu = lazyScreen(() => import("../developer/DeveloperMenu"), "DeveloperMenu");
const BiometricLoginPrompt = lazyScreen(() => import("../biometrics/BiometricLoginPrompt"), "BiometricLoginPrompt");
const SignupConfirmation = lazyScreen(() => import("./SignupConfirmation"), "SignupConfirmation");

/** The older screens (`isLegacy`) differ only in their terms form and in how a sign-up's confirmation ends. */
export function LoginPage({ isLegacy = false }: { isLegacy?: boolean }) {
  // Held here because three users share it: the form is disabled by its pending state,
  // `useLoginPage` refuses to submit during it, and the menu changes it.
  const environment = useEnvironmentSwitch();
  const isDeveloperMode = useDeveloperMode();
  const [isNative] = usePlatform();
  const { actionDetails, username, biometric, isSso, hasSsoFailed, handleSubmit, completeLogin } = useLoginPage(environment.isPending);
  const { id: signUpConfirmId } = useParams();
  const [isDark] = useDarkModeClass();
  // `void` drops the call's result, since an effect may return nothing but a clean-up function. It
  // runs again when the theme changes.
  useEffect(() => void setStatusBarStyle(StatusBarSurface.login, isDark), [isDark]);

  // The steps come before the check for single sign-on, because such a sign-on can need one too
  // and would otherwise stay on its waiting view. Any action other than "mfa" is taken as new
  // terms to accept.
  if (actionDetails?.nextActionType === "mfa")
    return <MfaStep loginResponse={actionDetails} username={username} onVerified={completeLogin} />;
  if (actionDetails)
    return isLegacy ? <LegacyTermsForm loginResponse={actionDetails} /> : <TermsUpdateStep loginResponse={actionDetails} />;
  if (isSso) return <SingleSignOnView hasFailed={hasSsoFailed} />;

  // The menu and the prompt each have their own `Suspense`, so the form stays in view and keeps
  // its typed values while either is loading.
  const form = (
    <>
      <LoginForm onSubmit={handleSubmit} isEnvironmentChanging={environment.isPending} />
      <Suspense>{isDeveloperMode && <DeveloperMenu environment={environment} />}</Suspense>
      <Suspense>{isNative && <BiometricLoginPrompt pending={biometric} onCheckBiometricSuccess={handleSubmit} />}</Suspense>
    </>
  );
  if (!signUpConfirmId) return form;
  return (
    <SignupConfirmation signUpConfirmId={signUpConfirmId} isLegacy={isLegacy}>
      {form}
    </SignupConfirmation>
  );
}

/**
 * After a failure the button is the way to the form; the view does not change to it by itself.
 */
function SingleSignOnView({ hasFailed }: { hasFailed: boolean }) {
  return (
    <Stack spacing={5} sx={{ alignItems: "center", py: 5 }}>
      <CircularProgress size={72} thickness={2.5} aria-label="Signing in" />
      {hasFailed && (
        <Button variant="text" onClick={returnToLogin}>
          Return to login
        </Button>
      )}
    </Stack>
  );
}
