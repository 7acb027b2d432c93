/*
 * Shows and saves the form for one wireless network of a router hub, either a stored one or,
 * without a `place`, a new one. The hub's settings are read when the form opens, and the stored
 * network is turned into the shape that the shared form parts expect. On saving, the typed values
 * are merged into the settings handed over at that moment, not into those on the screen, so other
 * changes can survive.
 */
import { useState } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { useBreadcrumbName } from "~/ui/breadcrumbs/BreadcrumbContext";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { RadioOptionsChoice } from "../form-parts/ChipChoices";
import { NetworkFormFrame } from "../form-parts/NetworkFormFrame";
import { NetworkNotFound } from "../form-parts/NetworkNotFound";
import { NetworkToggles } from "../form-parts/NetworkToggles";
import { chosenSecurity, type NetworkFields, type StoredNetwork, type StoredSecurity, withMovedToggles } from "../form-parts/networkFields";
import { SecurityModeFields } from "../form-parts/SecurityModeFields";
import { SsidNameField } from "../form-parts/SsidNameField";
import { useNetworkSave } from "../form-parts/useNetworkOutcomes";
import { type NetworkPlace, type RadioChoice, radioSegment } from "../radios";
import {
  addNetwork,
  DEFAULT_GROUP_KEY,
  editNetwork,
  isGuestNetwork,
  type RouterSecurityBlock,
  type RouterWirelessNetwork,
  type RouterWirelessSettings,
  routerNetworkNames,
  securityOf,
  seenNetwork,
} from "../router-hub/RouterWirelessSettings";
import { changeWirelessSettings, RouterActions } from "../router-hub/routerWireless.slice";
import { canSetIsolation, offeredModes } from "../securityModes";

/**
 * Written with a RADIUS server when no accounting server was typed and there is none to keep.
 */
const NO_ACCOUNTING = { enabled: false, ip: "255.255.255.255", port: 1, secret: "", interval: 600 };

function storedSecurity(network?: RouterWirelessNetwork): StoredSecurity {
  const { mode, block } = securityOf(network);
  const { passphrase, radius } = block;
  const accounting = radius?.accountingServer;
  // `guestNetwork` can be something other than an object, and then there is no DHCP range to show.
  const range = typeof network?.guestNetwork === "object" ? network.guestNetwork : undefined;
  return {
    mode,
    passphrase,
    radius: { server: radius?.serverIp, port: radius?.port, secret: radius?.secret },
    accounting: { ...accounting, isOn: accounting?.enabled === true, server: accounting?.ip },
    dhcp: { gateway: range?.gateway, subnet: range?.subnet, start: range?.clientStart, end: range?.clientEnd },
  };
}

/**
 * Status and broadcast count as on when the record does not say, so the form for a new network
 * starts with both on.
 */
const shownNetwork = (network?: RouterWirelessNetwork): StoredNetwork => ({
  name: network?.name,
  toggles: { status: network?.enabled ?? true, broadcast: network?.broadcast ?? true, clientIsolation: network?.clientIsolation },
  security: storedSecurity(network),
});

/** While the mode stays, so does what the form does not show of it, and an accounting server that was off before. */
function securityFor(values: NetworkFields, stored?: RouterWirelessNetwork) {
  const { mode, passphrase, radius, accounting, isAccountingShown } = chosenSecurity(values);
  // An open network is stored without any security block.
  if (mode === "open") return undefined;
  const before = securityOf(stored);
  // A new mode starts from the group key alone, so the former mode's passphrase does not come
  // along. The copy keeps the stored block from being changed.
  const block: RouterSecurityBlock = before.mode === mode ? { ...before.block } : { groupKey: before.block.groupKey ?? DEFAULT_GROUP_KEY };
  // Without a passphrase in the values, one copied from the stored block stays.
  if (passphrase !== undefined) block.passphrase = passphrase;
  if (radius) {
    const typed = accounting && {
      enabled: true,
      ip: accounting.server,
      port: accounting.port,
      secret: accounting.secret,
      interval: accounting.interval,
    };
    const former = before.block.radius?.accountingServer;
    // Accounting was on, its fields were shown and nothing came back: the user switched it off,
    // and `NO_ACCOUNTING` is written. A former server that was already off, or whose fields were
    // not shown, is kept with its address.
    const isSwitchedOff = isAccountingShown && former?.enabled;
    block.radius = {
      serverIp: radius.server,
      port: radius.port,
      secret: radius.secret,
      accountingServer: typed ?? (isSwitchedOff ? undefined : former) ?? NO_ACCOUNTING,
    };
  }
  return { [mode]: block };
}

function editedNetwork(stored: RouterWirelessNetwork, values: NetworkFields): RouterWirelessNetwork {
  // A field missing from the values falls back to the stored record, so an untouched toggle does
  // not overwrite what the hub has.
  const { ssidName: name, broadcastToggle: broadcast = stored.broadcast, enabled = stored.enabled } = values;
  const clientIsolation = values.clientIsolationToggle ?? stored.clientIsolation;
  // The spread keeps the fields that the form does not know. `security` is replaced whole, and is
  // undefined for an open network.
  return { ...stored, name, enabled, broadcast, clientIsolation, security: securityFor(values, stored) };
}

/** `place` is absent for a new network. */
export function RouterHubNetworkForm({ place }: { place?: NetworkPlace }) {
  const { deviceId, type, model } = useDevice();
  const { currentData: settings, error } = useFreshRead(async () => (await RouterActions.getWirelessSettings({ deviceId })).data);
  const [choice, setChoice] = useState<RadioChoice>("both");
  const saveNetwork = useNetworkSave("Router Hub", "alert");

  // The network as it was when the form read it. It is handed to `editNetwork` later, because the
  // position alone may by then point to another network.
  const seen = place && seenNetwork(settings, place.radio, place.networkIndex);
  const network = seen?.network;
  const isGuestPage = Boolean(place?.isGuest);
  // Until the settings arrive only the address can tell whether this is a guest network; after
  // that the network itself decides.
  const isReadOnly = settings ? Boolean(network && isGuestNetwork(network)) : isGuestPage;
  const shown = shownNetwork(network);
  const { name, toggles, security } = shown;
  useBreadcrumbName(place && radioSegment(place), name, { forgetOnLeaving: true });

  function withNetwork(fresh: RouterWirelessSettings, values: NetworkFields) {
    if (place) return editNetwork(fresh, seen, (stored) => editedNetwork(stored, withMovedToggles(values, shown)));
    const { ssidName, broadcastToggle: broadcast } = values;
    const network = { name: ssidName, broadcast, clientIsolation: false, enabled: true, security: securityFor(values) };
    return addNetwork(fresh, choice, network);
  }

  const save = (values: NetworkFields) =>
    saveNetwork({
      endsSteering: settings?.bandsteering,
      // The change is a function of the settings it receives, so it must use `fresh` and not the
      // `settings` of this render.
      send: () => changeWirelessSettings(deviceId, (fresh) => withNetwork(fresh, values)),
      addedName: place ? undefined : values.ssidName,
    });

  // Only settings that have been read can prove the network missing; while they load or after a
  // failure the frame is shown instead.
  if (settings && place && !seen) return <NetworkNotFound />;
  // The fields wait for the settings, since they take their starting values from them. A network
  // stored with WEP can be viewed but not saved.
  return (
    <NetworkFormFrame
      radio={place?.radio}
      isGuest={isReadOnly}
      onSave={save}
      isSaveDisabled={security.mode === "wep"}
      isReadOnly={isReadOnly}
      readFailure={error}
    >
      {settings && (
        <>
          <SsidNameField
            currentName={name}
            radio={place ? undefined : choice}
            existingNames={routerNetworkNames(settings)}
            disabled={isReadOnly}
          />
          {!place && <RadioOptionsChoice chosen={choice} onChange={setChoice} />}
          <NetworkToggles
            start={toggles}
            radio={place?.radio}
            canSetIsolation={canSetIsolation(settings.metaData, isGuestPage)}
            disabled={isReadOnly}
          />
          <SecurityModeFields
            stored={security}
            offeredModes={offeredModes(settings.metaData, isGuestPage)}
            deviceType={type}
            model={model}
            isGuest={isGuestPage}
            isNew={!place}
            isReadOnly={isReadOnly}
          />
        </>
      )}
    </NetworkFormFrame>
  );
}
