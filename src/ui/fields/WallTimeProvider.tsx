import { AdapterDayjs } from "@mui/x-date-pickers/AdapterDayjs";
import { LocalizationProvider } from "@mui/x-date-pickers/LocalizationProvider";
import dayjs from "dayjs";
import type { ReactNode } from "react";
import { browserWallTime, type WallTime } from "~/services/time-zones/siteClock";

type Options = ConstructorParameters<typeof AdapterDayjs>[0] & { instance?: WallTime };

/** MUI's own adapter reads typed digits as the browser's time, which has no 02:30 on a night when clocks change. */
class WallTimeAdapter extends AdapterDayjs {
  constructor({ instance: now, ...options }: Options = {}) {
    super(options);
    const { date: readDate } = this;
    // Null for null, else a time: the type that says so is not published.
    this.date = (value) => (value === undefined ? (now ?? browserWallTime()) : readDate(value, "UTC")) as never;
    this.parse = (text, format) => (text === "" ? null : dayjs.utc(text, format, true));
  }
}

/**
 * The pickers inside take and give wall times, also as their limits. `now` is what the clock shows that is being set: its
 * day is marked as today. Without it the user's own clock counts.
 */
export function WallTimeProvider({ now, children }: { now?: WallTime; children: ReactNode }) {
  return (
    <LocalizationProvider dateAdapter={WallTimeAdapter} dateLibInstance={now}>
      {children}
    </LocalizationProvider>
  );
}
