/*
 * Renders cards for picking audio presets: default modes per kind of source, a room EQ with its
 * bands, and a speaker preset. The cards keep no state of their own: the current value comes in
 * through props, and a choice goes out through the owner's callback, so a select shows a new value
 * once the owner passes it back. The modes card and the speaker card render nothing when they have
 * no choices to offer.
 */
import Stack from "@mui/material/Stack";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import type { OnBandChange } from "../../eq/EqBandCard";
import type { EqBand } from "../../eq/eqResponse";
import { ParametricEq } from "../../eq/ParametricEq";
import { type SettingOption, SettingSelect } from "../../SettingControls";

type Mode = string | number;
/**
 * The value is held apart from the options, so an owner has to pass both together or leave the
 * whole choice out.
 */
type ModeChoice = { currentValue: Mode; options: SettingOption<Mode>[] };

type ModesProps = {
  isLoading?: boolean;
  inputsData?: ModeChoice;
  streamingData?: ModeChoice;
  onInputsChange(value: Mode): void;
  onStreamingChange(value: Mode): void;
};

/** @unlinked No widget places this card. */
export function DefaultAudioModesCard({ isLoading, inputsData, streamingData, onInputsChange, onStreamingChange }: ModesProps) {
  // With both choices missing, the card would be an empty frame. With one missing, only that
  // select is left out.
  if (!inputsData && !streamingData) return null;
  // Turns a ModeChoice into the props that SettingSelect takes, which calls the current value
  // `value`.
  const choice = ({ options, currentValue }: ModeChoice) => ({ options, value: currentValue, width: 200 });
  return (
    <CollapseCard title="Default Audio Modes" data-testid="collapseCard" loading={isLoading}>
      <Stack direction="row" sx={{ gap: 3 }}>
        {inputsData && <SettingSelect label="Inputs" data-testid="inputsDropdown" {...choice(inputsData)} onChange={onInputsChange} />}
        {streamingData && (
          <SettingSelect label="Streaming" data-testid="streamingDropdown" {...choice(streamingData)} onChange={onStreamingChange} />
        )}
      </Stack>
    </CollapseCard>
  );
}

type PresetProps = { loading?: boolean; onPresetSelected(preset: number): void };
type PresetOption = SettingOption<string | number>;

/** Disabled only for an owner that does not say whether it is loading. */
function RoomEqPresetSelect(props: PresetProps & { presets: PresetOption[]; selectedPresetIndex?: number }) {
  // Option values may be strings, while the callback takes a number, so "3" goes out as 3.
  return (
    <SettingSelect
      label="Preset"
      width={200}
      options={props.presets}
      value={props.selectedPresetIndex}
      disabled={props.loading === undefined}
      onChange={(value) => props.onPresetSelected(Number(value))}
    />
  );
}

/**
 * Here `data` is required, so this card has no empty case, unlike its neighbours.
 */
type RoomEqProps = PresetProps & {
  data: { presets: PresetOption[]; bands: EqBand[] };
  selectedPreset?: number;
  onUpdateBiquads: OnBandChange;
};

/** @unlinked No widget places this card. */
export function RoomEqSettingsCard({ data, loading, selectedPreset, onPresetSelected, onUpdateBiquads }: RoomEqProps) {
  return (
    <CollapseCard title="Room EQ Settings" loading={loading}>
      <Stack sx={{ gap: 3 }}>
        <RoomEqPresetSelect
          loading={loading}
          presets={data.presets}
          selectedPresetIndex={selectedPreset}
          onPresetSelected={onPresetSelected}
        />
        <ParametricEq biquads={data.bands} onChange={onUpdateBiquads} />
      </Stack>
    </CollapseCard>
  );
}

/**
 * A preset is known by its position in `presets`, so the order of that list must agree with
 * `currentPresetIndex`.
 */
type SpeakerProps = {
  data?: { currentPresetIndex: number; presets?: string[] };
  disabled?: boolean;
  onChangeHandler(position: number): void;
};

/** @unlinked No widget places this card. */
export function SpeakerPresetCard({ data, disabled, onChangeHandler }: SpeakerProps) {
  // Covers missing data, a missing list and an empty list alike. Past this line the list has at
  // least one label, and ["Flat", "Warm"] becomes options 0 and 1, so picking "Warm" calls
  // onChangeHandler(1).
  if (!data?.presets?.length) return null;
  return (
    <CollapseCard title="Speaker Preset" loading={disabled}>
      <SettingSelect
        label="Speaker Preset"
        width={350}
        options={data.presets.map((label, value) => ({ value, label }))}
        value={data.currentPresetIndex}
        onChange={onChangeHandler}
      />
    </CollapseCard>
  );
}
