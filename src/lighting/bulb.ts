import { DeviceHealth, deviceHealthStatuses } from "~/ui/health/DeviceHealth";
import { deviceNameRegex } from "~/ui/validators/patterns";

/** `velmoraRoomId` is the id of the location's room; `id` is the project's own number for it. */
export type BulbRoom = { id?: number; velmoraRoomId?: string; name?: string };

export type Bulb = {
  /** Some answers carry the numbers as decimal text. */
  id: number | string;
  deviceId?: number | string;
  euid?: string;
  /** On the mesh, but in no group. */
  provisional?: boolean;
  name: string;
  st?: string;
  model?: string;
  type?: string;
  display_as: string;
  status?: DeviceHealth;
  room?: BulbRoom;
  group?: { id: number; name: string };
  /** The quality of its link, from 0 to 5. */
  network_health?: number;
};

export type BulbGroupType = "COLOR_AND_CCT" | "CCT";

export type BulbColor = { rgb?: string; presets?: { name: string }[]; name?: string; kelvin?: number };

export type BulbGroup = {
  id: number;
  name: string;
  type: BulbGroupType;
  display_as?: string;
  online_devices?: number;
  total_devices?: number;
  bulbs?: Bulb[];
  room?: BulbRoom;
  color?: BulbColor;
  /** In percent. */
  brightness?: number;
  message?: string;
};

export type BulbGroupRow = BulbGroup & { display_type?: string; status: DeviceHealth };

/** A group takes only the bulbs whose `display_as` is its type's label. */
export const groupTypeLabels: Record<BulbGroupType, string> = { COLOR_AND_CCT: "RGBTW", CCT: "Tunable White" };

export const groupTypeFor = (displayType: string): BulbGroupType => (displayType === groupTypeLabels.CCT ? "CCT" : "COLOR_AND_CCT");

export const typeLabel = (type = "") => groupTypeLabels[type as BulbGroupType] ?? type;

export const bulbNumber = (id: number | string) => Number.parseInt(String(id), 10);

export const isReachable = ({ status }: Bulb) => status !== DeviceHealth.Critical;

/** An empty group lacks nothing. */
export function groupHealth({ online_devices = 0, total_devices = 0 }: BulbGroup): DeviceHealth {
  if (online_devices >= total_devices) return DeviceHealth.Healthy;
  return online_devices > 0 ? DeviceHealth.Limited : DeviceHealth.Critical;
}

/** For a field's `validate`. */
export function checkGroupName(name: string) {
  if (name.length > 31) return "Must be less then 31 characters";
  return deviceNameRegex.test(name) || "Some characters are not allowed";
}

export const healthOrder = (health: unknown) => deviceHealthStatuses[health as DeviceHealth]?.[2] ?? Number.MAX_SAFE_INTEGER;

export const colorText = (color?: BulbColor) => color?.name || (color?.kelvin ? `${color.kelvin}K` : (color?.rgb ?? ""));

export const brightnessText = (brightness?: number) => (typeof brightness === "number" && brightness >= 0 ? `${brightness}%` : "N/A");
