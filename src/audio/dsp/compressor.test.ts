/*
 * Checks single points of the compressor's curve, each case changing only some of the shared
 * settings.
 */
import { expect, it } from "vitest";
import { compressorCurve } from "./compressor";

/**
 * The highest input is -0.9 dB, so a threshold of 0 is never reached and these settings alone
 * leave each level as it is.
 */
const settings = { threshold: 0, ratio: 2, makeUp: 0, attackMs: 1000, releaseMs: 1000 };

// Each point is the mean of five inputs: point 19 takes -4.5 to -0.9, hence x = -2.7. With the
// threshold -30 and ratio 2 its target is -30 + 27.3 / 2 = -16.35.
it.each([
  { about: "below the threshold only the make-up counts", change: { makeUp: 6 }, point: 0, x: -88.2, y: -82.2 },
  { about: "the fastest attack reaches the ratio's line", change: { threshold: -30 }, point: 19, x: -2.7, y: -16.35 },
  { about: "without attack the level stays where it crossed", change: { threshold: -30, attackMs: 0 }, point: 19, x: -2.7, y: -30.6 },
  { about: "half an attack lags one step behind", change: { threshold: -30, attackMs: 500 }, point: 19, x: -2.7, y: -16.8 },
  { about: "a falling level follows the release", change: { threshold: -90, makeUp: -10, releaseMs: 0 }, point: 0, x: -88.2, y: -90 },
  { about: "the ratio 0 compresses nothing", change: { threshold: -30, ratio: 0 }, point: 19, x: -2.7, y: -2.7 },
])("$about", ({ change, point, x, y }) => {
  const curve = compressorCurve({ ...settings, ...change });
  expect(curve).toHaveLength(20);
  expect(curve[point]).toEqual({ x: expect.closeTo(x), y: expect.closeTo(y) });
});
