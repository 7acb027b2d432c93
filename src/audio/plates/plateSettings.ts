import type { StoredRecord } from "~/services/storedRecord";
import { useCommand } from "~/ui/writes/useCommand";
import type { OfDevice } from "../aurixRequests";
import { storedBluetooth, useGetAurixBluetoothV1Query, usePostAurixBluetoothV1Mutation } from "../bluetooth/bluetooth.slice";
import {
  storedRca,
  storedXlr,
  useGetAurixRcaV1Query,
  useGetAurixXlrV1Query,
  usePostAurixRcaV1Mutation,
  usePostAurixXlrV1Mutation,
} from "./plates.slice";

/** A plate takes its record only whole, so each write waits for the one before and starts from a fresh read. */
function usePlateWrite<Settings>(stored: StoredRecord<Settings>, send: (settings: Settings) => Promise<unknown>) {
  const { run, underWay } = useCommand<Partial<Settings>>();
  const write = (asked: Partial<Settings>) =>
    run({
      asked,
      send: () => stored.change((fresh) => send({ ...fresh, ...asked })),
      success: "Successfully updated",
      failure: "Unable to update. Please try again",
      thenRead: stored,
    });
  return { write, asked: underWay.at(-1) };
}

export function useAurixXlr({ deviceId }: OfDevice) {
  const read = useGetAurixXlrV1Query({ deviceId }, { skip: !deviceId });
  const [post] = usePostAurixXlrV1Mutation();
  const { write, asked } = usePlateWrite(storedXlr(deviceId), ({ gain, preampGain, ledBrightness, isPhantomPowerEnabled }) =>
    post({ gain, preampGain, ledBrightness, isPhantomPowerEnabled, deviceId }).unwrap(),
  );
  return { read, data: read.currentData, isLoading: read.isLoading, asked, postAurixXlr: write };
}

export function useAurixRca({ deviceId }: OfDevice) {
  const read = useGetAurixRcaV1Query({ deviceId }, { skip: !deviceId });
  const [post] = usePostAurixRcaV1Mutation();
  const { write } = usePlateWrite(storedRca(deviceId), ({ gain, preampGain, ledBrightness }) =>
    post({ gain, preampGain, ledBrightness, deviceId }).unwrap(),
  );
  return { read, data: read.currentData, isLoading: read.isLoading, setAurixRca: write };
}

export function useAurixBluetooth({ deviceId }: OfDevice) {
  const read = useGetAurixBluetoothV1Query({ deviceId });
  const [post] = usePostAurixBluetoothV1Mutation();
  const { write } = usePlateWrite(storedBluetooth(deviceId), ({ isNfcPairingEnabled, pairButtonHoldTime, ledBrightness }) =>
    post({ isNfcPairingEnabled, pairButtonHoldTime, ledBrightness, deviceId }).unwrap(),
  );
  return { read, data: read.currentData, isLoading: read.isLoading, setAurixBluetooth: write };
}
