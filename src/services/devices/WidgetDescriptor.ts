/** Where a widget writes to: a service path, or a record that holds one. */
type WidgetAction = string | { endpoint?: string; [field: string]: unknown };

/** One entry of a discovered device's protocol data. It comes from the site's network, not from the service. */
export type ThirdPartyComponentRecord = { component?: string; props?: Record<string, unknown>; children?: string | unknown[] };

/** One node of a device's widget tree. The service chooses the tree; a family may add fields of its own. */
export type WidgetDescriptor = {
  /** "CONTAINER_TAB", or the T of the module `WIDGET_T.tsx` that draws the node. */
  type?: string;
  title?: string;
  /** A glyph name. */
  icon?: string;
  /** A tab's path below the device, with its leading slash. */
  localPath?: string;
  key?: string;
  widgets?: WidgetDescriptor[];
  /** Service paths, each read with the query parameter `deviceId`. */
  sources?: string[];
  actions?: Record<string, WidgetAction | undefined>;
  options?: Record<string, unknown>[] | Record<string, unknown>;
  columns?: string[];
  content?: unknown;
  data?: ThirdPartyComponentRecord[];
  protocol?: string;
  [field: string]: unknown;
};

/** The path of a node's action, in whichever form the service has sent it. */
export function actionPath({ actions }: WidgetDescriptor, name: string): string | undefined {
  const action = actions?.[name];
  return (typeof action === "string" ? action : action?.endpoint) || undefined;
}

/** A node's options as a list; empty when they are a record or missing. */
export const optionList = ({ options }: WidgetDescriptor) => (Array.isArray(options) ? options : []);
