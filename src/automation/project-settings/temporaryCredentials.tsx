/*
 * Shows the temporary credentials with which a dealer can try the customer's app, or a hint to
 * register the controller first. Two entry points share the same cards: one takes login and
 * invitation state from the account, the other from the controller's row. Both show nothing once
 * the set-up stage is over, and both check this before they look at the registration.
 */
import ContentCopy from "@mui/icons-material/ContentCopy";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import type { AutomationAccount } from "~/services/slices/automationAccounts.slice";
import { copyToClipboardWithNotice } from "~/ui/clipboard/copyToClipboardWithNotice";
import { ReasonIcon } from "~/ui/feedback/ReasonIcon";
import { TextFieldPassword } from "~/ui/fields/password/TextFieldPassword";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import type { AutomationController } from "../project/controllerRows";
import { CardFrame, CardHeading } from "../project-cards/cardParts";

function TemporaryCredentialsTitle() {
  const hint = (
    <ReasonIcon
      placement="top-end"
      reason="These credentials are for testing your customer’s experience on the mobile app. Your customers should not use these."
    />
  );
  return <CardHeading title="Temporary Project Credentials (Dealer use only)" afterTitle={hint} />;
}

/**
 * Puts a copy button beside a field. The value is passed separately from the children, so a masked
 * password is still copied as plain text, and the name serves both the button's label and the
 * notice.
 */
function Copyable({ name, value, children }: { name: string; value: string; children: ReactNode }) {
  const { enqueueSnackbar } = useSnackbar();
  const copy = () =>
    copyToClipboardWithNotice(value, `${name} was copied`, (message, variant) =>
      enqueueSnackbar(message, { variant, autoHideDuration: 3000 }),
    );
  return (
    <Stack direction="row" sx={{ alignItems: "center", gap: 1, maxWidth: 480 }}>
      {children}
      <IconButton aria-label={`Copy ${name}`} color="primary" onClick={copy}>
        <ContentCopy fontSize="small" />
      </IconButton>
    </Stack>
  );
}

/**
 * Read-only instead of disabled, so the text can still be focused and selected. The const
 * assertion keeps "small" and "off" as literals, which the size prop of the fields needs.
 */
const readOnly = { fullWidth: true, size: "small", autoComplete: "off", slotProps: { htmlInput: { readOnly: true } } } as const;

type FieldsProps = { hasAutomationAccount: boolean; email?: string; password?: string };

/**
 * The empty defaults keep both inputs controlled when an account has no login yet; an undefined
 * value would make React treat them as uncontrolled.
 */
function TemporaryCredentialsFields({ hasAutomationAccount, email = "", password = "" }: FieldsProps) {
  if (!hasAutomationAccount) return null;
  return (
    <CardFrame>
      <TemporaryCredentialsTitle />
      <Copyable name="Username" value={email}>
        <TextField {...readOnly} label="Setup Username" value={email} />
      </Copyable>
      <Copyable name="Password" value={password}>
        <TextFieldPassword {...readOnly} label="Password" value={password} />
      </Copyable>
    </CardFrame>
  );
}

function NotRegisteredPlaceholder() {
  return (
    <CardFrame>
      <TemporaryCredentialsTitle />
      <Typography color="textSecondary">Register the controller to get its temporary credentials.</Typography>
    </CardFrame>
  );
}

type SetupProps = {
  isLoading: boolean;
  automationAccount?: AutomationAccount;
  automationController?: { deviceId: string };
  isRegistered: boolean;
};

/** Only for the account's own controller, and only until the customer has been invited. */
export function SetupTemporaryCredentials({ isLoading, automationAccount, automationController, isRegistered }: SetupProps) {
  // A missing invite status counts as not sent. Without an account controllerId is undefined too,
  // so a controller that has an id fails the comparison below and nothing is shown.
  const { inviteStatus = "NOT_SENT", controllerId, email, password } = automationAccount?.account ?? {};
  // An empty controllerId is treated like a missing one.
  const isAccountsController = automationController?.deviceId === (controllerId || undefined);
  // These checks come before the registration check, because the hint to register would be wrong
  // for another controller or after an invitation.
  if (isLoading || inviteStatus !== "NOT_SENT" || !isAccountsController) return null;
  if (!isRegistered) return <NotRegisteredPlaceholder />;
  return <TemporaryCredentialsFields hasAutomationAccount={Boolean(automationAccount)} email={email} password={password} />;
}

/**
 * The row carries its own invitation state and login, so no account is needed and
 * hasAutomationAccount is simply set. A missing row fails the first check and shows nothing.
 */
export function AutomationTemporaryCredentialsV2({ controllerInfo: row }: { controllerInfo?: AutomationController }) {
  if (row?.invitationStatus !== "InvitationSetupMode") return null;
  if (!row.registered) return <NotRegisteredPlaceholder />;
  return <TemporaryCredentialsFields hasAutomationAccount email={row.temporaryUsername} password={row.temporaryPassword} />;
}
