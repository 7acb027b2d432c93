import type { ThirdPartyComponentRecord, WidgetDescriptor } from "~/services/devices/WidgetDescriptor";
import { listOf } from "~/services/listOf";

// Protocol data come from the site's network; nothing here may fail on their shape.

export type Fields = Record<string, unknown>;

const isRecord = (value: unknown): value is Fields => typeof value === "object" && value !== null;

export const recordsOf = (value: unknown) => listOf(value).filter(isRecord);
export const textOf = (value: unknown) => (typeof value === "string" || typeof value === "number" ? String(value) : "");

/** The `props` of one kind of component. `position` counts all entries of the list, from 1. */
export function componentsOf(content: unknown, component: string) {
  return listOf(content).flatMap((entry, index) => {
    if (!isRecord(entry) || entry.component !== component) return [];
    const hasProps = isRecord(entry.props);
    return [{ position: index + 1, hasProps, props: (hasProps ? entry.props : {}) as Fields }];
  });
}

/** One descriptor for each component, and one "ButtonGroup" for each run of buttons. */
export function protocolDescriptors(data: ThirdPartyComponentRecord[] | undefined, protocol?: string) {
  const descriptors: WidgetDescriptor[] = [];
  for (const { component, children, props } of recordsOf(data) as ThirdPartyComponentRecord[]) {
    const descriptor: WidgetDescriptor = { type: component, content: children, protocol, ...props };
    if (textOf(descriptor.type).toUpperCase() !== "BUTTON") {
      descriptors.push(descriptor);
      continue;
    }
    const button = { ...descriptor, type: "Button" };
    const last = descriptors.at(-1);
    if (last?.type === "ButtonGroup") last.content = [...listOf(last.content), button];
    // The properties form takes its protocol from the first descriptor, which may be this group.
    else descriptors.push({ type: "ButtonGroup", content: [button], protocol });
  }
  return descriptors;
}
