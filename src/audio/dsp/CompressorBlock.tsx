/*
 * Lays out the compressor's switch and sliders beside a chart of the resulting curve. The controls
 * write to the surrounding form, and the curve watches the same form values, so it follows a
 * slider before anything is saved.
 */
import Grid from "@mui/material/Grid";
import Stack from "@mui/material/Stack";
import { useFormState, useWatch } from "react-hook-form";
import { CompressorChart } from "./CompressorChart";
import { type Compressor, type CompressorValues, compressorCurve } from "./compressor";
import { DspBlock, DspSlider } from "./DspBlock";

/** Edits the surrounding form's "compressor", which the page fills from `data`, a zone or a source. */
export function CompressorBlock({ data }: { data?: { compressor?: Compressor } }) {
  if (!data) return null;
  return (
    <DspBlock title="Compressor" switchName="compressor.compressorEnabled">
      <Grid container spacing={5} sx={{ alignItems: "center" }}>
        <Grid size={{ xs: 12, md: 6 }}>
          <Stack spacing={2}>
            <DspSlider name="compressor.threshold" label="Threshold" min={-90} max={0} unit="dB" />
            <DspSlider name="compressor.ratio" label="Ratio" min={1} max={20} step={0.5} />
            <DspSlider name="compressor.releaseMs" label="Release" min={0} max={1000} unit="ms" />
            <DspSlider name="compressor.makeUp" label="Make-up" min={0} max={24} unit="dB" />
            <DspSlider name="compressor.attackMs" label="Attack" min={0} max={1000} unit="ms" />
          </Stack>
        </Grid>
        <Grid size={{ xs: 12, md: 6 }}>
          <LevelCurve isStored={Boolean(data.compressor)} />
        </Grid>
      </Grid>
    </DspBlock>
  );
}

/**
 * A component of its own, so that watching the values renders the curve again and not the sliders.
 */
function LevelCurve({ isStored }: { isStored: boolean }) {
  const values: CompressorValues = useWatch({ name: "compressor" });
  // react-hook-form tracks `dirtyFields` only for those who read it during render, as is done
  // here.
  const { dirtyFields } = useFormState({ name: "compressor" });
  // Without a stored compressor the form holds mere defaults, so the chart stays empty until one
  // of them is changed.
  return <CompressorChart points={isStored || dirtyFields.compressor ? compressorCurve(values) : []} />;
}
