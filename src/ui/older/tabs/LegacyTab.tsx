/*
 * Draws one tab of the older tab bar as a link, and the tab's screen through a portal into the
 * area that the bar provides. The tab adds a record of itself to the shared list in `TabsContext`;
 * the bar's context says which record is shown, and the tab compares that with its own. Normally a
 * screen is mounted while its tab is shown, inside a route of its own; with
 * `shouldPreserveContent` it stays mounted and is merely hidden.
 */
import Box from "@mui/material/Box";
import type { SvgIconProps } from "@mui/material/SvgIcon";
import { type ComponentType, type MouseEvent, type ReactNode, use, useLayoutEffect, useMemo } from "react";
import { createPortal } from "react-dom";
import { Link, type LinkProps, useLocation, useRoutes } from "react-router";
import { FontIcon } from "../../icons/FontIcon";
import { useDocumentSection } from "../../page/useDocumentTitle";
import { useRouteBase } from "../../routing/useRouteBase";
import { TabsContext } from "../../tabs/TabsContext";
import { borderRadius, colors, mediaQueries } from "../../theme/ThemeTokens";
import { useIsBelowMd } from "../../theme/useIsBelowMd";
import { Ripple } from "../Ripple";
import { LegacyTabBarContext } from "./LegacyTabs";
import { isAtOrBelow, pathBelow } from "./tabPaths";

/**
 * `sx` resolves a palette path such as "primary.main", so these values belong in `sx` styles, not
 * in plain CSS.
 */
const tabColors = {
  primary: "primary.main",
  secondary: colors.brand.tertiary,
  success: colors.accent.success,
  danger: colors.accent.danger,
  warning: colors.accent.warning,
  info: colors.accent.info,
  shared: colors.accent.purple,
  light: colors.gray.light,
  dark: colors.gray.darker,
};
type TabColor = keyof typeof tabColors;

type Props = Omit<LinkProps, "to" | "children" | "color"> & {
  /** The whole path, from the root. */
  path: string;
  component?: ComponentType;
  render?: () => ReactNode;
  label?: ReactNode;
  /** A glyph name or an icon component. */
  icon?: string | ComponentType<SvgIconProps>;
  activeColor?: TabColor;
  inactiveColor?: TabColor;
};

export function LegacyTab({
  path,
  component: Screen,
  render,
  label,
  icon,
  activeColor = "primary",
  inactiveColor,
  onClick,
  ...linkProps
}: Props) {
  const { tabs, setTabs, setActiveTab } = use(TabsContext);
  const { highlightStyle, shouldPreserveContent, shownTab, screenArea } = use(LegacyTabBarContext);
  const { pathname } = useLocation();
  // The record is known by its identity, both on removal and in the comparison with `shownTab`. A
  // new object in each render would run the effect below each time, and its `setTabs` would cause
  // the next render.
  const record = useMemo(() => ({ path, activeColor }), [path, activeColor]);

  // A layout effect, so that the list is filled before the first paint. Tabs that mount together
  // are listed in the order of their elements.
  useLayoutEffect(() => {
    setTabs((all) => [...all, record]);
    return () => setTabs((all) => all.filter((tab) => tab !== record));
  }, [record, setTabs]);

  // With Ctrl, Cmd or Shift the browser opens the link elsewhere, so the active tab here stays,
  // though the caller's `onClick` still hears of the press. If two tabs share a path, the last one
  // counts.
  function activate(event: MouseEvent<HTMLAnchorElement>) {
    const opensElsewhere = event.ctrlKey || event.metaKey || event.shiftKey;
    if (!opensElsewhere) setActiveTab(tabs.findLastIndex((tab) => tab.path === path));
    onClick?.(event);
  }

  const isShown = shownTab === record;
  // With preserved screens the path is no sure guide: at "/notes/3" the bar may go on showing
  // Status, and a match by path would mark Notes.
  const isActive = shouldPreserveContent ? isShown : isAtOrBelow(pathname, path);
  useDocumentSection(isActive && typeof label === "string" ? label : undefined);

  function drawScreen() {
    const screen = Screen ? <Screen /> : render?.();
    if (shouldPreserveContent) return <div hidden={!isShown}>{screen}</div>;
    return <TabRoute path={path}>{screen}</TabRoute>;
  }

  return (
    <>
      <Box
        component={Link}
        aria-label={typeof label === "string" ? label : undefined}
        aria-current={isActive ? "page" : undefined}
        {...linkProps}
        to={path}
        onClick={activate}
        sx={[
          tabStyle,
          { color: inactiveColor ? tabColors[inactiveColor] : "text.secondary" },
          isActive && (highlightStyle === "background" ? blockStyle : underlineStyle)(tabColors[activeColor]),
        ]}
      >
        {icon && <TabIcon icon={icon} />}
        <Box component="span" sx={icon ? { [mediaQueries.forTabletPortraitDown]: { display: "none" } } : undefined}>
          {label}
        </Box>
        <Ripple contained color={activeColor} />
      </Box>
      {/* Drawn from here, not by the bar, so that the screen always has the caller's latest props. */}
      {screenArea && (Screen || render) && (isShown || shouldPreserveContent) && createPortal(drawScreen(), screenArea)}
    </>
  );
}

/** Lets the screen's own routes start from the tab's path. */
function TabRoute({ path, children }: { path: string; children: ReactNode }) {
  // The screen's routes match what is left below the tab: with a base of "/device/rack 1" and the
  // tab at "/device/rack 1/ports", the path "/device/rack 1/ports/7" leaves "7" for them. A tab
  // outside the base gets "*", which matches whatever the rest is, so its screen still appears.
  const base = useRouteBase();
  return useRoutes([{ path: isAtOrBelow(path, base) ? `${pathBelow(path, base)}/*` : "*", element: children }]);
}

function TabIcon({ icon: Icon }: { icon: NonNullable<Props["icon"]> }) {
  const [isBelowMd] = useIsBelowMd();
  if (typeof Icon === "string") return <FontIcon variant={Icon} size={isBelowMd ? "large" : "normal"} />;
  return <Icon fontSize={isBelowMd ? "large" : "medium"} />;
}

/**
 * `position` ties the `::after` of the active styles to this tab. `isolation` keeps the `zIndex`
 * of -1 in `blockStyle` behind the label, yet in front of what lies under the tab.
 */
const tabStyle = {
  position: "relative",
  isolation: "isolate",
  display: "flex",
  alignItems: "center",
  justifyContent: "center",
  gap: 1.5,
  minHeight: 48,
  px: { xs: 2, md: 1.5, lg: 4 },
  fontSize: "0.875rem",
  fontWeight: 500,
  whiteSpace: "nowrap",
  textDecoration: "none",
  outlineOffset: -2,
};

// Borders, since a system that sets all colors itself draws no backgrounds.
const underlineStyle = (color: string) => ({
  color,
  "&::after": { content: '""', position: "absolute", inset: "auto 0 0", borderBottom: "5px solid", borderColor: color },
});

const blockStyle = (color: string) => ({
  color: "primary.contrastText",
  "&::after": {
    content: '""',
    position: "absolute",
    inset: "10% 4px",
    zIndex: -1,
    borderRadius,
    border: "1px solid",
    borderColor: color,
    bgcolor: color,
  },
});
