/*
 * Draws the signal processing blocks of a microphone or line source as parts of one form. The
 * values live in the surrounding react-hook-form context, so the component must be rendered inside
 * a form provider. Each block has a switch bound to its "enabled" field, and its controls are
 * mounted only while that field is true. Switching also discards slider values that fail
 * validation, since the form could otherwise send them unseen.
 */
import Box from "@mui/material/Box";
import Divider from "@mui/material/Divider";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import type { ReactNode } from "react";
import { useFormContext, useWatch } from "react-hook-form";
import { FormField } from "~/ui/form/FormField";
import { CompressorBlock } from "../dsp/CompressorBlock";
import { DspBlock, DspSlider, type DspSliderProps } from "../dsp/DspBlock";
import type { AurixSource } from "../sources/source";

/**
 * The names are paths into the form values, so they must match the shape of SourceDspValues. A
 * mistyped path would bind a slider to a field that is not saved.
 */
const deesserSliders: DspSliderProps[] = [
  { name: "deesser.frequency", label: "Frequency", min: 2000, max: 12_000, unit: "Hz" },
  { name: "deesser.sensitivity", label: "Sensitivity", min: 0, max: 100, unit: "%" },
  { name: "deesser.reduction", label: "Reduction", min: 0, max: 24, unit: "dB" },
  { name: "deesser.selectivity", label: "Selectivity", min: 1, max: 10 },
];

const gateSliders: DspSliderProps[] = [
  { name: "gate.threshold", label: "Threshold", min: -90, max: 0, unit: "dB" },
  { name: "gate.holdMs", label: "Hold time", min: 0, max: 2000, unit: "ms" },
  { name: "gate.attackMs", label: "Attack", min: 0, max: 500, unit: "ms" },
  { name: "gate.releaseMs", label: "Release", min: 0, max: 2000, unit: "ms" },
];

/**
 * The value is the number stored as the source's feedbackCancellerMode; the default record has 0,
 * Speech.
 */
const feedbackCancellerModes = [
  { value: 0, label: "Speech" },
  { value: 1, label: "Music" },
  { value: 2, label: "Speech and music" },
];

export function SourceDspBlocks({ source }: { source: AurixSource }) {
  return (
    <Paper variant="outlined" sx={{ p: 3 }}>
      <Stack divider={<Divider />} spacing={4}>
        <SwitchedBlock name="deesser" title="De-Esser" description="Softens sharp s and sh sounds in speech." sliders={deesserSliders} />
        <SwitchedBlock
          name="feedbackCanceller"
          title="Feedback-Canceller"
          description="Suppresses the howl that builds up between a microphone and a loudspeaker."
        >
          <FormField type="select" name="feedbackCanceller.mode" label="Mode" options={feedbackCancellerModes} />
        </SwitchedBlock>
        <SwitchedBlock
          name="gate"
          title="Noise-Gate"
          description="Silences the source while its level is below the threshold."
          sliders={gateSliders}
        />
        <CompressorBlock data={source} />
      </Stack>
    </Paper>
  );
}

/**
 * Slider fields are reset when invalid as the block is switched; fields passed as children are
 * not, so they need to be valid in every state.
 */
type Props = { name: string; title: string; description: string; sliders?: DspSliderProps[]; children?: ReactNode };

/** Shows its controls only while it is on. */
function SwitchedBlock({ name, title, description, sliders = [], children }: Props) {
  const { getFieldState, resetField } = useFormContext();
  const isOn: boolean = useWatch({ name: `${name}.enabled` });

  // A hidden field is no longer checked, but it is still sent.
  function dropInvalidValues() {
    // Resets to the form's default, which is the value last read or saved. With a saved reduction
    // of 6, an emptied Reduction returns to 6, while a valid edit of Sensitivity to 70 is kept.
    for (const slider of sliders) if (getFieldState(slider.name).invalid) resetField(slider.name);
  }

  return (
    <DspBlock title={title} description={description} switchName={`${name}.enabled`} onSwitch={dropInvalidValues}>
      {isOn && (
        <Box sx={{ display: "grid", gridTemplateColumns: { xs: "minmax(0, 1fr)", md: "1fr 1fr" }, columnGap: 5, rowGap: 2 }}>
          {sliders.map((slider) => (
            <DspSlider key={slider.name} {...slider} />
          ))}
          {children}
        </Box>
      )}
    </DspBlock>
  );
}
