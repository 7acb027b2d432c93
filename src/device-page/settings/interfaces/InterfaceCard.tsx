/*
 * Draws one network interface as a card: a switch, the choice between DHCP and a static address,
 * the address fields and, for a wireless one, the network to join. The card keeps no state of its
 * own. An edit builds a new list of interfaces and hands it to the form, and the next render shows
 * what the form then holds. Messages under the fields come from the same rules that decide whether
 * an interface can be sent. A test goes out through the form's submit with this card's index, and
 * its result comes back through the form too.
 */
import CheckCircle from "@mui/icons-material/CheckCircle";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import FormControlLabel from "@mui/material/FormControlLabel";
import Paper from "@mui/material/Paper";
import Radio from "@mui/material/Radio";
import RadioGroup from "@mui/material/RadioGroup";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import type { ChangeEvent } from "react";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { TextFieldPassword } from "~/ui/fields/password/TextFieldPassword";
import { withStored } from "~/ui/form/fieldOptions";
import { TextField } from "~/ui/form/TextField";
import { LabeledValue } from "~/ui/text/LabeledValue";
import {
  activate,
  assignment,
  type DeviceInterface,
  type InterfaceField,
  isComplete,
  isWireless,
  problemsOf,
  usesDhcp,
} from "./deviceInterface";
import type { TestResult } from "./interfaces.slice";
import type { InterfacesForm } from "./useNetworkInterfacesForm";

/**
 * The values go into apType as they stand. "WPA2" is the one for which an empty passphrase counts
 * as a problem.
 */
const SECURITY_MODES = [
  { value: "WPA2", label: "WPA2" },
  { value: "NONE", label: "None" },
];

/**
 * The zero minimum lets the single column shrink below the width of its content on a narrow
 * screen; a bare 1fr would not.
 */
const twoColumns = { display: "grid", gridTemplateColumns: { xs: "minmax(0, 1fr)", sm: "1fr 1fr" }, gap: 4 };

/**
 * The index is the place in the form's full list, including types that get no card, and must lie
 * within it.
 */
export function InterfaceCard({ form, index }: { form: InterfacesForm; index: number }) {
  const entry = form.interfaces[index];
  const { enabled = false, dnsServers = [] } = entry;
  const kind = isWireless(entry) ? "wireless" : "wired";
  const isDhcp = usesDhcp(entry);
  // A device doesn't tell the passphrase that it has; only a save needs it again.
  const problems = { ...problemsOf(entry), ...(!form.isDirty && { apKey: undefined }) };

  // Builds on the entry of this render, so two calls in one event would lose the first one's
  // fields. What changes together must go in one call, as the two flags from assignment do.
  const change = (fields: Partial<DeviceInterface>) => form.edit(form.interfaces.with(index, { ...entry, ...fields }));

  // Props for one text field. "dns" is no property of an interface: it stands for the first of
  // dnsServers. A missing value becomes "", which keeps the input controlled.
  const text = (field: InterfaceField, label: string) => ({
    label,
    value: (field === "dns" ? dnsServers[0] : entry[field]) ?? "",
    error: Boolean(problems[field]),
    helperText: problems[field],
    onChange: ({ target: { value } }: ChangeEvent<HTMLInputElement>) =>
      change(field === "dns" ? { dnsServers: [value, ...dnsServers.slice(1)] } : { [field]: value }),
  });

  // The one that is on can't be switched off: switching another on takes its place.
  const isLocked = form.interfaces.every((other) => other === entry || !other.enabled) && (enabled || form.interfaces.length === 1);
  // Switching on goes through activate, which puts the others off; switching off touches this
  // entry alone. That can happen when a device reports two as on: neither is locked then, and one
  // can be put off.
  const title = (
    <FormControlLabel
      label={isWireless(entry) ? "Wireless" : "Wired"}
      disabled={isLocked}
      sx={{ "& .MuiFormControlLabel-label.Mui-disabled": { color: "text.primary" } }}
      control={
        <Switch
          id={`${kind}-enabled-${index}`}
          checked={enabled}
          onChange={(_, isOn) => (isOn ? form.edit(activate(form.interfaces, index)) : change({ enabled: false }))}
        />
      }
    />
  );

  // The radio follows usesDhcp, not dhcpEnabled alone: a wireless entry without dnsStatic shows
  // DHCP even if dhcpEnabled is false. Address fields open up for a static choice on an interface
  // that is on. The passphrase is closed for an open network under DHCP. Testing a wireless
  // interface needs the whole form to be valid, a wired one just its own fields.
  return (
    <CollapseCard title={title}>
      <Box role="group" aria-label={`${kind} interface`} sx={twoColumns}>
        <RadioGroup
          row
          name={`${kind}-type-${index}`}
          aria-label="IP Address Assignment"
          value={isDhcp ? "dhcp" : "static"}
          sx={{ gridColumn: "1 / -1" }}
          onChange={(_, choice) => change(assignment(choice === "dhcp"))}
        >
          <FormControlLabel value="dhcp" label="DHCP" disabled={!enabled} control={<Radio />} />
          <FormControlLabel value="static" label="Static" disabled={!enabled} control={<Radio />} />
        </RadioGroup>
        <TextField {...text("ipAddress", "IP Address")} disabled={!enabled || isDhcp} />
        <TextField {...text("subnetMask", "Subnet Mask")} disabled={!enabled || isDhcp} />
        <TextField {...text("defaultGateway", "Gateway")} disabled={!enabled || isDhcp} />
        <TextField {...text("dns", "DNS")} name={`${kind}.server`} disabled={!enabled || isDhcp} />
        {isWireless(entry) && (
          <>
            <TextField {...text("apSsid", "SSID Name")} name="wireless.ssidName" disabled={!enabled} />
            <TextField
              select
              name="wireless.securityMode"
              label="Security Mode"
              autoComplete="off"
              options={withStored(SECURITY_MODES, entry.apType)}
              value={entry.apType ?? ""}
              error={Boolean(problems.apType)}
              helperText={problems.apType}
              disabled={!enabled}
              onChange={({ target }) => change({ apType: target.value })}
            />
            <TextFieldPassword
              {...text("apKey", "Passphrase")}
              autoComplete="new-password"
              helperText={problems.apKey ?? "Eight characters minimum"}
              disabled={!enabled || (isDhcp && entry.apType === "NONE")}
            />
          </>
        )}
      </Box>
      {entry.canTest && (
        <TestConfigurationBlock
          disabled={!enabled || !(isWireless(entry) ? form.isValid : isComplete(entry))}
          result={form.testResultOf(entry)}
          onTest={() => form.submit(index)}
        />
      )}
    </CollapseCard>
  );
}

/**
 * The output appears when address, mask and gateway are all there; a result with two of them shows
 * nothing.
 */
function TestConfigurationBlock({ disabled, result, onTest }: { disabled: boolean; result?: TestResult; onTest(): void }) {
  return (
    <Stack sx={{ gap: 2, mt: 3 }}>
      <Button variant="outlined" size="small" disabled={disabled} sx={{ alignSelf: "flex-end" }} onClick={onTest}>
        Test Configuration
      </Button>
      {result?.ipAddress && result.subnetMask && result.defaultGateway && (
        <Paper variant="outlined" data-testid="config-data" sx={{ display: "grid", gap: 2, p: 3 }}>
          <Typography variant="h5" component="h2">
            Output
          </Typography>
          <Stack direction="row" sx={{ gap: 1 }}>
            <CheckCircle color="success" /> Success!
          </Stack>
          <Stack direction="row" sx={{ flexWrap: "wrap", columnGap: 6, rowGap: 2 }}>
            <LabeledValue title="IP Address" value={result.ipAddress} />
            <LabeledValue title="Subnet Mask" value={result.subnetMask} />
            <LabeledValue title="Gateway" value={result.defaultGateway} />
          </Stack>
        </Paper>
      )}
    </Stack>
  );
}
