import { HubActions, type ScannedVlan, VLAN_SETTINGS } from "~/services/facades/HubActions";
import { readKey } from "~/services/lateReports";
import { uncachedRecord } from "~/services/storedRecord";

/** An agent's VLANs. It restarts with new ones. */
export function storedVlans(deviceId: string) {
  const record = uncachedRecord(readKey(VLAN_SETTINGS, { deviceId }), async () => (await HubActions.getVlanSettings({ deviceId })).data);
  return {
    read: record.read,
    write: (vlans: ScannedVlan[]) =>
      record.write(
        () => HubActions.setVlanSettings({ deviceId, vlans }),
        (settings) => ({ ...settings, vlans }),
      ),
  };
}
