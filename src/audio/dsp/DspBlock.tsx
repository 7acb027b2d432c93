import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { type ReactNode, useId } from "react";
import { get, useFormContext } from "react-hook-form";
import { WidgetSlider } from "~/device-page/controls/WidgetSlider";
import { FormField } from "~/ui/form/FormField";
import { unitMarks } from "../unitMarks";

type BlockProps = {
  title: string;
  /** The form field of the header's switch. */
  switchName: string;
  switchSize?: "small" | "medium";
  onSwitch?(): void;
  description?: string;
  children?: ReactNode;
};

/** One stage of the signal processing, inside a form. */
export function DspBlock({ title, switchName, switchSize, onSwitch, description, children }: BlockProps) {
  const titleId = useId();
  return (
    <Stack role="group" aria-labelledby={titleId} sx={{ gap: 3 }}>
      <div>
        <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between" }}>
          <Typography id={titleId} variant="h5">
            {title}
          </Typography>
          <FormField type="switch" name={switchName} aria-label={title} size={switchSize} onValueChange={onSwitch} />
        </Stack>
        {description && <Typography color="textSecondary">{description}</Typography>}
      </div>
      {children}
    </Stack>
  );
}

export type DspSliderProps = { name: string; label: string; min: number; max: number; step?: number; unit?: string };

/** A field's range, stretched to a stored value that lies outside, which would else bar the whole form from being saved. */
function useStretchedRange(name: string, min: number, max: number) {
  const stored: number = get(useFormContext().formState.defaultValues, name) ?? min;
  return [Math.min(min, stored), Math.max(max, stored)] as const;
}

export function DspSlider({ name, label, min, max, step = 1, unit = "" }: DspSliderProps) {
  const marks = unitMarks(...useStretchedRange(name, min, max), unit);
  return <WidgetSlider isFormComponent required name={name} label={label} step={step} marks={marks} />;
}
