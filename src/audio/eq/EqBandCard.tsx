/*
 * Draws the editor of a single EQ band: an on/off switch, a frequency field and sliders for Q and
 * gain. The card keeps no band of its own. Its controls report a new value through the one
 * `onChange`, with the field's name and the band's index, and the owner has to pass the changed
 * band back before the switch moves.
 */
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { ignoreEnter } from "~/ui/form/ignoreEnter";
import { unitMarks } from "../unitMarks";
import type { FrequencyLimits } from "./eqAxes";
import type { EqBand } from "./eqResponse";
import { FrequencyField } from "./FrequencyField";
import { BandSlider } from "./LiveEqCurve";

export type EqBandField = "enabled" | "freq" | "q" | "gain";
/**
 * A boolean comes with "enabled" and a number with the other fields, but the type doesn't tie the
 * two together, so a handler has to check.
 */
export type OnBandChange<Field = EqBandField> = (value: number | boolean, field: Field, index: number) => void;

type Props = {
  band: EqBand;
  onChange: OnBandChange;
  /**
   * Left out, it makes `FrequencyField` fall back to 20 to 20000 Hz.
   */
  frequencyLimits?: FrequencyLimits;
  qRange: { min: number; max: number };
  /** The fields that can't be changed now. */
  locked?: Partial<Record<EqBandField, boolean>>;
  /**
   * Only fades the card; the controls stay usable unless `locked` names them.
   */
  isDimmed?: boolean;
  /** Stands between the frequency and the sliders. */
  children?: ReactNode;
};

const GAIN_MARKS = unitMarks(-12, 12, " dB");

export function EqBandCard({ band, onChange, frequencyLimits, qRange, locked = {}, isDimmed, children }: Props) {
  // Indexes count from 0 and titles from 1, so the band with index 4 reads "EQ 5".
  const title = `EQ ${band.index + 1}`;
  // Takes the field first and the value later, so `report("q")` is itself the handler that a
  // control needs.
  const report = (field: EqBandField) => (value: number | boolean) => onChange(value, field, band.index);

  return (
    // Enter would submit a surrounding form without the number that is being typed.
    <Paper role="group" aria-label={title} variant="outlined" onKeyDown={ignoreEnter} sx={{ p: 3, opacity: isDimmed ? 0.6 : 1 }}>
      <Stack spacing={2}>
        <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between" }}>
          <Typography variant="h5">{title}</Typography>
          <Switch
            size="small"
            checked={band.enabled}
            disabled={locked.enabled}
            onChange={(_, isOn) => report("enabled")(isOn)}
            slotProps={{ input: { role: "switch", "aria-label": title } }}
          />
        </Stack>
        <FrequencyField value={band.freq} frequencyLimits={frequencyLimits} disabled={locked.freq} onChange={report("freq")} />
        {children}
        <BandSlider
          band={band}
          field="q"
          label="Q-ratio"
          {...qRange}
          step={0.1}
          shiftStep={0.1}
          valueLabelFormat={(q) => q.toFixed(1)}
          disabled={locked.q}
          onChange={report("q")}
        />
        <BandSlider band={band} field="gain" label="Gain" marks={GAIN_MARKS} disabled={locked.gain} onChange={report("gain")} />
      </Stack>
    </Paper>
  );
}
