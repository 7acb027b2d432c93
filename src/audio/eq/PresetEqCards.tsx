/*
 * Lays out the bands of a DSP preset in titled cards: one for a list of parametric bands, one for
 * the bass and treble shelves. Both leave the editing to `EqBandFields` and keep no state, so a
 * change reaches the owner's setter as a whole band.
 */
import Grid from "@mui/material/Grid";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { EqBandFields, type EqPresetBiquad } from "./EqBandFields";

function PresetCard({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Paper variant="outlined" sx={{ p: 3 }}>
      <Stack spacing={4}>
        <Typography variant="h5">{title}</Typography>
        {children}
      </Stack>
    </Paper>
  );
}

/**
 * `index` is the band's position in `eqData`, counted from 0, whereas its title counts from 1.
 */
type ParametricProps = { eqData?: EqPresetBiquad[]; setBiquads(band: EqPresetBiquad, index: number): void };

export function ParametricEqSettingsCard({ eqData = [], setBiquads }: ParametricProps) {
  return (
    <PresetCard title="Parametric EQ settings">
      <Grid container spacing={4}>
        {eqData.map((band, position) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a preset's bands have no id and never move
          <Grid key={`${band.type}-${position}`} size={{ xs: 12, sm: 6, md: 4, lg: 3 }}>
            <EqBandFields biquad={band} title={`EQ ${position + 1}`} index={position} setBiquads={setBiquads} />
          </Grid>
        ))}
      </Grid>
    </PresetCard>
  );
}

type ShelvesProps = {
  /**
   * A shelf that is left out gets no fields; the card and its title stay.
   */
  bass?: EqPresetBiquad;
  treble?: EqPresetBiquad;
  setLowShelfHandler(band: EqPresetBiquad): void;
  setHighShelfHandler(band: EqPresetBiquad): void;
};

/**
 * Neither shelf is given an index, so both would report 0. The handlers are called with the band
 * alone and tell the shelves apart.
 */
export function ToneShelvesCard({ bass, treble, setLowShelfHandler, setHighShelfHandler }: ShelvesProps) {
  return (
    <PresetCard title="Tone Control">
      {bass && <EqBandFields biquad={bass} title="Low Shelf (Bass)" gridDirection="row" setBiquads={(band) => setLowShelfHandler(band)} />}
      {treble && (
        <EqBandFields biquad={treble} title="High Shelf (Treble)" gridDirection="row" setBiquads={(band) => setHighShelfHandler(band)} />
      )}
    </PresetCard>
  );
}
