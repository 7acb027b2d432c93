/*
 * Reads a router hub's wireless settings and lays the edits still under way over them, so a list
 * shows a switched or deleted network before the write is finished. Both handlers turn a radio and
 * a position into the network seen there. The same edit is then applied again to a fresh record,
 * and that record is what gets sent.
 */
import { ON_OPENING } from "~/services/useReadOnOpening";
import { useCommand } from "~/ui/writes/useCommand";
import type { RadioKey } from "../radios";
import { editNetwork, findPosition, type NetworkEdit, type SeenNetwork, seenNetwork } from "./RouterWirelessSettings";
import { changeWirelessSettings, useGetRouterWirelesssettingsV1Query } from "./routerWireless.slice";

/** A router hub's networks with the changes that are under way, for the lists of both generations. An empty id reads nothing. */
export function useRouterNetworks(deviceId: string) {
  const read = useGetRouterWirelesssettingsV1Query({ deviceId }, { ...ON_OPENING, skip: !deviceId });
  const { run, underWay } = useCommand<{ seen: SeenNetwork; edit: NetworkEdit }>();
  // An edit whose network can no longer be found is passed over, so a deletion the read already
  // reflects is not applied twice.
  const wirelessSettings =
    read.currentData &&
    underWay.reduce(
      (shown, { seen, edit }) => (findPosition(shown, seen) === undefined ? shown : editNetwork(shown, seen, edit)),
      read.currentData,
    );

  async function write(seen: SeenNetwork | undefined, edit: NetworkEdit) {
    if (!seen) return;
    await run({
      asked: { seen, edit },
      send: () => changeWirelessSettings(deviceId, (fresh) => editNetwork(fresh, seen, edit)),
      success: "Wireless Network Setting updated.",
      failure: "Wireless Network Setting could not be updated. Please try again later.",
    });
  }

  return {
    read,
    wirelessSettings: wirelessSettings ?? null,
    handleUpdate(radio: RadioKey, position: number) {
      // The new state is the opposite of what the list shows, pending edits included. A network
      // shown as on is written as off, whatever the fresh record says.
      const seen = seenNetwork(wirelessSettings, radio, position);
      return write(seen, (network) => ({ ...network, enabled: !seen?.network.enabled }));
    },
    handleDelete: (radio: RadioKey, position: number) => write(seenNetwork(wirelessSettings, radio, position), () => undefined),
  };
}
