/*
 * Draws a zone's EQ as a response curve together with one card per band. The bands come in as
 * props, and an edit goes out through `onChange` with the new value, the field and the band's
 * index, so no values are kept here. Curve and cards share one frequency axis, which also gives
 * the cards their frequency limits.
 */
import Grid from "@mui/material/Grid";
import { TextField } from "~/ui/form/TextField";
import { EqBandCard, type EqBandField, type OnBandChange } from "../eq/EqBandCard";
import { frequencyLimitsOf, xAxisUpTo } from "../eq/eqAxes";
import { LiveEqCurve } from "../eq/LiveEqCurve";
import type { ZoneBand } from "./zoneDspValues";

export type OnZoneBandChange = OnBandChange<EqBandField | "filter">;

const zoneAxis = xAxisUpTo(20_000);

const filterTypes = [
  { value: 0, label: "Peaking" },
  { value: 1, label: "Low Shelf" },
  { value: 2, label: "High Shelf" },
  { value: 3, label: "Low Pass" },
  { value: 4, label: "High Pass" },
];

/**
 * Codes from `filterTypes`: both shelves have their Q locked.
 */
const FILTERS_WITHOUT_Q = [1, 2];

/**
 * A band left out here still gets its card. One whose `q` is 0, for instance, is editable but not
 * drawn.
 */
const isDrawn = ({ enabled, freq, q, gain }: ZoneBand) =>
  enabled && freq >= zoneAxis.minValue && freq <= zoneAxis.maxValue && q >= 0.1 && q <= 10 && Math.abs(gain) <= 12;

type Editing = { isEqOn: boolean; onChange: OnZoneBandChange };

export function ZoneEq({ bands, ...editing }: Editing & { bands: ZoneBand[] }) {
  return (
    <LiveEqCurve bands={bands.filter(isDrawn)} xaxis={zoneAxis}>
      <Grid container spacing={3}>
        {bands.map((band) => (
          <Grid key={band.index} size={{ xs: 12, md: 6, lg: 4 }}>
            <ZoneBandCard band={band} {...editing} />
          </Grid>
        ))}
      </Grid>
    </LiveEqCurve>
  );
}

function ZoneBandCard({ band, isEqOn, onChange }: Editing & { band: ZoneBand }) {
  // Doesn't lock the band's own switch, which depends on `isEqOn` alone: otherwise a band that is
  // off could not be turned on again.
  const isOff = !isEqOn || !band.enabled;
  return (
    <EqBandCard
      band={band}
      onChange={onChange}
      frequencyLimits={frequencyLimitsOf(zoneAxis)}
      qRange={{ min: 0.7, max: 1.7 }}
      isDimmed={isOff}
      locked={{ enabled: !isEqOn, freq: isOff, q: isOff || FILTERS_WITHOUT_Q.includes(band.filter), gain: isOff }}
    >
      <TextField
        select
        size="small"
        label="Filter"
        options={filterTypes}
        value={band.filter}
        onChange={(event) => onChange(Number(event.target.value), "filter", band.index)}
      />
    </EqBandCard>
  );
}
