/*
 * Shows filters as a group of toggle buttons and keeps the chosen value in its own state, telling
 * the caller of each press that names a filter.
 */
import ToggleButton, { type ToggleButtonProps } from "@mui/material/ToggleButton";
import ToggleButtonGroup from "@mui/material/ToggleButtonGroup";
import { useState } from "react";
import { type FilterChoice, findChoice } from "./LegacyDropdown";

type Props<Value extends string> = {
  id?: string;
  className?: string;
  "aria-label"?: string;
  options: (FilterChoice<Value> & Pick<ToggleButtonProps, "color">)[];
  defaultSelection?: string;
  onChange?: (choice: { filter: Value }) => void;
};

/** A row of filters of which exactly one is chosen. */
export function LegacySegmentedChoice<Value extends string>({ options, defaultSelection, onChange, ...groupProps }: Props<Value>) {
  // The default is read on the first render only, so changing it later does not move the choice.
  // With no options the value is undefined.
  const [chosen, setChosen] = useState(findChoice(options, defaultSelection)?.value);

  // An exclusive group reports null when the chosen button is pressed again; ignoring that keeps
  // the button chosen.
  function choose(filter: Value | null) {
    if (filter === null) return;
    setChosen(filter);
    onChange?.({ filter });
  }

  return (
    <ToggleButtonGroup
      aria-label="Filter"
      {...groupProps}
      exclusive
      size="small"
      value={chosen}
      onChange={(_event, filter) => choose(filter)}
    >
      {options.map(({ label, color = "primary", ...option }) => (
        <ToggleButton key={option.value} {...option} color={color} sx={{ px: 2 }}>
          {label}
        </ToggleButton>
      ))}
    </ToggleButtonGroup>
  );
}
