import { HubActions, type ScannedVlan, VLAN_SETTINGS } from "~/services/facades/HubActions";
import { readKey } from "~/services/lateReports";
import { uncachedRecord } from "~/services/storedRecord";
import { isIpv4, isSubnetMask } from "~/ui/validators/validators";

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

/** The agent refuses the whole list for the sake of one wrong address. */
export const vlanAddressRules = {
  ip: { validate: (ip: string) => isIpv4(ip) || "Invalid IP address" },
  subnetMask: { validate: (mask: string) => isSubnetMask(mask) || "Invalid subnet mask" },
};
