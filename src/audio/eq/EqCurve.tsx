/*
 * Draws the frequency response of a set of EQ bands as an SVG. `EqCurve` picks the axes and theme
 * colours and turns the bands into markers and curve points; `EqCurvePlot` only maps those points
 * to the drawing. Between the two, x is a position from `frequencyPosition`, not a frequency in
 * Hz, and y is in dB.
 */
import { useTheme } from "@mui/material/styles";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { defaultXAxis, defaultYAxis, type EqGraphOptions, frequencyPosition } from "./eqAxes";
import { buildEqCurvePoints, type CurvePoint, type EqCurveItem } from "./eqResponse";

type Props = { items: EqCurveItem[]; graphOptions?: Partial<Pick<EqGraphOptions, "xaxis">> };

/** The usual drawing, shrunk to a phone, would have labels too small to read. */
const PHONE_WIDTH = 350;

export function EqCurve({ items, graphOptions }: Props) {
  const { palette } = useTheme();
  const isPhone = useIsBelow("sm");
  const options: EqGraphOptions = {
    xaxis: graphOptions?.xaxis ?? defaultXAxis,
    yaxis: defaultYAxis,
    grid: { lineColor: palette.primary.main, backgroundTextColor: palette.text.secondary, pointSize: "3px" },
  };
  // A marker sits at its band's own gain, not on the summed curve: two bands of 3 dB at 1000 Hz
  // lift the curve to 6 dB there, while both markers stay at 3.
  const markers = items.map(({ frequency, gain }) => ({ x: frequencyPosition(frequency), y: gain }));
  return (
    <EqCurvePlot
      pointData={markers}
      lineData={buildEqCurvePoints(items)}
      options={options}
      items={items}
      width={isPhone ? PHONE_WIDTH : undefined}
    />
  );
}

/**
 * Leaves room for the dB labels on the left and the frequency labels below.
 */
const eqParams = { paddingLeft: 32, paddingRight: 8, paddingTop: 1, paddingBottom: 20 };

type PlotProps = {
  /** One marker for each of `items`. Like `lineData`, in the units of the axes. */
  pointData: CurvePoint[];
  lineData: CurvePoint[];
  options: EqGraphOptions;
  /**
   * Read only for the gain printed at a marker, so its order has to match that of `pointData`.
   */
  items: EqCurveItem[];
  /**
   * In units of the viewBox, not pixels. The drawing fills its container, so half the width shows
   * the same text twice as large.
   */
  width?: number;
  height?: number;
};

export function EqCurvePlot({ pointData, lineData, options: { xaxis, yaxis, grid }, items, width = 700, height = 170 }: PlotProps) {
  const { paddingLeft, paddingRight, paddingTop, paddingBottom } = eqParams;
  // Half of this lowers a dB label to centre it on its line; the texts have sizes of their own.
  const fontSize = width / 70;
  const right = width - paddingRight;
  const bottom = height - paddingBottom;
  // On an axis from 0 to 2 at width 700, position 1 lands at 32 + 660 * 1/2 = 362.
  const toX = (x: number) => paddingLeft + (right - paddingLeft) * ((x - xaxis.min) / (xaxis.max - xaxis.min));
  // SVG counts y downwards, so the share is taken off the bottom: at height 170, 9 dB gives 150 -
  // 149 * 27/36 = 38.25.
  const toY = (y: number) => bottom - (bottom - paddingTop) * ((y - yaxis.min) / (yaxis.max - yaxis.min));

  // The response also has points below 10 Hz, whose positions are negative; without the filter
  // they would run out over the labels.
  const curve = lineData.filter(({ x }) => x > xaxis.min && x <= xaxis.max).map(({ x, y }) => `${toX(x).toFixed(2)},${toY(y).toFixed(2)}`);

  return (
    <svg
      role="img"
      aria-label="EQ curve"
      viewBox={`0 0 ${width} ${height}`}
      fontFamily="Roboto, sans-serif"
      fill={grid.backgroundTextColor}
      style={{ display: "block", width: "100%" }}
    >
      {xaxis.ticks.map(([position, label]) => {
        // Agrees with `toX` as long as the axis starts at 0, as those made in eqAxes do.
        const x = paddingLeft + (position / xaxis.max) * (right - paddingLeft);
        return (
          <g key={position}>
            <line x1={x} y1={0} x2={x} y2={bottom} stroke={xaxis.tickColor} strokeWidth={0.2} />
            <text x={x - 5} y={bottom + 15} fontSize={8}>
              {label}
            </text>
          </g>
        );
      })}
      {yaxis.ticks.map(([db, label]) => (
        <g key={db}>
          <line x1={paddingLeft} y1={toY(db)} x2={right} y2={toY(db)} stroke={yaxis.tickColor} strokeWidth={0.2} />
          <text x={paddingLeft - 5} y={toY(db) + fontSize / 2} textAnchor="end" fontSize={8} letterSpacing={1}>
            {label}
          </text>
        </g>
      ))}
      <polyline points={curve.join(" ")} fill="none" stroke={grid.lineColor} />
      {pointData.map(({ x, y }, position) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: bands without a `biquadId` all have the id 0, and a marker holds no state
        <g key={position}>
          <circle cx={toX(x)} cy={toY(y)} r={grid.pointSize} fill={grid.lineColor} />
          <text x={toX(x) - 3} y={toY(y) - 12} fontSize={11} letterSpacing={1}>
            {items[position]?.gain}
          </text>
        </g>
      ))}
    </svg>
  );
}
