/** In the browser's language. `month` counts from 0. */
export const monthName = (month: number) => new Date(2000, month).toLocaleString(undefined, { month: "long" });
