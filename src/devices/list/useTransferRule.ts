import { use } from "react";
import { canBeTransferred } from "~/device-page/header/transfer/transferRules";
import { LocationContext } from "~/locations/LocationContext";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";

export function useTransferRule() {
  const [hasBulkTransfer] = useSplitTreatment(FeatureFlag.uiBulkDeviceTransfer);
  const [hasPermissionCheck] = useSplitTreatment(FeatureFlag.deviceTransferPermissionCheck);
  const isSharedIn = use(LocationContext).locationData?.isSharedIn;
  return {
    isTransferOffered: hasBulkTransfer && hasPermissionCheck,
    canTransfer: (device: DeviceListItem, hubDeviceId?: string) => !isSharedIn && canBeTransferred(device, hubDeviceId),
  };
}
