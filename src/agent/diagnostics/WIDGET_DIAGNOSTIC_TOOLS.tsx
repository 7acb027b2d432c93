import ErrorIcon from "@mui/icons-material/Error";
import Grid from "@mui/material/Grid";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useDeviceWidgetDetails } from "~/device-page/record/useDeviceWidgetDetails";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { anyHostField } from "~/ui/validators/hostRules";
import { OutputPanel } from "./OutputPanel";
import { type DiagnosticTest, pingLines, useDiagnosticOptions, useDiagnostics } from "./useDiagnostics";

type Values = { type: DiagnosticTest["type"]; url: string };

const panel = { height: 300, overflow: "auto", bgcolor: "common.black" };

export default function DiagnosticToolsWidget({ deviceId, deviceDetails: { connected, isScanning }, widgetData }: WidgetProps) {
  const sources = useDeviceWidgetDetails(deviceId, widgetData);
  const { runTest, isLoading, output } = useDiagnostics(deviceId);
  const options = useDiagnosticOptions();
  if (sources.isLoading) return null;

  const { isPingMethod, isError, ping, traceroute } = output;
  const disabled = !connected || isScanning;
  const pingOutput = ping?.host ? pingLines(ping, " ") : [];
  const lines = isPingMethod ? pingOutput : (traceroute?.raw?.split("\n") ?? []);

  return (
    <Paper sx={{ p: 4 }}>
      <Stack direction="row" sx={{ alignItems: "center", gap: 2, mb: 3 }}>
        <Typography variant="h2">Diagnostic Tools</Typography>
        {!connected && <ErrorIcon color="error" titleAccess="Not connected" />}
      </Stack>
      <Grid container spacing={4}>
        <Grid size={{ xs: 12, md: 6 }}>
          <FormV2<Values> defaultValues={{ url: "" }} onSuccess={({ type, url }) => runTest({ type, host: url })}>
            <Stack sx={{ gap: 3 }}>
              <FormField type="radio" name="type" label="Select the action you're like to perform." options={options} required />
              <FormField type="url" name="url" label="IP Address or URL" required {...anyHostField} disabled={disabled} />
              <SubmitButton disabled={disabled} isLoading={isLoading} sx={{ alignSelf: "flex-end" }}>
                Submit
              </SubmitButton>
            </Stack>
          </FormV2>
        </Grid>
        <Grid size={{ xs: 12, md: 6 }}>
          <OutputPanel isError={isError} lines={isLoading ? [] : lines} sx={[panel, isPingMethod && { "& > *": { mb: 2 } }]} />
        </Grid>
      </Grid>
    </Paper>
  );
}
