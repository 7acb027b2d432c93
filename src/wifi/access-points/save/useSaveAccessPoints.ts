/*
 * Writes the edited access points of one wireless family and tells the outcome through snackbars.
 * The ORB family goes out as a single settings update. The others get one radio template write per
 * access point, with the renames sent alongside, and then one push for the whole location. The
 * edits are read inside the command, so a read that rejects ends the save before anything is
 * written.
 */
import { useDispatch } from "react-redux";
import { deviceChangesApi } from "~/services/slices/deviceChanges.slice";
import type { AppDispatch } from "~/services/store";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useCommand } from "~/ui/writes/useCommand";
import { APPLY_FAILURE } from "../../site/siteCommands";
import { siteWifiApi } from "../../site/siteWifi.slice";
import { WirelessFamily } from "../../site/WirelessFamily";
import { nameOf } from "../AccessPointItem";
import type { AccessPointEdit } from "./AccessPointEdit";
import { accessPointSaveApi } from "./accessPointSave.slice";
import { buildOrbApSettingsUpdate, buildRadioTemplateUpdate } from "./accessPointUpdates";

const { endpoints } = accessPointSaveApi;
/**
 * AXMIXED shares the AX7 endpoint. ORB has no entry, so save must branch on it before this map is
 * indexed.
 */
const templateWrites = {
  QVA: endpoints.updateQvaRadioTemplate,
  AX: endpoints.updateAxRadioTemplate,
  AX7: endpoints.updateAx7RadioTemplate,
  AXMIXED: endpoints.updateAx7RadioTemplate,
  LA: endpoints.updateLaRadioTemplate,
  LKLX: endpoints.updateLkLxRadioTemplate,
};
const renameDevice = deviceChangesApi.endpoints.putDevicesV1;
const finalizeAccessPointSave = siteWifiApi.endpoints.pushWifiSettings;

export function useSaveAccessPoints(locationId: string) {
  const dispatch = useDispatch<AppDispatch>();
  const { enqueueErrorSnackbar } = useSnackbar();
  const { run, isBusy } = useCommand();

  /** Only the radio templates can fail the save. A failed rename or push is told beside it. */
  async function stageAndPush(family: keyof typeof templateWrites, edits: AccessPointEdit[]) {
    // A name that is blank after trimming sends no rename.
    const named = edits.filter(({ draft }) => draft.deviceName.trim());
    const [writes, renames] = await Promise.all([
      Promise.all(edits.map((edit) => dispatch(templateWrites[family].initiate(buildRadioTemplateUpdate(edit))))),
      Promise.all(named.map(({ draft }) => dispatch(renameDevice.initiate({ deviceId: draft.deviceId, name: draft.deviceName })))),
    ]);
    // A dispatched mutation resolves with an error field instead of rejecting, so the failure has
    // to be thrown here. Writes that succeeded stay written, but no push follows.
    if (writes.some(({ error }) => error)) throw new Error("Error updating access points");

    // Promise.all keeps the order, so renames[n] answers named[n]. If only renames[1] failed, the
    // message names that one access point; with two failures it says "2 Access Points".
    const notRenamed = named.filter((_, n) => renames[n].error);
    if (notRenamed.length > 0) {
      const which = notRenamed.length === 1 ? nameOf(notRenamed[0].item) : `${notRenamed.length} Access Points`;
      enqueueErrorSnackbar(`Unable to rename ${which}. Please try again.`);
    }
    const push = await dispatch(finalizeAccessPointSave.initiate({ locationId }));
    if (push.error) enqueueErrorSnackbar(APPLY_FAILURE);
  }

  /** Answers whether the settings were written. */
  const save = (family: WirelessFamily, readEdits: () => Promise<AccessPointEdit[]>) =>
    run({
      async send() {
        const edits = await readEdits();
        // unwrap turns an error result into a rejection, matching the throw in stageAndPush.
        if (family === WirelessFamily.ORB) await dispatch(endpoints.updateOrbApSettings.initiate(buildOrbApSettingsUpdate(edits))).unwrap();
        else await stageAndPush(family, edits);
      },
      success: "Access Points Updated",
      failure: "Unable to update Access Points. Please try again.",
    });

  return { save, isSaving: isBusy };
}
