/*
 * Shows a bar of shortcuts at the bottom of narrow screens, in place of a drawer that is out of
 * sight there until opened. The user's kind picks the operations or the dealer items, and a Menu
 * button that both share opens the drawer through `NavigationDrawerContext`. All the items are
 * drawn by `MobileNavItem`, which turns into a link or a button depending on whether it has a
 * target.
 */
import Badge from "@mui/material/Badge";
import ButtonBase from "@mui/material/ButtonBase";
import { styled } from "@mui/material/styles";
import { use } from "react";
import { Link, useLocation } from "react-router";
import { RoutePath } from "~/services/session/RoutePath";
import { useUser } from "~/services/session/UserContext";
import { useIsBelowMd } from "~/ui/theme/useIsBelowMd";
import { NavigationDrawerContext } from "../NavigationDrawerContext";
import { type NavIconKey, navIcons } from "../navIcons";
import { useUnreadCount } from "./useUnreadCount";

/**
 * A zero basis with equal growth gives the items equal widths whatever their labels: four items on
 * a 360px screen get 90px each, three get 120px. `minWidth: 0` lets a long label's item shrink
 * that far. Buttons are matched at any depth because links sit inside two wrappers while Menu is a
 * direct child.
 */
const Bar = styled("nav")(({ theme: { palette } }) => ({
  display: "flex",
  flexShrink: 0,
  backgroundColor: palette.surface.bar,
  borderTop: `1px solid ${palette.divider}`,
  "& > *": { flex: "1 1 0", minWidth: 0 },
  "& .MuiButtonBase-root": {
    flexDirection: "column",
    gap: 3,
    width: "100%",
    height: 56,
    color: palette.text.secondary,
    fontSize: "0.75rem",
    fontWeight: 400,
    whiteSpace: "nowrap",
    "&[aria-current]": { color: palette.ink.primary, fontWeight: 500 },
  },
}));

export function MobileBottomNavigation() {
  const [isMobile] = useIsBelowMd();
  const { setOpen } = use(NavigationDrawerContext);
  const isOps = useUser().user?.isOps;
  // Comes after the hooks, whose order must not change when the window crosses the breakpoint.
  if (!isMobile) return null;

  return (
    <Bar data-testid="mobile-navigation" aria-label="Shortcuts">
      {isOps ? <OpsMobileNavItems /> : <DealerMobileNavItems />}
      <MobileNavItem icon="more-vert" onClick={() => setOpen(true)} data-testid="menu-button">
        Menu
      </MobileNavItem>
    </Bar>
  );
}

function DealerMobileNavItems() {
  const { user } = useUser();
  // Read here and not in the bar, so that operations users, who have no Notifications item, don't
  // start the polling from it. The number itself isn't shown: any count but zero becomes a dot.
  const unreadCount = useUnreadCount();
  return (
    <>
      <MobileNavItem to={RoutePath.customers} icon="people" data-testid="list-item">
        List
      </MobileNavItem>
      {user?.canViewMapNav && (
        <MobileNavItem to={RoutePath.map} icon="map" data-testid="map-item">
          Map
        </MobileNavItem>
      )}
      <MobileNavItem to={RoutePath.notifications} icon="notifications" badge={unreadCount !== 0} data-testid="notifications-item">
        Notifications
      </MobileNavItem>
    </>
  );
}

/**
 * Subscribed Locations needs no right, so this group has at least one item even when dealer search
 * is not allowed.
 */
function OpsMobileNavItems() {
  const { user } = useUser();
  const { searchDealers, subscribedLocations } = RoutePath.ops.children;
  return (
    <>
      {user?.canSearchDealers && (
        <MobileNavItem to={searchDealers} icon="search" data-testid="search-dealers-item">
          Search Dealers
        </MobileNavItem>
      )}
      <MobileNavItem to={subscribedLocations} icon="paid" data-testid="subscribed-locations-item">
        Subscribed Locations
      </MobileNavItem>
    </>
  );
}

/**
 * `to` decides the kind of item. `onClick` is used only without it: a link ignores the handler.
 */
type ItemProps = { icon: NavIconKey; children: string; to?: string; onClick?: () => void; badge?: boolean; "data-testid": string };

function MobileNavItem({ icon, children, to, onClick, badge = false, "data-testid": testId }: ItemProps) {
  const { pathname } = useLocation();
  const Icon = navIcons[icon];
  const content = (
    <>
      {badge ? (
        <Badge data-testid="badge" role="img" aria-label="Unread" color="error" variant="dot">
          <Icon />
        </Badge>
      ) : (
        <Icon />
      )}
      {children}
    </>
  );

  // An action such as Menu stays a plain button. It has no page, so it never gets `aria-current`
  // and keeps the secondary colour.
  if (!to)
    return (
      <ButtonBase data-testid={testId} onClick={onClick}>
        {content}
      </ButtonBase>
    );
  // `aria-current` both tells screen readers the current page and triggers the bar's highlight.
  // The path need only contain `to`, so a page deeper below it keeps its item marked.
  return (
    <div data-testid={testId}>
      <div data-testid="menu-item">
        <ButtonBase component={Link} to={to} data-testid="link-rrd" aria-current={pathname.includes(to) ? "page" : undefined}>
          {content}
        </ButtonBase>
      </div>
    </div>
  );
}
