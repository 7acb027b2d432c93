/*
 * Merges what is known of the site and of its managed controller into one flat status. The routes
 * build the tabs from it, and the page picks its notices by it.
 */
import { useLocationIds } from "~/locations/useLocationIds";
import { useManagedWifiController } from "../controller/useManagedWifiController";
import { useSiteWifiManagement } from "../site/useSiteWifiManagement";

/**
 * Derived from the returned object, so a field added there reaches the page and the tab builder
 * without a second declaration.
 */
export type WifiAdminTabStatus = ReturnType<typeof useWifiAdminTabStatus>;

/** What decides which tabs and notices the page of the route's location offers. */
export function useWifiAdminTabStatus() {
  const { locationId } = useLocationIds();
  const site = useSiteWifiManagement(locationId);
  const controller = useManagedWifiController(locationId);
  const { hasORBOnly } = site.familyData;
  const { orbFactory, isSetupInProgress, isRebuilding, hasError: hasORBError } = controller;
  const hasWorkingController = Boolean(controller.activeControllerId) && !hasORBError;
  // A site with only `ORB` access points depends on its controller: if that has an error, there
  // are no settings to administer. A mixed site in the same state still has them as long as Wi-Fi
  // management is enabled.
  const hasSettings = hasWorkingController || (site.isWiFiManagementEnabled && !hasORBOnly);

  return {
    locationId,
    adminTabDisabled: !hasSettings || isRebuilding || isSetupInProgress,
    siteWork: site.siteWork,
    hasORBError,
    hasORBOnly,
    hasDedicatedMaster: controller.hasDedicatedMaster,
    hasCompletedImport: site.hasCompletedImport,
    hasUnimportedDevices: site.hasUnimportedDevices,
    isImportInProgress: site.isImportInProgress,
    isWiFiManagementEnabled: site.isWiFiManagementEnabled,
    isLoading: controller.isLoading,
    isRebuilding,
    isSetupInProgress,
    orbFactory,
  };
}
