import { useRef } from "react";
import { carriedOut } from "~/services/carriedOut";
import { holds } from "~/services/isSameData";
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
  const wasLost = useRef(false);
  const stored = storedDhcpServers(deviceId);

  type Request = typeof postServer | typeof putServer | typeof deleteServer;

  function send(request: Request, server: DhcpServerSubnet, success: string, isDone: (servers: DhcpServerSubnet[]) => boolean) {
    const subnets = { ...server, totalIPs: server.totalIPs || 0 };
    // Neither has to be filled in.
    if (!subnets.leaseTime && subnets.leaseTime !== 0) delete subnets.leaseTime;
    if (!subnets.dnsServerMode) delete subnets.dnsServerMode;
    return command.run({
      send: () =>
        carriedOut(
          () => stored.write(() => request({ deviceId, subnets }).unwrap()),
          async () => isDone((await stored.read()).subnets),
          wasLost,
        ),
      success,
      failure: (failure) => routerFailureText(failure, "Unable to add DHCP Server Setting, please try again."),
    });
  }

  return {
    read,
    isSaving: command.isBusy,
    subnets: read.currentData?.subnets ?? [],
    save(server: DhcpServerSubnet, replaced?: DhcpServerSubnet) {
      // The router counts the addresses itself.
      const { totalIPs: _total, ...fields } = server;
      const isListed = (servers: DhcpServerSubnet[]) => servers.some((other) => holds(other, fields));
      return replaced
        ? send(putServer, { ...server, oldGatewayIP: replaced.gatewayIP }, "DHCP Server Settings updated", isListed)
        : send(postServer, server, "DHCP Server Setting has been added", isListed);
    },
    remove: (server: DhcpServerSubnet) =>
      send(
        deleteServer,
        server,
        "DHCP Server Setting has been deleted.",
        (servers) => !servers.some(({ vlanID }) => vlanID === server.vlanID),
      ),
  };
}
