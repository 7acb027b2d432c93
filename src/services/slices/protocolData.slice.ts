/*
 * Saves protocol properties of a device through its hub, and sends actions to a device the same
 * way. A save reaches the cached device details by three steps: a patch once the service has
 * accepted it, the refetch by tag, and another refetch after the hub's delay.
 */
import { api } from "../api";
import { patchOne, patchOnSuccess, refreshLater, reportedLate } from "../cachePatches";
import { post, put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";
import { devicesApi } from "./devices.slice";

export type PersistedProtocolProperty = { protocol: string; property: string; value: string };

type PersistedData = { hubDeviceId: string; targetDeviceId: string; persistData: PersistedProtocolProperty[] };

// The hub first has to reach the device with the new values.
const HUB_REPORT_DELAY_MS = 10_000;

/**
 * Two entries are the same property when protocol and property both match. With an empty
 * `property` the protocol is left out, so all such entries count as one.
 */
const nameOf = ({ protocol, property }: PersistedProtocolProperty) => property && `${protocol} ${property}`;

/** The agent keeps what isn't sent. */
const showProperties = ({ targetDeviceId: deviceId, persistData }: PersistedData) =>
  reportedLate(
    patchOne(devicesApi.endpoints.getDevicesDetailsV1, { deviceId }, (device) => {
      device.persistData ??= [];
      // With "SNMP port" stored, a sent "SNMP port" overwrites its value and a sent "SNMP user" is
      // added. Added entries are searched too, so of two equal ones the last value wins.
      for (const entry of persistData) {
        const stored = device.persistData.find((other) => nameOf(other) === nameOf(entry));
        if (stored) stored.value = entry.value;
        else device.persistData.push(entry);
      }
    }),
    { itemKey: ["protocol property"] },
  );

export type HubAction = { action: unknown; hubDeviceId: string; protocol: string; targetDeviceId: string };

const protocolDataApi = api
  .enhanceEndpoints({ addTagTypes: ["hubPersistdataV1", "devicesDetailsV1", "hubPerformactionV1", "devicesV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      putHubPersistdataV1: build.mutation<ServiceAnswer, PersistedData>({
        query: put("v1/hub/persistdata"),
        invalidatesTags: ["hubPersistdataV1", "devicesDetailsV1"],
        onQueryStarted(data, mutation) {
          patchOnSuccess(mutation, showProperties(data));
          refreshLater(mutation, ["devicesDetailsV1"], HUB_REPORT_DELAY_MS);
        },
      }),
      postHubPerformactionV1: build.mutation<ServiceAnswer, HubAction>({
        query: post("v1/hub/performaction"),
        invalidatesTags: ["hubPerformactionV1", "devicesV1"],
      }),
    }),
  });

export const { usePutHubPersistdataV1Mutation, usePostHubPerformactionV1Mutation } = protocolDataApi;
