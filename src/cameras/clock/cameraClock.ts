import dayjs from "dayjs";

export const DEVICE_TIME_FORMAT = "YYYY-MM-DD HH:mm";

export const TIME_MODES = [
  { value: "NTP", label: "Synchronize with NTP Server" },
  { value: "PC", label: "Synchronize with computer time" },
  { value: "manually", label: "Set manually" },
] as const;

export const TIME_FORMATS = [
  { value: "12h", label: "12-Hour" },
  { value: "24h", label: "24-Hour" },
] as const;

export const REBOOT_DAYS = ["monday", "tuesday", "wednesday", "thursday", "friday", "saturday", "sunday", "everyday"];

export type CameraTimeSettings = {
  /** The time zone, as a POSIX rule. */
  name: string;
  /** In `DEVICE_TIME_FORMAT`. */
  currentTime?: string;
  ntpServer: string;
  ntpSyncInterval: number;
  synchronizeType: (typeof TIME_MODES)[number]["value"];
  timeFormat: (typeof TIME_FORMATS)[number]["value"];
  /**
   * How far the clock has been set ahead of UTC, by the moment of setting. It stands here for as long as the camera may report
   * the time from before. Each setting has a field to itself, so that it does not end with an earlier one.
   */
  setAheadMs?: Record<number, number>;
};

/** What the camera's clock shows by now, in `DEVICE_TIME_FORMAT`. */
export function clockTime({ currentTime, setAheadMs = {} }: CameraTimeSettings) {
  const aheadMs = Object.values(setAheadMs).at(-1);
  return aheadMs === undefined ? currentTime : dayjs.utc(Date.now() + aheadMs).format(DEVICE_TIME_FORMAT);
}

/** `time` is "HH:mm". */
export type CameraRebootSchedule = { day: string; time: string; enabled: boolean };
