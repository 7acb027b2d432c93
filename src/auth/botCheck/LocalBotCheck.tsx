/*
 * Draws a checkbox that fetches a token from the local service and hands it on through the same
 * callbacks and handle as the outside widget. One status drives the view: a click or the handle's
 * `execute` sets it to checking, and the answer to passed or failed. `reset` opens the box again
 * without telling the parent.
 */
import FormControlLabel from "@mui/material/FormControlLabel";
import Paper from "@mui/material/Paper";
import Typography from "@mui/material/Typography";
import { type Ref, useImperativeHandle, useState } from "react";
import { apiClient } from "~/services/apiClient";
import { Checkbox } from "~/ui/form/Checkbox";

export type BotCheckWidget = { reset: () => void; execute: () => void; isExpired: () => boolean };

type Props = { ref: Ref<BotCheckWidget>; onSuccess: (token: string) => void; onError: () => void };

/** Takes the outside widget's place beside the local service, whose tokens never expire. */
export function LocalBotCheck({ ref, onSuccess, onError }: Props) {
  const [status, setStatus] = useState<"open" | "checking" | "passed" | "failed">("open");

  async function execute() {
    setStatus("checking");
    try {
      // The leading slash drops the page's own path, so the pages /login and /confirm/abc both ask
      // for the same address on the page's own host.
      const address = new URL("/outside/bot-check/tokens", location.href).href;
      const { data } = await apiClient.post<{ token: string }>(address, undefined, { anonymous: true });
      setStatus("passed");
      onSuccess(data.token);
    } catch {
      setStatus("failed");
      onError();
    }
  }

  useImperativeHandle(ref, () => ({ reset: () => setStatus("open"), execute, isExpired: () => false }));

  return (
    <Paper variant="outlined" sx={{ px: 3, py: 1.5, borderStyle: "dashed" }}>
      <FormControlLabel
        label="I am a person"
        control={<Checkbox checked={status === "passed"} onChange={status === "open" || status === "failed" ? execute : undefined} />}
      />
      <Typography variant="body2" color={status === "failed" ? "error" : "textSecondary"}>
        {status === "failed" ? "The local service gave no token. Try again." : "Bot check of the local service"}
      </Typography>
    </Paper>
  );
}
