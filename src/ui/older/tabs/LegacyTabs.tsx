/*
 * Keeps a row of tabs in step with the current path and tells them which screen to draw and where.
 * Tabs enter the list through `setTabs` from the context, so the first render has none, and the
 * choice of tab is made again when the list or the path changes. The result goes down through a
 * second context, together with an element below the bar that takes the screens. A separate memory
 * of two paths serves the way back.
 */
import Box from "@mui/material/Box";
import type { SxProps } from "@mui/material/styles";
import { createContext, type ReactNode, useEffect, useRef, useState } from "react";
import { Navigate, useLocation, useNavigate } from "react-router";
import { useLeaveScreen } from "../../routing/useLeaveScreen";
import { type TabRecord, TabsContext } from "../../tabs/TabsContext";
import { elevation1, hideScrollbar, mediaQueries } from "../../theme/ThemeTokens";
import { isAtOrBelow, isSamePath } from "./tabPaths";

type Props = {
  children?: ReactNode;
  highlightStyle?: "underline" | "background";
  inline?: boolean;
  noSpread?: boolean;
  shadowless?: boolean;
  /** Every tab's screen stays mounted; only the active one is shown. */
  shouldPreserveContent?: boolean;
  /** A `justify-content` value for the tabs. */
  reportsHeaderMobileStyle?: string;
};

type Bar = {
  highlightStyle: Props["highlightStyle"];
  shouldPreserveContent?: boolean;
  shownTab?: TabRecord;
  /** Where the tabs draw their screens, once there is something to show. */
  screenArea?: HTMLElement | null;
};

/**
 * A reader outside any bar gets this default: underlined style, no shown tab and no area to draw
 * in.
 */
export const LegacyTabBarContext = createContext<Bar>({ highlightStyle: "underline" });

/** The older routed tab bar. Its `LegacyTab`s may lie at any depth: they register themselves. */
export function LegacyTabs({ children, highlightStyle = "underline", shouldPreserveContent, ...look }: Props) {
  const { pathname } = useLocation();
  const [tabs, setTabs] = useState<TabRecord[]>([]);
  const [activeIndex, setActiveTab] = useState<number>();
  const [isLoading, setIsLoading] = useState(true);
  const [screenArea, setScreenArea] = useState<HTMLElement | null>(null);
  const goToPreviousTab = useWayBack(tabs);

  // Setting state while rendering makes React render again at once, before the children, so no old
  // tab is shown under a new path. The comparison ends the loop. It goes by identity, so a change
  // to the tabs is noticed only when `setTabs` yields a new array.
  const [followed, setFollowed] = useState({ pathname, tabs });
  if (followed.pathname !== pathname || followed.tabs !== tabs) {
    setFollowed({ pathname, tabs });
    if (tabs.length > 0) setIsLoading(false);
    // When tabs share a path, the last one wins. Without an exact match the index stays: going
    // from `/a` to `/a/details` leaves `/a` active.
    const exact = tabs.findLastIndex((tab) => isSamePath(pathname, tab.path));
    if (exact >= 0) setActiveTab(exact);
  }

  const routedTab = tabs.find((tab) => isAtOrBelow(pathname, tab.path));
  // Index -1 holds nothing, so before the first choice this falls to the tab that covers the path,
  // then to the first tab. It is undefined while the list is empty.
  const activeTab: TabRecord | undefined = tabs[activeIndex ?? -1] ?? routedTab ?? tabs[0];
  const bar: Bar = {
    highlightStyle,
    shouldPreserveContent,
    shownTab: shouldPreserveContent ? activeTab : routedTab,
    screenArea: shouldPreserveContent && isLoading ? null : screenArea,
  };

  return (
    <TabsContext value={{ tabs, goToPreviousTab, setTabs, setActiveTab, setIsLoading }}>
      <LegacyTabBarContext value={bar}>
        <Box component="nav" sx={barStyle({ highlightStyle, ...look })}>
          {children}
        </Box>
      </LegacyTabBarContext>
      <div ref={setScreenArea} style={{ display: "contents" }} />
      {pathname === "/" && !routedTab && activeTab?.path && <Navigate replace to={activeTab.path} />}
    </TabsContext>
  );
}

/** The way to the path that was visited before this one while the bar was shown, else one page back. */
function useWayBack(tabs: TabRecord[]) {
  const { pathname } = useLocation();
  const navigate = useNavigate();
  const { goBackOr } = useLeaveScreen();
  const visited = useRef<string[]>([]);

  useEffect(() => {
    // Two paths are enough: after `/a`, `/b` and `/c` the list holds `/b` and `/c`. The check
    // stops a repeated run for the same path from pushing out the previous one.
    if (visited.current.at(-1) !== pathname) visited.current = [...visited.current.slice(-1), pathname];
  }, [pathname]);

  return () => {
    // Undefined until a second path has been visited. Going back makes the path just left the
    // previous one, so calling this again returns there.
    const previous = visited.current.at(-2);
    const otherTab = tabs.find(({ path }) => !isAtOrBelow(pathname, path))?.path;
    if (previous) navigate(previous, { replace: true });
    else goBackOr(otherTab ?? pathname);
  };
}

const barStyle = ({ highlightStyle, inline, noSpread, shadowless, reportsHeaderMobileStyle }: Props): SxProps => ({
  display: inline ? "inline-flex" : "flex",
  flexShrink: 0,
  maxWidth: "100%",
  justifyContent: reportsHeaderMobileStyle,
  mb: highlightStyle === "underline" ? "1rem" : 0,
  overflowX: "auto",
  ...(!shadowless && elevation1),
  [mediaQueries.forTabletPortraitDown]: { ...hideScrollbar, ...(!noSpread && { "& a": { flexGrow: 1 } }) },
});
