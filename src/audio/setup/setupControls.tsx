/*
 * Supplies the titled section, name field, option cards and slider from which setup cards are
 * built. Values come in from the parent and changes go back through callbacks. Only `NameField`
 * has state of its own: a draft that hides the given name until that same text has been saved.
 */
import RadioGroup from "@mui/material/RadioGroup";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import { type ReactNode, useState } from "react";
import { numberInRange, sliderRange } from "~/device-page/controls/sliderRange";
import { WidgetSlider, type WidgetSliderProps } from "~/device-page/controls/WidgetSlider";
import { useWaitingReport } from "~/ui/fields/useWaitingReport";
import { type ConfigurationOption, ConfigurationOptionCard } from "./ConfigurationOptionCard";

// What the cards of zones and of sources are made of.

export function SetupSection({ title, action, children }: { title: string; action?: ReactNode; children: ReactNode }) {
  return (
    <Stack sx={{ gap: 2 }}>
      <Stack direction="row" sx={{ alignItems: "center", gap: 4 }}>
        <Typography variant="h5">{title}</Typography>
        {action}
      </Stack>
      {children}
    </Stack>
  );
}

const TYPING_PAUSE_MS = 800;

type NameProps = { label: string; name: string; onSave(name: string): Promise<boolean> };

/** Saves after a pause in the typing, and at once when it is left. A refused name stays, and is sent again when the field is next left. */
export function NameField({ label, name, onSave }: NameProps) {
  // Undefined while no edit is pending; the field then follows `name`, also when that changes from
  // outside.
  const [draft, setDraft] = useState<string>();
  const [isRefused, setIsRefused] = useState(false);
  const report = useWaitingReport(save, TYPING_PAUSE_MS);

  async function save(text: string) {
    setIsRefused(false);
    const isSaved = await onSave(text);
    setIsRefused(!isSaved);
    // Typing may have gone on during the save. If "Hall" is saved while the field already reads
    // "Hall 2", the draft stays for the next save; clearing it regardless would wipe the newer
    // text.
    if (isSaved) setDraft((latest) => (latest === text ? undefined : latest));
  }

  function type(text: string) {
    setDraft(text);
    report.later(text);
  }

  return (
    <TextField
      label={label}
      value={draft ?? name}
      error={isRefused}
      autoComplete="off"
      onChange={(event) => type(event.target.value)}
      onBlur={() => isRefused && draft !== undefined && report.now(draft)}
      sx={{ maxWidth: 400 }}
    />
  );
}

type ChoiceProps = {
  label: string;
  options: ConfigurationOption[];
  value?: string | number;
  perRow?: number;
  onChange(value: string): void;
};

/**
 * The cards need no handler, since their radios report through the group. A radio's value arrives
 * as a string, so an option with the value 2 is reported as "2" and the caller has to convert it.
 */
export function OptionCards({ label, options, value = "", perRow, onChange }: ChoiceProps) {
  return (
    <RadioGroup
      aria-label={label}
      value={value}
      onChange={(_, chosen) => onChange(chosen)}
      sx={{ display: "grid", gridTemplateColumns: `repeat(${perRow ?? "auto-fill"}, 142px)`, gap: 2 }}
    >
      {options.map((option) => (
        <ConfigurationOptionCard key={option.config} {...option} />
      ))}
    </RadioGroup>
  );
}

type MonoProps = { isMono: boolean; idPrefix?: string; onChange(isMono: boolean): void };

export function MonoOrStereo({ isMono, idPrefix, onChange }: MonoProps) {
  // With the prefix "zone-3" the ids are "zone-3-mono" and "zone-3-stereo"; without a prefix the
  // cards get none.
  const options = [
    { config: "Mono", value: "mono" },
    { config: "Stereo", value: "stereo" },
  ].map((option) => ({ ...option, id: idPrefix && `${idPrefix}-${option.value}` }));
  return (
    <OptionCards
      label="Mono or stereo"
      options={options}
      value={isMono ? "mono" : "stereo"}
      onChange={(mode) => onChange(mode === "mono")}
    />
  );
}

type SliderProps = WidgetSliderProps & { value?: number; onChange(value: number): void };

/** Merely passing through its number box writes nothing, even where the value lies outside the range. */
export function SetupSlider({ value: known, onChange, ...options }: SliderProps) {
  // Disabled, it may still be on its way.
  const value = known ?? (options.disabled ? undefined : 0);
  // The value as fitted to the range, which is what a new one is compared with. If a stored 5 is
  // shown as 0 in a range from -80 to 0, a reported 0 is no change and is dropped.
  const shown = numberInRange(String(value), sliderRange(options));
  // The steps stand before `options`, so a caller can replace them; `value` and `onChange` stand
  // after it, so the comparison cannot be bypassed.
  return <WidgetSlider step={1} shiftStep={1} {...options} value={value} onChange={(next) => next !== shown && onChange(next)} />;
}
