/*
 * Gives the settings cards their common frame and a labelled switch. `ImageCard` wraps its
 * children in a collapsible region named after its title, and `SwitchRow` passes on just the new
 * state of the switch, which fits what `field` supplies.
 */
import FormControlLabel from "@mui/material/FormControlLabel";
import Stack from "@mui/material/Stack";
import Switch, { type SwitchProps } from "@mui/material/Switch";
import type { ReactNode } from "react";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import type { FieldBinder } from "../../controls/bindFields";
import type { ImageSettings } from "../ImageSettings";

/** What the cards of the settings take, each of which draws itself in an `ImageCard`. */
export type SettingsCardProps = { settings: ImageSettings; field: FieldBinder<ImageSettings> };

export function ImageCard({ title, children }: { title: string; children: ReactNode }) {
  return (
    <CollapseCard title={title} role="region" aria-label={title}>
      <Stack spacing={4} useFlexGap>
        {children}
      </Stack>
    </CollapseCard>
  );
}

type SwitchRowProps = Pick<SwitchProps, "size" | "slotProps"> & { label: string; value?: boolean; onChange(isOn: boolean): void };

/**
 * Without the default, a missing value would make the switch uncontrolled, and React would warn
 * once a real value came. `checked` and `onChange` follow the spread, so `look` cannot replace
 * them.
 */
export function SwitchRow({ label, value = false, onChange, ...look }: SwitchRowProps) {
  return (
    <FormControlLabel
      label={label}
      labelPlacement="start"
      control={<Switch {...look} checked={value} onChange={(_event, isOn) => onChange(isOn)} />}
      sx={{ m: 0, justifyContent: "space-between" }}
    />
  );
}
