import Grid from "@mui/material/Grid";
import Stack from "@mui/material/Stack";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { dottedHostField } from "~/ui/validators/hostRules";
import { type AgentCardProps, ProToolsCard } from "../tools/ProToolsCard";
import { OutputPanel } from "./OutputPanel";
import { type DiagnosticTest, pingLines, useDiagnosticOptions, useDiagnostics } from "./useDiagnostics";

export function DiagnosticToolsCard({ agent }: AgentCardProps) {
  const { runTest, isLoading, output } = useDiagnostics(agent.deviceId);
  const { enqueueErrorSnackbar } = useSnackbar();

  async function submit(test: DiagnosticTest) {
    const hasRun = await runTest(test);
    if (!hasRun) enqueueErrorSnackbar(`Unable to ${test.type}, please try again.`);
    return hasRun;
  }

  return (
    <ProToolsCard title="Diagnostic Tools" connectionState={agent.connectionState}>
      <Grid container spacing={4}>
        <Grid size={{ xs: 12, lg: 6 }}>
          <DiagnosticTestForm disabled={!agent.connected} isLoading={isLoading} onSubmit={submit} />
        </Grid>
        <Grid size={{ xs: 12, lg: 6 }}>
          <DiagnosticOutput {...output} />
        </Grid>
      </Grid>
    </ProToolsCard>
  );
}

type FormProps = { disabled: boolean; isLoading: boolean; onSubmit(test: DiagnosticTest): unknown };

function DiagnosticTestForm({ disabled, isLoading, onSubmit }: FormProps) {
  const options = useDiagnosticOptions();
  return (
    <FormV2<DiagnosticTest> defaultValues={{ host: "" }} onSuccess={onSubmit}>
      <Stack sx={{ gap: 3 }}>
        <FormField
          type="radio"
          name="type"
          label="Select the action you would like to perform"
          options={options}
          required
          disabled={disabled}
        />
        <FormField name="host" label="IP Address or URL" required {...dottedHostField} disabled={disabled} />
        <SubmitButton size="small" disabled={disabled} isLoading={isLoading} sx={{ alignSelf: "flex-end" }}>
          Submit
        </SubmitButton>
      </Stack>
    </FormV2>
  );
}

const panel = { minHeight: 275, borderRadius: 1, bgcolor: "rgba(0, 0, 0, 0.87)", "& > :first-of-type": { mb: 4 } };

function DiagnosticOutput({ isError, isPingMethod, ping, traceroute }: ReturnType<typeof useDiagnostics>["output"]) {
  const lines = isPingMethod ? ping && pingLines(ping, "\u00a0") : traceroute?.raw?.split("\n");
  return <OutputPanel isError={isError} lines={lines ?? []} sx={panel} />;
}
