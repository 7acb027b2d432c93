import type { RotatingEntry } from "./RotatingStatusTile";
import { toFahrenheit } from "./tileTexts";

const DISCONNECTED_READING = -200;

/** Readings are tenths of a degree Celsius, whatever unit the record asks them to be shown in. */
export function buildSensorTiles(record: Record<string, unknown> = {}, dropsDisconnected = true): RotatingEntry[] {
  const isCelsius = String(record.displayUnits).toUpperCase() === "C";
  return Object.entries(record).flatMap(([key, reading]): RotatingEntry[] => {
    if (!key.includes("sensor") || typeof reading !== "number") return [];
    const title = String(record[`nameSensor${key.at(-1)}`] || `Sensor ${key.at(-1)}`);
    if (reading === DISCONNECTED_READING) return dropsDisconnected ? [] : [{ title, value: "Disconnected", hasError: true }];
    return [{ title, value: isCelsius ? `${Math.round(reading / 10)}°C` : `${toFahrenheit(reading / 10)}°F`, hasError: false }];
  });
}
