import { toFahrenheit } from "~/device-page/details/tiles/tileTexts";

export type DisplayUnit = "C" | "F";

/** Readings are tenths of a degree Celsius; -200 means that the sensor is disconnected. */
export type TemperatureSensorConfig = Partial<
  Record<`sensor${1 | 2}`, number> &
    Record<`nameSensor${1 | 2}`, string> &
    Record<`sensor${1 | 2}Connected`, boolean> & { displayUnits: DisplayUnit; uuid: string }
>;

export type Sensor = { number: 1 | 2; name: string };

const DISCONNECTED_READING = -200;

export const displayUnitOf = (record: TemperatureSensorConfig): DisplayUnit => (record.displayUnits?.toUpperCase() === "C" ? "C" : "F");

export function sensorsOf(record: TemperatureSensorConfig): Sensor[] {
  return ([1, 2] as const)
    .filter((number) => `sensor${number}` in record || `sensor${number}Connected` in record)
    .map((number) => ({ number, name: record[`nameSensor${number}`] || `Sensor ${number}` }));
}

export function readingText(tenths: number | undefined, unit: DisplayUnit) {
  if (tenths === undefined || tenths === DISCONNECTED_READING) return "Disconnected";
  return unit === "C" ? `${Math.round(tenths / 10)}°C` : `${toFahrenheit(tenths / 10)}°F`;
}

/** Tenths of a degree Celsius, of degrees as they are entered. */
export const toStoredThreshold = (degrees: number, unit: DisplayUnit) =>
  unit === "F" ? Math.round(((degrees - 32) * 50) / 9) : degrees * 10;

/** The degrees that, entered again, store the same tenths. In Fahrenheit a whole number where one does: 80°F comes back as 80, not 80.1. */
export function toShownThreshold(tenths: number, unit: DisplayUnit) {
  if (unit === "C") return tenths / 10;
  const whole = toFahrenheit(tenths / 10);
  return toStoredThreshold(whole, "F") === tenths ? whole : Math.round((tenths * 9) / 5 + 320) / 10;
}
