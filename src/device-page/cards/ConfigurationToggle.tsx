/*
 * Draws one device widget as a card and picks which of three shapes it takes. The connection state
 * becomes a boolean once and the switch is built at most once, then the props go on to a link row,
 * a control card, or a surface with a header and a body. The link test comes first, so `link` or
 * `linkTo` wins over a `variant` of "control".
 */
import Switch from "@mui/material/Switch";
import { isOnline } from "~/services/devices/ConnectionState";
import { ControlWidget } from "./ControlWidget";
import { DeviceWidgetHeader } from "./DeviceWidgetHeader";
import { LinkWidget, type LinkWidgetProps } from "./LinkWidget";
import { useNewerLook } from "./useNewerLook";
import { WidgetProgress, type WidgetSize, WidgetSurface } from "./WidgetSurface";

export type ConfigurationToggleProps = Omit<LinkWidgetProps, "connected" | "description"> & {
  description?: string;
  connectionState?: string;
  /** Without an `action`, a switch stands in its place. */
  onToggle?: (checked: boolean) => void;
  checked?: boolean;
  /** Draws a `LinkWidget`, as `linkTo` does. */
  link?: boolean;
  variant?: "normal" | "link" | "control";
  onTitleBarClick?: () => void;
  /** For screen readers, where `onTitleBarClick` folds the card. */
  isExpanded?: boolean;
  size?: WidgetSize;
};

/** The card of a device widget. */
export function ConfigurationToggle(props: ConfigurationToggleProps) {
  const { title, onToggle, checked = false, disabled, variant } = props;
  const isNewer = useNewerLook(props.v2);
  const connected = isOnline(props.connectionState);

  const toggle = onToggle && (
    <Switch
      checked={checked}
      disabled={disabled}
      onChange={(_, isChecked) => onToggle(isChecked)}
      slotProps={{ input: { "aria-label": typeof title === "string" ? title : undefined } }}
    />
  );
  // A given `action` wins over the switch; `null`, `false` or an empty text falls through to it.
  const action = props.action || toggle;

  // `connected` and `action` stand after the spread, so that the computed values replace those in
  // the props.
  if (props.link || props.linkTo || variant === "link") return <LinkWidget {...props} connected={connected} action={action} />;
  if (variant === "control") return <ControlWidget {...props} connected={connected} />;
  return (
    <WidgetSurface v2={isNewer} size={props.size} sx={props.sx}>
      <DeviceWidgetHeader {...props} action={action} isConnected={connected} />
      {props.loading ? <WidgetProgress /> : props.children}
    </WidgetSurface>
  );
}
