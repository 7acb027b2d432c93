import { seeder } from "../seed/customerBook";
import type { World } from "../world";
import { wanPortsOf } from "./routerWans";

/**
 * The customer "cidery", with a router "<location>-router" at each location.
 *
 *   farmhouse    of the current platform, with one WAN
 *   press-house  of the current platform, with a static WAN and one that dials in
 *   farm-shop    an older one without an agent, which forwards to single internal ports
 */
export default function addRouterSites(world: World) {
  const add = seeder(world);
  const cidery = add.customer("cidery", { businessName: "Windfall Cidery", firstName: "Nell", lastName: "Harrow" });
  const current = { platform: "R70", model: "QV-520-RT" };

  add.device(add.location(cidery, "farmhouse", "Farmhouse"), "router", "farmhouse-router", current);
  wanPortsOf(world, "farmhouse-router").pop();

  add.device(add.location(cidery, "press-house", "Press House"), "router", "press-house-router", current);
  const [first, second] = wanPortsOf(world, "press-house-router");
  Object.assign(first, { connection: "static", dnsMode: "STATIC", useStaticDNS: true });
  Object.assign(second, { connection: "PPPoE", username: "windfall@line.example", password: "sample-secret", keepAlive: true });

  add.device(add.location(cidery, "farm-shop", "Farm Shop"), "router", "farm-shop-router", {
    type: "ROUTER",
    model: "QV-300-RT",
    appVersions: undefined,
  });
  wanPortsOf(world, "farm-shop-router").pop();
}
