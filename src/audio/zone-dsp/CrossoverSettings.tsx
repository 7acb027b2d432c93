import Box from "@mui/material/Box";
import { FormField } from "~/ui/form/FormField";
import { DspBlock, useStretchedRange } from "../dsp/DspBlock";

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
  const [min, max] = useStretchedRange("crossover.frequency", 40, 5000);
  const frequencyRules = {
    required: "Crossover Frequency is required",
    min: { value: min, message: `Value must be ${min} or more` },
    max: { value: max, message: `Value must be ${max} or less` },
    pattern: { value: /^\d+$/, message: "Please enter a valid number" },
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
