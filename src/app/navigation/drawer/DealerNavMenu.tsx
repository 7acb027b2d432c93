/*
 * Lays out the drawer's menu for users who are not operations users: customers, company and
 * support links, then the legal panel and the flag controls. User rights, feature flags and
 * environment values are read at the top and decide which links are rendered; a missing value
 * leaves its link out. Links go through `NavDrawerLink`, which takes care of the collapsed look
 * and of closing the drawer on a phone. The unread count is fetched in a component of its own at
 * the end, handed to the Notifications link as its badge.
 */
import Badge from "@mui/material/Badge";
import { use } from "react";
import { FlagTestControls } from "~/app/shell/flag-tools/FlagTestControls";
import { getEnvironmentValue } from "~/services/environment";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { whatsNewToggleLink } from "~/services/flags/whatsNewToggleLink";
import { RoutePath } from "~/services/session/RoutePath";
import { useUser } from "~/services/session/UserContext";
import { NavigationDrawerContext } from "../NavigationDrawerContext";
import { LegalCompliancePanel } from "./LegalCompliancePanel";
import { NavDrawerLink } from "./NavDrawerLink";
import { NavDrawerDivider, NavDrawerSection } from "./NavDrawerSection";
import { useUnreadCount } from "./useUnreadCount";

/**
 * `isMobile` comes from `NavDrawer` and matters here for Reports alone; the links read the width
 * themselves. Before there is a user, the optional chaining hides the items that depend on rights,
 * while the fixed links still render.
 */
export function DealerNavMenu({ isMobile }: { isMobile: boolean }) {
  const { user } = useUser();
  const [hasReportsScreen] = useSplitTreatment(FeatureFlag.snowReportsScreen);
  const [hasKeysteadAccounts] = useSplitTreatment(FeatureFlag.showKeysteadAccounts);
  const [hasInternationalAccounts] = useSplitTreatment(FeatureFlag.ktInternationalAccounts);
  // The partner mapping is required in both cases. With it, the reports flag counts on a wide
  // screen only, while the Keystead flag counts at any width. So a mapped user with just the
  // reports flag sees Reports on a desktop and not on a phone; with the Keystead flag as well, it
  // shows on both.
  const showsReports = user?.hasKTPartnerMapping && ((hasReportsScreen && !isMobile) || hasKeysteadAccounts);
  const whatsNewAddress = whatsNewToggleLink();
  // The manual's address is this host plus a fixed path, so without a host the whole item is
  // dropped instead of linking to a broken address.
  const shortLinkHost = getEnvironmentValue("SHORT_LINK_URL");

  return (
    <>
      <NavDrawerSection subheader="Customers">
        <NavDrawerLink to={RoutePath.customers} icon="people" data-testid="list-item">
          List
        </NavDrawerLink>
        {user?.canViewMapNav && (
          <NavDrawerLink to={RoutePath.map} icon="map" data-testid="map-item">
            Map
          </NavDrawerLink>
        )}
        {showsReports && (
          <NavDrawerLink to={RoutePath.reports} icon="insert-chart" data-testid="reports-item">
            Reports
          </NavDrawerLink>
        )}
        <NavDrawerLink to={RoutePath.notifications} icon="notifications" badge={<UnreadBadge />} data-testid="notifications-item">
          Notifications
        </NavDrawerLink>
      </NavDrawerSection>
      <NavDrawerDivider />
      <NavDrawerSection subheader="My company">
        <NavDrawerLink to={RoutePath.inventory} icon="inventory" data-testid="inventory-item">
          Inventory
        </NavDrawerLink>
        <NavDrawerLink to={RoutePath.templates} icon="template" data-testid="templates-item">
          Templates
        </NavDrawerLink>
        {(user?.canViewAccountsNav || hasInternationalAccounts) && (
          <NavDrawerLink to={RoutePath.account} icon="business" data-testid="accounts-item">
            Account
          </NavDrawerLink>
        )}
        <NavDrawerLink to={RoutePath.userSettings.base} icon="account-circle" data-testid="user-item">
          User
        </NavDrawerLink>
      </NavDrawerSection>
      <NavDrawerDivider />
      <NavDrawerSection subheader="Support">
        {whatsNewAddress && (
          <NavDrawerLink asLink to={whatsNewAddress} icon="campaign" data-testid="whats-new-item">
            What's New
          </NavDrawerLink>
        )}
        {shortLinkHost && (
          <NavDrawerLink asLink to={`${shortLinkHost}/velmora-user-manual`} icon="description" data-testid="user-manual-item">
            Velmora User Manual
          </NavDrawerLink>
        )}
        <NavDrawerLink to={RoutePath.customerSupport} icon="support-agent" data-testid="customer-support-item">
          Customer Support
        </NavDrawerLink>
        <NavDrawerLink to={RoutePath.feedback} icon="rate-review" data-testid="feedback-item">
          Feedback
        </NavDrawerLink>
      </NavDrawerSection>
      <LegalCompliancePanel />
      <FlagTestControls />
    </>
  );
}

/**
 * Open drawer: undoes the absolute corner position a MUI badge has by default, so the count takes
 * part in the link's flex row and follows the label.
 */
const afterLabel = { position: "static", transform: "none" };
/**
 * Collapsed drawer: the wrapper is pinned to the link's corner instead, and the count shrinks
 * towards its top right, which keeps that corner fixed however many digits there are.
 */
const onIcon = { position: "static", transform: "scale(0.75)", transformOrigin: "top right" };

/**
 * Kept apart from the menu so that a new count re-renders this badge and not the whole list of
 * links. Counts above the maximum are cut: 1200 reads "999+".
 */
function UnreadBadge() {
  const { open } = use(NavigationDrawerContext);
  const count = useUnreadCount();
  // Nothing at all is rendered for zero, since even an empty wrapper would be a flex item and take
  // up the link's gap.
  if (count === 0) return null;
  return (
    <Badge
      data-testid="badge"
      color="error"
      badgeContent={count}
      max={999}
      slotProps={{ badge: { "aria-hidden": false } }}
      sx={open ? { "& .MuiBadge-badge": afterLabel } : { position: "absolute", top: 2, right: 4, "& .MuiBadge-badge": onIcon }}
    />
  );
}
