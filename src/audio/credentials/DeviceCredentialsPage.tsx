/*
 * Shows a device's username, lets its password be changed, and copies either to the clipboard. The
 * page component takes the stored texts and the save command from `useAurixCredentials`, while the
 * view below holds only the text being typed. A failed read replaces the view by a notice with a
 * reload, so nothing can be saved over credentials that were not read. Saving goes up through
 * `onSave`, and `isSaving` comes back down to rest the form.
 */
import ContentCopyIcon from "@mui/icons-material/ContentCopy";
import SaveIcon from "@mui/icons-material/SaveOutlined";
import IconButton, { type IconButtonProps } from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import Tooltip from "@mui/material/Tooltip";
import Typography from "@mui/material/Typography";
import { useDevice } from "~/device-page/DeviceContext";
import { copyToClipboardWithNotice } from "~/ui/clipboard/copyToClipboardWithNotice";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useFollowingState } from "~/ui/fields/useFollowingState";
import { Resting } from "~/ui/form/Resting";
import { TextField } from "~/ui/form/TextField";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { AudioPage } from "../AudioPage";
import type { AurixCredentials } from "./credentials.slice";
import { useAurixCredentials } from "./useAurixCredentials";

const NOTICE_MS = 3000;
const FIELD_WIDTH = 230;

/**
 * The snackbar is handed down as a plain function of message and variant, so the view knows
 * neither the snackbar nor how long a notice stays.
 */
export function DeviceCredentialsPage() {
  const { username, password, hasFailed, reload, isSaving, saveCredentials } = useAurixCredentials(useDevice().deviceId);
  const { enqueueSnackbar } = useSnackbar();
  return (
    <AudioPage page="aurix-credentials" title="Device Credentials" noDivider>
      {hasFailed ? (
        <ReadFailure text="The credentials could not be read." onReload={reload} />
      ) : (
        <CredentialsView
          title="Device Credentials"
          username={username}
          password={password}
          isSaving={isSaving}
          onSave={saveCredentials}
          notificationFn={(message, variant) => enqueueSnackbar(message, { variant, autoHideDuration: NOTICE_MS })}
        />
      )}
    </AudioPage>
  );
}

/**
 * `username` and `password` are the stored texts, not the edited ones, and both are empty until
 * the read has answered.
 */
type ViewProps = AurixCredentials & {
  title: string;
  isSaving: boolean;
  onSave(username: string, password: string): void;
  /**
   * Taken from the clipboard helper's own signature, so that the two cannot drift apart.
   */
  notificationFn: Parameters<typeof copyToClipboardWithNotice>[2];
};

/**
 * Copying takes the stored password, while saving takes the typed one: after typing "new-one" over
 * a stored "old-one", the copy is still "old-one" until the save has changed what is stored.
 */
function CredentialsView({ title, username, password, isSaving, onSave, notificationFn }: ViewProps) {
  // The pair is followed as a whole, but only the password is taken out of it, since the username
  // field is read-only and shows the prop itself. `setTexts` must still be given both, in this
  // order.
  const [[, passwordText], setTexts] = useFollowingState([username, password]);

  return (
    <Resting isResting={isSaving}>
      <Stack spacing={4}>
        <Typography variant="h5">{title}</Typography>
        <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
          <TextField label="Username" value={username} slotProps={{ htmlInput: { readOnly: true } }} sx={{ width: FIELD_WIDTH }} />
          <Action title="Copy to clipboard" onClick={() => copyToClipboardWithNotice(username, "Username is copied", notificationFn)}>
            <ContentCopyIcon />
          </Action>
        </Stack>
        <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
          <TextField
            type="password"
            label="Password"
            autoComplete="new-password"
            value={passwordText}
            onChange={(event) => setTexts([username, event.target.value])}
            sx={{ width: FIELD_WIDTH }}
          />
          <Action title="Copy to clipboard" onClick={() => copyToClipboardWithNotice(password, "Password is copied", notificationFn)}>
            <ContentCopyIcon />
          </Action>
          {/* An empty text would leave the device without a login. */}
          <Action
            title="Set credentials to device"
            disabled={!username || !passwordText}
            loading={isSaving}
            onClick={() => onSave(username, passwordText)}
          >
            <SaveIcon />
          </Action>
        </Stack>
      </Stack>
    </Resting>
  );
}

/**
 * With `describeChild` the tooltip describes its child, the span, and does not name the button, so
 * the button gets the title as its own `aria-label`. Further props, such as `disabled` and
 * `loading`, pass straight to the button.
 */
function Action({ title, ...button }: IconButtonProps & { title: string }) {
  return (
    <Tooltip title={title} placement="top" describeChild>
      {/* A disabled button raises no events for the tooltip. */}
      <span>
        <IconButton color="primary" aria-label={title} {...button} />
      </span>
    </Tooltip>
  );
}
