import { type Bulb, type BulbGroup, type BulbGroupType, groupTypeLabels } from "~/lighting/bulb";
import { type Call, Refusal } from "../answers";
import { type AutomationSite, automationSiteOf, controllerAt, projectState } from "../automation/automationSites";
import { ownLocation } from "../records";
import type { World } from "../world";

/** `groupId` is absent while the bulb is ungrouped; one that is not `isOnMesh` waits for a scan. */
export type StoredBulb = { id: number; name: string; type: BulbGroupType; linkQuality: number; isOnMesh: boolean; groupId?: number };
export type StoredGroup = Pick<BulbGroup, "id" | "name" | "type" | "color" | "brightness"> & { roomId: string };

export const meshOf = projectState(() => ({
  bulbs: [] as StoredBulb[],
  groups: [] as StoredGroup[],
  /** Bulbs and groups draw their numbers from one range. */
  lastId: 500,
  /** When each bulb or group ends its flashing. */
  flashingUntil: new Map<number, number>(),
  /** Present while the join window is open. */
  closeWindow: undefined as (() => void) | undefined,
}));

/** The mesh of one of the caller's locations, whose controller must be listening. */
export function meshAt(call: Call, world: World, locationId: unknown) {
  const site = automationSiteOf(world, ownLocation(call, world, locationId).locationId);
  if (!site.primary) throw new Refusal(409, "The location has no automation project.");
  return { ...controllerAt(call, world, site.primary.deviceId), mesh: meshOf(site) };
}

export const isOnline = ({ linkQuality }: StoredBulb) => linkQuality > 0;

export function bulbRecord(bulb: StoredBulb): Bulb {
  const { id, name, type, linkQuality, groupId } = bulb;
  return {
    id,
    euid: `000D6F00${id.toString(16).padStart(8, "0").toUpperCase()}`,
    provisional: groupId === undefined,
    name,
    st: `ST20${id}`,
    model: type === "CCT" ? "TB-19-TW" : "TB-19-RGB",
    type,
    display_as: groupTypeLabels[type],
    status: !isOnline(bulb) ? "Critical" : linkQuality === 1 ? "Limited" : "Healthy",
    network_health: linkQuality,
  };
}

export function groupRecord(site: AutomationSite, { roomId, ...group }: StoredGroup): BulbGroup {
  const bulbs = meshOf(site).bulbs.filter(({ groupId }) => groupId === group.id);
  const online = bulbs.filter(isOnline).length;
  const found = site.rooms.find(({ id }) => id === roomId);
  const room = found && { id: found.order, velmoraRoomId: found.id, name: found.name };
  return {
    ...group,
    room,
    display_as: groupTypeLabels[group.type],
    online_devices: online,
    total_devices: bulbs.length,
    message: online < bulbs.length ? `${bulbs.length - online} of ${bulbs.length} not responding` : "",
    bulbs: bulbs.map((bulb) => ({ ...bulbRecord(bulb), room, group: { id: group.id, name: group.name } })),
  };
}
