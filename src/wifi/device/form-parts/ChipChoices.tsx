/*
 * Draws a labelled group of radio chips and hands the picked value to its caller, which holds the
 * selection. The chooser for the radios of a new network is a thin layer over that group: it turns
 * the shared list of radios into options, disables those without room, and passes the chosen value
 * and the change handler straight through.
 */
import Box from "@mui/material/Box";
import { type ReactNode, useId } from "react";
import { LegacyFieldLabel } from "~/ui/older/fields/LegacyFieldLabel";
import { LegacyRadio } from "~/ui/older/fields/LegacyRadio";
import { type RadioChoice, radioChoices } from "../radios";

type Props<Value> = {
  name: string;
  label: string;
  /** Stands beside the label. */
  marker?: ReactNode;
  options: { value: Value; label: string; disabled?: boolean }[];
  chosen?: Value;
  onChange(value: Value): void;
};

export function ChipChoices<Value extends string>({ name, label, marker, options, chosen, onChange }: Props<Value>) {
  const labelId = useId();
  return (
    <div>
      <Box sx={{ display: "flex", alignItems: "center", gap: 1, mb: 1 }}>
        <LegacyFieldLabel id={labelId} label={label} />
        {marker}
      </Box>
      <Box role="radiogroup" aria-labelledby={labelId} sx={{ display: "flex", flexWrap: "wrap", gap: 2 }}>
        {options.map((option) => (
          <LegacyRadio key={option.value} variant="chip" name={name} checked={option.value === chosen} onChange={onChange} {...option} />
        ))}
      </Box>
    </div>
  );
}

type RadioProps = { chosen: RadioChoice; onChange(choice: RadioChoice): void; hasRoom?(choice: RadioChoice): boolean };

/** On which radios a new network goes. */
export function RadioOptionsChoice({ hasRoom = () => true, ...choice }: RadioProps) {
  // Room is asked for again on each render, so a chip follows its caller's answer at once. With no
  // hasRoom given the default says true and no radio is disabled.
  const options = radioChoices.map((option) => ({ ...option, disabled: !hasRoom(option.value) }));
  return <ChipChoices name="radioOptions" label="Wireless Radios" options={options} {...choice} />;
}
