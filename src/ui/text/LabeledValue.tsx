/*
 * Draws a small title over a value, which becomes a button when `onClick` is given. A map of MAC
 * addresses turns into one line for each.
 */
import Typography from "@mui/material/Typography";
import type { MouseEventHandler, ReactNode } from "react";

type ActiveFlagByMac = Record<string, unknown>;

type Props = {
  title: ReactNode;
  value?: ReactNode | ActiveFlagByMac;
  error?: boolean;
  onClick?: MouseEventHandler<HTMLElement>;
  variant?: "" | "wrap" | "nowrap";
  /** `value` maps each MAC address to whether it is the active one. */
  hasMultipleMacs?: boolean;
};

const clickableStyle = {
  display: "block",
  width: "fit-content",
  maxWidth: "100%",
  p: 0,
  border: 0,
  background: "none",
  textAlign: "start",
  cursor: "pointer",
};

/**
 * Only a strict `true` marks an address: { a: true, b: 1 } gives "a (Active)" and "b".
 */
const macLines = (macs: object) =>
  Object.entries(macs).map(([mac, isActive]) => (
    <span key={mac} style={{ display: "block" }}>
      {isActive === true ? `${mac} (Active)` : mac}
    </span>
  ));

export function LabeledValue({ title, value, error, onClick, variant, hasMultipleMacs }: Props) {
  // Zero is a value to show; null, false and an empty string draw nothing, not even the title.
  if (!value && value !== 0) return null;
  const shown = hasMultipleMacs && typeof value === "object" ? macLines(value) : (value as ReactNode);
  // An error keeps its colour even when the value can be pressed.
  const color = error ? "ink.error" : onClick ? "primary.main" : "text.primary";
  return (
    <div style={{ minWidth: 0 }}>
      <Typography component="div" variant="caption" color="textSecondary">
        {title}
      </Typography>
      <Typography
        variant="h6"
        noWrap={variant === "nowrap"}
        {...(onClick ? { component: "button", type: "button", onClick } : { component: "div" })}
        sx={[{ color, overflowWrap: "anywhere" }, !!onClick && clickableStyle]}
      >
        {shown}
      </Typography>
    </div>
  );
}
