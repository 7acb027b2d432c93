/*
 * Lays out the crossover part of a zone's DSP form: an on/off switch, the filter type, the slope
 * and the frequency. It keeps no state of its own; the fields are bound by name to the surrounding
 * form, so it has to be rendered inside that form's provider. The frequency is checked against
 * fixed limits and against the form's default value.
 */
import Box from "@mui/material/Box";
import { get, useFormContext } from "react-hook-form";
import { FormField } from "~/ui/form/FormField";
import { DspBlock } from "../dsp/DspBlock";

const filterTypes = [
  { value: 0, label: "High Pass" },
  { value: 1, label: "Low Pass" },
];

const slopes = [
  { value: 0, label: "12 dB/octave" },
  { value: 1, label: "24 dB/octave" },
  { value: 2, label: "48 dB/octave" },
];

export function CrossoverSettings() {
  // Default values don't follow the typing, so the exemption in `validate` covers just the number
  // that the form started from.
  const stored: unknown = get(useFormContext().formState.defaultValues, "crossover.frequency");
  const frequencyRules = {
    required: "Crossover Frequency is required",
    pattern: { value: /^\d+$/, message: "Please enter a valid number" },
    validate(frequency: unknown) {
      // An edited field holds text: without `Number`, a retyped "20" would not equal a stored 20.
      const hz = Number(frequency);
      // Left as it is, a stored frequency outside the limits must not bar the zone's other settings from being saved.
      if (hz === stored) return true;
      // Both limits are themselves allowed: 40 and 5000 pass, 39 and 5001 don't.
      if (hz < 40) return "Value must be 40 or more";
      return hz <= 5000 || "Value must be 5000 or less";
    },
  };

  return (
    <DspBlock
      title="Crossover"
      switchName="crossover.crossoverEnabled"
      switchSize="small"
      description="Keeps from the zone's speakers the frequencies that they are not made for."
    >
      <Box sx={{ display: "grid", gridTemplateColumns: "repeat(2, minmax(0, 1fr))", gap: 3, maxWidth: 600 }}>
        <FormField type="select" name="crossover.crossoverFilterType" label="Filter Type" options={filterTypes} />
        <FormField type="select" name="crossover.crossoverSlope" label="Slope" options={slopes} />
        <FormField
          name="crossover.frequency"
          label="Crossover Frequency (Hz)"
          validation={frequencyRules}
          slotProps={{ htmlInput: { inputMode: "numeric" } }}
          sx={{ gridColumn: { xs: "span 2", sm: "auto" } }}
        />
      </Box>
    </DspBlock>
  );
}
