/*
 * Fits the shared network form to a router hub, whose networks live together in one settings
 * record. Opening takes one network out of that record; saving works the values into the record
 * that `changeWirelessSettings` hands over at that moment, not into the one the form was opened
 * with. Switches the user left alone are taken from the stored network, so changes made elsewhere
 * in the meantime survive.
 */
import { getChangedValues } from "~/ui/form/changedValues";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import {
  addNetwork,
  DEFAULT_GROUP_KEY,
  editNetwork,
  type RouterWirelessNetwork,
  type RouterWirelessSettings,
  routerNetworkNames,
  securityOf,
  seenNetwork,
} from "../router-hub/RouterWirelessSettings";
import { changeWirelessSettings, storedWirelessSettings } from "../router-hub/routerWireless.slice";
import { canSetIsolation, DEFAULT_RADIUS_PORT, needsPassphrase, needsRadius } from "../securityModes";
import {
  NEW_NETWORK,
  type NetworkErrors,
  type NetworkTarget,
  useReportedSave,
  verdictOn,
  type WirelessNetworkAdapter,
  type WirelessNetworkFormValues,
} from "./WirelessNetworkAdapter";

/**
 * Fills gaps in the record with defaults. The save compares with these values, so a missing
 * `enabled` that is shown as true and left alone is not written as true.
 */
function transformToForm(network: RouterWirelessNetwork): WirelessNetworkFormValues {
  const { mode, block } = securityOf(network);
  return {
    ssidName: network.name ?? "",
    enabled: network.enabled ?? true,
    broadcast: network.broadcast ?? true,
    clientIsolation: network.clientIsolation ?? false,
    securityMode: mode,
    passphrase: block.passphrase ?? "",
    radiusServer: block.radius?.serverIp ?? "",
    radiusPort: block.radius?.port ?? DEFAULT_RADIUS_PORT,
    radiusSecret: block.radius?.secret ?? "",
  };
}

/** While the mode stays, so does what the form does not show of it, such as an accounting server. */
function securityFor(values: WirelessNetworkFormValues, stored?: RouterWirelessNetwork) {
  const { securityMode: mode, passphrase, radiusServer: serverIp, radiusPort, radiusSecret: secret } = values;
  if (mode === "open") return undefined;
  const before = securityOf(stored);
  // Going from "wpa2-psk" to "wpa2" carries over the group key alone and drops the old passphrase;
  // staying on "wpa2" copies the whole block. The copy keeps the assignments below from altering
  // the stored block.
  const block = before.mode === mode ? { ...before.block } : { groupKey: before.block.groupKey ?? DEFAULT_GROUP_KEY };
  if (needsPassphrase(mode)) block.passphrase = passphrase;
  // The stored part is spread first so that the form's three values win over it. An empty port,
  // null or NaN, becomes the default.
  if (needsRadius(mode)) block.radius = { ...block.radius, serverIp, port: radiusPort || DEFAULT_RADIUS_PORT, secret };
  return { [mode]: block };
}

/** What a stored network's form still has as it was `shown` goes back as it came. */
function transformToApi(
  values: WirelessNetworkFormValues,
  stored: RouterWirelessNetwork = {},
  shown: Partial<WirelessNetworkFormValues> = {},
): RouterWirelessNetwork {
  const changed = getChangedValues(values, shown);
  // A field missing from `changed` falls back to the stored value. If the form opened with
  // `enabled` true and the network was switched off elsewhere since, a save that only renames it
  // keeps it off.
  const { broadcast = stored.broadcast, clientIsolation = stored.clientIsolation, enabled = stored.enabled } = changed;
  return { ...stored, name: values.ssidName, broadcast, clientIsolation, enabled, security: securityFor(values, stored) };
}

function validateNetwork(values: WirelessNetworkFormValues) {
  const errors: NetworkErrors = {};
  if (needsPassphrase(values.securityMode) && values.passphrase.length < 8) errors.passphrase = "Passphrase must be at least 8 characters";
  if (needsRadius(values.securityMode)) {
    if (!values.radiusServer) errors.radiusServer = "RADIUS server is required";
    if (!values.radiusPort) errors.radiusPort = "RADIUS port is required";
    if (!values.radiusSecret) errors.radiusSecret = "RADIUS secret is required";
  }
  return verdictOn(values, errors);
}

export function useRouterHubNetworkAdapter({ deviceId, place }: NetworkTarget): WirelessNetworkAdapter {
  const { currentData: settings, isFetching, error, refetch } = useFreshRead(storedWirelessSettings(deviceId).read);
  const seen = place && seenNetwork(settings, place.radio, place.networkIndex);
  // Undefined until the settings are read, for a new network too, and for a stored one also when
  // the record does not contain it.
  const initialValues = place ? seen && transformToForm(seen.network) : settings && NEW_NETWORK;

  function withNetwork(fresh: RouterWirelessSettings, values: WirelessNetworkFormValues) {
    // Checked before either branch builds a record, so none is made from an incomplete one.
    if (!fresh.radio_24 || !fresh.radio_5) throw new Error("The router's record lacks a radio");
    if (place) return editNetwork(fresh, seen, (stored) => transformToApi(values, stored, initialValues));
    return addNetwork(fresh, values.radioOptions ?? "both", transformToApi(values));
  }

  const update = useReportedSave((values) => changeWirelessSettings(deviceId, (fresh) => withNetwork(fresh, values)), {
    success: "Wireless network settings saved successfully",
    failure: "Failed to save wireless network settings",
  });

  return {
    useGetNetwork: () => ({ data: initialValues, isLoading: isFetching, error, refetch }),
    useUpdateNetwork: () => update,
    validateNetwork,
    requiresBandSteeringWarning: () => settings?.bandsteering === true,
    getExistingNames: () => routerNetworkNames(settings),
    getMetadata: () => ({ hasClientIsolation: canSetIsolation(settings?.metaData, Boolean(place?.isGuest)) ?? true }),
  };
}
