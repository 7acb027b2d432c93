/*
 * Reads and writes an access point's networks, and keeps the cached list in step with each write.
 * Every write goes through writeListed, which pairs the request with a function that works out the
 * new list from the last known one. A single network is changed by reading it afresh, editing it
 * and sending it whole. The hooks at the end build the list's query and its toggle and delete
 * mutations on these records.
 */
import { useMutation, useQuery } from "@tanstack/react-query";
import { withoutStamps } from "~/device-page/record/stamps";
import { apiClient } from "~/services/apiClient";
import { readKey } from "~/services/lateReports";
import { pollUntilNumbered } from "~/services/pollUntilNumbered";
import { uncachedRecord } from "~/services/storedRecord";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import {
  relabelSecurity,
  type WapNetworkConfig,
  type WapNetworkStatus,
  withAddedNetwork,
  withoutNetwork,
  withWrittenGuestNetwork,
  withWrittenNetwork,
  writtenConfig,
} from "../access-point/WapNetworkConfig";
import { WAP_NETWORK_PATH, WAP_REPORT, wapPaths } from "../access-point/wap.constants";
import { readSource, requirePath, reviseSource, sourceQuery } from "../deviceSource";

// The list's and the form's reads and writes go past the request cache; the list stands in the array-keyed one.

export const storedWapStatus = (deviceId: string) =>
  uncachedRecord(readKey(wapPaths.networkStatus, { deviceId }), () => readSource<WapNetworkStatus>(wapPaths.networkStatus, { deviceId }), {
    ...WAP_REPORT,
    // Copies the status into the array-keyed cache entry that the list's query uses, so that the
    // list shows it without a request of its own.
    show: (status) => void reviseSource(wapPaths.networkStatus, deviceId, () => withoutStamps(status)),
  });

/** The device's own list lags behind, so a write says what it makes of the last one. */
const writeListed = (deviceId: string, send: () => Promise<unknown>, revise: (status: WapNetworkStatus) => WapNetworkStatus) =>
  storedWapStatus(deviceId).write(send, revise);

export const addWapNetwork = (deviceId: string, network: WapNetworkConfig) =>
  writeListed(
    deviceId,
    () => apiClient.post(WAP_NETWORK_PATH, { ...network, deviceId }),
    (status) => withAddedNetwork(status, network),
  );

/** A guest network counts as on by either of its two fields. */
function withAgreeingGuests(status: WapNetworkStatus): WapNetworkStatus {
  // With enabled false and guestEnabled true, both become true; with neither set, both become
  // false. A status without guest networks keeps them undefined.
  const guestNetworks = status.guestNetworks?.map((network) => {
    const isOn = Boolean(network.enabled || network.guestEnabled);
    return { ...network, enabled: isOn, guestEnabled: isOn };
  });
  return { ...status, guestNetworks };
}

/** A private network is known by its index, a guest network by its radio. */
type NetworkAddress = { networkIndex?: number; interface?: string };

/** One network, which is read and written whole. Without an address: the defaults of a new one. */
export function storedWapNetwork(deviceId: string, path: string, address: NetworkAddress) {
  const { networkIndex, interface: radio } = address;
  // The address is part of the key, so each network has its own record, and the defaults of a new
  // one don't mix with any of them.
  const stored = uncachedRecord(
    readKey(path, { deviceId, ...address }),
    () => readSource<WapNetworkConfig>(path, { deviceId, ...address }),
    WAP_REPORT,
  );

  // The presence of a radio decides between the guest list and the private one. After a guest
  // write the two on/off fields are made to agree for all guests in the list.
  const listed = (settings: WapNetworkConfig) => (status: WapNetworkStatus) =>
    radio ? withAgreeingGuests(withWrittenGuestNetwork(status, radio, settings)) : withWrittenNetwork(status, networkIndex, settings);
  // The address comes after the settings, so it wins over an index or interface that the record
  // itself carries. The list is revised with the same settings that are sent.
  const send = (settings: WapNetworkConfig) =>
    writeListed(deviceId, () => apiClient.put(path, { ...settings, ...address, deviceId }), listed(settings));

  // `edit` is called in both callbacks below, once for the request and once for the resulting
  // record. It must therefore give the same result for the same input and have no side effects.
  return {
    read: stored.read,
    /** Starts from a fresh read. Without an answer of `edit` there is nothing to send. */
    change: (edit: (fresh: WapNetworkConfig) => WapNetworkConfig | undefined) =>
      stored.change(
        async (fresh) => {
          // If a network was already switched on elsewhere, a toggle to on answers undefined. No
          // request goes out then, but the list is still corrected from the fresh record, since it
          // showed the old state.
          const settings = edit(fresh);
          if (settings) await send(settings);
          else await reviseSource(wapPaths.networkStatus, deviceId, listed(fresh));
        },
        (fresh) => writtenConfig(fresh, edit(fresh) ?? fresh),
      ),
  };
}

export function useWapNetworkStatusQuery(deviceId: string) {
  return useQuery({
    ...sourceQuery<WapNetworkStatus>(wapPaths.networkStatus, deviceId),
    // Stands after the spread so that it replaces any queryFn from sourceQuery; the list is then
    // read through the same record that the writes revise.
    queryFn: async () => withoutStamps(await storedWapStatus(deviceId).read()),
    enabled: Boolean(deviceId),
    retry: true,
    // The interval is worked out again from the latest data, and there are no indexes to pass
    // before the first answer.
    refetchInterval: ({ state }) => pollUntilNumbered(state.data?.networks?.map(({ networkIndex }) => networkIndex)),
  });
}

/**
 * The snackbar comes from the mutation itself, so it appears whether or not the caller handles the
 * rejected promise.
 */
function useListWrite<Change>(mutationFn: (change: Change) => Promise<void>) {
  const { enqueueErrorSnackbar } = useSnackbar();
  return useMutation({ mutationFn, onError: () => void enqueueErrorSnackbar("Unable to toggle network") });
}

/**
 * Compares with the fresh record, not with what the list showed, and answers undefined if the
 * network is already in the wanted state.
 */
export function useWapNetworkToggle(deviceId: string, setPath?: string) {
  return useListWrite<{ networkIndex?: number; enabled: boolean }>(async ({ networkIndex, enabled }) =>
    storedWapNetwork(deviceId, requirePath(setPath), { networkIndex }).change(({ message, metaData, ...settings }) =>
      settings.enabled === enabled ? undefined : { ...settings, security: relabelSecurity(settings.security, false), enabled },
    ),
  );
}

/**
 * Sets both on/off fields, because a guest with either one true counts as on. Unlike the private
 * toggle, this sends the record even if the state is already as wanted.
 */
export function useWapGuestNetworkToggle(deviceId: string) {
  return useListWrite<{ interface?: string; enabled: boolean }>(({ interface: radio, enabled }) =>
    storedWapNetwork(deviceId, wapPaths.guestNetworkConfig, { interface: radio }).change(({ message, ...settings }) => ({
      ...settings,
      security: relabelSecurity(settings.security, true),
      enabled,
      guestEnabled: enabled,
    })),
  );
}

/**
 * The request names the network by index and name, while the list drops it by index alone.
 */
export function useWapNetworkDelete(deviceId: string, deletePath?: string) {
  return useListWrite<{ networkIndex?: number; ssid?: string }>(async ({ networkIndex, ssid }) => {
    const path = requirePath(deletePath);
    const send = () => apiClient.delete(path, { data: { deviceId, networkIndex, ssid } });
    await writeListed(deviceId, send, (status) => withoutNetwork(status, networkIndex));
  });
}
