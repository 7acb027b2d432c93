/*
 * Feeds generated sine tones through one resampler block by block and compares the joined output
 * with the ideal 16 kHz sine. A tone above half the output rate must come out much weaker.
 */
import { expect, it } from "vitest";
import { Resampler } from "./Resampler";

/** One second of a tone, in blocks of an awkward length; only the first channel sounds. */
function resample(hertz: number, sampleRate: number, channels: number) {
  const resampler = new Resampler();
  // Mixing down divides by the channel count, so 20,000 in the first of two channels comes out as
  // 10,000.
  const tone = Int16Array.from({ length: sampleRate * channels }, (_, index) =>
    index % channels ? 0 : 10_000 * channels * Math.sin((2 * Math.PI * hertz * index) / channels / sampleRate),
  );
  const output: number[] = [];
  for (let at = 0; at < tone.length; at += 157 * channels) {
    // `slice` copies, so `.buffer` holds this block alone and not the whole tone.
    const buffer = new Uint8Array(tone.slice(at, at + 157 * channels).buffer);
    output.push(...new Int16Array(resampler.convert({ buffer, channels, sampleRate }).buffer));
  }
  return output;
}

it.each([
  { sampleRate: 8000, channels: 1 },
  { sampleRate: 16_000, channels: 1 },
  { sampleRate: 44_100, channels: 2 },
  { sampleRate: 48_000, channels: 1 },
])("keeps length, pitch and level of $channels channels at $sampleRate Hz, without seams", ({ sampleRate, channels }) => {
  const output = resample(100, sampleRate, channels);
  expect(Math.abs(output.length - 16_000)).toBeLessThanOrEqual(1);
  const errors = output.map((sample, index) => Math.abs(sample - 10_000 * Math.sin((2 * Math.PI * 100 * index) / 16_000)));
  // Averaging three samples at 44,100 Hz delays the tone by one, which alone makes an error of
  // about 142 near zero crossings.
  expect(Math.max(...errors)).toBeLessThan(160);
});

it("damps a tone that would fold back", () => expect(Math.max(...resample(15_000, 48_000, 1))).toBeLessThan(1500));
