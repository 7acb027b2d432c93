/*
 * Supplies parts for alarm pages: a titled section, an edit link, and a line that pairs a
 * setting's current value with that link.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { useId } from "react";
import { TextLink } from "~/ui/text/TextLink";

/** A block of an alarm page, named by its heading. */
export function AlarmSection({ title, children }: { title: string; children: ReactNode }) {
  // A generated id keeps each section tied to its own heading when a page has several.
  const id = useId();
  return (
    <Stack component="section" aria-labelledby={id} spacing={3}>
      <Typography id={id} variant="h5" component="h2">
        {title}
      </Typography>
      {children}
    </Stack>
  );
}

export function EditLink({ to }: { to: string }) {
  return (
    <TextLink to={to} variant="body2" sx={{ textDecoration: "underline" }}>
      edit
    </TextLink>
  );
}

type LineProps = { title: string; value?: string; getDisplayData(value: string): string; url: string };

/** A setting that another page changes. */
export function AlarmSettingLine({ title, value = "", getDisplayData, url }: LineProps) {
  // A setting without a value reaches getDisplayData as "", so the caller's function must handle
  // that and choose the text shown.
  return (
    <div>
      <Typography variant="caption" color="textSecondary">
        {title}
      </Typography>
      <Stack direction="row" sx={{ alignItems: "baseline", gap: 2 }}>
        <Typography>{getDisplayData(value)}</Typography>
        <EditLink to={url} />
      </Stack>
    </div>
  );
}
