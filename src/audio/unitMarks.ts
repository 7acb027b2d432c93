/** The end marks of a slider, which also give it its range. */
export const unitMarks = (min: number, max: number, unit: string) => [min, max].map((value) => ({ value, label: `${value}${unit}` }));
