import { queryClient } from "~/services/queryClient";
import { removeEmptyValues } from "~/ui/form/changedValues";
import { saveInTurn } from "../controller/saveOrder";
import { patchAnswer } from "../controller/systemQueries";
import type { CastlineEndpoint, EndpointAssociations, EndpointSettings } from "../endpoints/castlineEndpoint";
import { renameEndpoint } from "../endpoints/group";
import { putEndpoint } from "../endpoints/supported";
import { withEdidRequest } from "../unit-settings/EdidFields";
import { FOLLOW_PAIRED_TX, type LinkEndpoint, type LinkValues, routingTo, storedRouting } from "../unit-settings/links";
import type { CastlineUnit } from "../units/castlineUnit";
import type { GroupValues } from "./groupValues";
import { groupsKey, MEMBER_KINDS, type MemberKind, memberOf, type UnitGroup } from "./unitGroups";

type Change = { settings?: EndpointSettings[MemberKind]; associations?: EndpointAssociations };

/** A link that was left alone goes back as it came. One that was turned off lets go of its transmitter, or it would show as on again. */
function linkChange(port: LinkEndpoint, { settings, associations, isTouched }: LinkValues<LinkEndpoint["settings"]>): Change {
  const isInput = port.type.endsWith("_tx");
  if (isInput) return { settings: { ...settings, static_routing: (isTouched ? settings : port.settings)?.static_routing } };

  const { paired_tx, static_routing } = isTouched ? routingTo(associations?.paired_tx ?? FOLLOW_PAIRED_TX) : storedRouting(port);
  return { settings: { ...settings, static_routing }, associations: isTouched || associations ? { paired_tx } : undefined };
}

const isPort = ({ type }: CastlineEndpoint) => type.startsWith("ir_") || type.startsWith("serial_");

function changeOf(endpoint: CastlineEndpoint<MemberKind>, entered: GroupValues): Change {
  if (isPort(endpoint)) return linkChange(endpoint as LinkEndpoint, entered[endpoint.type as LinkEndpoint["type"]] ?? {});
  if (endpoint.type !== "video_tx") return { settings: entered[endpoint.type]?.settings };
  return { settings: withEdidRequest(entered.video_tx?.settings ?? {}, (endpoint as CastlineEndpoint<"video_tx">).settings.edid) };
}

type Nested = Pick<EndpointSettings["video_tx"], "edid">;

/** `edid` is merged too, since it holds its own supported values; a format is kept as the record that a read would bring. */
function withChange(endpoint: CastlineEndpoint<MemberKind>, change: Change) {
  const settings = { ...endpoint.settings, ...change.settings } as Nested;
  const [storedEdid, sentEdid] = [endpoint.settings, change.settings].map((one) => (one as Nested | undefined)?.edid);
  if (sentEdid) {
    const format = storedEdid?.supported_video_format?.find(({ requestValue }) => requestValue === sentEdid.video_format);
    settings.edid = { ...storedEdid, ...sentEdid, video_format: format ?? storedEdid?.video_format };
  }
  return { ...endpoint, settings, associations: { ...endpoint.associations, ...change.associations } };
}

/** Sends the name and every endpoint of the form at once, and rejects, once all have ended, if one was refused. */
export async function saveGroup(unit: CastlineUnit, group: UnitGroup, values: GroupValues) {
  const { controllerDeviceId: deviceId = "", unitDeviceId = "" } = unit;
  const queryKey = groupsKey(unitDeviceId);
  const entered = removeEmptyValues(values);
  const name = entered[group.type]?.settings?.name ?? "";
  const edits = MEMBER_KINDS.flatMap((kind) => {
    const endpoint = memberOf(group, kind);
    return endpoint && entered[kind] ? [{ endpoint, change: changeOf(endpoint, entered) }] : [];
  });

  const send = () => [
    renameEndpoint({ deviceId, endpointId: group.id, type: group.type, name }),
    ...edits.map(({ endpoint, change }) => putEndpoint(endpoint.type, { deviceId, endpointId: endpoint.id, ...change })),
  ];
  const outcomes = await saveInTurn(unitDeviceId, () => Promise.allSettled(send()));
  const refused = outcomes.find((outcome) => outcome.status === "rejected");
  if (refused) {
    // The others may have gone through. Chosen again with its old values, the group would undo them at its next save.
    await queryClient.invalidateQueries({ queryKey });
    throw refused.reason;
  }

  const members = Object.fromEntries(edits.map(({ endpoint, change }) => [endpoint.type, withChange(endpoint, change)]));
  const saved = { ...group, settings: { ...group.settings, name }, associations: { ...group.associations, ...members } };
  await patchAnswer<UnitGroup[]>(queryKey, (groups) => groups.map((one) => (one.id === group.id && one.type === group.type ? saved : one)));
}
