import { queryClient } from "~/services/queryClient";
import { removeEmptyValues, withEditedValues } from "~/ui/form/changedValues";
import type { CastlineEndpoint, EndpointAssociations, EndpointSettings } from "../endpoints/castlineEndpoint";
import { renameEndpoint } from "../endpoints/group";
import { putEndpoint, withWrite } from "../endpoints/supported";
import { withEdidRequest } from "../unit-settings/EdidFields";
import { FOLLOW_PAIRED_TX, type LinkEndpoint, type LinkValues, routingTo, storedRouting } from "../unit-settings/links";
import type { CastlineUnit } from "../units/castlineUnit";
import { type GroupValues, groupValues } from "./groupValues";
import { groupsKey, MEMBER_KINDS, type MemberKind, memberOf, readGroupAgain, storedUnitGroups, type UnitGroup } from "./unitGroups";

type Change = { settings?: EndpointSettings[MemberKind]; associations?: EndpointAssociations };

const NO_ROUTING = { paired_tx: null, static_routing: false };

/** A link that was left alone goes back as it came. One that was turned off lets go of its transmitter, or it would show as on again. */
function linkChange(port: LinkEndpoint, { settings, associations, isTouched }: LinkValues<LinkEndpoint["settings"]>): Change {
  const isInput = port.type.endsWith("_tx");
  if (isInput) return { settings: { ...settings, static_routing: (isTouched ? settings : port.settings)?.static_routing } };

  const chosen = settings?.static_routing ? routingTo(associations?.paired_tx ?? FOLLOW_PAIRED_TX) : NO_ROUTING;
  const { paired_tx, static_routing } = isTouched ? chosen : storedRouting(port);
  return { settings: { ...settings, static_routing }, associations: isTouched || associations ? { paired_tx } : undefined };
}

const isPort = ({ type }: CastlineEndpoint) => type.startsWith("ir_") || type.startsWith("serial_");

function changeOf(endpoint: CastlineEndpoint<MemberKind>, entered: GroupValues): Change {
  if (isPort(endpoint)) return linkChange(endpoint as LinkEndpoint, entered[endpoint.type as LinkEndpoint["type"]] ?? {});
  if (endpoint.type !== "video_tx") return { settings: entered[endpoint.type]?.settings };
  return { settings: withEdidRequest(entered.video_tx?.settings ?? {}, (endpoint as CastlineEndpoint<"video_tx">).settings.edid) };
}

/**
 * Sends the name and every endpoint of the form at once, and rejects, once all have ended, if one was refused.
 * What differs from `shown` was edited; the rest goes back as a colleague may have changed it.
 */
export async function saveGroup(unit: CastlineUnit, shown: UnitGroup, values: GroupValues) {
  const { controllerDeviceId: deviceId = "", unitDeviceId = "" } = unit;
  const group = await readGroupAgain(deviceId, shown);
  const entered = removeEmptyValues(withEditedValues(groupValues(group), groupValues(shown), values));
  const name = entered[group.type]?.settings?.name ?? "";
  const edits = MEMBER_KINDS.flatMap((kind) => {
    const endpoint = memberOf(group, kind);
    return endpoint && entered[kind] ? [{ endpoint, change: changeOf(endpoint, entered) }] : [];
  });

  async function send() {
    const outcomes = await Promise.allSettled([
      renameEndpoint({ deviceId, endpointId: group.id, type: group.type, name }),
      ...edits.map(({ endpoint, change }) => putEndpoint(endpoint.type, { deviceId, endpointId: endpoint.id, ...change })),
    ]);
    const refused = outcomes.find((outcome) => outcome.status === "rejected");
    if (refused) throw refused.reason;
  }

  const isSaved = (one: UnitGroup) => one.id === group.id && one.type === group.type;
  const members = Object.fromEntries(edits.map(({ endpoint, change }) => [endpoint.type, withWrite(endpoint, change)]));
  const saved = { ...group, settings: { ...group.settings, name }, associations: { ...group.associations, ...members } };
  try {
    await storedUnitGroups(unitDeviceId, unit).write(send, (groups) => groups.map((one) => (isSaved(one) ? saved : one)));
  } catch (failure) {
    // The others may have gone through. Chosen again with its old values, the group would undo them at its next save.
    await queryClient.invalidateQueries({ queryKey: groupsKey(unitDeviceId) });
    throw failure;
  }
}
