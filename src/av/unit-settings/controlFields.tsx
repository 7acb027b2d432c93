/*
 * Provides the fields for IR power, audio return, IR and serial links, serial mode and signal
 * loss, to be placed inside a unit's settings form. Each part gets the dotted name or path under
 * which the form holds its value, and keeps no copy of its own. `LinkFields` does the most: it
 * watches its switch in the form, reads the possible transmitters from the controller, and marks
 * the link as touched when its routing is changed.
 */
import Box from "@mui/material/Box";
import List from "@mui/material/List";
import { useQuery } from "@tanstack/react-query";
import type { ReactNode } from "react";
import { useFormContext, useWatch } from "react-hook-form";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { ControlListRow } from "~/ui/setting-rows/ControlListRow";
import { SwitchCard } from "~/ui/setting-rows/SwitchCard";
import { castlineQueryOptions } from "../controller/systemQueries";
import { baudRateOptions, cecModeOptions, dataBitsOptions, parityOptions, stopBitsOptions, timeoutOptions } from "../endpoints/options";
import { getSerialIrSources } from "../endpoints/serialIrSources";
import { FieldRow, SettingSelect } from "./settingFields";

/**
 * Tests find the switch by its title, so a change of the default text has to be made there too.
 */
export function IrPowerSwitch({ name, title = "Enable IR Receiver 12V" }: { name: string; title?: string }) {
  return <SwitchCard name={name} title={title} description="Send 12V power through the IR receiver port" />;
}

export function AudioReturnSwitch({ name, children }: { name: string; children?: ReactNode }) {
  return (
    <SwitchCard
      name={name}
      title="Enable Audio Return"
      description="Route audio from a receiver input to a separate Castline receiver for playback on a different audio zone"
    >
      {children}
    </SwitchCard>
  );
}

const linkTexts = {
  ir: { title: "Enable IR Link", description: "Route IR commands to follow the paired transmitter or to a specific transmitter" },
  serial: {
    title: "Enable Serial Link",
    description:
      "Serial Routing mode behaves like an extender with data coming in from a Transmitter serial input routing to a Receiver serial output. Receivers with this option disabled will automatically detect serial commands from the control system and automatically send commands out to serial ports.",
  },
};

/**
 * The value is 0 because a link that follows its paired transmitter holds 0. Such a link thus
 * finds a matching option while the names are still being read.
 */
const STILL_LOADING = [{ value: 0, label: "loading..." }];

type LinkProps = {
  controllerId: string;
  /** Under it the form holds the link's `LinkValues`. */
  kind: "ir_rx" | "ir_tx" | "serial_rx" | "serial_tx";
  /** The member of the settings that holds the switch. */
  switchName: "enabled" | "static_routing";
};

/** The switch of an IR or serial link, over the fields that count only while it is on. */
export function LinkFields({ controllerId, kind, switchName }: LinkProps) {
  // Selects the texts, the number taken from each source and whether there are port fields:
  // "ir_rx" and "ir_tx" give "ir", the other two "serial".
  const family = kind.startsWith("ir") ? "ir" : "serial";
  const settings = `${kind}.settings`;
  const { setValue } = useFormContext();
  // Watched rather than read once, so that the fields below are enabled and disabled as the switch
  // moves.
  const isOn = useWatch({ name: `${settings}.${switchName}` });
  const sources = useQuery({
    ...castlineQueryOptions,
    queryKey: ["serialIrTxs", controllerId],
    // The key names the controller but not the kind, so the IR link and the serial link on one
    // page share a single read, and each picks its own number from the result.
    queryFn: () => getSerialIrSources(controllerId),
  });

  // Stays undefined until the sources have been read, which the code below tells apart from an
  // empty list. For a source with ir 5 and serial 6, a "serial_rx" link gets the option 6.
  const transmitters = sources.data?.map((source) => ({ value: Number(source[family]), label: source.name }));
  // Called by the switch and by the choice of a transmitter, but not by the port fields: a new
  // baud rate does not count as a change of the routing.
  const touch = () => setValue(`${kind}.isTouched`, true);
  const whileOn = { disabled: !isOn };
  // An input's port takes no transmitter.
  const isInput = kind.endsWith("_tx");
  // Both links have a field labelled "Transmitter", and the group's name tells them apart. Without
  // sources, that field offers "loading..." during a fetch and nothing otherwise, while the
  // message for the failure stands under the fields.
  return (
    <Box role="group" aria-label={family === "ir" ? "IR link" : "Serial link"}>
      <SwitchCard {...linkTexts[family]} name={`${settings}.${switchName}`} onChange={touch}>
        <FieldRow isPadded columns="repeat(auto-fill, minmax(200px, 1fr))">
          <SettingSelect
            required
            name={`${kind}.associations.paired_tx`}
            label="Transmitter"
            options={transmitters ?? (sources.isFetching ? STILL_LOADING : [])}
            validation={{ disabled: !isOn || isInput }}
            onValueChange={touch}
          />
          {family === "serial" && (
            <>
              <SettingSelect name={`${settings}.baud_rate`} label="Baud Rate" options={baudRateOptions} validation={whileOn} />
              <SettingSelect name={`${settings}.data_bits`} label="Data" options={dataBitsOptions} validation={whileOn} />
              <SettingSelect name={`${settings}.parity`} label="Parity" options={parityOptions} validation={whileOn} />
              <SettingSelect name={`${settings}.stop_bits`} label="Stop bit" options={stopBitsOptions} validation={whileOn} />
            </>
          )}
        </FieldRow>
        {!transmitters && <WaitOrFailure read={sources} text="The transmitters could not be read." wait={null} />}
      </SwitchCard>
    </Box>
  );
}

/**
 * The row's title is not tied to the select as a label, so the select gets its name from the
 * `aria-label`.
 */
export function SerialModeRow({ name, options = [] }: { name: string; options?: object[] }) {
  return (
    <List disablePadding>
      <ControlListRow title="Serial Mode" subtitle="Select the Serial communication type for this transmitter" divider={false}>
        <SettingSelect name={name} options={options} slotProps={{ htmlInput: { "aria-label": "Serial Mode" } }} />
      </ControlListRow>
    </List>
  );
}

/** `path` leads to the video receiver's `signal_lost`. */
export function SignalLostFields({ path }: { path: string }) {
  // The two fields are members of one object: with the path "x.signal_lost" they are bound to
  // "x.signal_lost.method" and "x.signal_lost.timeout".
  return (
    <Box sx={{ borderTop: 1, borderColor: "divider" }}>
      <FieldRow isPadded columns="repeat(auto-fill, minmax(200px, 1fr))">
        <SettingSelect name={`${path}.method`} label="Timeout Method" options={cecModeOptions} />
        <SettingSelect name={`${path}.timeout`} label="Timeout (Seconds)" options={timeoutOptions} />
      </FieldRow>
    </Box>
  );
}
