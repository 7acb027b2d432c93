/*
 * Holds the rules for room equalizer values: their limits, the file columns, the comparison with
 * presets and the reading of a file. parseBands turns text into numbers first and judges them
 * afterwards with the same limits that the cards use.
 */
import { type AmpBand, type GenrePreset, ROOM_BAND_IDS } from "../ampRecords";

export const bandLimits = { freq: { min: 20, max: 20_000 }, q: { min: 0.1, max: 10 }, gain: { min: -12, max: 12 } };

export const CSV_COLUMNS = ["biquadId", "freq", "q", "gain"] as const;

/**
 * Both ends are allowed. NaN fails both comparisons, and parseBands relies on that to refuse cells
 * that are no numbers.
 */
export const isWithinLimits = (member: keyof typeof bandLimits, value: number) =>
  value >= bandLimits[member].min && value <= bandLimits[member].max;

/** The position of the first preset that the bands equal, or the one after the last. */
export function matchingPreset(presets: GenrePreset[], bands: AmpBand[]) {
  // Bands are paired by position, not by id. When fewer are shown than the preset has, the
  // frequency is undefined and the comparison stops before Q is read.
  const equalsShown = ({ freq, q, gain }: AmpBand, position: number) => {
    const shown = bands[position];
    return shown?.freq === freq && Number(shown.q.toFixed(2)) === q && shown.gain === gain;
  };
  const position = presets.findIndex((preset) => preset.presets.every(equalsShown));
  return position < 0 ? presets.length : position;
}

const isBand = ({ biquadId, freq, q, gain }: AmpBand) =>
  ROOM_BAND_IDS.includes(biquadId) && isWithinLimits("freq", freq) && isWithinLimits("q", q) && isWithinLimits("gain", gain);

/** Nothing for a file without bands, or with any line that is no band of its own. */
export function parseBands(csv: string): AmpBand[] | undefined {
  // Trimming also removes the carriage return of Windows line ends, and lines with only blank
  // cells are dropped before the header is taken.
  const [names = [], ...lines] = csv
    .split("\n")
    .map((line) => line.split(",").map((cell) => cell.trim()))
    .filter((cells) => cells.some(Boolean));
  if ([names, ...lines].some((cells) => cells.length !== CSV_COLUMNS.length)) return undefined;

  const bands = lines.map((cells) => {
    // An empty cell must become NaN, since Number would turn it into a valid 0; the text "0" is
    // not empty and stays 0. A column name that is absent gives index -1, hence no cell and NaN as
    // well.
    const [biquadId, freq, q, gain] = CSV_COLUMNS.map((name) => Number(cells[names.indexOf(name)] || Number.NaN));
    return { biquadId, freq, q, gain };
  });
  const isEachOnce = new Set(bands.map(({ biquadId }) => biquadId)).size === bands.length;
  // The length is checked separately because every is true for an empty list.
  return bands.length > 0 && isEachOnce && bands.every(isBand) ? bands : undefined;
}
