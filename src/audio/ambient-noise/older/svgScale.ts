/*
 * Maps times and dB values to pixel positions inside the chart margins; y runs downwards, so the
 * highest value lands on the top margin and the lowest above the bottom one.
 */
import type { TimeRange, valueRange } from "../readings";

export const chartMargins = { top: 20, bottom: 30, left: 50, right: 20 };

export function timeToX(time: number, { minTime, maxTime }: TimeRange, width: number) {
  const { left, right } = chartMargins;
  // With a width of 470 the plot is 400 wide, so the middle of the range lands at 250. The range
  // must not be empty, or this divides by zero.
  return ((time - minTime) / (maxTime - minTime)) * (width - left - right) + left;
}

export function valueToY(value: number, { lowest, highest }: ReturnType<typeof valueRange>, height: number) {
  const { top, bottom } = chartMargins;
  return height - bottom - ((value - lowest) / (highest - lowest)) * (height - top - bottom);
}
