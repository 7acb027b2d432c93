// The choices that units do not report.

const numbered = (...values: number[]) => values.map((value) => ({ label: value, value }));

export const cecModeOptions = [
  { label: "None", value: "none" },
  { label: "CEC", value: "cec" },
];

/**
 * The labels are texts throughout, because 0 is shown as "None"; the values stay numbers, so 15 is
 * shown as "15" and kept as 15.
 */
export const timeoutOptions = [{ label: "None", value: 0 }, ...[15, 30, 45, 60].map((value) => ({ label: String(value), value }))];

/**
 * Label and value are the same number: 9600 becomes { label: 9600, value: 9600 }.
 */
export const baudRateOptions = numbered(300, 600, 1200, 1800, 2400, 4800, 7200, 9600, 14400, 19200, 38400, 56000, 57600, 76800, 115200);

export const dataBitsOptions = numbered(5, 6, 7, 8);

export const stopBitsOptions = numbered(1, 2);

export const serialModeOptions = [
  { label: "DCE", value: "dce" },
  { label: "DTE", value: "dte" },
];

export const parityOptions = [
  { label: "None", value: "none" },
  { label: "Even", value: "even" },
  { label: "Odd", value: "odd" },
];
