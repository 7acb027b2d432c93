/*
 * Tells whose account is being impersonated and offers to stop. Stopping first asks about
 * unfinished work, then runs the command handed in by the parent; a failure is shown in a
 * snackbar.
 */
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import { useEffect, useState } from "react";
import { watchTypedText } from "~/services/session/unfinishedWork";
import { useApiErrorSnackbar } from "~/ui/snackbar/useApiErrorSnackbar";
import { useUnfinishedWorkQuestion } from "~/ui/writes/useUnfinishedWorkQuestion";
import type { Support } from "./Support";

type Props = Pick<Support, "accountNum" | "firstName" | "lastName" | "name" | "stopImpersonating">;

export function ImpersonationBanner({ accountNum, firstName, lastName, name, stopImpersonating }: Props) {
  const showError = useApiErrorSnackbar();
  const mayLoadAnew = useUnfinishedWorkQuestion();
  // Passed as the effect itself: it runs on mounting, and a function it returns is called on
  // unmounting.
  useEffect(watchTypedText, []);
  const [isStopping, setIsStopping] = useState(false);

  async function stop() {
    // Asked before the button shows its progress, so a refusal leaves everything as it was.
    if (!(await mayLoadAnew())) return;
    setIsStopping(true);
    try {
      await stopImpersonating();
    } catch (failure) {
      showError(failure);
      // Reset only on failure. After a success the button goes on loading, so it can't be pressed
      // again.
      setIsStopping(false);
    }
  }

  return (
    <Alert
      severity="info"
      sx={{
        flexShrink: 0,
        py: 0.5,
        "& .MuiAlert-message": { fontSize: "0.875rem" },
        "& .MuiAlert-icon": { display: { xs: "none", sm: "flex" }, fontSize: 24 },
      }}
      action={
        <Button size="small" loading={isStopping} onClick={stop}>
          Stop Impersonating
        </Button>
      }
    >
      Currently impersonating {firstName} {lastName} at {name}
      <br />
      Account Number {accountNum}
    </Alert>
  );
}
