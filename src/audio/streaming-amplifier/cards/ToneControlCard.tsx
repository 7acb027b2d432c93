/*
 * Draws the tone controls of an amplifier: a bass and a treble shelf with the same layout, and a
 * loudness switch in the card's header. They all report through one `onChange`, in which the key
 * tells the caller which setting the value belongs to. The card keeps no state and shows a change
 * only when new `values` come in.
 */
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { FrequencyField } from "../../eq/FrequencyField";
import { SettingSwitch } from "../../SettingControls";
import { SetupSlider } from "../../setup/setupControls";
import { unitMarks } from "../../unitMarks";

type Shelf = { enabled: boolean; gain: number; freq: number };
type ShelfName = "Bass" | "Treble";
/**
 * Spells out the seven keys: "Bass", "BassEnabled" and "BassFreq", the same three for "Treble",
 * and "Loudness". The bare shelf name stands for the gain.
 */
type ToneKey = `${ShelfName}${"" | "Enabled" | "Freq"}` | "Loudness";

type Editing = { disabled?: boolean; loading?: boolean; onChange(value: number | boolean, key: ToneKey): void };

const GAIN_MARKS = unitMarks(-12, 12, " dB");

/** @unlinked No widget places this card. */
export function ToneControlCard({ values, ...editing }: Editing & { values: { bass: Shelf; treble: Shelf; loudness: boolean } }) {
  // `editing` is kept whole as well, so that both shelves get the same locks and the same
  // callback.
  const { disabled, loading, onChange } = editing;
  const loudness = (
    <SettingSwitch
      label="Loudness"
      checked={values.loudness}
      disabled={disabled || loading}
      onChange={(isOn) => onChange(isOn, "Loudness")}
    />
  );
  return (
    <CollapseCard title="Tone Control" loading={disabled} endAdornment={loudness}>
      <Stack divider={<Divider />} sx={{ gap: 3 }}>
        <ShelfControls name="Bass" shelf={values.bass} {...editing} />
        <ShelfControls name="Treble" shelf={values.treble} {...editing} />
      </Stack>
    </CollapseCard>
  );
}

/**
 * The keys are built from `name`, so turning on the bass shelf reports `(true, "BassEnabled")` and
 * a gain of 3 reports `(3, "Bass")`. Gain and frequency are locked while the shelf is off, but the
 * switch does not look at `shelf.enabled`: otherwise a shelf that is off could not be turned on
 * again.
 */
function ShelfControls({ name, shelf, disabled, loading, onChange }: Editing & { name: ShelfName; shelf: Shelf }) {
  return (
    <Stack role="group" aria-label={`${name} shelf`} sx={{ gap: 2 }}>
      <SettingSwitch
        label={name}
        checked={shelf.enabled}
        disabled={disabled || loading}
        onChange={(isOn) => onChange(isOn, `${name}Enabled`)}
      />
      <Stack sx={{ gap: 2, pl: 6 }}>
        <SetupSlider
          marks={GAIN_MARKS}
          value={shelf.gain}
          disabled={disabled || !shelf.enabled}
          onChange={(gain) => onChange(gain, name)}
        />
        <FrequencyField value={shelf.freq} disabled={!shelf.enabled} onChange={(hz) => onChange(hz, `${name}Freq`)} />
      </Stack>
    </Stack>
  );
}
