/*
 * Keeps a router's LAN settings per device: DHCP servers, VLANs and address reservations. Servers
 * are added, replaced and removed one at a time through a shared function, while VLANs and
 * reservations are sent as whole lists that replace the stored ones. In each case the checks come
 * before the assignment, so a refused request leaves the settings as they were.
 */
import type { DhcpReservation, DhcpServerSubnet, LanVlan } from "~/network/routers/lan/lan.slice";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { reachableDevice } from "../records";
import { stateById, type World } from "../world";
import { changedIn, checkAddresses, checkList, checkUnique } from "./routerRefusals";

function server(vlanID: number, name: string): DhcpServerSubnet {
  const network = `192.168.${vlanID}`;
  const range = { ipRangeLow: `${network}.100`, ipRangeHigh: `${network}.199`, totalIPs: 100, leaseTime: 720 };
  return { vlanID, name, gatewayIP: `${network}.1`, subnetMask: "255.255.255.0", dhcpMode: "Server", dnsServerMode: "Proxy", ...range };
}

/**
 * VLAN 1 is the default: untagged on both ports, with routing and device management on. Other
 * VLANs start excluded from both ports.
 */
function vlan(vlanID: number, description: string): LanVlan {
  const isDefault = vlanID === 1;
  const port = ["LAN1", "LAN2"].map((name) => ({ interface: name, tagState: isDefault ? "Untagged" : "Excluded" }));
  return { vlanID, description, interVLANRouting: isDefault, deviceManagement: isDefault, port };
}

export const lanOf = stateById(() => ({
  subnets: [server(1, "House"), server(20, "Guests")],
  vlanConfig: [vlan(1, "Default"), vlan(20, "Guest network"), vlan(30, "Cameras")],
  reservations: [
    { description: "Kitchen tablet", enabled: true, ip: "192.168.1.21", mac: "02:c1:00:00:00:01" },
    { description: "Label printer", enabled: false, ip: "192.168.1.30", mac: "02:C1:00:00:00:30" },
  ] as DhcpReservation[],
}));

const addressNumber = (address = "") => address.split(".").reduce((sum, octet) => sum * 256 + Number(octet), 0);

/**
 * Drops oldGatewayIP, which only says which server to replace and is not part of the record. The
 * total is worked out anew whatever was sent: .100 to .199 gives 199 - 100 + 1 = 100, and any mode
 * but "Server" gives 0.
 */
function checkedServer({ oldGatewayIP: _oldGatewayIP, ...sent }: DhcpServerSubnet): DhcpServerSubnet {
  if (!Number.isInteger(sent.vlanID)) throw new Refusal(400, "subnets must be one server with its vlanID.");
  checkAddresses(sent.gatewayIP, sent.subnetMask);
  return { ...sent, totalIPs: sent.dhcpMode === "Server" ? addressNumber(sent.ipRangeHigh) - addressNumber(sent.ipRangeLow) + 1 : 0 };
}

export default function routerLanRoutes(routes: Routes, world: World) {
  // The default applies whenever the id is undefined, so a body without a deviceId falls back to
  // the query.
  const askedLan = (call: Call, deviceId: unknown = call.req.query("deviceId")) =>
    lanOf(world, reachableDevice(call, world, deviceId).deviceId);

  // `change` must return a new list and leave the stored one alone, because the uniqueness checks
  // run on its result and may still refuse it. The spread, `with` and `toSpliced` used below all
  // copy.
  async function changeServers(call: Call, change: (stored: DhcpServerSubnet[], sent: DhcpServerSubnet) => DhcpServerSubnet[]) {
    // A missing server becomes an empty object, so the request ends in one of the refusals below
    // and not in a failed property read.
    const { deviceId, subnets: sent = {} } = await call.req.json();
    const lan = askedLan(call, deviceId);
    const subnets = change(lan.subnets, sent);
    checkUnique(
      "VLAN",
      subnets.map(({ vlanID }) => vlanID),
    );
    checkUnique(
      "Gateway",
      subnets.map(({ gatewayIP }) => gatewayIP),
    );
    lan.subnets = subnets;
    return ok(call);
  }

  // The gateway address serves as a server's key, which is why it has to be unique. The refusal
  // matters because -1 is a valid position for `with` and `toSpliced`: it would replace or remove
  // the last server.
  function positionOf(servers: DhcpServerSubnet[], gateway?: string) {
    const position = servers.findIndex(({ gatewayIP }) => gatewayIP === gateway);
    if (position < 0) throw new Refusal(404, "The DHCP server could not be found.");
    return position;
  }

  routes.get("/v1/router/dhcpservers", (call) => ok(call, { subnets: askedLan(call).subnets }));
  routes.post("/v1/router/dhcpservers", (call) => changeServers(call, (stored, sent) => [...stored, checkedServer(sent)]));
  // The old gateway finds the server, so the gateway itself can change in the same request. It
  // must be sent even when it stays the same. The server keeps its place in the list.
  routes.put("/v1/router/dhcpservers", (call) =>
    changeServers(call, (stored, sent) => stored.with(positionOf(stored, sent.oldGatewayIP), checkedServer(sent))),
  );
  routes.delete("/v1/router/dhcpservers", (call) =>
    changeServers(call, (stored, sent) => stored.toSpliced(positionOf(stored, sent.gatewayIP), 1)),
  );

  routes.get("/v1/router/vlans", (call) => ok(call, { vlanConfig: askedLan(call).vlanConfig }));

  routes.put("/v1/router/vlans", async (call) => {
    const { deviceId, vlanConfig } = await call.req.json<{ deviceId: string; vlanConfig: LanVlan[] }>();
    const lan = askedLan(call, deviceId);
    checkList("vlanConfig", vlanConfig);
    // Only the number and the presence of a port list are checked here. The sent list then
    // replaces the stored one, so a VLAN left out is removed.
    if (!vlanConfig.every(({ vlanID, port }) => Number.isInteger(vlanID) && Array.isArray(port))) {
      throw new Refusal(400, "A VLAN needs its number and its ports.");
    }
    checkUnique(
      "VLAN",
      vlanConfig.map(({ vlanID }) => vlanID),
    );
    lan.vlanConfig = vlanConfig;
    return ok(call);
  });

  routes.get("/v1/router/dhcpreservations", (call) => ok(call, { reservations: askedLan(call).reservations }));

  routes.put("/v1/router/dhcpreservations", async (call) => {
    const { deviceId, reservations } = await call.req.json<{ deviceId: string; reservations: DhcpReservation[] }>();
    const lan = askedLan(call, deviceId);
    checkList("reservations", reservations);
    // Description, MAC and address are checked only for the reservations that changedIn returns.
    const changed = changedIn(reservations, lan.reservations);
    if (!changed.every(({ description, mac }) => description && mac))
      throw new Refusal(400, "A reservation needs a description and a MAC address.");
    checkAddresses(...changed.map(({ ip }) => ip));
    // Uniqueness is checked over the whole list, since a changed entry can clash with an unchanged
    // one. Upper case makes 02:c1:00:00:00:30 and 02:C1:00:00:00:30 count as the same address; the
    // stored spelling stays as sent.
    checkUnique(
      "MAC address",
      reservations.map(({ mac }) => mac.toUpperCase()),
    );
    lan.reservations = reservations;
    return ok(call);
  });
}
