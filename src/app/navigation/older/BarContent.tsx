/*
 * Supplies the entries of the older icon bar, with one set for dealers and another for operations
 * staff. LegacyDashboardFrame places the same content in a column at the side or in a row at the
 * bottom, and the entries adapt themselves to that. What appears depends on the user's rights and
 * on flags, read through hooks at each render. Entries marked hideOnMobile are still rendered on a
 * phone but hidden by a media query, which keeps the bottom row short.
 */
import { styled } from "@mui/material/styles";
import { canManageUsers } from "~/ops/canManageUsers";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { RoutePath } from "~/services/session/RoutePath";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { colors, spacingSteps } from "~/ui/theme/ThemeTokens";
import { navIcons } from "../navIcons";
import { NavBarItem } from "./NavBarItem";
import { useDealerNavigation } from "./useDealerNavigation";

/**
 * A divider directly after another hides itself, so an empty group between two of them leaves no
 * double line. Below the medium breakpoint the bar is a row, where a horizontal rule has no place,
 * and all of them go.
 */
export const BarDivider = styled("hr")(({ theme }) => ({
  flexShrink: 0,
  height: 2,
  margin: spacingSteps.normal,
  border: 0,
  background: colors.gray.mid,
  "& + hr": { display: "none" },
  [theme.breakpoints.down("md")]: { display: "none" },
}));

/**
 * Choosing between two components, not between two branches of one, lets each call its own hooks:
 * the dealer's navigation data is not requested here for operations staff. Without isOps the
 * dealer's entries show.
 */
export function BarContent({ isOps }: { isOps?: boolean }) {
  return isOps ? <OpsUserContent /> : <NormalUserContent />;
}

/**
 * On a phone Customers, Notifications and, where allowed, Map remain; the other entries carry
 * hideOnMobile.
 */
function NormalUserContent() {
  // DealerFlyoutMenu uses the same hook, so both menus decide alike about Map, Account and
  // Reports. The unread count is shown in full because the badge's maximum is infinite: 1200 stays
  // 1200, where the Badge's own default would give 99+. At 0 no badge is passed at all, and the
  // plain glyph is drawn.
  const { canViewMapNav, canViewAccountsNav, showsReports, unreadCount } = useDealerNavigation();
  return (
    <>
      <NavBarItem label="Customers" linkTo={RoutePath.customers} icon="user" id="appBar__customersIcon" />
      {canViewMapNav && <NavBarItem label="Map" linkTo={RoutePath.map} icon="globe" id="appBar__mapIcon" />}
      <NavBarItem
        label="Notifications"
        linkTo={RoutePath.notifications}
        icon="menu-notifications"
        badge={unreadCount > 0 ? { content: unreadCount, max: Number.POSITIVE_INFINITY, color: "danger" } : undefined}
        id="appBar__notificationsIcon"
      />
      {showsReports && (
        <NavBarItem label="Reports" linkTo={RoutePath.reports} IconComponent={navIcons["insert-chart"]} hideOnMobile id="appBar__reports" />
      )}
      <BarDivider />
      <NavBarItem label="Inventory" linkTo={RoutePath.inventory} icon="inventory" hideOnMobile id="appBar__inventoryIcon" />
      <NavBarItem label="Templates" linkTo={RoutePath.templates} icon="template" hideOnMobile id="appBar__templateIcon" />
      {canViewAccountsNav && <NavBarItem label="Account" linkTo={RoutePath.account} icon="company" hideOnMobile id="appBar__accountIcon" />}
      <NavBarItem label="User Settings" linkTo={RoutePath.userSettings.base} icon="cog" hideOnMobile id="appBar__settingsIcon" />
      <BarDivider />
    </>
  );
}

/**
 * User and Subscribed Locations need no right, so each group around the dividers has at least one
 * entry from the second group on. On a phone only Search dealers, Transfer Location and Subscribed
 * Locations can remain, the first two subject to their rights.
 */
function OpsUserContent() {
  // Most entries hang on one field of these details. Account asks canManageUsers instead, so its
  // condition has to be changed there.
  const user = useUserDetails();
  // This flag stands before the rights for the last five entries. A user with canPrepopulateCvm
  // gets Manual Entry only while it is on, and the cache buster needs the flag alone.
  const [hasPhaseTwo] = useSplitTreatment(FeatureFlag.opsToolPhaseTwo);
  const ops = RoutePath.ops.children;
  return (
    <>
      {user.canApproveKTDriver && (
        <NavBarItem label="Approve" linkTo={ops.approveKTDriver} icon="check-icon" hideOnMobile data-testid="approve-drawer-item" />
      )}
      {user.canSubmitKTDriver && (
        <NavBarItem label="Submit" linkTo={ops.submitKTDriver} icon="add" hideOnMobile data-testid="submit-drawer-item" />
      )}
      <BarDivider />
      {user.canManageSubscriptions && (
        <NavBarItem
          label="Manage Subscriptions"
          linkTo={ops.subscriptions}
          IconComponent={navIcons.sell}
          hideOnMobile
          data-testid="manage-subscriptions-drawer-item"
        />
      )}
      {canManageUsers(user) && (
        <NavBarItem label="Account" linkTo={ops.account} icon="company" hideOnMobile data-testid="account-drawer-item" />
      )}
      <NavBarItem label="User" linkTo={ops.userSettings} icon="cog" hideOnMobile data-testid="user-drawer-item" />
      <BarDivider />
      {user.canSearchDealers && (
        <NavBarItem
          label="Search dealers"
          linkTo={ops.searchDealers}
          IconComponent={navIcons.search}
          data-testid="search-dealers-drawer-item"
        />
      )}
      {user.canGenerateActivationLink && (
        <NavBarItem
          label="Account activation"
          linkTo={ops.generateActivationLink}
          icon="user"
          hideOnMobile
          data-testid="account-activation-drawer-item"
        />
      )}
      {user.canMergeDealers && (
        <NavBarItem label="Merge dealers" linkTo={ops.mergeDealers} icon="members" hideOnMobile data-testid="merge-dealers-drawer-item" />
      )}
      {user.canChangePartnerOfRecord && (
        <NavBarItem
          label="Transfer Location"
          linkTo={ops.transferLocation}
          IconComponent={navIcons.transfer}
          data-testid="transfer-location-drawer-item"
        />
      )}
      <NavBarItem
        label="Subscribed Locations"
        linkTo={ops.subscribedLocations}
        IconComponent={navIcons.paid}
        data-testid="subscribed-locations-drawer-item"
      />
      {hasPhaseTwo && (
        <>
          <NavBarItem
            label="Device Settings Cache Buster"
            linkTo={ops.deviceSettingsCacheBuster}
            IconComponent={navIcons.storage}
            hideOnMobile
            data-testid="cache-buster-drawer-item"
          />
          {user.canUseDeviceTypeFirmwareTool && (
            <NavBarItem
              label="Queue Pro App Update"
              linkTo={ops.queueProAppUpdate}
              IconComponent={navIcons.update}
              hideOnMobile
              data-testid="pro-app-update-drawer-item"
            />
          )}
          {user.canUpdateDeviceEnvironment && (
            <NavBarItem
              label="Change cloud server URL"
              linkTo={ops.changeCloudServerUrl}
              IconComponent={navIcons["cloud-sync"]}
              hideOnMobile
              data-testid="change-cloud-url-drawer-item"
            />
          )}
          {user.canPrepopulateCvm && (
            <NavBarItem
              label="Manual Entry"
              linkTo={ops.manualEntry}
              IconComponent={navIcons["add-circle-outline"]}
              hideOnMobile
              data-testid="manual-entry-drawer-item"
            />
          )}
          {user.canRevokePkiCertificate && (
            <NavBarItem
              label="Revoke Certificate"
              linkTo={ops.revokeCertificate}
              IconComponent={navIcons.task}
              hideOnMobile
              data-testid="revoke-certificate-drawer-item"
            />
          )}
        </>
      )}
    </>
  );
}
