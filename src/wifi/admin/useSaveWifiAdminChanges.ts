import { useRef } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useCommand } from "~/ui/writes/useCommand";
import { useManagedWifiController } from "../controller/useManagedWifiController";
import { groupSettingsApi } from "../group-settings/groupSettings.slice";
import { APPLY_FAILURE, APPLY_QUESTION } from "../site/siteCommands";
import { usePushWifiSettingsMutation } from "../site/siteWifi.slice";
import { useSiteWifiManagement } from "../site/useSiteWifiManagement";
import { toSchedule } from "./optimizationSchedule";
import type { AdminSettings, WifiAdminFormValues } from "./readAdminSettings";
import { wifiAdminApi } from "./wifiAdmin.slice";

type Sources = {
  stored: AdminSettings;
  /** Of the chosen family. */
  storedCountryCode: string;
  isAxWiFi6and7: boolean;
  updateCountryCode(values: WifiAdminFormValues): Promise<unknown>;
};

/** The save answers whether the tab may be left. Whatever reboots the access points is sent only when it has changed. */
export function useSaveWifiAdminChanges({ stored, storedCountryCode, isAxWiFi6and7, updateCountryCode }: Sources) {
  const { locationId } = useLocationIds();
  const { open } = useDialog();
  const { run } = useCommand();
  const site = useSiteWifiManagement(locationId);
  const controller = useManagedWifiController(locationId);
  const [enableDedicatedController] = groupSettingsApi.useEnableDedicatedControllerMutation();
  const [updateSonosCompatibility] = groupSettingsApi.useUpdateSonosCompatibilityMutation();
  const [enableMesh] = groupSettingsApi.useEnableMeshMutation();
  const [deleteSchedule] = wifiAdminApi.useDeleteChannelOptimizationScheduleMutation();
  const [updateSchedule] = wifiAdminApi.useUpdateChannelOptimizationSchedulerMutation();
  const [push] = usePushWifiSettingsMutation({ fixedCacheKey: `pushWifiSettings/${locationId}` });
  const formerSchedule = useRef(stored.schedule);
  const deviceId = controller.activeControllerId;

  async function applyToGroup(values: WifiAdminFormValues, isCountryDue: boolean) {
    const { masterMac, secondMasterMac, dedicatedControllerMode, sonosCompatibility } = values;
    if (!dedicatedControllerMode) {
      const preferred = { masterMac, secondMasterMac: secondMasterMac === masterMac ? "" : secondMasterMac };
      await controller.masterControllerCredentials.data.updateMasterPriority(preferred);
    }
    const isDedicatedDue = dedicatedControllerMode && !controller.hasDedicatedMaster;
    const isMeshDue = values.isMeshEnabled && !stored.group?.mesh.enabled;
    await Promise.all([
      isDedicatedDue && enableDedicatedController({ deviceId }).unwrap(),
      updateSonosCompatibility({ deviceId, sonosCompatibility }).unwrap(),
      isMeshDue && enableMesh({ deviceId, radio: values.meshRadio }).unwrap(),
    ]);
    if (isCountryDue || isDedicatedDue || isMeshDue) controller.startRebuild();
  }

  async function replaceSchedule(values: WifiAdminFormValues) {
    const schedule = toSchedule(values);
    await deleteSchedule({ locationId }).unwrap();
    try {
      await updateSchedule({ locationId, ...schedule }).unwrap();
      formerSchedule.current = schedule;
    } catch (failure) {
      const { enabled, monthDays, runInfo } = formerSchedule.current ?? {};
      if (runInfo) await updateSchedule({ locationId, enabled, monthDays, runInfo });
      throw failure;
    }
  }

  async function apply(values: WifiAdminFormValues) {
    const isCountryDue = site.hasInternationalDevices && Boolean(values.countryCode) && values.countryCode !== storedCountryCode;
    if (stored.group) await applyToGroup(values, isCountryDue);
    if (isAxWiFi6and7) await replaceSchedule(values);
    if (isCountryDue) await updateCountryCode(values);
  }

  return async function saveWifiAdminChanges(values: WifiAdminFormValues) {
    const applying = { send: () => apply(values), failure: "Failed to apply changes." };
    if (site.familyData.hasORBOnly) return run({ ...applying, success: "Changes applied successfully" });

    if (!(await isConfirmed(open({ variant: "confirm", v2: true, closeButtonContent: "Cancel", ...APPLY_QUESTION })))) return false;
    if (!(await run(applying))) return false;
    await run({ send: () => push({ locationId }).unwrap(), success: "Changes applied", failure: APPLY_FAILURE });
    return true;
  };
}
