import { useMutation, useQuery } from "@tanstack/react-query";
import { apiClient } from "~/services/apiClient";
import { takeTurn } from "~/services/requestOrder";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { readSource, requirePath, reviseSource, sourceQuery } from "../deviceSource";
import type { WapGuestNetworkConfig, WapNetworkConfig, WapNetworkStatus, WapSystemConfig } from "./WapNetworkConfig";
import { wapPaths } from "./wap.constants";

// The older list's reads and writes, in the array-keyed cache. The writes revise the cached status: the device's own lags behind.

export function useWapNetworkStatusQuery(deviceId: string) {
  return useQuery({ ...sourceQuery<WapNetworkStatus>(wapPaths.networkStatus, deviceId), enabled: Boolean(deviceId), retry: true });
}

export function useWapSystemConfigQuery(deviceId: string) {
  return useQuery({
    ...sourceQuery<WapSystemConfig>(wapPaths.systemConfig, deviceId),
    enabled: Boolean(deviceId),
    refetchOnMount: "always",
  });
}

/** The older list and form both send a network whole, so their writes take turns under this key. */
export const wapNetworksTurn = (deviceId: string) => `wapNetworks ${deviceId}`;

function useStatusWrite<Change>(
  deviceId: string,
  send: (change: Change) => Promise<unknown>,
  revise: (status: WapNetworkStatus, change: Change) => WapNetworkStatus,
) {
  const { enqueueErrorSnackbar } = useSnackbar();
  return useMutation({
    mutationFn: (change: Change) => takeTurn(wapNetworksTurn(deviceId), () => send(change)),
    onSuccess: (_answer, change) => reviseSource<WapNetworkStatus>(wapPaths.networkStatus, deviceId, (status) => revise(status, change)),
    onError: () => void enqueueErrorSnackbar("Unable to toggle network"),
  });
}

export function useWapNetworkToggle(deviceId: string, setPath?: string) {
  return useStatusWrite<{ networkIndex?: number; enabled: boolean }>(
    deviceId,
    async ({ networkIndex, enabled }) => {
      const path = requirePath(setPath);
      const config = await readSource<WapNetworkConfig>(path, { deviceId, networkIndex: String(networkIndex) });
      const { enabled: isOn, message, metaData, ...settings } = config;
      if (isOn !== enabled) await apiClient.put(path, { ...settings, deviceId, networkIndex, enabled });
    },
    (status, { networkIndex, enabled }) => ({
      ...status,
      networks: status.networks?.map((network) => (network.networkIndex === networkIndex ? { ...network, enabled } : network)),
    }),
  );
}

export function useWapGuestNetworkToggle(deviceId: string) {
  const path = wapPaths.guestNetworkConfig;
  return useStatusWrite<{ interface?: string; enabled: boolean }>(
    deviceId,
    async ({ interface: radio, enabled }) => {
      const { message, ...settings } = await readSource<WapGuestNetworkConfig>(path, { deviceId, interface: radio });
      await apiClient.put(path, { interface: radio, ...settings, deviceId, enabled, guestEnabled: enabled });
    },
    (status, change) => ({
      ...status,
      guestNetworks: status.guestNetworks?.map((network) => {
        const enabled = network.interface === change.interface ? change.enabled : Boolean(network.enabled || network.guestEnabled);
        return { ...network, enabled, guestEnabled: enabled };
      }),
    }),
  );
}

export function useWapNetworkDelete(deviceId: string, deletePath?: string) {
  return useStatusWrite<{ networkIndex?: number; ssid?: string }>(
    deviceId,
    async ({ networkIndex, ssid }) => apiClient.delete(requirePath(deletePath), { data: { deviceId, networkIndex, ssid } }),
    (status, { networkIndex }) => ({ ...status, networks: status.networks?.filter((network) => network.networkIndex !== networkIndex) }),
  );
}
