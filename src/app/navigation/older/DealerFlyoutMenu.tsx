/*
 * Lists a dealer's destinations for the open flyout, in a group for customers and one for the
 * company. FlyoutNavigation renders it and styles its headings and the count bubble, so the h3
 * elements and the class name countBubble must match the selectors there.
 */
import { RoutePath } from "~/services/session/RoutePath";
import { navIcons } from "../navIcons";
import { DrawerItem } from "./DrawerItem";
import { useDealerNavigation } from "./useDealerNavigation";

export function DealerFlyoutMenu({ setIsMenuOpen }: { setIsMenuOpen: (isOpen: boolean) => void }) {
  // Each entry receives this, but DrawerItem calls it only in the native app or below the medium
  // breakpoint, so on a wide window the flyout stays open.
  const close = () => setIsMenuOpen(false);
  // The count is compared with 0 before the bubble is rendered, because React would print a bare
  // 0.
  const { canViewMapNav, canViewAccountsNav, showsReports, unreadCount } = useDealerNavigation();
  return (
    <>
      <h3>Customers</h3>
      <DrawerItem linkTo={RoutePath.customers} icon="user" close={close} id="drawerMenu__customersLink">
        List
      </DrawerItem>
      {canViewMapNav && (
        <DrawerItem linkTo={RoutePath.map} icon="globe" close={close} id="drawerMenu__mapLink">
          Map
        </DrawerItem>
      )}
      <DrawerItem linkTo={RoutePath.notifications} icon="menu-notifications" close={close} id="drawerMenu__notificationsLink">
        Notifications
        {unreadCount > 0 && <span className="countBubble">{unreadCount}</span>}
      </DrawerItem>
      {showsReports && (
        <DrawerItem linkTo={RoutePath.reports} IconComponent={navIcons["insert-chart"]} hideOnMobile close={close} id="drawerMenu__reports">
          Reports
        </DrawerItem>
      )}

      <h3>Company</h3>
      <DrawerItem linkTo={RoutePath.inventory} icon="inventory" close={close} id="drawerMenu__inventoryLink">
        Inventory
      </DrawerItem>
      <DrawerItem linkTo={RoutePath.templates} icon="template" close={close} id="drawerMenu__templatesLink">
        Templates
      </DrawerItem>
      {canViewAccountsNav && (
        <DrawerItem linkTo={RoutePath.account} icon="company" hideOnMobile close={close} id="drawerMenu__accountLink">
          Account
        </DrawerItem>
      )}
      <DrawerItem linkTo={RoutePath.userSettings.base} icon="cog" close={close} id="drawerMenu__userSettingsLink">
        User
      </DrawerItem>
    </>
  );
}
