import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { type KeyboardEvent, useState } from "react";
import { Card } from "~/ui/older/Card";
import { Data } from "~/ui/older/Data";
import { Input, type InputProps } from "~/ui/older/fields/Input";
import { LegacyOption, LegacySelect } from "~/ui/older/fields/LegacySelect";
import { LegacySwitch } from "~/ui/older/fields/LegacySwitch";
import { IconButton } from "~/ui/older/IconButton";
import { isInRange, isInteger, isIpv4, isNotBlank } from "~/ui/validators/validators";
import type { PortForwardingRule } from "../portRules";
import { formatPortRange, isValidPortRange, parsePortRange } from "./portText";

type Props = PortForwardingRule & {
  /** Every field's name ends with it. */
  index: number;
  usesSingleInternalPort?: boolean;
  /** It has just been added below all others, perhaps out of sight. */
  isNew?: boolean;
  onDelete(): void;
  onUpdateDescription(text: string): void;
  onUpdateInternalIP(text: string): void;
  onUpdateInternalPort(text: string): void;
  onUpdateExternalPort(text: string): void;
  onUpdateProtocol(protocol: string): void;
  onUpdateEnabled?(isOn: boolean): void;
};

const OUT_OF_RANGE = "Please enter a value between 1 and 65535";
const addressChecks = [{ method: isIpv4, message: "Please enter a valid IP Address" }];
const singlePortChecks = [
  { method: isNotBlank, message: "Internal port required." },
  { method: isInteger, message: "Internal port must be a valid number" },
  { method: isInRange, args: { min: 1, max: 65_535 }, message: OUT_OF_RANGE },
];

const fieldsStyle = {
  display: "grid",
  gridTemplateColumns: { xs: "repeat(2, minmax(0, 1fr))", md: "repeat(3, minmax(0, 1fr))", lg: "4fr 4fr 3fr 3fr 3fr 2fr" },
  columnGap: 3,
};

/** One rule in the older form. It reports texts; its owner reads them with `parsePortRange` and hands the rule back. */
export function PortForwardingRuleCard({ index, enabled, source, usesSingleInternalPort = true, isNew, ...props }: Props) {
  const isRoutersOwn = source === "uPnP";
  return (
    <Card role="group" aria-label={`Rule ${index + 1}`} sx={{ borderLeft: 4, borderLeftColor: enabled ? "success.main" : "divider" }}>
      <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between", mb: 2 }}>
        <LegacySwitch
          name={`enabled${index}`}
          checked={enabled}
          label={
            <Typography component="span" sx={{ color: enabled ? "ink.success" : "text.secondary" }}>
              {enabled ? "Enabled" : "Disabled"}
            </Typography>
          }
          onChange={props.onUpdateEnabled}
        />
        <IconButton type="button" iconVariant="trash" size="x-large" aria-label="Delete rule" onClick={() => props.onDelete()} />
      </Stack>
      <Box sx={fieldsStyle}>
        <Input
          required
          autoFocus={isNew}
          name={`description${index}`}
          label="Description"
          placeholder="Name"
          maxLength={64}
          value={props.description}
          onChange={props.onUpdateDescription}
        />
        <Input
          required
          name={`ipAddress${index}`}
          label="IP Address"
          placeholder="ex: 192.168.13.1"
          maxLength={15}
          value={props.internalIP}
          disabled={isRoutersOwn}
          validators={addressChecks}
          onChange={props.onUpdateInternalIP}
        />
        {usesSingleInternalPort ? (
          <Input
            required
            wrapErrorText
            name={`internalPorts${index}`}
            label="Internal Port"
            placeholder="ex: 65535"
            maxLength={5}
            value={formatPortRange(props.internalPortRangeStart, props.internalPortRangeEnd)}
            disabled={isRoutersOwn}
            validators={singlePortChecks}
            onChange={props.onUpdateInternalPort}
          />
        ) : (
          <PortRangeInput
            name={`internalPorts${index}`}
            label="Internal Port(s)"
            blankText="Internal port(s) required."
            pair={[props.internalPortRangeStart, props.internalPortRangeEnd]}
            disabled={isRoutersOwn}
            onLeave={props.onUpdateInternalPort}
          />
        )}
        <PortRangeInput
          name={`externalPorts${index}`}
          label="External Port(s)"
          blankText="External port(s) required."
          pair={[props.externalPortRangeStart, props.externalPortRangeEnd]}
          disabled={isRoutersOwn}
          onLeave={props.onUpdateExternalPort}
        />
        <LegacySelect
          id="port_forward_protocol"
          name={`protocol${index}`}
          label="Protocol"
          defaultValue={props.protocol}
          disabled={isRoutersOwn}
          onChange={props.onUpdateProtocol}
        >
          <LegacyOption value="UDP">UDP</LegacyOption>
          <LegacyOption value="TCP">TCP</LegacyOption>
          <LegacyOption value="BOTH">Both</LegacyOption>
        </LegacySelect>
        <Data label="Type">{source?.toLowerCase() === "upnp" ? "UPnP" : "Manual"}</Data>
      </Box>
    </Card>
  );
}

type RangeProps = Pick<InputProps, "name" | "label" | "disabled"> & {
  pair: [number, number];
  blankText: string;
  onLeave(text: string): void;
};

function PortRangeInput({ pair, blankText, onLeave, ...props }: RangeProps) {
  const [typed, setTyped] = useState("");
  // A port 0 would be shown as none, and the field would ask for what has just been typed.
  const isTyped = Boolean(typed) && String(parsePortRange(typed)) === String(pair);

  function report(text: string) {
    setTyped(text);
    onLeave(text);
  }

  // Enter would submit the form with the pair from before the typing.
  function reportOnEnter(event: KeyboardEvent<HTMLInputElement>) {
    if (event.key !== "Enter") return;
    event.preventDefault();
    report(event.currentTarget.value);
  }

  return (
    <Input
      {...props}
      required
      wrapErrorText
      placeholder="ex: 1-65535"
      tooltip="Please enter a single port or a port range, separated by a hyphen."
      maxLength={11}
      defaultValue={isTyped ? typed : formatPortRange(...pair)}
      validators={[
        { method: isNotBlank, message: blankText },
        // `pair` follows only when the field is left, too late for a click on "Save".
        { method: (text) => isValidPortRange(...parsePortRange(text)), message: OUT_OF_RANGE },
      ]}
      onBlur={(event) => report(event.target.value)}
      onKeyDown={reportOnEnter}
    />
  );
}
