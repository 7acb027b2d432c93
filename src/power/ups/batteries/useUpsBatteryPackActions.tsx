/*
 * Joins the battery list with the unit's counters and runs the four writes: edit, replace, rename
 * and remove. The state holds just the type and id of the open dialog, and the pack is looked up
 * on each render, so the dialog shows current data. Writes from a dialog close it when they
 * succeed, while a rename reports its result to the name editor. One command is shared by all of
 * them, so its busy state covers the whole widget.
 */
import { useState } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { useCommand } from "~/ui/writes/useCommand";
import { useBatteryCountMismatch } from "../useBatteryCountMismatch";
import { batteryList } from "./batteries";
import {
  type BatteryPackFields,
  storedBatteryPacks,
  useRemoveBatteryPack,
  useUpdateBatteryPack,
  useUpsBatteryPacks,
} from "./batteryPacks.slice";
import { EditBatteryPackDialog } from "./EditBatteryPackDialog";
import { ReplaceOrRemoveBatteryPackDialog } from "./ReplaceOrRemoveBatteryPackDialog";

export type BatteryDialogType = "edit" | "replace" | "delete";

export function useUpsBatteryPackActions(deviceId: string) {
  const device = useDevice();
  const read = useUpsBatteryPacks({ deviceId });
  const hasBatteryCountMismatch = useBatteryCountMismatch(deviceId);
  const [putPack] = useUpdateBatteryPack();
  const [removePack] = useRemoveBatteryPack();
  const [dialog, setDialog] = useState<{ type: BatteryDialogType; id: number }>();
  const command = useCommand();

  const stored = storedBatteryPacks(deviceId);
  // Unlike data, currentData is empty while another device's packs load, so the previous unit's
  // batteries do not appear under this one.
  const packs = read.currentData?.batteryPacks;
  // No answer yet gives undefined, but an empty list still gives the internal battery.
  const batteryPacks = packs ? batteryList(packs, device) : undefined;
  const packOf = (id: number | undefined) => batteryPacks?.find((pack) => pack.id === id);

  async function runFromDialog(send: () => Promise<unknown>, success: string, failure: string) {
    const isDone = await command.run({ send: () => stored.write(send), success, failure });
    // A failed write leaves the question open for another try. The comparison is by object, and
    // each opening creates a new one, so a dialog opened in the meantime is not closed by an older
    // write.
    if (isDone) setDialog((open) => (open === dialog ? undefined : open));
  }

  // Serves edits and replacements alike, as both are a write of the pack's fields. Without unwrap
  // a refused request would resolve and pass for a success.
  const editBatteryPack = (pack: BatteryPackFields) =>
    runFromDialog(
      () => putPack({ ...pack, deviceId }).unwrap(),
      "Battery pack has been changed successfully",
      "Unable to edit battery pack",
    );

  function deleteBatteryPack({ id, name }: BatteryPackFields) {
    const called = name || "Battery pack";
    return runFromDialog(() => removePack({ deviceId, id }).unwrap(), `${called} has been removed`, `Unable to remove ${called}`);
  }

  function handleBatteryRename(id: number, name: string) {
    // Kept for the failure message, which should give the name from before the rename.
    const before = packOf(id);
    return command.run({
      // Any date but the one that the unit holds would restart its counters.
      send: () =>
        stored.change((fresh) => {
          // The date must come from the stored record and not from packOf: batteryList derives the
          // internal battery's date from its hours in service, so sending that one would look like
          // a replacement.
          const { model, dateAdded } = fresh.batteryPacks?.find((pack) => pack.id === id) ?? {};
          return putPack({ deviceId, id, name, model, dateAdded }).unwrap();
        }),
      success: `UPS battery renamed to ${name}`,
      failure: `Unable to rename ${before?.name || before?.model || "battery"}`,
      thenRead: stored,
    });
  }

  // Both dialogs get the same props and each shows itself for its own types, so at most one is
  // open.
  const dialogProps = {
    type: dialog?.type,
    batteryPack: packOf(dialog?.id),
    isLoading: command.isBusy,
    // Closing does not stop a write that is already under way.
    handleCloseDialog: () => setDialog(undefined),
  };
  // batteryList puts the internal battery first, which the split into the first entry and the rest
  // relies on.
  return {
    read,
    integratedBattery: batteryPacks?.[0],
    extendedBatteryPacks: batteryPacks?.slice(1) ?? [],
    hasBatteryCountMismatch,
    isOnline: Boolean(device.connected),
    isPerformingAction: command.isBusy,
    handleOpenDialog: (type: BatteryDialogType, id: number) => setDialog({ type, id }),
    handleBatteryRename,
    batteryPackDialogs: (
      <>
        <EditBatteryPackDialog {...dialogProps} handleSubmit={editBatteryPack} />
        <ReplaceOrRemoveBatteryPackDialog {...dialogProps} handleSubmit={dialog?.type === "delete" ? deleteBatteryPack : editBatteryPack} />
      </>
    ),
  };
}
