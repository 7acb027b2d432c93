/*
 * Serves a router's firewall and content filtering settings, which are kept as one stored object
 * for each device id. The handlers resolve the device first and then read or change that object in
 * place, so a later GET shows what a PUT wrote. Both PUTs finish their checks before they write,
 * so a refused call leaves the settings as they were.
 */
import type { FirewallConfig } from "~/network/routers/firewall/firewall.slice";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { reachableDevice } from "../records";
import { stateById, type World } from "../world";
import { checkAddresses } from "./routerRefusals";

const LEVELS = ["BASIC", "LIGHT", "MEDIUM", "STRICT"];

export const firewallOf = stateById(
  (): FirewallConfig => ({
    enableFirewall: true,
    enableSPI: true,
    blockICMPBroadcast: false,
    dosPrevention: true,
    blockWAN: true,
    remoteManagement: false,
    remoteManagementPort: 8443,
    multicastPassthrough: false,
    IPSecPassthrough: true,
    pptpPassthrough: false,
    enableDMZ: false,
    dmzIP: "",
  }),
);

export const routerFilteringOf = stateById(() => ({ isContentFilteringEnabled: true, contentFilteringOption: "MEDIUM" }));

export default function routerSecurityRoutes(routes: Routes, world: World) {
  // The GETs name the device in the query and the PUTs in the body. A body without deviceId falls
  // back to the query, since undefined triggers the default.
  const routerId = (call: Call, deviceId: unknown = call.req.query("deviceId")) => reachableDevice(call, world, deviceId).deviceId;

  routes.get("/v1/router/firewall", (call) => ok(call, { firewallConfig: firewallOf(world, routerId(call)) }));

  routes.put("/v1/router/firewall", async (call) => {
    const { deviceId, firewallConfig = {} } = await call.req.json();
    const stored = firewallOf(world, routerId(call, deviceId));
    // The stored values double as the schema: a field is faulty when its type differs from the
    // stored one. A config without remoteManagementPort is refused, as undefined isn't a number,
    // so callers must send the whole config.
    const [faulty] = Object.entries(stored).find(([field, value]) => typeof firewallConfig[field] !== typeof value) ?? [];
    if (faulty) throw new Refusal(400, `firewallConfig lacks a valid ${faulty}.`);
    // With the DMZ off, dmzIP only has to be a string.
    if (firewallConfig.enableDMZ) checkAddresses(firewallConfig.dmzIP);
    Object.assign(stored, firewallConfig);
    return ok(call);
  });

  routes.get("/v1/devices/contentfiltering", (call) => ok(call, routerFilteringOf(world, routerId(call))));

  routes.put("/v1/devices/contentfiltering", async (call) => {
    const { deviceId, enableContentFiltering, contentFilteringOption } = await call.req.json();
    const stored = routerFilteringOf(world, routerId(call, deviceId));
    if (enableContentFiltering && !LEVELS.includes(contentFilteringOption)) throw new Refusal(400, "There is no such level of filtering.");
    stored.isContentFilteringEnabled = Boolean(enableContentFiltering);
    // Switching filtering off keeps the last level and ignores any that was sent.
    if (enableContentFiltering) stored.contentFilteringOption = contentFilteringOption;
    return ok(call);
  });
}
