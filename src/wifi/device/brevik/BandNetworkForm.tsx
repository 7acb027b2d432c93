import { useState } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { RadioOptionsChoice } from "../form-parts/ChipChoices";
import { NetworkFormFrame } from "../form-parts/NetworkFormFrame";
import { NetworkNotFound } from "../form-parts/NetworkNotFound";
import { NetworkToggles } from "../form-parts/NetworkToggles";
import { type NetworkFields, type StoredNetwork, withMovedToggles } from "../form-parts/networkFields";
import { SecurityModeFields } from "../form-parts/SecurityModeFields";
import { SsidNameField } from "../form-parts/SsidNameField";
import { useNetworkSave } from "../form-parts/useNetworkOutcomes";
import { type ExistingNetworkNames, type NetworkPlace, type RadioChoice, radiosOfChoice } from "../radios";
import { canSetIsolation, offeredModes } from "../securityModes";
import { storedBandNetworks } from "./BandNetworkService";
import {
  type Band,
  type BandNetworkEntry,
  type BandNetworksRecord,
  bandOfRadio,
  currentRestrictions,
  entriesOf,
  isBandFull,
  isLaSeries,
  type SeenEntry,
} from "./BandNetworksRecord";
import { bandSecurity, withAddedEntries, withEditedEntry } from "./bandNetworkChanges";

/** In lower case: these devices take "Home" and "home" for one name. */
function namesInUse(record: BandNetworksRecord): ExistingNetworkNames {
  const names = (isGuest: boolean, band: Band) => entriesOf(record, isGuest, band).map(({ ssid = "" }) => ssid.toLowerCase());
  return {
    radio_24: [...names(false, "band24"), ...names(true, "band24")],
    radio_5: [...names(false, "band5"), ...names(true, "band5")],
    nonGuest: [...names(false, "band24"), ...names(false, "band5")],
  };
}

function findEntry(record: BandNetworksRecord | undefined, { radio, isGuest, networkIndex }: NetworkPlace): SeenEntry | undefined {
  const band = bandOfRadio(radio);
  const entry = entriesOf(record, isGuest, band).find(({ network_index }) => network_index === networkIndex);
  return entry && { isGuest, band, entry };
}

const shownNetwork = (record: BandNetworksRecord, entry: BandNetworkEntry | undefined, isLa: boolean): StoredNetwork => ({
  name: entry?.ssid,
  toggles: { status: entry?.status === "on", broadcast: entry?.hide !== "on", clientIsolation: entry?.isolate === "on" },
  security: bandSecurity(record, entry, isLa),
});

/** A record that names no limits has room everywhere. */
function hasRoom(record: BandNetworksRecord | undefined, choice: RadioChoice) {
  return !record?.metaData?.ssidCounts || !radiosOfChoice(choice).some((radio) => isBandFull(record, bandOfRadio(radio)));
}

/** `place` is absent for a new network. */
export function BandNetworkForm({ place, bssid }: { place?: NetworkPlace; bssid?: string }) {
  const { deviceId, type, model } = useDevice();
  const stored = storedBandNetworks(deviceId, model);
  const { currentData: record, error, isFetching } = useFreshRead(stored.read);
  const [picked, setPicked] = useState<RadioChoice>();
  const [isSending, setIsSending] = useState(false);
  const saveNetwork = useNetworkSave("Brevik", "alert");

  const isGuest = Boolean(place?.isGuest);
  const seen = place && findEntry(record, place);
  const entry = seen?.entry;
  const choice = picked ?? (hasRoom(record, "radio_24") ? "radio_24" : "radio_5");
  const isLa = isLaSeries(model);
  const series = { isLa, offeredModes: offeredModes(record?.metaData, isGuest) };

  const shown = shownNetwork(record ?? {}, entry, isLa);

  function send(values: NetworkFields) {
    setIsSending(true);
    return stored
      .change((fresh) =>
        place ? withEditedEntry(fresh, seen, withMovedToggles(values, shown), series) : withAddedEntries(fresh, values, series),
      )
      .finally(() => setIsSending(false));
  }

  const save = (values: NetworkFields) =>
    saveNetwork({
      endsSteering: record?.radio?.bandsteering === "on",
      send: () => send(values),
      addedName: place ? undefined : values.ssidName,
    });

  if (record && place && !entry) return <NetworkNotFound />;
  return (
    <NetworkFormFrame radio={place?.radio} isGuest={isGuest} onSave={save} isWaiting={isFetching || isSending} readFailure={error}>
      {record && (
        <>
          <SsidNameField
            currentName={shown.name}
            radio={place?.radio ?? choice}
            isGuest={isGuest}
            foldsCase
            existingNames={namesInUse(record)}
            macAddress={bssid ?? entry?.bssid}
          />
          {!place && <RadioOptionsChoice chosen={choice} onChange={setPicked} hasRoom={(radios) => hasRoom(record, radios)} />}
          <NetworkToggles start={shown.toggles} radio={place?.radio} canSetIsolation={canSetIsolation(record.metaData, isGuest)} />
          <SecurityModeFields
            stored={shown.security}
            offeredModes={series.offeredModes}
            deviceType={type}
            model={model}
            isGuest={isGuest}
            isNew={!place}
            restrictions={currentRestrictions(record)}
          />
        </>
      )}
    </NetworkFormFrame>
  );
}
