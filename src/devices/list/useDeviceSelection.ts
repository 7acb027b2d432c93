import { useMemo, useState } from "react";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import type { GridRowId } from "~/ui/grid/GridColumn";
import { type BulkDeviceAction, type BulkDialogProps, idsOf } from "./bulk-actions/BulkDeviceAction";
import type { DeviceActions } from "./DeviceActionsContext";

type OpenDialog = Pick<BulkDialogProps, "devices" | "clearSelection"> & { action: BulkDeviceAction };

export type DeviceSelection = ReturnType<typeof useDeviceSelection>;

/** Which of the devices are selected, and the dialog that is open for some of them. */
export function useDeviceSelection(devices: readonly DeviceListItem[]) {
  const [selectedIds, setSelectedIds] = useState<GridRowId[]>([]);
  const [dialog, setDialog] = useState<OpenDialog>();

  const byId = useMemo(() => new Map<GridRowId, DeviceListItem>(devices.map((device) => [device.deviceId, device])), [devices]);
  const actions = useMemo<DeviceActions>(
    () => ({
      selectAndOpen(action, chosen) {
        setSelectedIds(idsOf(chosen));
        setDialog({ action, devices: chosen, clearSelection: () => setSelectedIds([]) });
      },
      openForRow: (action, device) => setDialog({ action, devices: [device] }),
    }),
    [],
  );

  return {
    selectedIds,
    setSelectedIds,
    selected: selectedIds.flatMap((id) => byId.get(id) ?? []),
    /** More rows may have been selected while a request ran, and they stay. */
    clear: () => setSelectedIds((latest) => latest.filter((id) => !selectedIds.includes(id))),
    actions,
    // A request may end after its dialog was dismissed, and must not close the next one.
    dialog: dialog && { ...dialog, onClose: () => setDialog((open) => (open === dialog ? undefined : open)) },
  };
}
