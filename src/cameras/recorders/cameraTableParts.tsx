/*
 * Holds the loading overlay, the port rule and the login fields for tables of cameras. The login
 * fields keep no state: the caller owns the login and gets a whole new one at each keystroke.
 */
import CircularProgress from "@mui/material/CircularProgress";
import Typography from "@mui/material/Typography";
import { TextFieldPassword } from "~/ui/fields/password/TextFieldPassword";
import { TextField } from "~/ui/form/TextField";
import { GridOverlayMessage } from "~/ui/grid/GridOverlayMessage";
import { portRegex } from "~/ui/validators/patterns";
import type { CameraLogin } from "./linkedCamera";

// What the channel grid and the older tables have in common.

export function CamerasLoadingOverlay() {
  return (
    <GridOverlayMessage>
      <CircularProgress aria-label="Loading" size={32} />
      <Typography variant="body2">Loading...</Typography>
    </GridOverlayMessage>
  );
}

/** A port stays a number until it is typed over. A recorder may have none for a camera: 0. */
export const portRules = {
  // The number 0 passes by its type alone, whereas a typed "80" is a string and has to match the
  // pattern. If neither holds, the result is the message itself.
  validate: (port: unknown) => typeof port === "number" || portRegex.test(String(port)) || "Enter a value between 1 and 65535",
};

const MAX_PASSWORD_LENGTH = 32;
/**
 * Exactly 32 characters are still accepted; 33 are too long.
 */
export const isPasswordTooLong = ({ password }: CameraLogin) => password.length > MAX_PASSWORD_LENGTH;

const fieldSize = { flex: "1 1 150px", maxWidth: { sm: 220 } };

/**
 * An overlong password is marked but still passed on through onChange, so whoever submits the
 * login has to check isPasswordTooLong as well.
 */
export function CameraLoginFields({ login, onChange }: { login: CameraLogin; onChange(login: CameraLogin): void }) {
  return (
    <>
      <TextField
        label="Username"
        size="small"
        autoComplete="off"
        sx={fieldSize}
        slotProps={{ htmlInput: { "data-testid": "new-username" } }}
        value={login.username}
        onChange={({ target }) => onChange({ ...login, username: target.value })}
      />
      <TextFieldPassword
        label="Password"
        placeholder="Password"
        size="small"
        autoComplete="new-password"
        sx={fieldSize}
        error={isPasswordTooLong(login)}
        helperText={isPasswordTooLong(login) && `Must be at most ${MAX_PASSWORD_LENGTH} characters`}
        value={login.password}
        onChange={({ target }) => onChange({ ...login, password: target.value })}
      />
    </>
  );
}
