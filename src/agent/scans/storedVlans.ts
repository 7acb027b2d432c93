import { HubActions, type ScannedVlan } from "~/services/facades/HubActions";
import { afterTurns, takeTurn } from "~/services/requestOrder";

/** An agent's VLANs. A page that opens during a save waits for it, or it would show the old list and write that back. */
export function storedVlans(deviceId: string) {
  const turn = `vlanSettings ${deviceId}`;
  return {
    read: async () => (await afterTurns(turn, () => HubActions.getVlanSettings({ deviceId }))).data,
    write: (vlans: ScannedVlan[]) => takeTurn(turn, () => HubActions.setVlanSettings({ deviceId, vlans })),
  };
}
