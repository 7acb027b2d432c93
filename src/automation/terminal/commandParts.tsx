import ContentCopy from "@mui/icons-material/ContentCopy";
import Box from "@mui/material/Box";
import Card from "@mui/material/Card";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import type { Ref } from "react";
import { copyToClipboardWithNotice } from "~/ui/clipboard/copyToClipboardWithNotice";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { ExternalLink } from "~/ui/text/ExternalLink";
import type { ControllerCommand } from "./controllerCommands";

type FieldProps = { label?: string; hasError: boolean; onParamChange(param: string): void; ref?: Ref<HTMLInputElement> };

export function CommandParameterField({ label = "Parameter", hasError, onParamChange, ref }: FieldProps) {
  return (
    <TextField
      variant="outlined"
      label={label}
      inputRef={ref}
      error={hasError}
      helperText={hasError && "Invalid format. Please check your input."}
      onChange={({ target }) => onParamChange(target.value)}
      slotProps={{ htmlInput: { autoComplete: "off", autoCapitalize: "none", autoCorrect: "off", spellCheck: false } }}
    />
  );
}

export function CommandHelpCard({ command: { summary, example, documentationLink } }: { command: ControllerCommand }) {
  return (
    <Card variant="outlined" sx={{ display: "grid", gap: 1, p: 2, bgcolor: "background.default", overflowWrap: "anywhere" }}>
      {summary && (
        <Typography variant="body2">
          <b>Summary:</b> {summary}
        </Typography>
      )}
      {example && (
        <Typography variant="body2">
          <b>Example:</b> <code>{example}</code>
        </Typography>
      )}
      {documentationLink && <DocumentationLink link={documentationLink} />}
    </Card>
  );
}

function DocumentationLink({ link }: { link: string }) {
  return (
    <Typography variant="body2">
      <b>Documentation:</b> <ExternalLink href={link}>{link}</ExternalLink>
    </Typography>
  );
}

export function CommandResultCard({ result, commandName }: { result: string; commandName: string }) {
  const { enqueueSnackbar } = useSnackbar();
  const copy = () =>
    copyToClipboardWithNotice(result, `The ${commandName} command result was copied`, (message, variant) =>
      enqueueSnackbar(message, { variant, autoHideDuration: 3000 }),
    );

  return (
    <Card variant="outlined" sx={{ p: 3 }}>
      <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between" }}>
        <Typography component="h2" variant="subtitle1">
          Result:
        </Typography>
        <IconButton aria-label="Copy result" disabled={!result} onClick={copy}>
          <ContentCopy fontSize="small" />
        </IconButton>
      </Stack>
      <Box component="pre" aria-live="polite" sx={{ m: 0, fontSize: "0.875rem", whiteSpace: "pre-line", overflowWrap: "anywhere" }}>
        {result}
      </Box>
    </Card>
  );
}
