/*
 * Reads and writes a device's Bluetooth settings and forgets paired phones, through endpoints
 * injected into the shared api. Both writes also patch the cached answer of the query, which is
 * kept per `deviceId`, and then invalidate its tag so that a query in use is read again.
 */
import { api } from "~/services/api";
import { mergeSettings, patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { get, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import { withLists } from "~/services/withLists";
import type { OfDevice } from "../aurixRequests";

export type AurixBluetoothSettings = {
  isNfcPairingEnabled: boolean;
  /** In seconds: 3, 5 or 10. */
  pairButtonHoldTime: number;
  ledBrightness: number;
  /** The paired phones. */
  devices: { name: string; macAddress: string; isConnected: boolean }[];
};

/**
 * The tag types are added before the endpoints are injected, since the endpoints may name only
 * tags the api knows.
 */
export const bluetoothApi = api.enhanceEndpoints({ addTagTypes: ["aurixBluetoothV1", "aurixBluetoothforgetdeviceV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getAurixBluetoothV1: build.query<AurixBluetoothSettings, OfDevice>({
      query: get("v1/aurix/bluetooth"),
      transformResponse: (settings: AurixBluetoothSettings) => withLists(settings, "devices"),
      providesTags: ["aurixBluetoothV1"],
    }),
    /** Takes all three settings, changed or not. */
    postAurixBluetoothV1: build.mutation<ServiceAnswer, OfDevice & Omit<AurixBluetoothSettings, "devices">>({
      query: post("v1/aurix/bluetooth"),
      // The declared `void` spares TypeScript from inferring the type of `bluetoothApi` out of its
      // own initializer, which would be circular.
      onQueryStarted: (write, mutation): void => mergeSettings(mutation, bluetoothApi.endpoints.getAurixBluetoothV1, write),
      invalidatesTags: ["aurixBluetoothV1"],
    }),
    postAurixBluetoothforgetdeviceV1: build.mutation<ServiceAnswer, OfDevice & { forgetMacAddress: string }>({
      query: post("v1/aurix/bluetoothforgetdevice"),
      onQueryStarted({ deviceId, forgetMacAddress }, mutation): void {
        // The key must equal the query's argument, or no cached answer is found. Only the phone
        // with this address is dropped; an address that is not listed changes nothing.
        const patch = patchOne(bluetoothApi.endpoints.getAurixBluetoothV1, { deviceId }, (answer) => {
          answer.devices = answer.devices.filter(({ macAddress }) => macAddress !== forgetMacAddress);
        });
        patchOnSuccess(mutation, reportedLate(patch));
      },
      invalidatesTags: ["aurixBluetoothforgetdeviceV1", "aurixBluetoothV1"],
    }),
  }),
});

export const { useGetAurixBluetoothV1Query, usePostAurixBluetoothV1Mutation, usePostAurixBluetoothforgetdeviceV1Mutation } = bluetoothApi;

/**
 * Gives code outside the hooks access to the same cached record that the query fills.
 */
export const storedBluetooth = (deviceId: string) => storedRecord(bluetoothApi.endpoints.getAurixBluetoothV1, { deviceId });
