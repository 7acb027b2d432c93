/*
 * Draws the email and password form, with its links to sign-up and to a forgotten password. It
 * sends nothing itself: the form collects the values under the field names, checks them against
 * the rules below and passes them to `onSubmit` as the credentials. The names `username` and
 * `password` must therefore match the default values and `Credentials`. While the environment is
 * changing the button is disabled, whatever the fields hold.
 */
import Link, { type LinkProps } from "@mui/material/Link";
import Stack from "@mui/material/Stack";
import { useEffect } from "react";
import { Link as RouterLink } from "react-router";
import { usePlatform } from "~/services/phone/platform";
import { watchSessionToken } from "~/services/session/endSession";
import { TextFieldPassword } from "~/ui/fields/password/TextFieldPassword";
import { FormTextField } from "~/ui/form/FormTextField";
import { FormV2 } from "~/ui/form/FormV2";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { ScreenName } from "~/ui/page/ScreenName";
import { sxList } from "~/ui/theme/sxList";
import { emailRegex } from "~/ui/validators/patterns";
import { UnauthenticatedPath } from "../UnauthenticatedPath";
import type { Credentials } from "./login.slice";

/**
 * Both bounds are inclusive: with a `maxLength` of 64, texts of 2 and of 64 characters pass, while
 * 1 and 65 are refused. An empty field gets the message for a required one.
 */
const requiredText = (maxLength: number) => ({
  required: "This field is required",
  minLength: { value: 2, message: "Must have at least 2 characters" },
  maxLength: { value: maxLength, message: `Must have at most ${maxLength} characters` },
});

/**
 * The pattern takes a host without a dot, such as dana@host, but not one that ends in a dot.
 */
const usernameRules = { ...requiredText(254), pattern: { value: emailRegex, message: "Please provide a valid email" } };
// The longest password that a user can choose.
const passwordRules = requiredText(64);

type Props = { onSubmit: (credentials: Credentials) => Promise<void>; isEnvironmentChanging: boolean };

export function LoginForm({ onSubmit, isEnvironmentChanging }: Props) {
  const [isNative] = usePlatform();
  // The phone app offers no sign-up. The other link then stands alone in its row, and its
  // automatic left margin still keeps it on the right.
  const canCreateAccount = !isNative;
  // The function is the effect itself: it runs once when the form appears, and a function that it
  // returns would be called when the form goes away.
  useEffect(watchSessionToken, []);

  return (
    <FormV2 id="login-form" aria-label="Log in" autoComplete="on" defaultValues={{ username: "", password: "" }} onSuccess={onSubmit}>
      <ScreenName>Login</ScreenName>
      <Stack spacing={5}>
        <FormTextField
          name="username"
          type="email"
          size="medium"
          label="Email"
          placeholder="Email"
          autoComplete="username"
          validation={usernameRules}
          slotProps={{ htmlInput: { enterKeyHint: "next" } }}
        />
        <TextFieldPassword
          name="password"
          size="medium"
          label="Password"
          placeholder="Password"
          autoComplete="current-password"
          allowShrink={false}
          validation={passwordRules}
        />
        <Stack direction="row">
          {canCreateAccount && (
            <SmallLink id="button__createAccount" to={UnauthenticatedPath.CreateAccountPath}>
              Create an Account
            </SmallLink>
          )}
          <SmallLink id="button__forgotPassword" to={UnauthenticatedPath.ForgotPasswordPath} sx={{ ml: "auto" }}>
            Forgot password?
          </SmallLink>
        </Stack>
        <SubmitButton id="button__login" fullWidth disabled={isEnvironmentChanging} sx={{ minHeight: 48 }}>
          Log In
        </SubmitButton>
      </Stack>
    </FormV2>
  );
}

/**
 * The padding makes the link easier to hit, and the equal negative margin takes the height back,
 * so the row does not grow. The caller's `sx` is added to these styles, not put in their place.
 */
function SmallLink({ sx, ...props }: Pick<LinkProps, "id" | "sx" | "children"> & { to: string }) {
  return <Link component={RouterLink} variant="body2" sx={sxList({ py: 2, my: -2 }, sx)} {...props} />;
}
