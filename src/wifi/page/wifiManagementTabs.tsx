/*
 * Builds the tabs of the Wi-Fi page from the status of the site. The same list feeds the tab bar
 * and the router, so a tab's path and its routes can't drift apart. The configuration tab has
 * pages of its own below it, and its bare address leads on to the one that suits the site.
 */
import { Navigate } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { NetworksTab } from "../networks/list/NetworksTab";
import { wifiAddress } from "../site/wifiAddress";
import type { WifiAdminTabStatus } from "./useWifiAdminTabStatus";

/**
 * These screens are fetched when first drawn, which is why the routes wrap each tab in a suspense
 * boundary. `NetworksTab`, the default, is imported directly.
 */
const NetworkTemplateFormPage = lazyScreen(() => import("../networks/form/NetworkTemplateFormPage"), "NetworkTemplateFormPage");
const ControllerSetupPage = lazyScreen(() => import("../setup/ControllerSetupPage"), "ControllerSetupPage");
const WifiAdminTab = lazyScreen(() => import("../admin/WifiAdminTab"), "WifiAdminTab");
const WirelessClientListSection = lazyScreen(() => import("../clients/WirelessClientListSection"), "WirelessClientListSection");

/**
 * `disabled` concerns the tab in the bar only; the routes are made from every entry of the list.
 */
export type WifiManagementTab = RouteConfigEntry & { id: string; label: string; disabled: boolean };

/** `showGuestForOrb`: a site with only `ORB` access points may have guest networks too. */
type TabState = WifiAdminTabStatus & { customerId: string; showGuestForOrb: boolean };

/**
 * Replaces the history entry, as otherwise Back would return to the bare address and be led
 * forward again.
 */
function LeadTo({ page }: { page: string }) {
  return <Navigate replace to={wifiAddress(useLocationIds(), `configuration/${page}`)} />;
}

function buildWifiConfigurationRoutes({
  locationId,
  hasORBOnly,
  showGuestForOrb,
  orbFactory,
  isSetupInProgress,
  isLoading,
}: TabState): RouteConfigEntry[] {
  // While loading, neither value is settled, so the empty path below shows an indicator instead of
  // redirecting to a page that may prove wrong.
  const firstPage = orbFactory || isSetupInProgress ? "skylane-networks-wizard" : "add";
  const networkForm = <NetworkTemplateFormPage locationId={locationId} />;
  const guestNetworkForm = <NetworkTemplateFormPage locationId={locationId} isGuestNetwork />;
  // Only adding a guest network is withheld from a site with `ORB` alone; the route for editing
  // one is always there. Adding and editing share a form, told apart by `templateId` in the
  // address.
  return [
    { path: "skylane-networks-wizard", element: <ControllerSetupPage /> },
    { path: "add", element: networkForm },
    ...(hasORBOnly && !showGuestForOrb ? [] : [{ path: "add-guest", element: guestNetworkForm }]),
    { path: "edit/:templateId", element: networkForm },
    { path: "edit-guest/:templateId", element: guestNetworkForm },
    { path: "", element: isLoading ? <PageLoadingIndicator /> : <LeadTo page={firstPage} /> },
  ];
}

/** The page's tabs, which are its routes as well. The first is the default. */
export function buildWifiManagementTabs(state: TabState): WifiManagementTab[] {
  const { customerId, locationId, isLoading } = state;
  // A site with only `ORB` access points needs no import, just a controller without an error. Once
  // an import is complete, a controller error no longer locks the tab, but loading or a rebuild
  // still does.
  const canConfigure = !isLoading && !state.isRebuilding && (state.hasCompletedImport || (state.hasORBOnly && !state.hasORBError));
  return [
    { id: "wifiManagement__networksTab", label: "Networks", path: "networks", disabled: false, element: <NetworksTab /> },
    {
      id: "wifiManagement__configurationTab",
      label: "Configuration",
      path: "configuration",
      disabled: !canConfigure || Boolean(state.siteWork),
      subPaths: buildWifiConfigurationRoutes(state),
    },
    {
      id: "wifiManagement__clientListTab",
      label: "Client List",
      path: "client-list",
      disabled: false,
      element: <WirelessClientListSection customerId={customerId} locationId={locationId} />,
    },
    {
      id: "wifiManagement__adminTab",
      label: "Admin",
      path: "admin",
      disabled: isLoading || state.adminTabDisabled,
      element: <WifiAdminTab />,
    },
  ];
}
