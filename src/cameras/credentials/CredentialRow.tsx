/*
 * Shows one account's name and password with copy buttons, and can ask the service to set that
 * account on the device again. The name on screen and the name sent can differ: copying uses the
 * shown one, resending the one that the service gave. Results of both go to the parent's
 * `notificationFn`, so the row shows no messages itself.
 */
import ContentCopyIcon from "@mui/icons-material/ContentCopy";
import SyncIcon from "@mui/icons-material/Sync";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import Tooltip from "@mui/material/Tooltip";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { apiClient } from "~/services/apiClient";
import { copyToClipboardWithNotice, type NotificationFn } from "~/ui/clipboard/copyToClipboardWithNotice";
import { TextField } from "~/ui/form/TextField";

type Props = {
  title: string;
  subtitle: string;
  isReadOnly?: boolean;
  username?: string;
  password?: string;
  notificationFn: NotificationFn;
  deviceId: string;
  locationId?: string;
};

/**
 * `device` collects what is left, the device and location ids, and goes into the request body as
 * it is. A prop added to `Props` but not taken out here would be sent along.
 */
export function CredentialRow({ title, subtitle, isReadOnly = false, username = "", password = "", notificationFn, ...device }: Props) {
  const [isSending, setIsSending] = useState(false);
  // The device knows this account as "SystemConnect" too; the longer name only tells the two apart in the service.
  const isOnvif = username === "SystemConnectONVIF";
  // "SystemConnectONVIF" is shown and copied as "SystemConnect"; any other name stays unchanged.
  const shownName = isOnvif ? "SystemConnect" : username;
  const look = { autoComplete: "off", slotProps: { input: { readOnly: isReadOnly } }, sx: { width: 230, mr: 1 } };

  // Sends the ids and the username but no password. It must use `username`, not `shownName`, or
  // the service could not tell the ONVIF account from the other one.
  async function setToDevice() {
    // Drops a second click while the first request is under way, so a double click sends one
    // request.
    if (isSending) return;
    setIsSending(true);
    try {
      await apiClient.post("/v1/oculin/activationusersrecreate", { ...device, username });
      notificationFn(`${isOnvif ? "ONVIF" : username} credentials set to device`, "success");
    } catch {
      notificationFn("Error setting credentials to device", "error");
    }
    // Reached after success and failure alike, because the catch ends the error; a failed attempt
    // can be repeated at once.
    setIsSending(false);
  }

  /** A device need not have each account, and there is nothing to copy or send of one that it lacks. */
  const copyButton = (text: string, message: string) =>
    text && (
      <Tooltip title="Copy to clipboard">
        <IconButton color="primary" onClick={() => copyToClipboardWithNotice(text, message, notificationFn)}>
          <ContentCopyIcon />
        </IconButton>
      </Tooltip>
    );

  return (
    <section aria-label={title}>
      <Typography variant="h4" component="h3">
        {title}
      </Typography>
      <Typography variant="body2">{subtitle}</Typography>
      <Stack direction="row" sx={{ flexWrap: "wrap", gap: 3, mt: 3 }}>
        <Stack direction="row">
          <TextField label="Username" value={shownName} {...look} />
          {copyButton(shownName, "Username is copied")}
        </Stack>
        <Stack direction="row">
          <TextField label="Password" type="password" value={password} {...look} />
          {copyButton(password, "Password is copied")}
          {username && (
            <Tooltip title="Set credentials to device">
              <IconButton color="primary" onClick={setToDevice}>
                <SyncIcon />
              </IconButton>
            </Tooltip>
          )}
        </Stack>
      </Stack>
    </section>
  );
}
