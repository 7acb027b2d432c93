import { createContext, type ReactElement, type ReactNode } from "react";
import type { Location, To } from "react-router";
import type { WidgetDescriptor } from "~/services/devices/WidgetDescriptor";
import type { DeviceContextRecord } from "./DeviceContext";
import type { DeviceMatch } from "./useDeviceMatch";

export type WidgetHistory = {
  push: (to: To, state?: unknown) => void;
  replace: (to: To, state?: unknown) => void;
  goBack: () => void;
};

/** In protocol mode the nodes name `3PP_*` components, never widgets. */
export type WidgetParser = (nodes: WidgetDescriptor[], isProtocolMode?: boolean) => ReactElement[];

/** What the default export of every `WIDGET_*.tsx` and `3PP_*.tsx` receives. */
export type WidgetProps = {
  deviceDetails: DeviceContextRecord;
  deviceId: string;
  /** The widget's own node. */
  widgetData: WidgetDescriptor;
  match: DeviceMatch;
  history: WidgetHistory;
  location: Location;
  parser: WidgetParser;
  /** Nothing follows it in its list, or a tab does. */
  isLastWidget: boolean;
  /** The node's own `widgets`, already parsed. */
  children?: ReactNode;
};

/** The display group chosen in the enclosing filter widget; "*" stands for all widgets. */
export const WidgetFilterContext = createContext<string[]>(["*"]);
