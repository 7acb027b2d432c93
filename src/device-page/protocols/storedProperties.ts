import { type PersistedProtocolProperty, usePutHubPersistdataV1Mutation } from "~/services/slices/protocolData.slice";
import { storedDeviceDetails } from "../record/storedDeviceDetails";

type Properties = PersistedProtocolProperty[];

/** The protocol properties that the agent keeps for a device. Both operations reject with the failure. */
export function useStoredProperties(deviceId: string) {
  const [persist] = usePutHubPersistdataV1Mutation();
  const record = storedDeviceDetails(deviceId);
  return {
    read: async () => (await record.read()).persistData ?? [],
    /** Sends what `entriesFrom` makes of a fresh read. */
    change: (hubDeviceId: string, entriesFrom: (fresh: Properties) => Properties) =>
      record.change(({ persistData }) =>
        persist({ hubDeviceId, targetDeviceId: deviceId, persistData: entriesFrom(persistData ?? []) }).unwrap(),
      ),
  };
}
