/*
 * Adds, changes and deletes a router's DHCP servers with one request per server, not a whole list.
 * `save` and `remove` pick the mutation and its success text; `send` tidies the entry, runs the
 * request inside the stored servers' `write` and turns a failure into text.
 */
import { ON_OPENING } from "~/services/useReadOnOpening";
import { useCommand } from "~/ui/writes/useCommand";
import { routerFailureText } from "../routerFailureText";
import {
  type DhcpServerSubnet,
  storedDhcpServers,
  useDeleteRouterDhcpserversV1Mutation,
  useGetRouterDhcpserversV1Query,
  usePostRouterDhcpserversV1Mutation,
  usePutRouterDhcpserversV1Mutation,
} from "./lan.slice";

/** A router's DHCP servers, one for each VLAN. The operations answer whether they succeeded. */
export function useDhcpServerSettings(deviceId: string) {
  const read = useGetRouterDhcpserversV1Query({ deviceId }, ON_OPENING);
  const [postServer] = usePostRouterDhcpserversV1Mutation();
  const [putServer] = usePutRouterDhcpserversV1Mutation();
  const [deleteServer] = useDeleteRouterDhcpserversV1Mutation();
  const command = useCommand();

  type Request = typeof postServer | typeof putServer | typeof deleteServer;

  function send(request: Request, server: DhcpServerSubnet, success: string) {
    // The copy keeps the caller's object intact when fields are deleted below. A lease time of 0
    // stays, while undefined, null or the NaN of an emptied number field is dropped.
    const subnets = { ...server, totalIPs: server.totalIPs || 0 };
    // Neither has to be filled in.
    if (!subnets.leaseTime && subnets.leaseTime !== 0) delete subnets.leaseTime;
    if (!subnets.dnsServerMode) delete subnets.dnsServerMode;
    return command.run({
      send: () => storedDhcpServers(deviceId).write(() => request({ deviceId, subnets }).unwrap()),
      success,
      failure: (failure) => routerFailureText(failure, "Unable to add DHCP Server Setting, please try again."),
    });
  }

  return {
    read,
    isSaving: command.isBusy,
    subnets: read.currentData?.subnets ?? [],
    save: (server: DhcpServerSubnet, replaced?: DhcpServerSubnet) =>
      replaced
        ? send(putServer, { ...server, oldGatewayIP: replaced.gatewayIP }, "DHCP Server Settings updated")
        : send(postServer, server, "DHCP Server Setting has been added"),
    remove: (server: DhcpServerSubnet) => send(deleteServer, server, "DHCP Server Setting has been deleted."),
  };
}
