import {
  _adapters,
  ArcElement,
  Chart,
  DoughnutController,
  Legend,
  LinearScale,
  LineController,
  LineElement,
  PointElement,
  TimeScale,
  Tooltip,
} from "chart.js";
import dayjs, { type ConfigType, type ManipulateType } from "dayjs";

// Import this file lazily only: the library is large. It silently ignores the options of a part that is not registered here.
Chart.register(DoughnutController, ArcElement, LineController, LineElement, PointElement, LinearScale, TimeScale, Legend, Tooltip);

/** An axis with this among its options reads its times as wall times. */
type AxisOptions = { isWallTime?: boolean };

const read = ({ options }: { options: AxisOptions }, time: ConfigType) => (options.isWallTime ? dayjs.utc(time) : dayjs(time));

const unit = (name: string) => (name === "isoWeek" ? "week" : name) as ManipulateType;

_adapters._date.override({
  formats: () => ({
    datetime: "MMM D, YYYY, h:mm:ss A",
    millisecond: "h:mm:ss.SSS A",
    second: "h:mm:ss A",
    minute: "h:mm A",
    hour: "hA",
    day: "MMM D",
    week: "MMM D, YYYY",
    month: "MMM YYYY",
    quarter: "MMM YYYY",
    year: "YYYY",
  }),
  parse(value) {
    const date = read(this, value as ConfigType);
    return date.isValid() ? date.valueOf() : null;
  },
  format(time, format) {
    return read(this, time).format(format);
  },
  add(time, amount, name) {
    return read(this, time).add(amount, unit(name)).valueOf();
  },
  diff(max, min, name) {
    return read(this, max).diff(read(this, min), unit(name));
  },
  startOf(time, name) {
    return read(this, time).startOf(unit(name)).valueOf();
  },
  endOf(time, name) {
    return read(this, time).endOf(unit(name)).valueOf();
  },
});

export { Chart };
