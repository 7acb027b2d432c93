import Button from "@mui/material/Button";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useEffect, useRef, useState } from "react";
import { useForm, useWatch } from "react-hook-form";
import { useLocation } from "react-router";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { RelayTerminalView } from "./RelayTerminalView";
import { useTerminalSession } from "./useTerminalSession";

const EMPTY = { type: "", ipAddress: "", port: "", username: "", password: "" };
const PREFILLED = ["type", "ipAddress", "port", "username"] as const;
const WIDGETS_DRAWN_MS = 500;
const TYPES = [
  { id: "telnet", label: "Telnet" },
  { id: "ssh", label: "SSH" },
];

const needed = { required: "This is a required field" };
const addressRules = { ...needed, pattern: { value: /^\d{1,3}(\.\d{1,3}){3}$/, message: "This is invalid" } };

export default function TerminalEmulatorWidget({ deviceDetails: { macAddress, connected, isScanning }, widgetData }: WidgetProps) {
  const { session, start, end } = useTerminalSession(widgetData, macAddress);
  const [isOpen, setIsOpen] = useState(false);
  const form = useForm({ mode: "onChange", defaultValues: EMPTY });
  const type = useWatch({ control: form.control, name: "type" });
  const { search } = useLocation();
  const { setValue } = form;
  const panel = useRef<HTMLDivElement>(null);

  useEffect(() => {
    const query = new URLSearchParams(search);
    for (const name of PREFILLED) {
      const value = query.get(name);
      if (value !== null) setValue(name, value, { shouldValidate: true });
    }
    // Whoever was sent here for a terminal would otherwise see only the widgets above it.
    if (!query.has("type")) return;
    const timer = setTimeout(() => panel.current?.scrollIntoView({ behavior: "smooth", block: "center" }), WIDGETS_DRAWN_MS);
    return () => clearTimeout(timer);
  }, [search, setValue]);

  function endSession() {
    end();
    setIsOpen(false);
  }

  return (
    <Paper ref={panel} sx={{ display: "flex", flexDirection: "column", gap: 3, minWidth: 0, p: 4 }}>
      <Typography variant="h2">Terminal Emulator</Typography>
      <FormV2 formContext={form} onSuccess={(values) => start({ ...values, protocol: values.type, host: values.ipAddress })}>
        <Stack sx={{ gap: 4 }}>
          <FormField
            type="radio"
            name="type"
            label="Select the action you're like to perform."
            options={TYPES}
            required
            validation={needed}
          />
          <FormField name="ipAddress" label="IP Address" required validation={addressRules} />
          <FormField type="number" name="port" label="Port" required validation={needed} hideSpinButtons />
          {type === "ssh" && (
            <>
              <FormField name="username" label="Username" placeholder="Ex. Root" required validation={needed} />
              <FormField type="password" name="password" label="Password" autoComplete="new-password" required validation={needed} />
            </>
          )}
          {type && (
            <Stack direction="row" sx={{ justifyContent: "flex-end", gap: 2 }}>
              <Button variant="contained" color="error" disabled={!isOpen} onClick={endSession}>
                End session
              </Button>
              <SubmitButton size="medium" disabled={isScanning || !connected || isOpen}>
                Start session
              </SubmitButton>
            </Stack>
          )}
        </Stack>
      </FormV2>
      {session && <RelayTerminalView key={session.key} address={session.address} isPlain onOpen={() => setIsOpen(true)} />}
    </Paper>
  );
}
