/*
 * Links the user's account in an outside application by checking an email address and a password
 * with the service. The row is a small state machine: "unlinked" shows the fields, "verifying"
 * locks them during the request, and "linked" shows fixed text with an unlink button. The user's
 * record decides the first state, and what happens in the row overrides it from then on. A failed
 * check puts back the state from before the attempt.
 */
import LinkOffIcon from "@mui/icons-material/LinkOff";
import Stack from "@mui/material/Stack";
import { styled } from "@mui/material/styles";
import { type KeyboardEvent, useRef, useState } from "react";
import { flushSync } from "react-dom";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { LocalStorageKey } from "~/services/storage/LocalStorageKey";
import { useFollowingState } from "~/ui/fields/useFollowingState";
import { Data } from "~/ui/older/Data";
import { Input } from "~/ui/older/fields/Input";
import { IconButton } from "~/ui/older/IconButton";
import { LegacyButton } from "~/ui/older/LegacyButton";
import { Type } from "~/ui/older/Type";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { isEmail } from "~/ui/validators/validators";
import type { Integration } from "./integrations";

/**
 * Browsers give a fieldset a minimum width of its content, so without the zero here a long address
 * would push the row wider than the page. From "md" up there are three equal columns and 10rem for
 * the button or status; below that the parts stack.
 */
const Row = styled("fieldset")(({ theme }) => ({
  display: "grid",
  alignItems: "center",
  columnGap: theme.spacing(3),
  minWidth: 0,
  margin: theme.spacing(3, 0, 0),
  padding: 0,
  border: 0,
  overflowWrap: "anywhere",
  [theme.breakpoints.up("md")]: { gridTemplateColumns: "repeat(3, minmax(0, 1fr)) 10rem" },
}));

const emailRules = [{ method: isEmail, message: "Please enter a valid email address" }];

/** Keeps Enter from submitting the settings page around the row. */
const onEnter = (action: () => void) => (event: KeyboardEvent) => {
  if (event.key !== "Enter") return;
  event.preventDefault();
  action();
};

/** `username` is that of the account that the user's record lists. Unlinking only opens the fields again: the service is not told. */
export function LinkedAccountRow({ integration, username }: { integration: Integration; username?: string }) {
  const { type, displayName } = integration;
  const [isOffered] = useSplitTreatment(integration.flag);
  // Undefined until something happens in this row. With a username on record the status is then
  // "linked"; a click on unlink sets "unlinked", which wins although the record still has the
  // username.
  const [changedTo, setChangedTo] = useState<"verifying" | "linked" | "unlinked">();
  const [email, setEmail] = useFollowingState(username ?? "");
  const [password, setPassword] = useState("");
  const passwordInput = useRef<HTMLInputElement>(null);
  const { enqueueErrorSnackbar } = useSnackbar();
  const status = changedTo ?? (username ? "linked" : "unlinked");
  const isVerifying = status === "verifying";
  const areInputsValid = Boolean(email.trim() && isEmail(email) && password.trim());

  // Reached from the button and from Enter in the password field, so it checks for itself that
  // there is something to send and that no other attempt is running. The token is read at each
  // attempt, not when the row is drawn.
  async function verifyAccount() {
    const sessionId = localStorage.getItem(LocalStorageKey.accessToken);
    if (!email || !password || !sessionId || isVerifying) return;
    setChangedTo("verifying");
    try {
      await integration.verifyCredentials({ username: email, password, sessionId });
      // Emptied so that unlinking later opens a blank password field. After a failure it is kept,
      // and the user can correct it.
      setPassword("");
      setChangedTo("linked");
    } catch {
      // In this closure `changedTo` is still the value from before the attempt, undefined or
      // "unlinked", so setting it again opens the fields.
      enqueueErrorSnackbar("Unable to verify credentials. Please try again.");
      // Disabling the fields took the focus from them, and they can't have it back until they are drawn enabled.
      flushSync(() => setChangedTo(changedTo));
      // The body has the focus only if the user has not moved on to another control meanwhile; in
      // that case the focus is left where it is.
      if (document.activeElement === document.body) passwordInput.current?.focus();
    }
  }

  // Has to stay below the hooks, because React needs the same ones called on every render.
  if (!isOffered) return null;

  if (status === "linked") {
    return (
      <Row aria-label={displayName} sx={{ rowGap: 2 }}>
        <Data label="Application Name">{displayName}</Data>
        <Data label="Email Address">{email}</Data>
        <Data label="Password">••••••••</Data>
        <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
          <Type color="success">Account Linked</Type>
          <IconButton
            aria-label={`Unlink ${displayName}`}
            color="primary"
            icon={<LinkOffIcon />}
            onClick={() => setChangedTo("unlinked")}
          />
        </Stack>
      </Row>
    );
  }

  return (
    <Row aria-label={displayName}>
      <Input name={`${type}_name`} label="Application Name" value={displayName} disabled />
      <Input
        name={`${type}_username`}
        type="email"
        label="Email Address"
        placeholder="Email Address"
        autoComplete="username"
        validators={emailRules}
        disabled={isVerifying}
        value={email}
        onChange={setEmail}
        onKeyDown={onEnter(() => passwordInput.current?.focus())}
      />
      <Input
        name={`${type}_password`}
        type="password"
        label="Password"
        placeholder="Password"
        autoComplete="new-password"
        hasShowPassword
        disabled={isVerifying}
        value={password}
        onChange={setPassword}
        onKeyDown={onEnter(verifyAccount)}
        forwardedRef={passwordInput}
      />
      <LegacyButton disabled={!areInputsValid} isLoading={isVerifying} onClick={verifyAccount}>
        Verify
      </LegacyButton>
    </Row>
  );
}
