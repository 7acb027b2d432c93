/*
 * Turns the selected devices and a map of labels into the options and the click handler of the
 * grid's bulk control. The labels decide which actions are offered and in what order, while the
 * hindrances, worked out anew on each render from the selection, disable an option and give the
 * reason. A click passes a list of devices to `selectAndOpen`, in some cases shorter than the
 * selection. Switching monitoring on is the exception: its request is sent from here, and the
 * selection is cleared once it succeeds.
 */
import DeleteOutlined from "@mui/icons-material/DeleteOutlined";
import MeetingRoomOutlined from "@mui/icons-material/MeetingRoomOutlined";
import NotificationsOutlined from "@mui/icons-material/NotificationsOutlined";
import SettingsBackupRestore from "@mui/icons-material/SettingsBackupRestore";
import SwapHoriz from "@mui/icons-material/SwapHoriz";
import SystemUpdateAlt from "@mui/icons-material/SystemUpdateAlt";
import { use } from "react";
import { LocationContext } from "~/locations/LocationContext";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { useSetDeviceMonitoring } from "~/services/slices/deviceChanges.slice";
import type { BulkActionsProps } from "~/ui/grid/DataGridProps";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { getUpdatableDevices, isDeviceReadyForUpdate } from "../firmware/firmwareRules";
import type { DeviceSelection } from "../useDeviceSelection";
import { useTransferRule } from "../useTransferRule";
import { type BulkActionsOptions, type BulkDeviceAction, idsOf } from "./BulkDeviceAction";
import { useGetSettingsV1Query } from "./bulkLimits.slice";
import { planMonitoring } from "./monitoring";

/**
 * With 60 devices selected, the transfer opens for the first 50 in the order of the selection.
 */
const MAX_TRANSFERRED_DEVICES = 50;

const icons = {
  assignToRoom: <MeetingRoomOutlined />,
  monitor: <NotificationsOutlined />,
  restoreFromTemplate: <SettingsBackupRestore />,
  update: <SystemUpdateAlt />,
  transfer: <SwapHoriz />,
  delete: <DeleteOutlined />,
};

/** A backup fits one model with one firmware. */
function canShareBackup(devices: DeviceListItem[]) {
  // One model with firmware 1.0 and 1.1 makes two kinds, so such a selection cannot share a
  // backup.
  const kinds = new Set(devices.map(({ model, firmware }) => `${model}-${firmware}`));
  // An empty selection has no kinds and is refused here; `every` alone would let it through.
  return kinds.size === 1 && devices.every(({ isDeviceConfigSupported, connected }) => isDeviceConfigSupported && connected);
}

export function useDefaultBulkDeviceActions(): { bulkActions: BulkActionsOptions } {
  const { isTransferOffered } = useTransferRule();
  // The order of these keys becomes the order of the options. Spreading `false` adds no key, so a
  // transfer that is not offered leaves no empty entry behind.
  return {
    bulkActions: {
      monitor: "Monitor",
      assignToRoom: "Move to Room",
      ...(isTransferOffered && { transfer: "Transfer" }),
      delete: "Delete Devices",
    },
  };
}

/** The toolbar's control for the selected devices. */
export function useBulkActions(labels: BulkActionsOptions, { selected, clear, actions }: DeviceSelection): BulkActionsProps {
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [setMonitoring] = useSetDeviceMonitoring();
  // The settings serve only the limit of an update, so a list that does not offer updates sends no
  // request for them.
  const settings = useGetSettingsV1Query({}, { skip: !labels.update });
  const { transferHindrance } = useTransferRule();
  const hubDeviceId = use(LocationContext).locationHeaderData?.hubDeviceId;

  const hindrances: Partial<Record<BulkDeviceAction, string | false>> = {
    restoreFromTemplate: !canShareBackup(selected) && "Only for connected devices of one model and firmware.",
    update: !selected.some(isDeviceReadyForUpdate) && "None of these devices can be updated now.",
    transfer: transferHindrance(selected, hubDeviceId),
  };

  async function enableMonitoring(devices: DeviceListItem[]) {
    const { error } = await setMonitoring({ ids: idsOf(devices), enable: true });
    // The selection stays after a failure, so the same devices can be tried again.
    if (error) return void enqueueErrorSnackbar("Failed to update notification status.");
    enqueueSuccessSnackbar("Notification status updated successfully.");
    clear();
  }

  function monitor() {
    // The plan may hold fewer devices than the selection. With two monitored devices and one
    // unmonitored placeholder, the placeholder drops out, the other two are all monitored, and the
    // step is "ask".
    const { step, devices } = planMonitoring(selected);
    if (step === "ask") return actions.selectAndOpen("monitor", devices);
    if (step === "enable") return enableMonitoring(devices);
    enqueueErrorSnackbar("Cannot enable notifications for unspecified devices only.");
    clear();
  }

  const apply: Record<BulkDeviceAction, () => void> = {
    assignToRoom: () => actions.selectAndOpen("assignToRoom", selected),
    monitor,
    delete: () => actions.selectAndOpen("delete", selected),
    restoreFromTemplate: () => actions.selectAndOpen("restoreFromTemplate", selected),
    update: () => actions.selectAndOpen("update", getUpdatableDevices(selected, settings.data?.firmwareUpdatesMax)),
    transfer: () => actions.selectAndOpen("transfer", selected.slice(0, MAX_TRANSFERRED_DEVICES)),
  };

  const offered = Object.entries(labels) as [BulkDeviceAction, string][];
  return {
    options: offered.map(([id, label]) => {
      // A hindrance is `false` when its check passes, and actions without a check have none; both
      // become `undefined` here.
      const disabledReason = hindrances[id] || undefined;
      // While the settings load, the update is disabled without a reason, because its limit is not
      // known yet.
      return { id, label, icon: icons[id], disabled: Boolean(disabledReason) || (id === "update" && settings.isLoading), disabledReason };
    }),
    onClickApply: (id) => apply[id as BulkDeviceAction](),
    sx: { maxWidth: 300 },
  };
}
