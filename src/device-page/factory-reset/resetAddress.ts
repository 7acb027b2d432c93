import { actionPath, type WidgetDescriptor } from "~/services/devices/WidgetDescriptor";

export const resetAddress = (node: WidgetDescriptor) => actionPath(node, "set") ?? actionPath(node, "run");
