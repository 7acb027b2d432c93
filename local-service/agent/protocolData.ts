import type { ThirdPartyComponentRecord } from "~/services/devices/WidgetDescriptor";
import type { HubAction } from "~/services/slices/protocolData.slice";
import { Refusal } from "../answers";
import { activitiesAndNotes, agentOperations, detailsCard, detailsTab } from "../widgetNodes";
import type { Device } from "../world";

type Props = Record<string, unknown>;

/** What the sample devices of other makers share. */
export const foreignDevice = {
  class: "DISCOVERED" as const,
  firmware: "",
  ...agentOperations,
  widgets: [detailsTab(detailsCard()), ...activitiesAndNotes],
};

export const cardGroup = (name: string, title: string, cards: Props[]) => ({
  component: `${name}Group`,
  props: { title },
  children: cards.map((props) => ({ component: `${name}Card`, props })),
});

export const switchable = (number: number) => ({
  number,
  actionDiscreteOn: `on:${number}`,
  actionDiscreteOff: `off:${number}`,
  actionReset: `reset:${number}`,
});

/** The change that an action makes to a component; nothing when the action is not one of its own. */
function effectOn({ component, props = {} }: ThirdPartyComponentRecord, action: unknown): Props | undefined {
  const power = component === "PortCard" ? "isPOEOn" : "isOn";
  if (action === props.actionDiscreteOn) return { [power]: true };
  if (action === props.actionDiscreteOff) return { [power]: false };
  if (action === props.actionReset) return {};
  if (action === props.action) return component === "AppCard" ? { isActive: true } : {};
  const selectedInput = (props.inputs as string[] | undefined)?.find(
    (_, position) => action === `${props.action}:${props.number},${position}`,
  );
  return selectedInput ? { selectedInput } : undefined;
}

/** Does to the record what the agent would do to the device. A protocol that the record does not describe takes any action. */
export function carryOut(target: Device, { protocol, action }: HubAction) {
  if (action === undefined || action === null) throw new Refusal(400, "An action is required.");
  const protocols = structuredClone(target.protocols ?? {}) as Record<string, ThirdPartyComponentRecord[]>;
  if (!protocols[protocol]) return;
  const components = protocols[protocol].flatMap((entry) => [
    entry,
    ...(Array.isArray(entry.children) ? (entry.children as ThirdPartyComponentRecord[]) : []),
  ]);
  const owner = components.find((entry) => effectOn(entry, action));
  if (!owner) throw new Refusal(400, "The device does not know this action.");
  if (owner.component === "AppCard") {
    for (const app of components.filter(({ component }) => component === "AppCard")) app.props = { ...app.props, isActive: false };
  }
  owner.props = { ...owner.props, ...effectOn(owner, action) };
  target.protocols = protocols;
}
