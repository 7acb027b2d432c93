import Tab, { type TabProps } from "@mui/material/Tab";
import type { ReactNode } from "react";
import { Link, useLocation } from "react-router";
import { sxList } from "~/ui/theme/sxList";
import { useIsBelow } from "../theme/useIsBelow";
import { TabLabel } from "./TabLabel";

export type RouteTabProps = Omit<TabProps<"a">, "children" | "component"> & {
  /** Relative to the bar's base; the bar hands the tab its full path. */
  to: string;
  /** The tab stays selected on deeper paths. */
  routes?: unknown;
  v2?: boolean;
  replace?: boolean;
  /** Never drawn by the tab itself. */
  children?: ReactNode;
};

const narrowStyle = { flex: "1 1 0", minWidth: "fit-content", maxWidth: "none", "& .MuiTab-icon": { fontSize: 28 } };

const v2Style = (isActive: boolean) => ({
  flexDirection: "row",
  gap: 1,
  minHeight: 42,
  fontSize: "0.875rem",
  fontWeight: 500,
  letterSpacing: "0.04em",
  borderBottom: "2px solid",
  borderColor: isActive ? "primary.main" : "transparent",
  // A system that sets all colors itself would draw the transparent one too.
  "@media (forced-colors: active)": { borderColor: isActive ? "Highlight" : "Canvas" },
  "&, & > *": { transition: "color 0.3s" },
  "&, &.Mui-selected": { color: isActive ? "primary.main" : "text.secondary" },
  "& > .MuiTab-icon": { m: 0 },
  "&:hover > *": { color: "primary.main" },
});

export function RouteTab({ to, label, icon, v2 = false, sx, routes: _routes, children: _children, ...tabProps }: RouteTabProps) {
  const isActive = useLocation().pathname === to;
  const isNarrow = useIsBelow("md");
  const isIconOnly = isNarrow && Boolean(icon);

  return (
    <Tab
      aria-label={isIconOnly && typeof label === "string" ? label : undefined}
      {...tabProps}
      component={Link}
      to={to}
      value={to}
      id={tabProps.id ?? `Tab-${to}`}
      icon={((isNarrow || v2) && icon) || undefined}
      label={isIconOnly ? undefined : <TabLabel label={label} isActiveTab={isActive} />}
      sx={sxList({ "&.Mui-disabled": { opacity: 0.5 } }, v2 && v2Style(isActive), isNarrow && narrowStyle, sx)}
    />
  );
}
