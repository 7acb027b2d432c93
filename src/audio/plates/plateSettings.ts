/*
 * Gives the plate widgets one hook per kind of plate, each returning the read, the settings to
 * show and a save function for some of their fields. A save goes through `useWholeRecord` to the
 * stored record, whose fresh settings are changed and then posted whole. The three hooks differ in
 * their endpoints and in the fields they send.
 */
import type { StoredRecord } from "~/services/storedRecord";
import type { OfDevice } from "../aurixRequests";
import { storedBluetooth, useGetAurixBluetoothV1Query, usePostAurixBluetoothV1Mutation } from "../bluetooth/bluetooth.slice";
import { useWholeRecord } from "../setup/useWholeRecord";
import {
  storedRca,
  storedXlr,
  useGetAurixRcaV1Query,
  useGetAurixXlrV1Query,
  usePostAurixRcaV1Mutation,
  usePostAurixXlrV1Mutation,
} from "./plates.slice";

type Read<Settings> = { currentData?: Settings; isLoading: boolean };

/** `data` has what has been asked for, from that moment on. */
function usePlateSettings<Settings extends object, SettingsRead extends Read<Settings>>(
  read: SettingsRead,
  stored: StoredRecord<Settings>,
  send: (settings: Settings) => Promise<unknown>,
) {
  const { shown: data, write } = useWholeRecord<Settings>({
    lastRead: read.currentData,
    // The change is applied to the fresh record, not to the one on screen. Saving a gain of -10
    // over a stored gain of -20 and brightness of 3 thus posts -10 together with 3.
    send: (change) => stored.change((fresh) => send(change(fresh))),
    thenRead: stored,
  });
  return {
    read,
    data,
    isLoading: read.isLoading,
    save: (fields: Partial<Settings>) =>
      write(() => fields, { success: "Successfully updated", failure: "Unable to update. Please try again" }),
  };
}

/**
 * The fields to post are picked by name, so anything else in the answer is not sent back. A new
 * setting must be added here as well as to the type.
 */
export function useAurixXlr({ deviceId }: OfDevice) {
  const read = useGetAurixXlrV1Query({ deviceId }, { skip: !deviceId });
  const [post] = usePostAurixXlrV1Mutation();
  const { save, ...settings } = usePlateSettings(read, storedXlr(deviceId), ({ gain, preampGain, ledBrightness, isPhantomPowerEnabled }) =>
    post({ gain, preampGain, ledBrightness, isPhantomPowerEnabled, deviceId }).unwrap(),
  );
  return { ...settings, postAurixXlr: save };
}

export function useAurixRca({ deviceId }: OfDevice) {
  const read = useGetAurixRcaV1Query({ deviceId }, { skip: !deviceId });
  const [post] = usePostAurixRcaV1Mutation();
  const { save, ...settings } = usePlateSettings(read, storedRca(deviceId), ({ gain, preampGain, ledBrightness }) =>
    post({ gain, preampGain, ledBrightness, deviceId }).unwrap(),
  );
  return { ...settings, setAurixRca: save };
}

/**
 * Paired devices come with the same read, but are left out of the post.
 */
export function useAurixBluetooth({ deviceId }: OfDevice) {
  const read = useGetAurixBluetoothV1Query({ deviceId });
  const [post] = usePostAurixBluetoothV1Mutation();
  const { save, ...settings } = usePlateSettings(
    read,
    storedBluetooth(deviceId),
    ({ isNfcPairingEnabled, pairButtonHoldTime, ledBrightness }) =>
      post({ isNfcPairingEnabled, pairButtonHoldTime, ledBrightness, deviceId }).unwrap(),
  );
  return { ...settings, setAurixBluetooth: save };
}
