import Alert from "@mui/material/Alert";
import Typography from "@mui/material/Typography";
import { useEffect, useState } from "react";
import { LocalStorageKey } from "~/services/storage/LocalStorageKey";

/** Tells, once, why the last session ended. */
export function UnauthorizedMessageBanner({ maxWidth }: { maxWidth: number }) {
  const [message, setMessage] = useState("");

  useEffect(() => {
    function takeMessage() {
      const left = localStorage.getItem(LocalStorageKey.unauthorizedResponse);
      // Every tab comes here when a session ends; the message is for the one that is looked at.
      if (!left || document.hidden) return;
      setMessage(left);
      localStorage.removeItem(LocalStorageKey.unauthorizedResponse);
    }
    takeMessage();
    document.addEventListener("visibilitychange", takeMessage);
    return () => document.removeEventListener("visibilitychange", takeMessage);
  });

  if (!message) return null;
  return (
    <Alert severity="error" sx={{ width: "100%", maxWidth, mb: 3, py: 1 }}>
      <Typography sx={{ "&&&": { color: "text.primary" } }}>{message}</Typography>
    </Alert>
  );
}
