/*
 * Draws a labelled on/off switch whose state comes from `checked` or else from its own state, and
 * enters that state in the form.
 */
import Box from "@mui/material/Box";
import Switch from "@mui/material/Switch";
import type { MouseEventHandler, ReactNode } from "react";
import { useFollowingState } from "../../fields/useFollowingState";
import { useFormEntry } from "./useFormEntry";

export type LegacySwitchProps = {
  id?: string;
  name?: string;
  className?: string;
  label?: ReactNode;
  /**
   * Names the switch for screen readers, which matters when there is no `label` to wrap it.
   */
  ariaLabel?: string;
  checked?: boolean;
  defaultChecked?: boolean;
  disabled?: boolean;
  onChange?: (isOn: boolean) => void;
  onClick?: MouseEventHandler;
};

export function LegacySwitch({ className, label, ariaLabel, checked, defaultChecked, onChange, ...switchProps }: LegacySwitchProps) {
  const [ownChecked, setOwnChecked] = useFollowingState(Boolean(defaultChecked));
  // A given `checked`, even false, takes precedence over the own state.
  const isOn = checked ?? ownChecked;
  // Off is an answer like on, so the entry always counts as complete.
  useFormEntry(switchProps.name, { value: isOn, isComplete: true });

  return (
    <Box component={label ? "label" : "span"} className={className} sx={{ display: "inline-flex", alignItems: "center", fontWeight: 400 }}>
      <Switch
        {...switchProps}
        checked={isOn}
        slotProps={{ input: { role: "switch", "aria-label": ariaLabel } }}
        onChange={(_event, next) => {
          // Without this an uncontrolled switch would jump back, because `checked` is always
          // passed down.
          setOwnChecked(next);
          onChange?.(next);
        }}
      />
      {label}
    </Box>
  );
}
