import { queryClient } from "~/services/queryClient";
import {
  HUB_REPORT_DELAY_MS,
  type PersistedProtocolProperty,
  usePutHubPersistdataV1Mutation,
} from "~/services/slices/hubPersistdataV1.slice";
import { storedDeviceDetails } from "../record/storedDeviceDetails";

type Properties = PersistedProtocolProperty[];
type Saved = { entry: PersistedProtocolProperty; reportedBy: number };

const savedKey = (deviceId: string) => ["savedProtocolProperties", deviceId];
const savedAfter = (deviceId: string, time: number) =>
  (queryClient.getQueryData<Saved[]>(savedKey(deviceId)) ?? []).filter(({ reportedBy }) => reportedBy > time);

/**
 * The agent reports saved properties seconds late. Until then they lie over those of a record,
 * or a form would show the old values and its next save would bring them back.
 */
export function withSavedProperties(deviceId: string, reported: Properties | undefined, readAt = Date.now()): Properties {
  const entries = [...(reported ?? []), ...savedAfter(deviceId, readAt).map(({ entry }) => entry)];
  return [...new Map(entries.map((entry) => [JSON.stringify([entry.protocol, entry.property]), entry])).values()];
}

/** The protocol properties that the agent keeps for a device. Both operations reject with the failure. */
export function useStoredProperties(deviceId: string) {
  const [persist] = usePutHubPersistdataV1Mutation();
  const record = storedDeviceDetails(deviceId);

  async function send(hubDeviceId: string, persistData: Properties) {
    await persist({ hubDeviceId, targetDeviceId: deviceId, persistData }).unwrap();
    const now = Date.now();
    const saved = persistData.map((entry) => ({ entry, reportedBy: now + HUB_REPORT_DELAY_MS }));
    queryClient.setQueryData<Saved[]>(savedKey(deviceId), [...savedAfter(deviceId, now), ...saved]);
  }

  return {
    read: async () => withSavedProperties(deviceId, (await record.read()).persistData),
    /** Sends what `entriesFrom` makes of a fresh read. */
    change: (hubDeviceId: string, entriesFrom: (fresh: Properties) => Properties) =>
      record.change(({ persistData }) => send(hubDeviceId, entriesFrom(withSavedProperties(deviceId, persistData)))),
  };
}
