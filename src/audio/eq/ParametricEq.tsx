/*
 * Joins a live curve with a grid of band editors. The curve gets the enabled bands alone, while a
 * band that is off keeps its card, so that it can be switched on again. Nothing is stored here:
 * changes go straight to the owner.
 */
import Grid from "@mui/material/Grid";
import { EqBandCard, type OnBandChange } from "./EqBandCard";
import { type FrequencyLimits, FULL_AXIS_HZ, frequencyLimitsOf, getXAxis } from "./eqAxes";
import { type EqBand, toEqCurveItems } from "./eqResponse";
import { LiveEqCurve } from "./LiveEqCurve";

type Editing = { biquads: EqBand[]; onChange: OnBandChange };

/** The curve of the enabled bands above the cards of all bands. */
export function ParametricEq({ biquads, onChange, maxXValue = FULL_AXIS_HZ }: Editing & { maxXValue?: number }) {
  const enabledBands = biquads.filter(({ enabled }) => enabled);
  // A band above a small `maxXValue` stretches the axis: 300 with a band at 2500 Hz ends at 3000.
  // The cards take their frequency limits from this axis too, here 20 to 2500 Hz.
  const xaxis = getXAxis(toEqCurveItems(enabledBands), maxXValue);
  return (
    <LiveEqCurve bands={enabledBands} xaxis={xaxis}>
      <EqBandCards
        biquads={biquads}
        onChange={onChange}
        frequencyLimits={frequencyLimitsOf(xaxis)}
        GridItemProps={{ xl: 4, lg: 4, md: 6, sm: 12, xs: 12 }}
      />
    </LiveEqCurve>
  );
}

type CardsProps = Editing & {
  frequencyLimits?: FrequencyLimits;
  /** The columns, of twelve, that a card takes at each width. */
  GridItemProps?: Partial<Record<"xs" | "sm" | "md" | "lg" | "xl", number>>;
};

/**
 * Also works without a curve around it.
 */
export function EqBandCards({ biquads, onChange, frequencyLimits, GridItemProps = { lg: 4, md: 4, sm: 6, xs: 12 } }: CardsProps) {
  return (
    <Grid container spacing={3}>
      {biquads.map((band) => (
        <Grid key={band.index} size={GridItemProps}>
          <EqBandCard band={band} onChange={onChange} frequencyLimits={frequencyLimits} qRange={{ min: 0.5, max: 3 }} />
        </Grid>
      ))}
    </Grid>
  );
}
