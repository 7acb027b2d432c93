/*
 * Narrows the site's access points to one family, overlays what the firmware status reports,
 * applies the search and works out whether editing may start. The search text comes from the form,
 * the rest from the section state and the firmware hook.
 */
import { useMemo } from "react";
import { useWatch } from "react-hook-form";
import { isUpdateUnderWay } from "../firmware/accessPointFirmware.slice";
import { useAccessPointFirmwareStatus } from "../firmware/useAccessPointFirmwareStatus";
import { WirelessFamily } from "../site/WirelessFamily";
import type { AccessPointsFormValues } from "./AccessPointsFormValues";
import { filterAccessPoints } from "./accessPointRules";
import { RadioTemplateState } from "./radios/RadioTemplate";
import type { AccessPointsSectionState } from "./useAccessPointsSection";

/** What the chosen family and the search leave of the site's access points, and what may be done with them. */
export function useAccessPointsForm(section: AccessPointsSectionState, currentFamily: WirelessFamily) {
  const { accessPointsItems, site, controller, locationId } = section;
  // No control is passed, so this hook has to run beneath the form's provider.
  const filter = useWatch<AccessPointsFormValues, "filter">({ name: "filter", exact: true });
  // Looks at the whole site, so an update in another family counts too.
  const hasUpdatingDevice = accessPointsItems.some(({ firmwareUpdateStatus }) => isUpdateUnderWay(firmwareUpdateStatus));
  const firmware = useAccessPointFirmwareStatus({ currentFamily, locationId, hasUpdatingDevice });

  const familyItems = useMemo(() => {
    const entries = new Map(firmware.devices.map((entry) => [entry.deviceId, entry]));
    return accessPointsItems
      .filter(({ deviceFamily }) => deviceFamily === currentFamily)
      .map((item) => {
        const entry = entries.get(item.deviceId);
        // A device the firmware status does not list keeps the values it came with.
        if (!entry) return item;
        const { hasFirmwareUpdate, firmwareUpdateStatus, updateCandidate } = entry;
        return { ...item, isFirmwareUpdateAvailable: hasFirmwareUpdate, firmwareUpdateStatus, updateCandidate };
      });
  }, [accessPointsItems, currentFamily, firmware.devices]);
  const filteredAccessPoints = filterAccessPoints(familyItems, filter);

  const isBusy = section.isEditing || section.isFetching || site.isImportInProgress || controller.isRebuilding;
  // Checked before the search is applied: an access point that the search hides can still block
  // editing.
  const needsAttention = familyItems.some((item) => item.hasAllWapsError || item.isFirmwareUpdateAvailable) || site.orbFactory;
  // Only an explicit false counts as a missing template; undefined passes. One such access point
  // in any family makes this false for the site.
  const isImported = site.isWiFiManagementEnabled && !accessPointsItems.some((item) => item.currentSettings.hasTemplate === false);
  // ORB can be edited without the import that the other families need.
  const hasSettings = currentFamily === WirelessFamily.ORB || isImported;

  return {
    filteredAccessPoints,
    availableFirmwareUpdates: filteredAccessPoints.filter((item) => item.isFirmwareUpdateAvailable && item.connected),
    isFirmwareUpgradeInProgress: firmware.isUpgradeInProgress,
    applyFailed: accessPointsItems.some(({ deviceState }) => deviceState === RadioTemplateState.Failed),
    isEditingDisabled: isBusy || needsAttention || !hasSettings || filteredAccessPoints.length === 0,
  };
}
