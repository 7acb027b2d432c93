/*
 * Draws the editable radio settings of one access point, with a column of selects for each band.
 * `useRadioBandOptions` supplies the options and current values, and `BandSelects` binds each
 * select to the form by its field name, so edits travel through the form and not through
 * callbacks. The grid and the column headings are those of the read-only row, which keeps both
 * kinds of card alike.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { ReasonIcon } from "~/ui/feedback/ReasonIcon";
import { FormField } from "~/ui/form/FormField";
import type { Option } from "../../site/AccessPointMetadata";
import { type AccessPointItem, isOrb } from "../AccessPointItem";
import type { BandValues } from "../AccessPointsFormValues";
import { type BandOptions, isAmong } from "../radios/radioBands";
import { useRadioBandOptions } from "../radios/useRadioBandOptions";
import { BandColumn, bandRow } from "./ReadOnlyChannelRow";

type Props = { channelOptimizationMode: string; disabled: boolean; radioItem: AccessPointItem; radioNum: number };

export function RadioBandColumns({ disabled, ...given }: Props) {
  const { bands, disableBand6 } = useRadioBandOptions(given);
  return (
    <Box sx={bandRow}>
      {bands.map((options) => {
        // Only 6 GHz can be off by itself. Its column stays in place, greyed, and its selects are
        // disabled even while the rest can be edited.
        const isOff = options.band === "band6" && disableBand6;
        return (
          <BandColumn key={options.band} band={options.band} disabled={isOff} gap={3}>
            <BandSelects {...options} radioNum={given.radioNum} disabled={disabled || isOff} hasFixedMode={isOrb(given.radioItem)} />
          </BandColumn>
        );
      })}
    </Box>
  );
}

function BandSelects(props: BandOptions & { radioNum: number; disabled: boolean; hasFixedMode: boolean }) {
  const { band, radioNum, values, disabled, channels, wirelessModes, bandwidths, customTransmitPowerOptions } = props;

  // Binds a select to its place in the form: `channel` of `band5` at position 2 becomes
  // `data.2.currentSettings.band5.channel`. Option values are turned into texts. A current value
  // that is not among the options is flagged as an error until another is chosen.
  function bind(field: keyof BandValues, options: Option[]) {
    const isValid = isAmong(options, values[field]);
    return {
      select: true,
      name: `data.${radioNum}.currentSettings.${band}.${field}`,
      options: options.map(({ displayName, requestValue }) => ({ label: displayName, value: String(requestValue) })),
      error: !isValid,
      helperText: isValid ? undefined : "Please choose an option",
    };
  }
  // A single option must still be within reach while the value is another.
  const choice = (field: keyof BandValues, options: Option[]) => ({
    ...bind(field, options),
    disabled: disabled || (options.length < 2 && isAmong(options, values[field])),
  });

  // The fixed mode is spread after `choice`, so it overrides the `disabled` computed there. Power
  // uses `bind` directly and thus stays open even with a single option. Both power selects write
  // the same `transmitPower` field: the second refines a custom value. Where the power is custom
  // but there is no list to pick from, the value is shown as text instead, such as "17 dBm".
  return (
    <>
      <SelectRow info="This feature allows for channel configuration to prevent WiFi interference.">
        <FormField label="Channel" {...choice("channel", channels)} />
      </SelectRow>
      <SelectRow>
        <FormField label="Wireless Mode" {...choice("wirelessMode", wirelessModes)} {...(props.hasFixedMode && { disabled: true })} />
      </SelectRow>
      <SelectRow>
        <FormField label="Bandwidth" {...choice("channelWidth", bandwidths)} />
      </SelectRow>
      <SelectRow info="This feature adjusts power output. High power is recommended for single WAP installations. Lower power is recommended for multiple WAP installations.">
        <FormField label="Transmit Power" {...bind("transmitPower", props.transmitPowers)} disabled={disabled} />
        {customTransmitPowerOptions && (
          <FormField
            {...bind("transmitPower", customTransmitPowerOptions)}
            disabled={disabled}
            slotProps={{ htmlInput: { "aria-label": "Custom Transmit Power" } }}
          />
        )}
        {props.isCustomTransmitPower && !customTransmitPowerOptions && (
          <Typography variant="body2" sx={{ whiteSpace: "nowrap" }}>
            {values.transmitPower} dBm
          </Typography>
        )}
      </SelectRow>
    </>
  );
}

/**
 * The box for the icon keeps its 20px without `info` too, so that the selects of all rows end at
 * the same edge.
 */
function SelectRow({ info, children }: { info?: string; children: ReactNode }) {
  return (
    <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
      {children}
      <Box sx={{ display: "flex", flex: "0 0 20px" }}>
        <ReasonIcon reason={info} />
      </Box>
    </Stack>
  );
}
