/*
 * Holds the form of one network and derives from its live values the options, requirements, locks
 * and warnings shown around it. Each change runs down the same chain: values give devices, devices
 * give options and carriers, and carriers limit bands, security and switches. The sync hook then
 * receives those limits together with the form. Submitting hands over a function that builds the
 * request, so the details it is based on can be supplied at that moment.
 */
import { useState } from "react";
import { useForm, useWatch } from "react-hook-form";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { isAxFamily, isBrevikFamily, WirelessFamily } from "../../site/WirelessFamily";
import { type Band, buildRadioOptions, isOnly6GHz } from "../networkBands";
import { buildNetworkTemplateRequest } from "../save/buildNetworkTemplateRequest";
import { type NetworkAddress, useNetworkTemplateSubmit } from "../save/useNetworkTemplateSubmit";
import { allowedSecurityOptions, getSecurityRequirements, unlistedMode } from "../securityOptions";
import { buildDeviceOptions, carryingDevices } from "./deviceOptions";
import { buildAddNetworkDefaults, buildEditNetworkDefaults, withoutUnsaidSwitches } from "./initialValues";
import type { NetworkTemplateFormValues } from "./NetworkTemplateFormValues";
import { buildNetworkDevices } from "./networkDevices";
import type { OpenedNetwork } from "./readOpenedNetwork";
import { buildToggleDisplaySettings, supportsMlo } from "./toggleDisplaySettings";
import type { NetworkFormSite } from "./useNetworkFormSite";
import { useNetworkTemplateFormSync } from "./useNetworkTemplateFormSync";

export type NetworkFormControls = ReturnType<typeof useNetworkTemplateForm>;

/** The form's values, and all that follows from them. It starts from what the site and the network are when it is mounted. */
export function useNetworkTemplateForm(address: NetworkAddress, site: NetworkFormSite, network: OpenedNetwork) {
  const { cloudSsidTemplateId, isGuestNetwork } = address;
  const { template, ssidDetails = {} } = network;
  const [isInTarnelWifi6And7Split] = useSplitTreatment(FeatureFlag.wifiManagementTarnelWifi6And7);
  const [wifiManagementR80MLO] = useSplitTreatment(FeatureFlag.wifiManagementR80MLO);
  const [isSharingOn] = useSplitTreatment(FeatureFlag.wifiManagementKTShared);
  const { addEditNetwork, isSubmitting } = useNetworkTemplateSubmit(address);
  const [isSSIDOverwriteDialogOpen, setIsSSIDOverwriteDialogOpen] = useState(false);

  // Shared by both device builds: the one for the defaults has no selection yet, the one on each
  // render adds the chosen bands and security mode.
  const deviceSources = { cloudSsidTemplateId, devices: site.accessPoints, isGuestNetwork, ssidDetails };
  // The initializer runs on the first render only. Later changes in `site` or `network` don't
  // alter these defaults, which also serve below as the record of how the network was opened.
  const [defaultAddEditNetworkValues] = useState(() => {
    const known = { ...site, devices: buildNetworkDevices(deviceSources), isGuestNetwork, isInTarnelWifi6And7Split, ssidDetails };
    return template ? buildEditNetworkDefaults({ ...known, template }) : buildAddNetworkDefaults(known);
  });
  const formContext = useForm({ mode: "onChange", defaultValues: defaultAddEditNetworkValues });
  // Watching without a field name rerenders on a change to any field, which keeps everything
  // derived below current. The cast is needed because `useWatch` types the values as partial.
  const values = useWatch({ control: formContext.control }) as NetworkTemplateFormValues;
  const { deviceFamily, radio, securityMode } = values;

  const devices = buildNetworkDevices({ ...deviceSources, formSelectedRadio: radio, formSelectedSecurityMode: securityMode });
  const deviceOptions = buildDeviceOptions({ devices, formSelectedFamily: deviceFamily, formSelectedDevices: values.devices });
  const checkedIds = values.devices.filter(({ checked }) => checked).map(({ deviceId }) => deviceId);
  // Checked entries can belong to another family than the one now chosen, so the family is tested
  // as well as the id.
  const checkedDevices = devices.filter((device) => device.deviceFamily === deviceFamily && checkedIds.includes(device.deviceId));
  // Being checked is not enough to carry the network. With A and B checked and only A returned by
  // `carryingDevices`, `checkedDevices` holds both while `carriers` holds A alone.
  const carryingIds = carryingDevices(values, deviceOptions).map(({ deviceId }) => deviceId);
  // A refused one has no checkbox, so nobody could take back what it would ask of the others.
  const carriers = checkedDevices.filter(({ deviceId }) => carryingIds.includes(deviceId));

  const radioOptions = buildRadioOptions({ checkedDevices, carriers, isGuestNetwork, ssidDetails });
  const isPrimaryTarnel = Boolean(ssidDetails.isPrimary) && (deviceFamily === WirelessFamily.QVA || isAxFamily(deviceFamily));
  const optionsOn = (bands: Band[]) => allowedSecurityOptions(site.securityOptionMap, deviceFamily, bands, isInTarnelWifi6And7Split);
  const opened = defaultAddEditNetworkValues;
  // For an existing network, `unlistedMode` may add to the options for the current bands. It is
  // given the bands and values the network was opened with, so changing the bands in the form
  // doesn't change which bands it is judged by.
  const allowedOptions = [...optionsOn(radio), ...(template ? unlistedMode(optionsOn(opened.radio), opened) : [])];
  const securityRequirements = getSecurityRequirements(allowedOptions, securityMode, carriers);
  const shouldForceEnableWifi6Toggle = deviceFamily === WirelessFamily.ORB && isOnly6GHz(radio);
  // Compared with `false` on purpose: a device that leaves `supportsWifi67Toggle` undefined forces
  // nothing, and a single carrier that says `false` is enough.
  const shouldForceDisableWifi6Toggle = carriers.some(({ supportsWifi67Toggle }) => supportsWifi67Toggle === false);

  // Runs after all limits are computed from the same render's values. `canUseMlo` is false for
  // exactly one band; with none chosen or with two, the family and carriers decide.
  useNetworkTemplateFormSync(formContext, {
    values,
    allowedOptions,
    radioOptions,
    securityRequirements,
    shouldForceEnableWifi6Toggle,
    shouldForceDisableWifi6Toggle,
    canUseMlo: supportsMlo(deviceFamily, carriers) && radio.length !== 1,
  });

  /** Answers whether the network was saved. */
  function onSubmit(entered: NetworkTemplateFormValues) {
    // Only an existing network has opened values to be compared with. A new one is sent as
    // entered.
    const formValues = template ? withoutUnsaidSwitches(entered, opened, { template, ssidDetails }) : entered;
    const sources = { ...address, deviceOptions, formValues, securityRequirements, shouldForceDisableWifi6Toggle, wifiManagementR80MLO };
    return addEditNetwork({
      deviceFamily: formValues.deviceFamily,
      // `sources` holds no `ssidDetails`; they come from the `latest` argument, not from the
      // details the form was opened with. The remaining sources are those of the render in which
      // the submit began.
      payload: (latest) => buildNetworkTemplateRequest({ ...sources, ssidDetails: latest }),
    });
  }

  // Later keys win over those spread from `address` and `site`. The bands are locked when there is
  // no real choice, when an existing network is of a Brevik family, or for a primary Tarnel
  // network. A device counts as dropped if it had the network, is still checked and no longer
  // carries it; a newly checked device that is refused isn't listed, as it loses nothing.
  return {
    ...address,
    ...site,
    formContext,
    values,
    ssidDetails,
    radioOptions,
    radioOptionsDisabled: radioOptions.length <= 1 || (Boolean(template) && isBrevikFamily(deviceFamily)) || isPrimaryTarnel,
    securityOptions: allowedOptions.map(({ requestValue, displayName }) => ({ id: requestValue, label: displayName })),
    securityRequirements,
    deviceOptions,
    carriers,
    /** They have the network now, and would lose it although nobody unchecked them. */
    droppedDevices: devices.filter(
      ({ deviceId, wasSelected }) => wasSelected && checkedIds.includes(deviceId) && !carryingIds.includes(deviceId),
    ),
    toggleDisplaySettings: buildToggleDisplaySettings({
      values,
      carriers,
      securityRequirements,
      isGuestNetwork,
      isWifi6Forced: shouldForceEnableWifi6Toggle || shouldForceDisableWifi6Toggle,
      offersMlo: wifiManagementR80MLO,
      offersSharing: isSharingOn && site.isSSIDKTShareEnabled,
    }),
    showGuestDHCPSettings: isGuestNetwork && deviceFamily !== WirelessFamily.ORB,
    isSSIDOverwriteDialogOpen,
    setIsSSIDOverwriteDialogOpen,
    isSubmitting,
    onSubmit,
  };
}
