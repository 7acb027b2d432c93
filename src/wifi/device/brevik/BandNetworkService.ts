import { apiClient } from "~/services/apiClient";
import { afterTurns, takeTurn } from "~/services/requestOrder";
import { type BandNetworksRecord, isLaSeries } from "./BandNetworksRecord";

const LA_PATH = "/v1/brevik/lanetworks";
const PROFILES_PATH = "/v1/brevik/networks";

type AddressedRecord = BandNetworksRecord & { deviceId: string };

function hasRadioData(body: unknown) {
  const record = body as BandNetworksRecord | undefined;
  return Boolean(record?.radio?.wireless_mode && record.restrictions?.encryption_restrictions);
}

const read = (path: string, deviceId: string) => apiClient.get<BandNetworksRecord>(path, { params: { deviceId }, isUsable: hasRadioData });

const BandNetworkService = {
  readLANetworks: (deviceId: string) => read(LA_PATH, deviceId),
  readNetworks: (deviceId: string) => read(PROFILES_PATH, deviceId),
  updateLANetwork: (record: AddressedRecord) => apiClient.put(LA_PATH, record),
  updateNetwork: (record: AddressedRecord) => apiClient.put(PROFILES_PATH, record),
};

/** The list and the form both send the whole record, so their writes take turns under this key. */
export const bandNetworksTurn = (deviceId: string) => `bandNetworks ${deviceId}`;

/** The record of a device of that model, in the manner of a `storedRecord`. */
export function storedBandNetworks(deviceId: string, model?: string) {
  const { readLANetworks, readNetworks, updateLANetwork, updateNetwork } = BandNetworkService;
  const [readRecord, updateRecord] = isLaSeries(model) ? [readLANetworks, updateLANetwork] : [readNetworks, updateNetwork];
  const readNow = async () => (await readRecord(deviceId)).data;
  return {
    read: () => afterTurns(bandNetworksTurn(deviceId), readNow),
    change: (change: (fresh: BandNetworksRecord) => BandNetworksRecord) =>
      takeTurn(bandNetworksTurn(deviceId), async () => {
        const { message, ...fresh } = await readNow();
        await updateRecord({ ...change(fresh), deviceId });
      }),
  };
}
