import { apiClient } from "~/services/apiClient";

const ENDPOINT_KINDS = ["audio", "group", "ir", "serial", "video"] as const;
const SIDES = ["rx", "tx"] as const;

type Side = (typeof SIDES)[number];
type EndpointIds = (number | string)[];

/** A transmitter, receiver or amplifier, as its AV-over-IP controller describes it. */
export type CastlineUnitRecord = {
  id?: number;
  deviceId?: string;
  unitDeviceId?: string;
  controllerDeviceId?: string;
  settings?: { name?: string; led_brightness?: number; [setting: string]: unknown };
  status?: { model?: string; mac?: string; unit_state?: string; version?: string };
  associations?: Record<string, Partial<Record<Side, EndpointIds>> | undefined>;
};

/** The same with flat associations: `video_rx`, `audio_tx` … */
export type CastlineUnit = Omit<CastlineUnitRecord, "associations"> & {
  associations: Partial<Record<`${(typeof ENDPOINT_KINDS)[number]}_${Side}`, EndpointIds>>;
};

/** `deviceId` is the controller's with a unit's id, or the unit's own with none or "0". */
export async function getCastlineUnit(deviceId: string, unitId?: string | number): Promise<CastlineUnit> {
  const { data: unit } = await apiClient.get<CastlineUnitRecord>("/v1/castline/unit", { params: { deviceId, unitId } });
  const associations: CastlineUnit["associations"] = {};
  for (const kind of ENDPOINT_KINDS) {
    for (const side of SIDES) {
      const endpoints = unit.associations?.[kind]?.[side];
      if (endpoints?.length) associations[`${kind}_${side}`] = endpoints;
    }
  }
  return { ...unit, associations };
}
