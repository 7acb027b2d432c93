/*
 * Tests the EQ code at two levels. The first cases call the filter maths and the axis builder
 * directly and compare numbers; the later ones render the curve, the cards and the fields and
 * drive them with change and blur events. Spies take the place of the owner's handlers, except
 * where a reported value has to come back into the field: there a small component holds the band.
 */
import { fireEvent, screen, within } from "@testing-library/react";
import { useState } from "react";
import { expect, it, vi } from "vitest";
import { renderInApp } from "~test/render";
import { EqBandFields, type EqPresetBiquad } from "./EqBandFields";
import { EqCurvePlot } from "./EqCurve";
import { defaultXAxis, defaultYAxis, frequencyPosition, getXAxis } from "./eqAxes";
import { buildEqCurvePoints, peakingResponseDb } from "./eqResponse";
import { FrequencyField } from "./FrequencyField";
import { ParametricEq } from "./ParametricEq";
import { ParametricEqSettingsCard, ToneShelvesCard } from "./PresetEqCards";

// A band of Q 1.414 is one octave wide between the points at which it has half its gain.
it.each([
  { gain: 6, q: 1, atHz: 1000, db: 6 },
  { gain: -12, q: 3, atHz: 1000, db: -12 },
  { gain: 6, q: Math.SQRT2, atHz: 1414.2, db: 3 },
  { gain: -6, q: Math.SQRT2, atHz: 707.1, db: -3 },
  { gain: -6, q: Math.SQRT1_2, atHz: 1931.9, db: -3 },
  { gain: 12, q: 1, atHz: 10, db: 0 },
  { gain: 12, q: 0, atHz: 1000, db: 0 },
])("a band of $gain dB and Q $q at 1 kHz reads $db dB at $atHz Hz", ({ gain, q, atHz, db }) =>
  expect(peakingResponseDb({ frequency: 1000, gain, q }, atHz)).toBeCloseTo(db, 2),
);

it("sums the bands over 821 points", () => {
  const band = { frequency: 1000, gain: 3, q: 1, biquadId: 0 };
  // The responses add up in dB, so two equal bands of 3 dB peak at 6.
  const points = buildEqCurvePoints([band, band]);
  const peak = points.reduce((top, point) => (point.y > top.y ? point : top));
  // The grid has 205 steps of four points each, plus the end point.
  expect(points).toHaveLength(821);
  expect(peak.y).toBeCloseTo(6, 2);
  // The grid need not contain 1000 Hz itself. Its points lie about 1.3 % apart, and two digits
  // allow about 1.2 % to either side, so the nearest one fits.
  expect(peak.x).toBeCloseTo(frequencyPosition(1000), 2);
  expect(buildEqCurvePoints([]).every(({ y }) => y === 0)).toBe(true);
  // Missing items give no points at all, unlike an empty list, which gives a flat line.
  expect(buildEqCurvePoints()).toEqual([]);
});

// The first two rows get the default axis whatever the band is, as 30000 and 0 both mean no cut.
// The others end one tick after the last label in reach: for 2500 Hz that label is 2k, and the
// next tick stands at 3000.
it.each([
  { maxXValue: 30_000, bandHz: 40_000, endsAt: 30_000, maxValue: 20_000 },
  { maxXValue: 0, bandHz: 100, endsAt: 30_000, maxValue: 20_000 },
  { maxXValue: 300, bandHz: 80, endsAt: 400, maxValue: 300 },
  { maxXValue: 300, bandHz: 400, endsAt: 400, maxValue: 400 },
  { maxXValue: 300, bandHz: 2500, endsAt: 3000, maxValue: 2500 },
])("the axis for $maxXValue Hz with a band at $bandHz ends at $endsAt", ({ maxXValue, bandHz, endsAt, maxValue }) =>
  expect(getXAxis([{ frequency: bandHz }], maxXValue)).toMatchObject({ max: frequencyPosition(endsAt), maxValue }),
);

/**
 * A function, since the image exists only after a test has rendered it.
 */
const curve = () => screen.getByRole("img", { name: "EQ curve" });

it("draws the point on the right edge, but not the one on the left", () => {
  const grid = { lineColor: "red", backgroundTextColor: "black", pointSize: "3px" };
  const options = { xaxis: { ...defaultXAxis, max: 2 }, yaxis: defaultYAxis, grid };
  renderInApp(<EqCurvePlot items={[]} pointData={[]} lineData={[0, 1, 2, 3].map((x) => ({ x, y: 9 * x }))} options={options} />);
  // Position 0 lies on the left edge and 3 beyond the right one, which leaves two points. Position
  // 2 gives 32 + 660 = 692, and its 18 dB, the top of the y axis, gives the top padding of 1.
  expect(curve().querySelector("polyline")).toHaveAttribute("points", "362.00,38.25 692.00,1.00");
});

it("keeps the card of a band that is off, draws only the others, and reports by the band's index", () => {
  const onChange = vi.fn();
  // The second band has index 4 at position 1, so a report by position would fail the test.
  const bands = [0, 4].map((index) => ({ index, enabled: index === 0, freq: 100, q: 1, gain: 3 }));
  renderInApp(<ParametricEq biquads={bands} onChange={onChange} />);
  expect(curve().querySelectorAll("circle")).toHaveLength(1);
  fireEvent.change(within(screen.getByRole("group", { name: "EQ 5" })).getByRole("slider", { name: /Gain/ }), { target: { value: -4 } });
  expect(onChange).toHaveBeenCalledExactlyOnceWith(-4, "gain", 4);
});

it("keeps a Q outside the slider's range when its number box is only passed through", () => {
  const onChange = vi.fn();
  // The Q of 5 lies above the slider's end of 3, so the number box shows 3. Leaving it commits
  // that 3, which is what was already shown and therefore isn't reported.
  renderInApp(<ParametricEq biquads={[{ index: 0, enabled: true, freq: 100, q: 5, gain: 3 }]} onChange={onChange} />);
  fireEvent.blur(screen.getByRole("spinbutton", { name: "Q-ratio" }));
  expect(onChange).not.toHaveBeenCalled();
});

// Only 250 is both whole and within the default limits; the other rows go back to 1000.
it.each([
  { typed: "250", shown: 250, reports: [[250]] },
  { typed: "10", shown: 1000, reports: [] },
  { typed: "100.5", shown: 1000, reports: [] },
  { typed: "", shown: 1000, reports: [] },
])("leaving a frequency of '$typed' shows $shown", ({ typed, shown, reports }) => {
  const onChange = vi.fn();
  renderInApp(<FrequencyField value={1000} onChange={onChange} />);
  const field = screen.getByLabelText("Frequency");
  fireEvent.change(field, { target: { value: typed } });
  fireEvent.blur(field);
  expect(field).toHaveValue(shown);
  expect(onChange.mock.calls).toEqual(reports);
});

const peak: EqPresetBiquad = { type: "peaking", freq: 500, q: 1, gain: 2 };

/**
 * Passes an accepted value back as a prop. With a spy in its place the field would return to the
 * old number.
 */
function Band() {
  const [band, setBand] = useState(peak);
  return <EqBandFields title="EQ 1" biquad={band} setBiquads={setBand} />;
}

// The ends of a range are accepted, and an empty text counts as 0. Refused texts leave the numbers
// of `peak`: 500, 1 and 2.
it.each([
  [/FREQ/, "20000", 20_000],
  [/FREQ/, "20001", 500],
  [/FREQ/, "", 0],
  [/Q-RATIO/, "3.1", 1],
  [/GAIN/, "-12", -12],
  [/GAIN/, "-13", 2],
])("%s given '%s' holds %d", (label, typed, held) => {
  renderInApp(<Band />);
  fireEvent.change(screen.getByLabelText(label), { target: { value: typed } });
  // Leaving the field drops the typed text, so the check reads the band's own value.
  fireEvent.blur(screen.getByLabelText(label));
  expect(screen.getByLabelText(label)).toHaveValue(held);
});

it("reports a preset's band with its position, and each shelf to its own handler", () => {
  const [setBiquads, setLow, setHigh] = [vi.fn(), vi.fn(), vi.fn()];
  renderInApp(
    <>
      <ParametricEqSettingsCard eqData={[peak, peak]} setBiquads={setBiquads} />
      <ToneShelvesCard treble={peak} setLowShelfHandler={setLow} setHighShelfHandler={setHigh} />
    </>,
  );
  // Both parametric bands are equal, so only the reported position, 1, shows that the second was
  // changed.
  for (const name of ["EQ 2", "High Shelf (Treble)"]) {
    fireEvent.change(within(screen.getByRole("group", { name })).getByLabelText(/GAIN/), { target: { value: "5" } });
  }
  expect(setBiquads).toHaveBeenCalledExactlyOnceWith({ ...peak, gain: 5 }, 1);
  expect(setHigh).toHaveBeenCalledExactlyOnceWith({ ...peak, gain: 5 });
  expect(screen.queryByText("Low Shelf (Bass)")).toBeNull();
});
