import Box from "@mui/material/Box";
import InputAdornment from "@mui/material/InputAdornment";
import type { ReactNode } from "react";
import { takeTurn } from "~/services/requestOrder";
import { FormField } from "~/ui/form/FormField";
import type { FormTextFieldProps } from "~/ui/form/FormTextField";
import { sizes } from "~/ui/theme/ThemeTokens";
import type { Supported } from "../endpoints/castlineEndpoint";
import { getFieldOptions, type LabelKind } from "../endpoints/fieldOptions";
import { changeAudioLatency } from "../endpoints/supported";
import { isOffered } from "./offered";

type RowProps = {
  /** Equal ones by default, as many as fit. */
  columns?: string;
  /** For a card without padding of its own. */
  isPadded?: boolean;
  children: ReactNode;
};

/** Leaves room for a complaint between a field and the label of the next. */
export const FIELD_ROW_GAP = 5;

/** Fields side by side, and one under the other on narrow screens. */
export function FieldRow({ columns = "repeat(auto-fit, minmax(160px, 1fr))", isPadded, children }: RowProps) {
  const gridTemplateColumns = { xs: "minmax(0, 1fr)", md: columns };
  return (
    <Box sx={[{ display: "grid", columnGap: 3, rowGap: FIELD_ROW_GAP, gridTemplateColumns }, isPadded ? { p: sizes.normal, pt: 3 } : null]}>
      {children}
    </Box>
  );
}

/** A setting that the unit does not report stays null, and so is not sent. */
export function SettingSelect<Option extends object>(props: Omit<FormTextFieldProps<Option>, "type">) {
  return <FormField<Option> defaultValue={null} {...props} type="select" />;
}

type SupportedProps = { name: string; label: string; supported?: Supported; labelKind?: LabelKind; disabled?: boolean };

const NUMERIC_KINDS: (LabelKind | undefined)[] = ["level", "depth", "rate"];

/** Chooses among the values that the endpoint reports. */
export function SupportedSelect({ supported, labelKind, ...props }: SupportedProps) {
  const options = getFieldOptions("list", supported, labelKind)?.render ?? [];
  return <SettingSelect {...props} options={options} validation={{ valueAsNumber: NUMERIC_KINDS.includes(labelKind) }} />;
}

/** The same, shown only when there is something to choose. */
export function OfferedSelect(props: SupportedProps) {
  return isOffered(props.supported) && <SupportedSelect {...props} />;
}

type LatencyProps = {
  name: string;
  title?: string;
  supported?: Supported;
  maxWidth?: number;
  /** Gets each valid value at once, so that the installer can match sound and picture by ear. */
  liveEndpoint?: { deviceId: string; endpointId: number; type: "audio_rx" | "audio_tx" };
};

export function LatencyField({ name, title = "Audio Latency", supported, maxWidth, liveEndpoint }: LatencyProps) {
  const range = getFieldOptions("range", supported);
  if (range?.min === undefined || range.max === undefined) return null;
  const { min, max, label, disabled } = range;
  const message = `Enter a value from ${min} to ${max}`;

  function tryOut(delay: unknown) {
    if (!liveEndpoint || typeof delay !== "number" || delay < min || delay > max) return;
    // One after another, or typing "120" might leave the unit at 12. No save holds them up.
    const trial = takeTurn(`latency ${liveEndpoint.deviceId} ${liveEndpoint.endpointId}`, () =>
      changeAudioLatency({ ...liveEndpoint, delay }),
    );
    // It is the save that tells how the write went.
    trial.catch(() => {});
  }

  return (
    <FormField
      type="number"
      name={name}
      label={`${title} (${label})`}
      validation={{ valueAsNumber: true, disabled, required: message, min: { value: min, message }, max: { value: max, message } }}
      slotProps={{ input: { endAdornment: <InputAdornment position="end">ms</InputAdornment> }, htmlInput: { min, max } }}
      sx={{ maxWidth }}
      onValueChange={tryOut}
    />
  );
}
