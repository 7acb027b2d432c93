/*
 * Collects for one row what its menus show and do, built from smaller hooks. Links, reboot,
 * lighting access and the transfer rule each come from their own hook, while dialogs are opened
 * through `DeviceActionsContext`. Outside that context `list` is empty, and the handlers that need
 * it do nothing.
 */
import { use } from "react";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { useSetDeviceMonitoring } from "~/services/slices/deviceChanges.slice";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import type { BulkDeviceAction } from "../bulk-actions/BulkDeviceAction";
import { isPlaceholder } from "../bulk-actions/monitoring";
import { DeviceActionsContext } from "../DeviceActionsContext";
import { useDeviceLinks } from "../useDeviceLinks";
import { useTransferRule } from "../useTransferRule";
import { useLutronBridgeConnect } from "./useLutronBridgeConnect";
import { canRebootDevice, useRowReboot } from "./useRowReboot";

/** What can be done to one device of a list, for the table's menu and for the card's. */
export function useDeviceRowActions(row: DeviceListItem) {
  const list = use(DeviceActionsContext);
  const { deviceDetailsLink, canWebConnect, webConnect } = useDeviceLinks(row);
  const { connectLutron } = useLutronBridgeConnect(row.deviceId);
  const reboot = useRowReboot(row);
  const { isTransferOffered, transferHindrance } = useTransferRule();
  const [setMonitoring, { isLoading: isSwitchingMonitoring }] = useSetDeviceMonitoring();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();

  async function switchMonitoring() {
    if (isPlaceholder(row)) return void enqueueErrorSnackbar("Device monitoring state cannot be changed.");
    // Only opens the dialog; no request leaves from here on the way off.
    if (row.hasNotificationsEnabled) return list?.openForRow("monitor", row);
    // The mutation resolves with an `error` field instead of rejecting, so the result is tested
    // and no catch is needed.
    const { error } = await setMonitoring({ ids: [row.deviceId], enable: true });
    if (error) enqueueErrorSnackbar("Something went wrong.");
    else enqueueSuccessSnackbar("Notification status updated.");
  }

  return {
    deviceDetailsLink,
    canWebConnect,
    connect: row.brand === "Lutron" ? connectLutron : webConnect,
    canReboot: canRebootDevice(row),
    reboot,
    isTransferOffered,
    transferHindrance: transferHindrance([row], row.parentHubDeviceId),
    switchMonitoring,
    isSwitchingMonitoring,
    // Leaves the list's selection as it is, whereas `selectAndOpen` replaces it with this row and
    // lets the dialog clear it.
    openDialog: (action: BulkDeviceAction) => list?.openForRow(action, row),
    selectAndOpen: (action: BulkDeviceAction) => list?.selectAndOpen(action, [row]),
  };
}
