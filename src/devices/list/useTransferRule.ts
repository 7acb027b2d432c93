/*
 * Decides whether a list offers transfers at all, and what keeps given devices from going. If
 * either flag is off the entry is not offered; a hindrance is a text to show with it.
 */
import { use } from "react";
import { canBeTransferred } from "~/device-page/header/transfer/transferRules";
import { LocationContext } from "~/locations/LocationContext";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { listNames } from "~/services/format/listNames";
import { nameOf } from "./bulk-actions/BulkDeviceAction";

export function useTransferRule() {
  const [hasBulkTransfer] = useSplitTreatment(FeatureFlag.uiBulkDeviceTransfer);
  const [hasPermissionCheck] = useSplitTreatment(FeatureFlag.deviceTransferPermissionCheck);
  const isSharedIn = use(LocationContext).locationData?.isSharedIn;
  return {
    isTransferOffered: hasBulkTransfer && hasPermissionCheck,
    /** Why not all of them can go; nothing if they can. */
    transferHindrance(devices: DeviceListItem[], hubDeviceId?: string) {
      // Comes before the devices are looked at, so it holds for any of them.
      if (isSharedIn) return "The devices of a shared location can't be transferred.";
      // Only the devices that must stay are named: if one of three cannot go, the text names that
      // one.
      const staying = devices.filter((device) => !canBeTransferred(device, hubDeviceId));
      return staying.length ? `${listNames(staying.map(nameOf))} can't leave this location.` : undefined;
    },
  };
}
