/*
 * Draws the parts of a zone's card that choose its line outputs, its output gain, and its volumes,
 * delay and mute. The blocks hold no state: they show what `zone` says and hand each change to
 * `postAURIXZones` with the zone's id. A changed value therefore comes back to them as a new
 * `zone`.
 */
import Checkbox from "@mui/material/Checkbox";
import FormControlLabel from "@mui/material/FormControlLabel";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import { optionCardStyle } from "../setup/ConfigurationOptionCard";
import { OptionCards, SetupSection, SetupSlider } from "../setup/setupControls";
import { unitMarks } from "../unitMarks";
import type { PostZone } from "./useAurixZones";
import { type AurixZone, isOutputSelected, type OutputOption, outputGainLevels, toggleOutput } from "./zone";

type Props = { zone: AurixZone; postAURIXZones: PostZone };

export function ZoneOutputSelector({ zone, options, postAURIXZones }: Props & { options: OutputOption[] }) {
  // Eight single outputs make two rows of four, and four pairs make two rows of two. With an odd
  // number the second row gets the extra one.
  const half = Math.floor(options.length / 2);
  const rows = { first: options.slice(0, half), second: options.slice(half) };

  // The new outputs are worked out from `current`, not from the `zone` that was drawn, which may
  // be behind. If `current` already agrees with `isWanted`, its list is kept, as toggling would do
  // the opposite of what was asked. Unticking pair 4 of a stereo zone with [4, 5] removes both.
  function choose(output: number, isWanted: boolean) {
    postAURIXZones(zone.id, (current) => ({
      physicalOutput: isOutputSelected(output, current) === isWanted ? current.physicalOutput : toggleOutput(output, current),
    }));
  }

  return (
    <SetupSection title="Output">
      <Stack direction={{ xs: "column", lg: "row" }} sx={{ flexWrap: { lg: "wrap" }, gap: 2 }}>
        {Object.entries(rows).map(([name, row]) => (
          <Stack key={name} direction="row" sx={{ flexWrap: "wrap", gap: 2 }}>
            {row.map(({ config, value, disabled }) => (
              <Paper key={value} variant="outlined" sx={optionCardStyle}>
                <FormControlLabel
                  label={config}
                  disabled={disabled}
                  control={<Checkbox checked={isOutputSelected(value, zone)} onChange={(_, isOn) => choose(value, isOn)} />}
                />
              </Paper>
            ))}
          </Stack>
        ))}
      </Stack>
    </SetupSection>
  );
}

/**
 * `outputGain` is a position in `outputGainLevels`, not a level: "+4 dBu" is written as 2.
 */
export function ZoneOutputGain({ zone, postAURIXZones }: Props) {
  return (
    <SetupSection title="Output Gain">
      <OptionCards
        label="Output Gain"
        options={outputGainLevels}
        perRow={2}
        value={Number(zone.outputGain)}
        onChange={(level) => postAURIXZones(zone.id, { outputGain: Number(level) })}
      />
    </SetupSection>
  );
}

/**
 * `field` is both the property read from the zone and the one written back. `as const` keeps these
 * names literal, so that `zone[field]` can be typed.
 */
const volumeSliders = [
  { field: "turnOnVolume", label: "Output volume", marks: unitMarks(-50, 0, "dB") },
  { field: "maxVolume", label: "Max Volume", marks: unitMarks(-50, 0, "dB") },
  { field: "delay", label: "Delay", marks: unitMarks(0, 250, "ms") },
] as const;

export function ZoneVolumeSettings({ zone, postAURIXZones }: Props) {
  const mute = <Switch checked={Boolean(zone.isMuted)} onChange={(_, isMuted) => postAURIXZones(zone.id, { isMuted })} />;
  return (
    <SetupSection title="Volume Settings" action={<FormControlLabel label="Mute" control={mute} />}>
      <Stack direction={{ xs: "column", lg: "row" }} sx={{ columnGap: 5, rowGap: 2 }}>
        {volumeSliders.map(({ field, label, marks }) => (
          <SetupSlider
            key={field}
            label={label}
            marks={marks}
            value={zone[field]}
            onChange={(value) => postAURIXZones(zone.id, { [field]: value })}
          />
        ))}
      </Stack>
    </SetupSection>
  );
}
