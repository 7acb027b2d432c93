/*
 * Loads a unit's groups with their endpoint records filled in, and keeps them as one stored record
 * per unit. `loadUnitGroups` reads the group records and `populate` then swaps each endpoint id
 * for its record. What is loaded or written goes to the query cache under `groupsKey`. Since an
 * association may still be a bare id, other code takes members out through `memberOf`.
 */
import { readKey } from "~/services/lateReports";
import { queryClient } from "~/services/queryClient";
import { uncachedRecord } from "~/services/storedRecord";
import { type CastlineEndpoint, type EndpointKind, getCastlineEndpoint } from "../endpoints/castlineEndpoint";
import type { GroupKind } from "../endpoints/group";
import type { CastlineUnit } from "../units/castlineUnit";

export type MemberKind = Exclude<EndpointKind, GroupKind>;

export const MEMBER_KINDS: MemberKind[] = ["audio_rx", "audio_tx", "ir_rx", "ir_tx", "serial_rx", "serial_tx", "video_rx", "video_tx"];

/** An input or output with its endpoints' records in place of their ids. An id stays where no record of its kind came back. */
export type UnitGroup = Omit<CastlineEndpoint<GroupKind>, "associations"> & {
  /**
   * `paired_tx` and `unit` sit beside the members, so code that counts the keys must allow for
   * them.
   */
  associations: { [Kind in MemberKind]?: CastlineEndpoint<Kind> | number } & { paired_tx?: number; unit?: CastlineUnit };
};

export const groupsKey = (unitDeviceId: string) => ["populated groups", unitDeviceId];

export function memberOf<Kind extends MemberKind>(group: UnitGroup, kind: Kind) {
  const member = group.associations[kind];
  return typeof member === "object" ? (member as CastlineEndpoint<Kind>) : undefined;
}

async function populate(controllerDeviceId: string, group: CastlineEndpoint<GroupKind>, unit: CastlineUnit): Promise<UnitGroup> {
  const ids = group.associations ?? {};
  const members = await Promise.all(
    MEMBER_KINDS.filter((type) => ids[type]).map(async (type) => {
      const record = await getCastlineEndpoint({ controllerDeviceId, endpoint: Number(ids[type]), type });
      // If `ir_rx` 12 is asked for and another kind comes back, the number 12 stays and `memberOf`
      // gives undefined.
      return [type, record.type === type ? record : ids[type]];
    }),
  );
  const used = ids.paired_tx ? [...members, ["paired_tx", ids.paired_tx]] : members;
  // A group with no members and no pairing gets no `unit` either.
  return { ...group, associations: used.length > 0 ? { ...Object.fromEntries(used), unit } : {} };
}

/** The same group as its controller holds it by now. */
export async function readGroupAgain(controllerDeviceId: string, group: UnitGroup): Promise<UnitGroup> {
  const [{ settings }, ...members] = await Promise.all([
    getCastlineEndpoint({ controllerDeviceId, endpoint: group.id, type: group.type }),
    ...MEMBER_KINDS.flatMap((type) => {
      const endpoint = memberOf(group, type)?.id;
      // An empty array adds nothing to the flattened list, so members that are only ids are not
      // read.
      return endpoint === undefined ? [] : getCastlineEndpoint({ controllerDeviceId, endpoint, type });
    }),
  ]);
  // Settings and member records are new, but which members belong to the group is taken from the
  // one passed in.
  return { ...group, settings, associations: { ...group.associations, ...Object.fromEntries(members.map((one) => [one.type, one])) } };
}

/** The unit's outputs, then its inputs. One failed read fails them all. */
async function loadUnitGroups(unit: CastlineUnit) {
  const { controllerDeviceId = "", associations } = unit;
  const readGroups = (type: GroupKind) =>
    (associations[type] ?? []).map((endpoint) => getCastlineEndpoint({ controllerDeviceId, endpoint, type }));
  // `Promise.all` keeps the order of the requests, whichever is answered first.
  const groups = await Promise.all([...readGroups("group_rx"), ...readGroups("group_tx")]);
  return Promise.all(groups.map((group) => populate(controllerDeviceId, group, unit)));
}

/** All groups of a unit, each of which is saved with its endpoints at once. */
export const storedUnitGroups = (unitDeviceId: string, unit: CastlineUnit) =>
  uncachedRecord(readKey("castline unit groups", { deviceId: unitDeviceId }), () => loadUnitGroups(unit), {
    order: unitDeviceId,
    show: (groups) => queryClient.setQueryData(groupsKey(unitDeviceId), groups),
  });
