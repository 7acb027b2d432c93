/*
 * Serves a router's WAN settings in two versions over one stored list. Both PUTs go through store,
 * which reads the body, checks the list and swaps in the WANs that a function of that version
 * builds from the stored and the sent ones. A stored change also sends the router through a spell
 * in another connection state, timed by the world's clock.
 */
import type { WanPortChange } from "~/network/routers/wan/wanSettings";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { ownDevice, reachableDevice } from "../records";
import type { World } from "../world";
import { offer, wanSpeedOptions } from "./portOptions";
import { checkAddresses, checkList } from "./routerRefusals";
import { factoryWan, type Wan, wanPortsOf } from "./routerWans";

const OFFLINE_MS = 20_000;
const CONNECTIONS: Record<string, string> = { DHCP: "DHCP", STATIC: "static", PPPOE: "PPPoE" };

const advancedWan = {
  multiWanCapable: true,
  setConnectionTypeOptions: offer({ DHCP: "DHCP", static: "Static", PPPoE: "PPPoE" }),
  setSpeedOptions: wanSpeedOptions,
  setAdvWanMode: offer({ NAT: "Gateway (NAT)", ROUTED: "Routed" }),
  setNsdConfigAction: offer({ LOG: "Log only", FAILOVER: "Log and fail over" }),
};

/**
 * Looks at addresses only where they are set by hand, and skips those left blank: a static WAN
 * without a gateway passes, one with the gateway "10.0.0" is refused. It returns the WAN so that
 * callers can pass it straight on.
 */
function checked(wan: Wan) {
  if (wan.connection === "static" || (wan.connection === "PPPoE" && wan.useStaticIP))
    checkAddresses(...[wan.ip, wan.mask, wan.gateway].filter(Boolean));
  if (wan.dnsMode === "STATIC") checkAddresses(...[wan.dns1, wan.dns2].filter(Boolean));
  return wan;
}

/** In the second version `dnsMode` names the connection type. A WAN that was just added comes without a speed. */
function withChange(wan: Wan, { dnsMode, staticConnection, ...fields }: WanPortChange): Wan {
  const connection = CONNECTIONS[dnsMode];
  if (!connection) throw new Refusal(400, "A WAN needs its dnsMode.");
  // The order of the spreads decides: sent fields replace stored ones, the nested static addresses
  // replace both, and the connection found from dnsMode comes last. A missing or empty speed keeps
  // the stored one.
  const changed = { ...wan, ...fields, ...staticConnection, connection, speed: fields.speed || wan.speed };
  // From here on dnsMode tells where DNS comes from, as in the first version. A static WAN gets
  // STATIC even if useStaticDNS is false.
  return checked({ ...changed, dnsMode: connection === "static" || changed.useStaticDNS ? "STATIC" : "DHCP" });
}

/**
 * This version can't change the connection type through dnsMode, which here is only the source of
 * DNS. dns1 and dns2 are taken as sent, so leaving them out clears the stored ones.
 */
function withOlderChange(wan: Wan, { dnsMode, dns1, dns2, staticConnection }: WanPortChange): Wan {
  return checked({ ...wan, ...staticConnection, dnsMode, dns1, dns2, useStaticDNS: dnsMode === "STATIC" });
}

export default function routerWanRoutes(routes: Routes, world: World) {
  async function store(call: Call, change: (stored: Wan[], sent: WanPortChange[]) => Wan[]) {
    const { deviceId, wanPorts } = await call.req.json();
    const router = reachableDevice(call, world, deviceId);
    checkList("wanPorts", wanPorts);
    if (wanPorts.length < 1 || wanPorts.length > 2) throw new Refusal(400, "A router has one WAN or two.");
    const stored = wanPortsOf(world, router.deviceId);
    // The arguments are evaluated before splice touches the list, so a refusal inside change
    // leaves the stored WANs whole. The same array is refilled because wanPortsOf hands it out
    // again on later calls.
    stored.splice(0, stored.length, ...change(stored, wanPorts as WanPortChange[]));
    // The answer still gets out before the line drops.
    world.clock.after(1000, () => Object.assign(router, { connectionState: "STATE4" }));
    // Both delays count from the request, so the router is in STATE4 from second 1 to second 21.
    world.clock.after(1000 + OFFLINE_MS, () => Object.assign(router, { connectionState: "STATE1" }));
    return ok(call);
  }

  routes.get("/v2/router/wansettings", (call) => {
    const wans = wanPortsOf(world, reachableDevice(call, world, call.req.query("deviceId")).deviceId);
    // Each WAN goes out without its status and dnsMode, and its speed stands in portConfig
    // instead.
    return ok(call, {
      wanPorts: wans.map(({ status: _status, dnsMode: _dnsMode, speed: _speed, ...wan }) => wan),
      portConfig: wans.map(({ interface: port, name, speed, ip, mask, gateway }) => ({ interface: port, name, speed, ip, mask, gateway })),
      multiWanConfig: { mode: "FAILOVER", primary: "WAN1" },
      advancedWan,
    });
  });

  // The sent list sets the number of WANs: a single entry drops the second, and a second entry
  // where only one is stored starts from factoryWan(1).
  routes.put("/v2/router/wansettings", (call) =>
    store(call, (stored, sent) => sent.map((change, position) => withChange(stored[position] ?? factoryWan(position), change))),
  );

  // The details card and the port form know the addresses by different names.
  routes.get("/v1/router/wansettings", (call) => {
    const wans = wanPortsOf(world, ownDevice(call, world, call.req.query("deviceId")).deviceId);
    const wanPorts = wans.map(({ name, status, connection = "", dnsMode, dns1, dns2, ip, mask, gateway }) => {
      const addresses = { ip, mask, gateway, ipAddress: ip, subnetMask: mask, defaultGateway: gateway };
      return { name, status, connection: connection.toUpperCase(), dnsMode, dns1, dns2, ...addresses };
    });
    return ok(call, { wanPorts, dateTime: world.clock.isoNow() });
  });

  // Here the stored list sets the number: a WAN without an entry stays as it is, and an entry
  // beyond the stored ones is ignored.
  routes.put("/v1/router/wansettings", (call) =>
    store(call, (stored, sent) => stored.map((wan, position) => (sent[position] ? withOlderChange(wan, sent[position]) : wan))),
  );
}
