import { ConnectionState } from "~/services/devices/ConnectionState";
import { getField } from "../GridColumn";
import type { GridFilterItem, GridFilterModel } from "../GridState";

// The filter goes by the connection alone: a PoE or battery fault, which makes a device's health Limited, plays no part.
const statesByHealth = new Map<unknown, unknown[]>([
  ["critical", [ConnectionState.Disconnected]],
  ["limited", [ConnectionState.CloudConnectedHubInvisible, ConnectionState.CloudDisconnectedHubVisible]],
  ["healthy", [ConnectionState.Connected]],
]);

export const isStatusItem = ({ field }: GridFilterItem) => ["status", "update", "hasNotificationsEnabled"].includes(field);

export const hasStatusOrUpdateFilters = (model?: Partial<GridFilterModel>) => model?.items?.some(isStatusItem) ?? false;

/** The test of a health, update or notification filter; nothing for any other item. */
export function getStatusItemTest({ field, value }: GridFilterItem) {
  const states = field === "status" && statesByHealth.get(value);
  if (states) return (row: unknown) => states.includes(getField(row, "connectionState"));
  if (value !== true && value !== "true") return undefined;
  if (field === "update") return (row: unknown) => getField(row, "isFirmwareUpdateAvailable") === true;
  if (field === "hasNotificationsEnabled") return (row: unknown) => getField(row, field) === true;
  return undefined;
}

function holds(item: GridFilterItem, row: unknown) {
  const { field, value } = item;
  const test = getStatusItemTest(item);
  if (test) return test(row);
  if (!field || value === undefined || (field === "status" && value)) return true;
  return getField(row, field) === value;
}

export function filterRowsByStatus<Row>(rows: readonly Row[], model?: Partial<GridFilterModel>) {
  return hasStatusOrUpdateFilters(model) ? rows.filter((row) => model?.items?.every((item) => holds(item, row))) : rows;
}
