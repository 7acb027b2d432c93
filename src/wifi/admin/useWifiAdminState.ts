/*
 * Gathers the state behind the admin form: its default values, live values, visibility flags and
 * commands. The stored settings and the site supply the defaults, `useCountryCodeOptions` adds the
 * countries, and `useSaveWifiAdminChanges` gets the same defaults to compare with on save. Flags
 * drawn from `defaultValues` describe what is stored, flags drawn from `values` follow the user's
 * edits, and mixing them up would lock or unlock the wrong controls.
 */
import { useEffect, useState } from "react";
import { type UseFormSetValue, useForm, useWatch } from "react-hook-form";
import { useLocationIds } from "~/locations/useLocationIds";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useCommand } from "~/ui/writes/useCommand";
import { countWifi67AccessPoints } from "../access-points/accessPointRules";
import { useManagedWifiController } from "../controller/useManagedWifiController";
import { confirmIrreversibleWifiAction, type IrreversibleWifiAction } from "../group-settings/confirmIrreversibleWifiAction";
import { groupSettingsApi } from "../group-settings/groupSettings.slice";
import { useSiteWifiManagement } from "../site/useSiteWifiManagement";
import { familyLabels, WirelessFamily } from "../site/WirelessFamily";
import { toScheduleValues } from "./optimizationSchedule";
import { type AdminSettings, NO_CONTROLLER, type WifiAdminFormValues } from "./readAdminSettings";
import { useCountryCodeOptions } from "./useCountryCodeOptions";
import { useSaveWifiAdminChanges } from "./useSaveWifiAdminChanges";

/**
 * Derived from the hook, so the cards that receive this object spread into their props follow its
 * shape without a second declaration.
 */
export type WifiAdminState = ReturnType<typeof useWifiAdminState>;

/**
 * Has no anchors and ignores case, so it matches a model name that merely contains one of the two
 * codes.
 */
const DEDICATED_CONTROLLER_MODELS = /Z318|Z336/i;

/**
 * The commands that act on the group at once, outside the form's save. Each is wrapped in `run`,
 * which needs a rejected promise to notice a failure, hence the `unwrap` calls.
 */
function useGroupCommands(deviceId: string, setValue: UseFormSetValue<WifiAdminFormValues>) {
  const { open } = useDialog();
  const { run } = useCommand();
  const [regenerate, regeneration] = groupSettingsApi.useRegenerateMeshPassphraseMutation();
  const [reset, resetting] = groupSettingsApi.useFactoryDefaultOrbGroupMutation();
  return {
    // `setValue` is handed over so that the confirmation can change form fields itself.
    openIrreversibleActionConfirmDialog: (action: IrreversibleWifiAction) => confirmIrreversibleWifiAction(action, open, setValue),
    isRegeneratingPassphrase: regeneration.isLoading,
    regenerateMeshPassphrase: () =>
      run({
        send: () => regenerate({ deviceId }).unwrap(),
        success: "Mesh passphrase regenerated",
        failure: "Unable to regenerate the mesh passphrase. Please try again.",
      }),
    isFactoryDefaultInProgress: resetting.isLoading,
    // Has no success text; the card that calls it reacts to the answer by leaving the tab.
    factoryDefault: () =>
      run({ send: () => reset({ deviceId }).unwrap(), failure: "Unable to restore the factory defaults. Please try again." }),
  };
}

/** The admin form, started from `stored`, with all that its cards show and do. */
export function useWifiAdminState(stored: AdminSettings) {
  const { locationId } = useLocationIds();
  const site = useSiteWifiManagement(locationId);
  const { activeControllerId: controllerId, devices: orbDevices, hasDedicatedMaster } = useManagedWifiController(locationId);
  const [isInWifi6And7Split] = useSplitTreatment(FeatureFlag.wifiManagementTarnelWifi6And7);
  const [isInOptimizeProximitySplit] = useSplitTreatment(FeatureFlag.wifiManagementTarnelOptimizeProximity);
  const [isInWirelessBridgeSplit] = useSplitTreatment(FeatureFlag.wifiManagementTarnelWirelessBridge);
  const { group } = stored;

  // The order of `WirelessFamily` decides which family comes first and so becomes the default. ORB
  // is offered only when its group was read, the others when the site reports them.
  const familyOptions = Object.values(WirelessFamily)
    .filter((family) => (family === WirelessFamily.ORB ? group : site.families.includes(family)))
    .map((id) => ({ id, label: familyLabels[id] }));
  // The group stores its own country, while all other families share the one of the site.
  const countryOf = (family?: WirelessFamily) => (family === WirelessFamily.ORB ? group?.countryCode : site.countryCode) ?? "";

  // The initializer runs once, so later refreshes of the site do not move the baseline under the
  // user's edits. MAC addresses are put in lower case to match the option ids built below, and a
  // missing or empty one becomes `NO_CONTROLLER`, so that the select always has a value to show.
  const [defaultValues] = useState<WifiAdminFormValues>(() => ({
    deviceFamily: familyOptions[0]?.id,
    countryCode: countryOf(familyOptions[0]?.id),
    masterMac: group?.priority.masterMac?.toLowerCase() || NO_CONTROLLER,
    secondMasterMac: group?.priority.secondMasterMac?.toLowerCase() || NO_CONTROLLER,
    dedicatedControllerMode: hasDedicatedMaster,
    isMeshEnabled: Boolean(group?.mesh.enabled),
    meshRadio: group?.mesh.radio ?? "5GHz/6GHz",
    sonosCompatibility: group?.sonosCompatibility,
    ...toScheduleValues(stored.schedule),
  }));
  const formContext = useForm<WifiAdminFormValues>({ mode: "onChange", defaultValues });
  const { control, setValue } = formContext;
  const values = useWatch({ control }) as WifiAdminFormValues;
  const { deviceFamily } = values;

  // Changes with the chosen family. The effect below writes it into the form, so switching family
  // drops a country that was picked but not saved.
  const storedCountryCode = countryOf(deviceFamily);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a country chosen for one family must not pass to the next
  useEffect(() => setValue("countryCode", storedCountryCode), [deviceFamily, storedCountryCode, setValue]);

  const { hasInternationalDevices, isCountryUnlocked } = site;
  const country = useCountryCodeOptions({
    currentFormValues: values,
    hasInternationalDevices,
    isCountryUnlocked,
    radioItems: site.devices,
    orbDevices,
    locationId,
  });
  const axWiFi6and7Count = countWifi67AccessPoints(site.devices);
  // Either flag is enough, but with no matching access point the optimization card stays hidden
  // and the schedule is not saved.
  const isAxWiFi6and7 = (isInWifi6And7Split || isInOptimizeProximitySplit) && axWiFi6and7Count > 0;
  const saveChanges = useSaveWifiAdminChanges({
    defaultValues,
    hasGroup: Boolean(group),
    storedCountryCode,
    isAxWiFi6and7,
    updateCountryCode: country.updateCountryCode,
  });

  // Choosing a family is no edit.
  const unedited = { ...defaultValues, deviceFamily, countryCode: storedCountryCode };
  // Values are compared as text, which lets arrays be compared by content: ["monday", "friday"]
  // becomes "monday,friday". The order of the days therefore counts too.
  const hasEdits = Object.entries(unedited).some(([name, value]) => String(values[name as keyof WifiAdminFormValues]) !== String(value));
  const isOrb = deviceFamily === WirelessFamily.ORB;
  // An unknown controller gives an empty model, which the pattern does not match, so the dedicated
  // mode toggle then shows only if a dedicated master exists.
  const controllerModel = orbDevices.find(({ deviceId }) => deviceId === controllerId)?.model ?? "";
  const candidates = orbDevices.map(({ macAddress = "", name }) => ({ id: macAddress.toLowerCase(), label: name || macAddress }));
  // "None" is offered only next to real candidates; without devices the list stays empty.
  const controllerOptions = candidates.length > 0 ? [{ id: NO_CONTROLLER, label: "None" }, ...candidates] : [];

  // Stored mesh and dedicated mode lock their toggles, since turning them off takes a factory
  // default, which is offered in just those cases. A toggle switched on but not yet saved can
  // still be switched back. The mesh radio can be chosen only in between: mesh is on in the form
  // but was off when it opened.
  return {
    ...useGroupCommands(controllerId, setValue),
    formContext,
    values,
    hasEdits,
    saveChanges,
    familyOptions,
    country,
    isOrb,
    controllerId,
    primaryControllerOptions: controllerOptions,
    secondaryControllerOptions: controllerOptions,
    showDedicatedControllerModeToggle: hasDedicatedMaster || DEDICATED_CONTROLLER_MODELS.test(controllerModel),
    disableDedicatedControllerModeToggle: hasDedicatedMaster,
    showPreferredControllersSection: !values.dedicatedControllerMode,
    disableMeshToggle: defaultValues.isMeshEnabled,
    disableMeshRadioOption: defaultValues.isMeshEnabled || !values.isMeshEnabled,
    disableRegenerateMeshButton: !defaultValues.isMeshEnabled,
    showFactoryDefault: hasDedicatedMaster || defaultValues.isMeshEnabled,
    isAxWiFi6and7,
    axWiFi6and7Count,
    isInOptimizeProximitySplit,
    isInWirelessBridgeSplit,
    showChannelOptimizationScheduler: values.autoOptimizeChannels,
    showChannelOptimizationDays: values.channelOptFrequency === "weekly",
    showChannelOptimizationMonthly: values.channelOptFrequency === "monthly",
  };
}
