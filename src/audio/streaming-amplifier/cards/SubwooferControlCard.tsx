/*
 * Draws the controls for a subwoofer output: level, phase, crossover and equalizer bands, with a
 * switch in the card's header. The card keeps no values: it shows what `values` holds and reports
 * changes through three callbacks. Optional settings that are undefined get no control, so the
 * caller decides by leaving them out what an amplifier offers.
 */
import FormControl from "@mui/material/FormControl";
import FormControlLabel from "@mui/material/FormControlLabel";
import FormLabel from "@mui/material/FormLabel";
import Radio from "@mui/material/Radio";
import RadioGroup from "@mui/material/RadioGroup";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import type { OnBandChange } from "../../eq/EqBandCard";
import type { EqBand } from "../../eq/eqResponse";
import { ParametricEq } from "../../eq/ParametricEq";
import { SettingSelect } from "../../SettingControls";
import { SetupSlider } from "../../setup/setupControls";
import { unitMarks } from "../../unitMarks";

/** `phase` is 0 or 180 degrees, `crossoverFrequency` in Hz. */
type SubOut = { gain: number; phase?: number; crossoverType?: number; crossoverFrequency?: number };

/**
 * Shared by the crossover slider and the equalizer's axis, so that both end at the same frequency.
 */
const HIGHEST_HZ = 300;
const LEVEL_MARKS = unitMarks(-12, 12, " dB");
const CROSSOVER_MARKS = unitMarks(20, HIGHEST_HZ, " Hz");

/**
 * The value is the position in this list, so the order must not change: "Linkwitz-Riley 24 dB/oct"
 * is 2.
 */
const crossoverTypes = ["Butterworth 12 dB/oct", "Butterworth 24 dB/oct", "Linkwitz-Riley 24 dB/oct"].map((label, value) => ({
  value,
  label,
}));

/**
 * `phaseEnabled` is separate from `phase`, because `phase` falls back to 0 in the controls and can
 * then no longer tell whether it was given.
 */
type ControlsProps = SubOut & { phaseEnabled?: boolean; onChange(change: { key: keyof SubOut; value: number }): void };

function SubwooferControls({ gain, crossoverType, crossoverFrequency, phase = 0, phaseEnabled = false, onChange }: ControlsProps) {
  // Binds the key first, so that `report("gain")` fits a control that passes on nothing but its
  // number; moving the level to -2 gives `{ key: "gain", value: -2 }`.
  const report = (key: keyof SubOut) => (value: number) => onChange({ key, value });
  // The checks against undefined let type 0, the first crossover, keep its select. A frequency of
  // 0 also keeps its slider but lies below the scale, so it shows as 20; nothing is reported until
  // the user moves it. The radio group hands over its choice as text, which is why the degrees go
  // through `Number`.
  return (
    <>
      <SetupSlider label="Subwoofer Level" marks={LEVEL_MARKS} value={gain} onChange={report("gain")} />
      {phaseEnabled && (
        <FormControl component="fieldset">
          <FormLabel component="legend">Phase (degrees)</FormLabel>
          <RadioGroup row value={phase} onChange={(_, degrees) => report("phase")(Number(degrees))}>
            <FormControlLabel value={0} label="0" control={<Radio />} />
            <FormControlLabel value={180} label="180" control={<Radio />} />
          </RadioGroup>
        </FormControl>
      )}
      {crossoverType !== undefined && (
        <SettingSelect
          label="Crossover Type"
          width={350}
          options={crossoverTypes}
          value={crossoverType}
          onChange={report("crossoverType")}
        />
      )}
      {crossoverFrequency !== undefined && (
        <SetupSlider
          label="Crossover Frequency"
          marks={CROSSOVER_MARKS}
          value={crossoverFrequency || 20}
          onChange={report("crossoverFrequency")}
        />
      )}
    </>
  );
}

type Props = {
  values: SubOut & { enabled: boolean; bands: EqBand[] };
  onChangeEnabled(enabled: boolean): void;
  onChangeSubOutSliders(key: keyof SubOut, value: number): void;
  onChangeBands: OnBandChange;
};

/** @unlinked No widget places this card. */
export function SubwooferControlCard({
  values: { enabled, bands, ...subOut },
  onChangeEnabled,
  onChangeSubOutSliders,
  onChangeBands,
}: Props) {
  // Reports the opposite of the `enabled` passed in and does not flip by itself: it moves only
  // once the caller passes the new value.
  const toggle = (
    <Switch
      size="small"
      checked={enabled}
      onChange={() => onChangeEnabled(!enabled)}
      slotProps={{ input: { "aria-label": "Subwoofer" } }}
    />
  );
  // `subOut` is what remains of `values` without the switch and the bands. A phase of 0 is still a
  // phase, so the test is for undefined. The change object is taken apart here because the card's
  // own callback takes key and value as two arguments.
  return (
    <CollapseCard title="Subwoofer Control" endAdornment={toggle}>
      <Stack sx={{ gap: 3 }}>
        <SubwooferControls
          {...subOut}
          phaseEnabled={subOut.phase !== undefined}
          onChange={({ key, value }) => onChangeSubOutSliders(key, value)}
        />
        <ParametricEq biquads={bands} maxXValue={HIGHEST_HZ} onChange={onChangeBands} />
      </Stack>
    </CollapseCard>
  );
}
