/*
 * Shows the form for one access point network, either an existing one or a new one, and sends what
 * is saved. Three fresh reads feed it: the system settings, the device's list of networks for the
 * names in use, and the network's own record, without which no fields appear. shownNetwork turns
 * the record into starting values, and on saving the body builders turn the field values back into
 * a record. A successful write is followed by an activity record and a scheduled refresh of the
 * list.
 */
import { useState } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { scheduleRefresh } from "~/services/cachePatches";
import { queryClient } from "~/services/queryClient";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { type WapNetworkConfig, wapNetworkNames } from "../access-point/WapNetworkConfig";
import { WAP_APPLY_MS, wapPaths } from "../access-point/wap.constants";
import { storedSystemConfig } from "../access-point/wap.slice";
import { recordWirelessActivity } from "../access-point/wirelessActivity";
import { RadioOptionsChoice } from "../form-parts/ChipChoices";
import { NetworkFormFrame } from "../form-parts/NetworkFormFrame";
import { NetworkToggles } from "../form-parts/NetworkToggles";
import { type NetworkFields, withMovedToggles } from "../form-parts/networkFields";
import { SecurityModeFields } from "../form-parts/SecurityModeFields";
import { SsidNameField } from "../form-parts/SsidNameField";
import { useNetworkSave } from "../form-parts/useNetworkOutcomes";
import { STEERING_UNREAD } from "../networkForms";
import { INTERFACES, type NetworkPlace, type RadioChoice } from "../radios";
import { canSetIsolation, offeredModes } from "../securityModes";
import { editedNetworkBody, hasOneRadio, newNetworkBody, shownNetwork, startingSecurity } from "./wapNetworkBodies";
import { addWapNetwork, storedWapNetwork, storedWapStatus } from "./wapNetworkRecords";

/** `place` is absent for a new network. */
export function WapNetworkForm({ place }: { place?: NetworkPlace }) {
  const device = useDevice();
  const { deviceId, hasWiFi6 } = device;
  const isGuest = Boolean(place?.isGuest);
  const configPath = isGuest ? wapPaths.guestNetworkConfig : wapPaths.networkConfig;
  // A guest on radio_5 is addressed as { interface: "5GHz" }, a private network by its index. With
  // no place the index is undefined, which makes storedWapNetwork read the defaults of a new
  // network.
  const address = place?.isGuest ? { interface: INTERFACES[place.radio] } : { networkIndex: place?.networkIndex };
  const stored = storedWapNetwork(deviceId, configPath, address);

  const system = useFreshRead(storedSystemConfig(deviceId).read);
  const status = useFreshRead(storedWapStatus(deviceId).read);
  const record = useFreshRead(stored.read);
  const [choice, setChoice] = useState<RadioChoice>("both");
  const saveNetwork = useNetworkSave("Tarnel", "snackbar");

  // This return has to stay below the hooks, which must run in the same order on each render. The
  // other two reads don't hold the form back; their failures appear inside it.
  if (!record.currentData) return <WaitOrFailure read={record} text="The network could not be read." wait={<PageLoadingIndicator />} />;
  const { metaData } = record.currentData;
  // For a new network the record serves for its metaData alone, so the toggles start from the
  // defaults that shownNetwork gives an empty record.
  const config: WapNetworkConfig = place ? record.currentData : {};
  const modes = offeredModes(metaData, isGuest);
  const shown = shownNetwork(config, isGuest, device);
  // An empty record would show as "open", so a new network takes its starting mode from the
  // offered ones instead.
  const security = place ? shown.security : startingSecurity(modes);
  const radio = place?.radio ?? choice;

  // The edit is applied to the record as `change` has just read it, not to the one the form
  // loaded, so settings changed elsewhere in the meantime are kept where the form has no value for
  // them.
  const edit = (values: NetworkFields, at: NetworkPlace) =>
    stored.change((fresh) => editedNetworkBody(withMovedToggles(values, shown), fresh, at, device));

  async function send(values: NetworkFields) {
    // A failed write rejects here, so neither the activity nor the refresh below follows it.
    await (place ? edit(values, place) : addWapNetwork(deviceId, newNetworkBody(values, device)));
    recordWirelessActivity(deviceId);
    scheduleRefresh(() => queryClient.invalidateQueries({ queryKey: [wapPaths.networkStatus, deviceId] }), WAP_APPLY_MS);
  }

  // Whether steering ends depends on the system read, which is why the save button stays disabled
  // while that read is being fetched. If it has no data, endsSteering is undefined.
  const save = (values: NetworkFields) =>
    saveNetwork({
      endsSteering: system.currentData?.steeringEnabled && !hasWiFi6,
      send: () => send(values),
      addedName: place ? undefined : values.ssidName,
    });

  return (
    <NetworkFormFrame radio={place?.radio} isGuest={isGuest} onSave={save} isSaveDisabled={security.mode === "wep" || system.isFetching}>
      {!hasWiFi6 && <WaitOrFailure read={system} text={STEERING_UNREAD} wait={null} />}
      <WaitOrFailure read={status} text="The names in use could not be read, so no new name can be accepted." wait={null} />
      <SsidNameField
        currentName={config.ssid}
        radio={radio}
        isGuest={isGuest}
        existingNames={status.currentData && wapNetworkNames(status.currentData)}
        macAddress={config.mac}
      />
      {!place && !hasOneRadio(device) && <RadioOptionsChoice chosen={choice} onChange={setChoice} />}
      <NetworkToggles
        start={shown.toggles}
        canSetIsolation={!place || canSetIsolation(metaData, isGuest)}
        interfaceText={config.interface}
        {...{ radio, isGuest, hasWiFi6 }}
      />
      <SecurityModeFields stored={security} offeredModes={modes} deviceType={device.type} isGuest={isGuest} isNew={!place} />
    </NetworkFormFrame>
  );
}
