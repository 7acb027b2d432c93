/*
 * Saves the admin form as a sequence of requests: group settings, then the optimization schedule,
 * then the country. Sites with more than ORB devices are asked for confirmation first and get a
 * push of the stored settings afterwards. The whole sequence runs as one turn per location, and
 * `readAdminSettings` waits for the same turn, so no read sees a half-finished save. `saved`
 * remembers what has been stored, which lets a repeated save skip the preferred controllers and
 * schedule that already went through.
 */
import { useRef } from "react";
import { useDispatch } from "react-redux";
import { useLocationIds } from "~/locations/useLocationIds";
import { READ_ONCE, takeTurn } from "~/services/requestOrder";
import type { AppDispatch } from "~/services/store";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useCommand } from "~/ui/writes/useCommand";
import { useManagedWifiController } from "../controller/useManagedWifiController";
import { groupSettingsApi } from "../group-settings/groupSettings.slice";
import { APPLY_FAILURE, APPLY_QUESTION } from "../site/siteCommands";
import { usePushWifiSettingsMutation } from "../site/siteWifi.slice";
import { useSiteWifiManagement } from "../site/useSiteWifiManagement";
import { editedSchedule } from "./optimizationSchedule";
import { adminSaveTurn, type WifiAdminFormValues } from "./readAdminSettings";
import { wifiAdminApi } from "./wifiAdmin.slice";

type Sources = {
  defaultValues: WifiAdminFormValues;
  hasGroup: boolean;
  /** Of the chosen family. */
  storedCountryCode: string;
  isAxWiFi6and7: boolean;
  updateCountryCode(values: WifiAdminFormValues): Promise<unknown>;
};

/** The save answers whether the tab may be left. Mesh, dedicated mode and country reboot the group, so they are sent only when they were changed. */
export function useSaveWifiAdminChanges({ defaultValues, hasGroup, storedCountryCode, isAxWiFi6and7, updateCountryCode }: Sources) {
  const { locationId } = useLocationIds();
  const dispatch = useDispatch<AppDispatch>();
  const { open } = useDialog();
  const { run } = useCommand();
  const site = useSiteWifiManagement(locationId);
  const controller = useManagedWifiController(locationId);
  const [enableDedicatedController] = groupSettingsApi.useEnableDedicatedControllerMutation();
  const [updateSonosCompatibility] = groupSettingsApi.useUpdateSonosCompatibilityMutation();
  const [enableMesh] = groupSettingsApi.useEnableMeshMutation();
  const [deleteSchedule] = wifiAdminApi.useDeleteChannelOptimizationScheduleMutation();
  const [updateSchedule] = wifiAdminApi.useUpdateChannelOptimizationSchedulerMutation();
  // The fixed cache key shares the state of this mutation with other components that use the same
  // key, so a push started here can show as in progress elsewhere.
  const [push] = usePushWifiSettingsMutation({ fixedCacheKey: `pushWifiSettings/${locationId}` });
  // Follows each step that succeeded, so that a second try after a failure starts from what is stored.
  const saved = useRef(defaultValues);
  const deviceId = controller.activeControllerId;

  async function savePreferredControllers({ masterMac, secondMasterMac }: WifiAdminFormValues) {
    if (masterMac === saved.current.masterMac && secondMasterMac === saved.current.secondMasterMac) return;
    // One device cannot fill both places, so a second choice equal to the first is sent as empty.
    // `saved` keeps the choice as entered, because the next save compares it with the form again.
    const preferred = { masterMac, secondMasterMac: secondMasterMac === masterMac ? "" : secondMasterMac };
    await controller.masterControllerCredentials.data.updateMasterPriority(preferred);
    saved.current = { ...saved.current, masterMac, secondMasterMac };
  }

  async function saveGroup(values: WifiAdminFormValues, onReboot: () => void) {
    const { dedicatedControllerMode, isMeshEnabled, meshRadio: radio, sonosCompatibility } = values;
    // Preferred controllers have no part in dedicated mode. They are awaited before the other
    // requests, so a failure here stops the group save before anything that reboots is sent.
    if (!dedicatedControllerMode) await savePreferredControllers(values);
    // `allSettled` lets every request finish, so `onReboot` is noted for each accepted write even
    // when another one fails. A condition that is false puts a plain value in the list, which
    // counts as fulfilled.
    const outcomes = await Promise.allSettled([
      dedicatedControllerMode && !controller.hasDedicatedMaster && enableDedicatedController({ deviceId }).unwrap().then(onReboot),
      sonosCompatibility !== undefined && updateSonosCompatibility({ deviceId, sonosCompatibility }).unwrap(),
      isMeshEnabled && !defaultValues.isMeshEnabled && enableMesh({ deviceId, radio }).unwrap().then(onReboot),
    ]);
    // The first rejection in list order is thrown once all have ended, and the steps after the
    // group are then not run.
    for (const outcome of outcomes) if (outcome.status === "rejected") throw outcome.reason;
  }

  async function saveSchedule(values: WifiAdminFormValues) {
    // The schedule is read anew instead of taken from the form's start, so the merge below builds
    // on what the service holds now.
    const read = dispatch(wifiAdminApi.endpoints.getChannelOptimizationSchedule.initiate({ locationId }, READ_ONCE)).unwrap();
    const { enabled = false, monthDays, runInfo } = await read;
    // Without `runInfo` the site has no schedule, so there is nothing to merge with and nothing to
    // restore.
    const former = runInfo && { enabled, monthDays, runInfo };
    const schedule = editedSchedule(former ?? {}, saved.current, values);
    if (!schedule) return;
    // The old schedule is deleted before the new one is written, so a failed write would leave the
    // site with none. That is why `former` is put back in the catch block.
    await deleteSchedule({ locationId }).unwrap();
    try {
      await updateSchedule({ locationId, ...schedule }).unwrap();
      saved.current = values;
    } catch (failure) {
      // Not unwrapped, so a failing restore does not reject and the original failure is the one
      // reported.
      if (former) await updateSchedule({ locationId, ...former });
      throw failure;
    }
  }

  /** A rebuild closes the tab, so it begins last, and only for a write that the service has accepted. */
  async function apply(values: WifiAdminFormValues) {
    // Set by any accepted write that reboots, and read in `finally`, so the rebuild starts even if
    // a later step has failed.
    let isRebooting = false;
    const onReboot = () => {
      isRebooting = true;
    };
    try {
      if (hasGroup) await saveGroup(values, onReboot);
      if (isAxWiFi6and7) await saveSchedule(values);
      if (values.countryCode && values.countryCode !== storedCountryCode) await updateCountryCode(values).then(onReboot);
    } finally {
      if (hasGroup && isRebooting) controller.startRebuild();
    }
  }

  return async function saveWifiAdminChanges(values: WifiAdminFormValues) {
    const applying = { send: () => takeTurn(adminSaveTurn(locationId), () => apply(values)), failure: "Failed to apply changes." };
    // An ORB-only site needs neither confirmation nor push: its changes are applied by the writes
    // themselves.
    if (site.familyData.hasORBOnly) return run({ ...applying, success: "Changes applied successfully" });

    if (!(await isConfirmed(open({ variant: "confirm", v2: true, closeButtonContent: "Cancel", ...APPLY_QUESTION })))) return false;
    if (!(await run(applying))) return false;
    // The settings are stored by now, so the tab may be left whatever the push answers.
    await run({ send: () => push({ locationId }).unwrap(), success: "Changes applied", failure: APPLY_FAILURE });
    return true;
  };
}
