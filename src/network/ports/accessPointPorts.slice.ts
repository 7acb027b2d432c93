/*
 * Reads an access point's port config and port status, and writes changes to its ports. A write
 * invalidates both reads, since new settings can alter the status as well. It also prepares a
 * patch of the cached config, so the cache can take on the written values without relying on the
 * refetch alone.
 */
import { api } from "~/services/api";
import { patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import type { AccessPointPortConfig, AccessPointPortStatus, EtherPortConf } from "./accessPointPorts";

/** Each port is a member named after it. */
type PortsChange = { deviceId: string; ports: Record<string, EtherPortConf & { reset?: true }> };

const accessPointPortsApi = api.enhanceEndpoints({ addTagTypes: ["wapPortconfigV1", "wapPortstatusV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getWapPortconfigV1: build.query<AccessPointPortConfig, { deviceId: string }>({
      query: get("v1/wap/portconfig"),
      providesTags: ["wapPortconfigV1"],
    }),
    getWapPortstatusV1: build.query<AccessPointPortStatus, { deviceId: string }>({
      query: get("v1/wap/portstatus"),
      providesTags: ["wapPortstatusV1"],
    }),
    putWapPortconfigV1: build.mutation<ServiceAnswer, PortsChange>({
      // The ports become members of the body itself, beside deviceId, which is spread last and so
      // cannot be overwritten by a port's name.
      query: ({ deviceId, ports }) => put("v1/wap/portconfig")({ ...ports, deviceId }),
      invalidatesTags: ["wapPortconfigV1", "wapPortstatusV1"],
      onQueryStarted({ deviceId, ports }, mutation): void {
        const patch = patchOne(accessPointPortsApi.endpoints.getWapPortconfigV1, { deviceId }, ({ etherPortConfs = {} }) => {
          // The reset mark is a command and not a setting, so it is kept out of the cached config.
          // A port the cache does not know is merged into a throwaway object, which leaves the
          // cache as it was; the default for etherPortConfs covers a config without any ports in
          // the same way.
          for (const [name, { reset: _reset, ...port }] of Object.entries(ports)) Object.assign(etherPortConfs[name] ?? {}, port);
        });
        patchOnSuccess(mutation, reportedLate(patch));
      },
    }),
  }),
});

export const { useGetWapPortconfigV1Query, useGetWapPortstatusV1Query, usePutWapPortconfigV1Mutation } = accessPointPortsApi;

/**
 * The argument must have the same shape as the one given to the query hook, because the cache
 * entry is found by endpoint and argument.
 */
export const storedAccessPointPorts = (deviceId: string) => storedRecord(accessPointPortsApi.endpoints.getWapPortconfigV1, { deviceId });
export const storedAccessPointStatus = (deviceId: string) => storedRecord(accessPointPortsApi.endpoints.getWapPortstatusV1, { deviceId });
