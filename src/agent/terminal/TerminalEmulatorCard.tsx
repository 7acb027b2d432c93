import Button from "@mui/material/Button";
import Grid from "@mui/material/Grid";
import Stack from "@mui/material/Stack";
import { useForm, useWatch } from "react-hook-form";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { dottedHostField } from "~/ui/validators/hostRules";
import { portRegex } from "~/ui/validators/patterns";
import { type AgentCardProps, ProToolsCard } from "../tools/ProToolsCard";
import { RelayTerminalView } from "./RelayTerminalView";
import { findTerminalNode, type TerminalSessionForm, useTerminalSession } from "./useTerminalSession";

const PROTOCOLS = [
  { id: "ssh", label: "SSH" },
  { id: "telnet", label: "Telnet" },
];
const portRules = { pattern: { value: portRegex, message: "Please enter a valid port" } };

export function TerminalEmulatorCard({ agent }: AgentCardProps) {
  const { session, start, end } = useTerminalSession(findTerminalNode(agent.widgets), agent.macAddress);
  return (
    <ProToolsCard title="Terminal Emulator" connectionState={agent.connectionState}>
      <Grid container spacing={4}>
        <Grid size={{ xs: 12, lg: 6 }}>
          <TerminalConnectForm disabled={!agent.connected} session={Boolean(session)} onSubmit={start} onSessionEnd={end} />
        </Grid>
        {session && (
          <Grid size={{ xs: 12, lg: 6 }}>
            <RelayTerminalView key={session.key} address={session.address} />
          </Grid>
        )}
      </Grid>
    </ProToolsCard>
  );
}

type FormProps = { disabled: boolean; session: boolean; onSubmit(target: TerminalSessionForm): void; onSessionEnd(): void };

function TerminalConnectForm({ disabled, session, onSubmit, onSessionEnd }: FormProps) {
  const form = useForm<TerminalSessionForm>({
    mode: "onChange",
    defaultValues: { protocol: "", host: "", port: "", username: "", password: "" },
  });
  const protocol = useWatch({ control: form.control, name: "protocol" });
  return (
    <FormV2 formContext={form} onSuccess={onSubmit}>
      <Stack inert={session} sx={{ gap: 4 }}>
        <FormField
          type="radio"
          name="protocol"
          label="Select the action you would like to perform"
          options={PROTOCOLS}
          required
          disabled={disabled}
        />
        {protocol && (
          <>
            <FormField name="host" label="IP Address or URL" required {...dottedHostField} />
            <FormField type="number" name="port" label="Port" required validation={portRules} hideSpinButtons />
          </>
        )}
        {protocol === "ssh" && (
          <>
            <FormField name="username" label="Username" placeholder="Ex. Root" required />
            <FormField type="password" name="password" label="Password" autoComplete="new-password" required />
          </>
        )}
      </Stack>
      {protocol && (
        <Stack direction="row" sx={{ justifyContent: "flex-end", gap: 2, mt: 3 }}>
          <Button variant="contained" color="error" disabled={!session} onClick={onSessionEnd}>
            End session
          </Button>
          <SubmitButton size="medium" disabled={disabled || session}>
            Start session
          </SubmitButton>
        </Stack>
      )}
    </FormV2>
  );
}
