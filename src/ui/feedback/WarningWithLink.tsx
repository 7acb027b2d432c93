import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import type { ReactNode } from "react";
import { Link } from "react-router";

const spread = { display: "flex", flex: 1, flexWrap: "wrap", alignItems: "center", justifyContent: "space-between", gap: 1, py: 0.5 };

/** A warning with the way to mend it at its far end, or below it where room is short. */
export function WarningWithLink({ linkText, to, children }: { linkText: string; to: string; children: ReactNode }) {
  return (
    <Alert role="note" severity="warning" sx={{ alignItems: "center" }} slotProps={{ message: { sx: spread } }}>
      <span>{children}</span>
      <Button variant="text" color="inherit" size="small" component={Link} to={to}>
        {linkText}
      </Button>
    </Alert>
  );
}
