/**
 * Turns kelvin into a hex colour by mixing the two neighbouring table entries, channel by channel.
 * Below the first entry, above the last and for NaN it gives one fixed colour.
 */
const OUT_OF_RANGE = "#002130";

/** Each band shades from its own colour to that of the next. */
const bands = [
  { kelvin: 2700, color: "#FFD6AA" },
  { kelvin: 3000, color: "#FFE1B0" },
  { kelvin: 3500, color: "#FFF1D6" },
  { kelvin: 4000, color: "#FDFDFB" },
  { kelvin: 4500, color: "#F4F8FF" },
  { kelvin: 5000, color: "#F0F8FF" },
];

export function colorOfTemperature(kelvin: number): string {
  const from = bands.findLast((band) => band.kelvin <= kelvin);
  const to = bands.find((band) => band.kelvin >= kelvin);
  if (!from || !to) return OUT_OF_RANGE;
  // Exactly on an entry both neighbours are the same, and the share would be 0 / 0.
  if (from === to) return from.color;

  // 3250 gives 0.5, which takes red from E1 halfway to F1, to E9.
  const share = (kelvin - from.kelvin) / (to.kelvin - from.kelvin);
  const channels = [1, 3, 5].map((start) => {
    const channel = (color: string) => Number.parseInt(color.slice(start, start + 2), 16);
    return Math.round(channel(from.color) + (channel(to.color) - channel(from.color)) * share).toString(16);
  });
  return `#${channels.join("").toUpperCase()}`;
}
