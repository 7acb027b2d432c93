/*
 * Lays out the fields of one account of the end-user app, with `user` deciding between a new
 * account and an existing one. The inputs start from the stored values and keep their own text,
 * and the page receives it by field name on submit. Only the password is mirrored in state here,
 * because the confirmation is checked against it. An address that the service has turned down
 * comes back from the page as `refusedEmail` and becomes one more rule of the email field.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import type { EndUserAppUser } from "~/services/slices/endUsers.slice";
import { Input } from "~/ui/older/fields/Input";
import { LegacyCheckbox } from "~/ui/older/fields/LegacyCheckbox";
import { LegacyFieldLabel } from "~/ui/older/fields/LegacyFieldLabel";
import { isEmail } from "~/ui/validators/validators";

/**
 * `enabled` is optional because its checkbox exists only for a stored account. The confirmation is
 * left out, as it serves the check within the form and is never sent.
 */
export type EndUserValues = { name: string; email: string; password: string; enabled?: boolean };

const MIN_PASSWORD_LENGTH = 6;

/**
 * Below the `sm` width no columns are set, so the two fields stack.
 */
const pair = { display: "grid", gridTemplateColumns: { sm: "1fr 1fr" }, columnGap: 4 };
const passwordProps = { type: "password", hasShowPassword: true, maxLength: 32, autoComplete: "new-password" };

/** Without `user`, the fields of a new account. */
export function EndUserAppUserForm({ user, refusedEmail }: { user?: EndUserAppUser; refusedEmail?: string }) {
  // Follows the password input through its `onChange`, so that the confirmation rules of the next
  // render compare with the current text.
  const [password, setPassword] = useState("");
  // A browser would fill in the dealer's own login, but leaves read-only fields alone.
  const [isLocked, setIsLocked] = useState(true);
  // Spread over the email and the first password input, which share the lock: focusing either one
  // makes both editable.
  const unlocking = { readOnly: isLocked, onFocus: () => setIsLocked(false) };
  // A read-only input is exempt from the browser's own `required`.
  const isFilled = { method: (text: string) => text !== "" };

  const emailRules = [
    isFilled,
    { method: isEmail },
    { method: (text: string) => text !== refusedEmail, message: "This email is already in use." },
  ];
  // An empty password passes the length rule, so a stored account can be saved without a new one.
  // A new account gets `isFilled` as well, which refuses the empty text.
  const passwordRules = [
    ...(user ? [] : [isFilled]),
    { method: (text: string) => !text || text.length >= MIN_PASSWORD_LENGTH, message: "Password must be longer than 6 characters" },
  ];
  // Both rules pass while no password is entered, so an otherwise unchanged account stays valid.
  // With the password "secret", "secrets" is long enough and fails only the comparison, whereas
  // "sec" also fails the length rule, whose message is blank.
  const confirmationRules = [
    { method: (text: string) => !password || text.length >= MIN_PASSWORD_LENGTH, message: " " },
    { method: (text: string) => !password || text === password, message: "The passwords do not match" },
  ];

  return (
    <Stack spacing={3}>
      {user ? (
        <LegacyCheckbox name="enabled" defaultChecked={user.status === "ENABLED"}>
          Enabled
        </LegacyCheckbox>
      ) : (
        <>
          <Typography>
            Please enter the information below to create a new user. Once created, the user will receive a welcome email with instructions
            to download the Velmora Connect app. The user will display in pending status until they accept the Terms of Service.
          </Typography>
          <Typography>Please provide these credentials to the user.</Typography>
        </>
      )}
      <Box sx={pair}>
        <Input id="name__input" name="name" label="Name" placeholder="Enter Name" required maxLength={32} defaultValue={user?.name} />
        {user ? (
          <div>
            <LegacyFieldLabel label="Email" />
            <Typography sx={{ py: 1.5, overflowWrap: "anywhere" }}>{user.username}</Typography>
          </div>
        ) : (
          <Input
            {...unlocking}
            id="email__input"
            name="email"
            type="email"
            label="Email"
            placeholder="Enter Email"
            required
            maxLength={254}
            validators={emailRules}
          />
        )}
      </Box>
      {user && (
        <Typography>Note: If you modify the user's password, you will need to notify the user that their password has changed.</Typography>
      )}
      <Box sx={pair}>
        <Input
          {...passwordProps}
          {...unlocking}
          id="password__input"
          name="password"
          label="Password"
          placeholder={user ? "New Password" : "Enter Password"}
          required={!user}
          validators={passwordRules}
          onChange={setPassword}
        />
        <Input
          {...passwordProps}
          id="confirmPassword__input"
          name="confirmPassword"
          label="Confirm Password"
          placeholder={user ? "Confirm New Password" : "Confirm Password"}
          required={!user}
          validators={confirmationRules}
        />
      </Box>
    </Stack>
  );
}
