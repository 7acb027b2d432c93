/*
 * Groups controls in a section that takes its accessible name from its visible heading.
 */
import Paper from "@mui/material/Paper";
import Typography from "@mui/material/Typography";
import { type ReactNode, useId } from "react";

/** An outlined card that is named by its heading. */
export function TitledCard({ title, headingId, children }: { title: string; headingId?: string; children: ReactNode }) {
  const ownId = useId();
  // The caller's id wins; otherwise the generated one keeps several cards on a page from sharing
  // an id.
  const id = headingId ?? ownId;
  return (
    <Paper component="section" variant="outlined" aria-labelledby={id} sx={{ display: "flex", flexDirection: "column", gap: 3, p: 3 }}>
      <Typography id={id} variant="h5" component="h2">
        {title}
      </Typography>
      {children}
    </Paper>
  );
}
