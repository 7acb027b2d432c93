import type { SxProps, Theme } from "@mui/material/styles";
import Tabs from "@mui/material/Tabs";
import { Children, cloneElement, isValidElement, type ReactNode } from "react";
import { Navigate, useLocation } from "react-router";
import { sxList } from "~/ui/theme/sxList";
import { getMatchingTabPaths } from "./getMatchingTabPaths";
import type { RouteTabProps } from "./RouteTab";

export interface RoutedTabsProps {
  children?: ReactNode;
  /** The `to` of the tab that opens when the address matches none; the first tab when empty. */
  defaultTab?: string;
  /** Choosing a tab replaces the history entry. */
  replace?: boolean;
  v2?: boolean;
  sx?: SxProps<Theme>;
}

type Props = RoutedTabsProps & { base: string; replaceOnRedirect: boolean; content: ReactNode };

export const tabElements = (children: ReactNode) => Children.toArray(children).filter(isValidElement<RouteTabProps>);

function barStyle({ palette }: Theme) {
  const fade = (side: string) => `linear-gradient(to ${side}, ${palette.background.paper}, ${palette.background.default})`;
  return {
    position: "relative",
    flexShrink: 0,
    mb: 2,
    borderBottomWidth: 1,
    // The chosen tab is scrolled into view, and no arrow must stand on it.
    "& .MuiTabs-scroller": { scrollPaddingInline: "40px" },
    "& .MuiTabs-scrollButtons": {
      position: "absolute",
      zIndex: 1,
      top: 0,
      bottom: 0,
      width: 40,
      color: "primary.main",
      "& svg": { fontSize: "2rem" },
      "&:first-of-type": { left: 0, background: fade("right") },
      "&:last-of-type": { right: 0, background: fade("left") },
    },
  };
}

/** What `RouteTabs` and `DeviceRouteTabs` share: the address selects the tab, and an address without a tab is redirected. */
export function RoutedTabBar({ base, children, defaultTab, replace = false, replaceOnRedirect, v2 = false, sx, content }: Props) {
  const { pathname } = useLocation();
  const fullPath = (to: string) => `${base.replace(/\/$/, "")}/${to.replace(/^\//, "")}`;
  const tabs = tabElements(children).map((tab) => {
    const to = fullPath(tab.props.to);
    return cloneElement(tab, { to, value: to, replace });
  });

  const [selected] = getMatchingTabPaths(pathname, tabs);
  const fallback = defaultTab ? fullPath(defaultTab) : tabs[0]?.props.to;
  if (!selected && fallback && fallback !== pathname) return <Navigate to={fallback} replace={replaceOnRedirect} />;

  return (
    <>
      <Tabs
        value={selected ?? false}
        variant="scrollable"
        scrollButtons="auto"
        allowScrollButtonsMobile
        sx={sxList(barStyle, v2 && { minHeight: 42, "& .MuiTabs-indicator": { height: 2 } }, sx)}
      >
        {tabs}
      </Tabs>
      {content}
    </>
  );
}
