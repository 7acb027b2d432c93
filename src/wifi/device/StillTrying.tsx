import Alert from "@mui/material/Alert";
import { useEffect, useState } from "react";

const PATIENCE_MS = 10_000;

/** Drawn while a call is out. The retry policy can keep a failing one out for a quarter of an hour, and tells nobody. */
export function StillTrying() {
  const [isOverdue, setIsOverdue] = useState(false);

  useEffect(() => {
    const timer = setTimeout(() => setIsOverdue(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);

  if (!isOverdue) return null;
  return (
    <Alert severity="warning" sx={{ my: 2 }}>
      The device has not answered yet. Still trying…
    </Alert>
  );
}
