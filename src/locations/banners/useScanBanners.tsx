/*
 * Turns a location's scan and takeover flags into banners in the workspace's notification list. A
 * single effect adds a banner for each flag that is set, asks for a reload of the location's data
 * once a scan has ended or a takeover runs, and dismisses its own banners on cleanup.
 */
import { use, useEffect, useEffectEvent } from "react";
import { useAutomationProjectStatus } from "~/automation/project/useAutomationProjectStatus";
import { DeviceAlert, type DeviceAlertProps } from "~/ui/banners/DeviceAlert";
import { useDeviceNotifications } from "~/ui/banners/useDeviceNotifications";
import { LocationContext } from "../LocationContext";
import { useLocationIds } from "../useLocationIds";

/** Keeps the workspace's banner list in step with network scans and system takeovers. */
export function useScanBanners() {
  const { locationId } = useLocationIds();
  const { isScanning, isScanningComplete, isScanningFailed, locationHeaderData, reloadLocationData } = use(LocationContext);
  const isTakeoverRunning = Boolean(locationHeaderData?.isTakeoverRunning);
  const { isOSUpdateInProgress } = useAutomationProjectStatus({ locationId });
  const { addNotification, dismissNotification } = useDeviceNotifications();
  // A running takeover hides the scan banner, which also keeps the two apart below: both use the
  // prefix SCAN_IN_PROGRESS_ and would get the same id in one run of the effect.
  const showsScan = isScanning && !isOSUpdateInProgress && !isTakeoverRunning;
  // As an effect event it calls the latest reloadLocationData without being a dependency. As a
  // dependency, a new function would dismiss the banners, add them again and reload once more.
  const reloadLocation = useEffectEvent(() => reloadLocationData?.());

  useEffect(() => {
    // The list shows an id only once in its life.
    const suffix = Math.random();
    const shownIds: string[] = [];
    function show(prefix: string, banner: DeviceAlertProps) {
      const id = `${prefix}${locationId}_${suffix}`;
      shownIds.push(id);
      addNotification({ id, content: <DeviceAlert {...banner} /> });
    }

    if (showsScan) {
      const content = "The Velmora Pro device is scanning the network. Functionality may be limited.";
      show("SCAN_IN_PROGRESS_", { variant: "progress", titleContent: "Network Scan in Progress", content });
    }
    if (isScanningComplete) {
      show("SCAN_COMPLETED_", {
        variant: "success",
        titleContent: "Network Scan Completed",
        content: "Customer location has been updated",
      });
    }
    if (isScanningFailed) {
      const content = "The Velmora Pro device tried scanning the network but it failed.";
      show("SCAN_INCOMPLETED_", { variant: "danger", titleContent: "Network Scan Failed", content });
    }
    if (isTakeoverRunning) show("SCAN_IN_PROGRESS_", { variant: "progress", titleContent: "System Takeover in Progress" });
    if (isScanningComplete || isScanningFailed || isTakeoverRunning) reloadLocation();

    // Runs before the next run of the effect as well as on unmount, so a change of location or
    // flag replaces the earlier banners.
    return () => {
      for (const id of shownIds) dismissNotification(id);
    };
  }, [locationId, showsScan, isScanningComplete, isScanningFailed, isTakeoverRunning, addNotification, dismissNotification]);
}
