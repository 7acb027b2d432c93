/*
 * Turns changes of a location's lighting into patches of the cached reads. The exported functions
 * each return a `CachePatch`, which looks up what is known when it runs and then changes the list
 * of groups, the opened group records and the list of ungrouped bulbs as needed. Removing bulbs
 * and deleting groups both go through `bulbsMoved`, so membership and counts are worked out in one
 * place. `late` wraps the patches of the single reads before they are applied.
 */
import { api } from "~/services/api";
import { type CachePatch, patchOne, reportedLate } from "~/services/cachePatches";
import { lastAnswer, readKey } from "~/services/lateReports";
import { roomsApi } from "~/services/slices/rooms.slice";
import { type Bulb, type BulbGroup, isReachable } from "./bulb";
import { bulbReadsApi } from "./bulbReads.slice";

// What a change of the lighting makes of its reads, until the location's controller reports it. A bulb is either in a group or in
// the list of the ungrouped, and a group stands in the list of groups and in a record of its own.

type Mutation = Parameters<CachePatch>[0];
type Ids = (number | string)[];

const idOf = ({ id }: { id: number | string }) => String(id);
const late = (patch: CachePatch) => reportedLate(patch, { itemKey: ["id"] });
/**
 * Compares as text, because the same bulb may carry its id as 12 in one answer and as "12" in
 * another.
 */
const isOneOf = (ids: Ids) => (item: { id: number | string }) => ids.map(String).includes(idOf(item));

const { getBulbGroups, getBulbGroupDetails, getMeshBulbs } = bulbReadsApi.endpoints;

/** What was last read, also where the cache has let go of it. */
function known<Answer>(read: { name: string }, argument: object, select: (state: never) => { data?: Answer }, { getState }: Mutation) {
  // The cached answer wins, and the last one is only a fallback. `argument` has to be the one
  // given to `select`, or the two would describe different reads.
  return select(getState() as never).data ?? (lastAnswer(readKey(read.name, argument)) as Answer | undefined);
}

function groupsListed(mutation: Mutation, locationId: string): BulbGroup[] {
  return known(getBulbGroups, { locationId }, getBulbGroups.select({ locationId }), mutation)?.response?.groups ?? [];
}

function groupsOpened({ getState }: Mutation, locationId: string): BulbGroup[] {
  // Records are cached one per group, so the arguments in use are looked up first. An entry that
  // has no data yet adds nothing.
  const opened = api.util.selectCachedArgsForQuery(getState() as never, getBulbGroupDetails.name as never);
  return (opened as { locationId: string; groupId: number }[])
    .filter((argument) => argument.locationId === locationId)
    .flatMap((argument) => getBulbGroupDetails.select(argument)(getState() as never).data ?? []);
}

/** All that have been read of late, once each. */
function bulbsKnown(mutation: Mutation, locationId: string): Bulb[] {
  const list = { locationId, provisionalOnly: true };
  const ungrouped = known(getMeshBulbs, list, getMeshBulbs.select(list), mutation)?.get_devices?.devices ?? [];
  const groups = [...groupsListed(mutation, locationId), ...groupsOpened(mutation, locationId)];
  // The key is the id as text, so 7 and "7" count as one bulb. A later entry replaces an earlier
  // one: an opened record wins over the list of groups, and the ungrouped list wins over both.
  return [...new Map([...groups.flatMap(({ bulbs = [] }) => bulbs), ...ungrouped].map((bulb) => [idOf(bulb), bulb])).values()];
}

function groupsChanged(locationId: string, isChanged: (group: BulbGroup) => boolean, change: (group: BulbGroup) => void): CachePatch {
  return (mutation) => {
    const inList = patchOne(getBulbGroups, { locationId }, ({ response }) => {
      for (const group of response?.groups ?? []) if (isChanged(group)) change(group);
    });
    // Matches are sought in both places, as either may hold a group that the other lacks. The set
    // keeps a group found in both from having its record patched twice: 3 and 5 listed with 5
    // opened gives records 3 and 5.
    const listed = groupsListed(mutation, locationId).filter(isChanged);
    const groupIds = new Set([...listed, ...groupsOpened(mutation, locationId).filter(isChanged)].map(({ id }) => id));
    const records = [...groupIds].map((groupId) => patchOne(getBulbGroupDetails, { locationId, groupId }, change));
    return [inList, ...records].flatMap((patch) => late(patch)(mutation));
  };
}

/**
 * Where the answer holds no list of devices, nothing is changed.
 */
function ungroupedChanged(locationId: string, change: (bulbs: Bulb[]) => Bulb[]): CachePatch {
  const patch = patchOne(getMeshBulbs, { locationId, provisionalOnly: true }, ({ get_devices }) => {
    if (get_devices?.devices) get_devices.devices = change(get_devices.devices);
  });
  return late(patch);
}

/** Without a `target` the bulbs leave the mesh. */
export function bulbsMoved(locationId: string, ids: Ids, target?: number | "ungrouped"): CachePatch {
  return (mutation) => {
    const isMoved = isOneOf(ids);
    // Gathered before a patch is applied: afterwards the bulbs would be gone from their old place
    // and could not be copied to the new one.
    const moved = bulbsKnown(mutation, locationId).filter(isMoved);

    const regroup = groupsChanged(
      locationId,
      ({ id, bulbs = [] }) => id === target || bulbs.some(isMoved),
      (group) => {
        const { id, name, room, bulbs = [] } = group;
        const joining = id === target ? moved.map((bulb) => ({ ...bulb, provisional: false, room, group: { id, name } })) : [];
        // Moved bulbs are taken out first, even from the target, so one that is already there is
        // not doubled. Moving 2 and 9 into a group of 1, 2 and 3 gives 1, 3, 2, 9.
        group.bulbs = [...bulbs.filter((bulb) => !isMoved(bulb)), ...joining];
        // Both counts are taken from the new list instead of being adjusted, so they agree with
        // it. If one of those four bulbs is critical, the group has 4 in total and 3 online.
        group.total_devices = group.bulbs.length;
        group.online_devices = group.bulbs.filter(isReachable).length;
      },
    );
    // Drops the room and the group, which would otherwise still tie the bulb to the group it has
    // left.
    const loose = moved.map(({ room: _, group: __, ...bulb }) => ({ ...bulb, provisional: true }));
    const list = ungroupedChanged(locationId, (bulbs) => [
      ...bulbs.filter((bulb) => !isMoved(bulb)),
      ...(target === "ungrouped" ? loose : []),
    ]);
    return [regroup, list].flatMap((patch) => patch(mutation));
  };
}

/** Of bulbs that have a device number as well, either may be given. */
export function bulbsRemoved(locationId: string, numbers: number[]): CachePatch {
  return (mutation) => {
    // A missing `deviceId` turns into the text "undefined", which equals no number's text.
    const isRemoved = ({ id, deviceId }: Bulb) => [id, deviceId].some((number) => numbers.map(String).includes(String(number)));
    // `bulbsMoved` matches by `id` alone, so the numbers are translated first: 40 finds the bulb
    // with id 7 and device number 40, and "7" is passed on.
    return bulbsMoved(locationId, bulbsKnown(mutation, locationId).filter(isRemoved).map(idOf))(mutation);
  };
}

export function bulbRenamed(locationId: string, { id, name }: Pick<Bulb, "id" | "name">): CachePatch {
  const isRenamed = isOneOf([id]);
  // Lists without the bulb come out with the same entries, so this can run on the ungrouped list
  // without knowing where the bulb is.
  const rename = (bulbs: Bulb[]) => bulbs.map((bulb) => (isRenamed(bulb) ? { ...bulb, name } : bulb));
  const inGroup = groupsChanged(
    locationId,
    ({ bulbs = [] }) => bulbs.some(isRenamed),
    (group) => {
      group.bulbs = rename(group.bulbs ?? []);
    },
  );
  return (mutation) => [inGroup, ungroupedChanged(locationId, rename)].flatMap((patch) => patch(mutation));
}

function roomKnown({ getState }: Mutation, locationId: string, roomId: string) {
  const rooms = roomsApi.endpoints.getLocationsRoomsV1.select({ locationId })(getState() as never).data?.items;
  // If the rooms have not been read or the room is not among them, the id is set and the name
  // stays undefined.
  return { velmoraRoomId: roomId, name: rooms?.find(({ id }) => id === roomId)?.name };
}

export function groupUpdated(locationId: string, { id, name, room: roomId }: { id: number; name?: string; room?: string }): CachePatch {
  return (mutation) => {
    // Only given fields are included, so that `Object.assign` does not wipe the others. An empty
    // name is still applied, whereas an empty room id leaves the room as it was.
    const changes = { ...(name !== undefined && { name }), ...(roomId && { room: roomKnown(mutation, locationId, roomId) }) };
    const update = groupsChanged(locationId, isOneOf([id]), (group) => void Object.assign(group, changes));
    return update(mutation);
  };
}

export function groupCreated(
  locationId: string,
  { room, ...group }: Pick<BulbGroup, "id" | "name" | "type"> & { room: string },
): CachePatch {
  return (mutation) => {
    const add = patchOne(getBulbGroups, { locationId }, ({ response }) => {
      // A group that is already listed is left alone, so it does not appear twice or lose its
      // bulbs.
      if (response?.groups?.some(isOneOf([group.id]))) return;
      response?.groups?.push({ ...group, room: roomKnown(mutation, locationId, room), bulbs: [], online_devices: 0, total_devices: 0 });
    });
    return late(add)(mutation);
  };
}

/** Its bulbs stay on the mesh. */
export function groupsDeleted(locationId: string, ids: number[]): CachePatch {
  return (mutation) => {
    const bulbs = groupsListed(mutation, locationId)
      .filter(isOneOf(ids))
      .flatMap((group) => group.bulbs ?? []);
    const remove = patchOne(getBulbGroups, { locationId }, ({ response }) => {
      if (response?.groups) response.groups = response.groups.filter((group) => !isOneOf(ids)(group));
    });
    // The order matters: `bulbsMoved` looks up the bulbs in their groups when it runs, and could
    // miss them once `remove` has taken the groups out.
    return [bulbsMoved(locationId, bulbs.map(idOf), "ungrouped"), late(remove)].flatMap((patch) => patch(mutation));
  };
}
