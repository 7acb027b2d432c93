import { apiClient } from "~/services/apiClient";
import { readKey } from "~/services/lateReports";
import { uncachedRecord } from "~/services/storedRecord";
import { type BandNetworksRecord, isLaSeries } from "./BandNetworksRecord";

const LA_PATH = "/v1/brevik/lanetworks";
const PROFILES_PATH = "/v1/brevik/networks";

type AddressedRecord = BandNetworksRecord & { deviceId: string };
type RecordEdit = (fresh: BandNetworksRecord) => BandNetworksRecord;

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

/** A network that was just added has no number yet, and is then known by its name. */
const REPORT = { seconds: 120, itemKey: ["network_index", "ssid"] };

/**
 * All networks of a device, which the list and the form both send whole. They may know it by different paths. `show` puts what was
 * written, or read after a failure, on the screen.
 */
export function bandNetworksRecord(deviceId: string, ask: () => Promise<BandNetworksRecord>, show?: (record: BandNetworksRecord) => void) {
  const stored = uncachedRecord(readKey("bandNetworks", { deviceId }), ask, { ...REPORT, show });
  return {
    read: stored.read,
    /** Answers the record that was sent. Nothing is sent when `edit` throws. */
    change: (edit: RecordEdit, send: (record: AddressedRecord) => Promise<unknown>) =>
      stored.change(
        async ({ message, ...fresh }) => {
          const changed = edit(fresh);
          await send({ ...changed, deviceId });
          return changed;
        },
        // Any change of the networks ends band steering.
        (fresh) => ({ ...edit(fresh), radio: { ...fresh.radio, bandsteering: "off" } }),
      ),
  };
}

/** The record of a device of that model. */
export function storedBandNetworks(deviceId: string, model?: string) {
  const { readLANetworks, readNetworks, updateLANetwork, updateNetwork } = BandNetworkService;
  const [readRecord, updateRecord] = isLaSeries(model) ? [readLANetworks, updateLANetwork] : [readNetworks, updateNetwork];
  const { read, change } = bandNetworksRecord(deviceId, async () => (await readRecord(deviceId)).data);
  return { read, change: (edit: RecordEdit) => change(edit, updateRecord) };
}
