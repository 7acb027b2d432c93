export type AurixSplSettings = { ledBrightness: number };

export type ReadRateSettings = {
  /** A value of `splReadRateOptions`: a code, not minutes. */
  dataReadRate?: number;
  /** In dB. */
  thresholdLevelAlert?: number;
  dataRetentionDays?: number;
};

/** A zone that a wall plate watches. The service knows it by further fields, which a write must carry unchanged. */
export type AurixLinkedDspZone = ReadRateSettings & { dspDeviceName?: string; dspZoneName?: string; [further: string]: unknown };

export const splReadRateOptions = [5, 30, 60, 180, 360].map((minutes, value) => ({ label: `${minutes} minutes`, value }));

export const splThresholdOptions = [60, 70, 80, 90, 100, 110, 120].map((value) => ({ label: `+${value}`, value }));

export const splRetentionOptions = [
  { label: "1 week", value: 7 },
  { label: "2 weeks", value: 14 },
  { label: "3 weeks", value: 21 },
];

/** The same on every kind of wall plate. */
export const ledBrightnessOptions = ["Off", "Low", "Medium", "High"].map((label, value) => ({ label, value }));
