/*
 * Joins the stored record of a camera's image settings with the commands that change it. Changes
 * and restores both go through stored.write, and the settings handed out are the last read with
 * the changes under way laid over it. Restoring has its own command, so its busy state is kept
 * apart from that of ordinary writes.
 */
import { ON_OPENING } from "~/services/useReadOnOpening";
import { useCommand } from "~/ui/writes/useCommand";
import { withChanges } from "../controls/bindFields";
import type { ImageSettings } from "./ImageSettings";
import {
  storedImageSettings,
  useImageSettingsQuery,
  useRestoreImageSettingsMutation,
  useUpdateImageSettingsMutation,
} from "./imageSettings.slice";

type WriteOptions = { success: string; failure: string; readsAgain?: boolean };

const ORDER_TEXTS = { success: "Settings updated", failure: "Unable to update image settings" };

/** What both layouts do with the record. Writes reach the camera in the order in which they were made. */
export function useImageSettings(deviceId: string) {
  const read = useImageSettingsQuery({ deviceId }, { ...ON_OPENING, skip: !deviceId });
  const [updateSettings] = useUpdateImageSettingsMutation();
  const [restoreSettings] = useRestoreImageSettingsMutation();
  const { run, underWay } = useCommand<ImageSettings>();
  const restoring = useCommand();
  const stored = storedImageSettings(deviceId);

  function write(changes: ImageSettings, { readsAgain, ...texts }: WriteOptions) {
    return run({
      ...texts,
      asked: changes,
      // unwrap turns a failed mutation into a rejection; without it the failure would pass for a
      // success.
      send: () => stored.write(() => updateSettings({ deviceId, ...changes }).unwrap()),
      thenRead: readsAgain ? stored : undefined,
    });
  }

  const restore = () => stored.write(() => restoreSettings({ deviceId }).unwrap());
  // A failed read is swallowed so that an order the camera carried out is not reported as failed.
  const readAgain = () => stored.read().catch(() => {});

  // currentData is empty while another device's first answer is awaited, so the settings of the
  // previous camera are not shown for the new one.
  return {
    read,
    settings: read.currentData && withChanges(read.currentData, underWay),
    isUpdating: underWay.length > 0,
    write,
    /** For an order whose effect only a new read shows. */
    order: (send: () => Promise<unknown>) => run({ ...ORDER_TEXTS, send: () => send().then(readAgain) }),
    isRestoring: restoring.isBusy,
    restoreDefaults: () => restoring.run({ ...ORDER_TEXTS, send: restore }),
    // The read is part of the command, which therefore settles only after it; a failed restore
    // skips the read.
    restoreDefaultsAndRead: () => restoring.run({ ...ORDER_TEXTS, send: () => restore().then(readAgain) }),
  };
}
