/*
 * Draws one equalizer band with a typed frequency and sliders for Q and gain. It keeps no state:
 * the values come in with the band, and each change goes out through onChange under its member's
 * name, so the parent must pass the changed band back for it to show.
 */
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import { SetupSlider } from "../../setup/setupControls";
import type { AmpBand, BandValues } from "../ampRecords";
import { LimitedNumberField } from "../editor/LimitedNumberField";
import { bandLimits, isWithinLimits } from "./roomEq";

type Props = {
  band: AmpBand;
  /** When given, the card has a switch. */
  enabled?: boolean;
  /**
   * Gets the state that the switch is moving to, not the present one.
   */
  onToggle?(enabled: boolean): void;
  /** Without a value while the typed frequency is not valid. */
  onChange(member: keyof BandValues, value?: number): void;
};

/**
 * Taken from the shared limits, so the field's message and its HTML bounds agree with the check in
 * isWithinLimits.
 */
const { min, max } = bandLimits.freq;

export function RoomEqBandCard({ band, enabled, onToggle, onChange }: Props) {
  // Ids count from 0 and titles from 1, so band 2 is shown as EQ3.
  const title = `EQ${band.biquadId + 1}`;
  // Compared with false on purpose: a card without a switch has undefined here and must stay
  // editable.
  const disabled = enabled === false;
  return (
    <Paper role="group" aria-label={title} variant="outlined" sx={{ p: 3, display: "grid", gap: 2 }}>
      <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between" }}>
        <Typography variant="h5">{title}</Typography>
        {enabled !== undefined && (
          <Switch
            size="small"
            data-testid="enabled-disable-toggle"
            checked={enabled}
            onChange={(_, isOn) => onToggle?.(isOn)}
            slotProps={{ input: { "aria-label": title } }}
          />
        )}
      </Stack>
      <LimitedNumberField
        name="freq"
        label="Frequency"
        unit="Hz"
        value={band.freq}
        disabled={disabled}
        complaint={(hz) => (isWithinLimits("freq", hz) ? undefined : `Must be in range from ${min} to ${max}`)}
        onType={(hz) => onChange("freq", hz)}
        htmlInput={{ min, max, step: min, maxLength: 5 }}
      />
      <SetupSlider
        label="Q-Ratio"
        {...bandLimits.q}
        step={0.1}
        value={Number(band.q.toFixed(1))}
        disabled={disabled}
        onChange={(q) => onChange("q", q)}
      />
      <SetupSlider
        label="Gain"
        {...bandLimits.gain}
        step={0.5}
        value={band.gain}
        disabled={disabled}
        onChange={(gain) => onChange("gain", gain)}
      />
    </Paper>
  );
}
