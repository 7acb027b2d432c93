/*
 * Serves the DHCP options of a router, through one pair of routes for its WAN side and one for its
 * LAN side. Both sides share one state per device, keyed by interface name. The side only decides
 * which of those names a route shows and accepts.
 */
import type { DhcpOption, InterfaceOptions } from "~/network/routers/dhcp-options/dhcpOptions.slice";
import { ok, Refusal, type Routes } from "../answers";
import { reachableDevice } from "../records";
import { stateById, type World } from "../world";
import { checkList, routerRefusal } from "./routerRefusals";
import { wanPortsOf } from "./routerWans";

/**
 * Code 0 stands for a code the user chooses and cannot be stored itself, since the put route
 * accepts only 1 to 254.
 */
const setDHCPOptions = [
  { code: 2, codeName: "Time Offset", optionTypes: ["Integer"] },
  { code: 6, codeName: "DNS Server", optionTypes: ["IP"] },
  { code: 42, codeName: "NTP Server", optionTypes: ["IP"] },
  { code: 60, codeName: "Vendor Class", optionTypes: ["Text", "Hex"] },
  { code: 0, codeName: "Custom", optionTypes: ["Integer", "IP", "Text", "Hex"] },
];

/** By interface. */
export const dhcpOptionsOf = stateById(
  (): Record<string, DhcpOption[]> => ({
    WAN1: [{ code: 60, name: "Provider", optionType: "Text", optionValue: "fibre-cpe" }],
    LAN: [
      { code: 42, name: "Clock", optionType: "IP", optionValue: "192.168.1.1" },
      { code: 150, name: "Phones", optionType: "IP", optionValue: "192.168.1.40" },
    ],
  }),
);

export default function routerDhcpOptionRoutes(routes: Routes, world: World) {
  for (const side of ["wan", "lan"]) {
    const path = `/v1/router/${side}dhcpoptions`;
    // A function and not a fixed list, because the WAN names depend on the device asked about. The
    // LAN side has the single name "LAN".
    const interfacesOf = (deviceId: string) => (side === "lan" ? ["LAN"] : wanPortsOf(world, deviceId).map((wan) => String(wan.interface)));

    routes.get(path, (call) => {
      const { deviceId } = reachableDevice(call, world, call.req.query("deviceId"));
      // Goes by the interfaces and not by the stored keys: an interface without options still
      // appears, with an empty list, and options stored under another name are left out.
      const dhcpOptions = interfacesOf(deviceId).map((name) => ({ interface: name, options: dhcpOptionsOf(world, deviceId)[name] ?? [] }));
      return ok(call, { dhcpOptions, setDHCPOptions });
    });

    routes.put(path, async (call) => {
      const body = await call.req.json<{ deviceId: string; dhcpOptions: InterfaceOptions[] }>();
      const { deviceId } = reachableDevice(call, world, body.deviceId);
      checkList("dhcpOptions", body.dhcpOptions);
      for (const { interface: name = "", options } of body.dhcpOptions) {
        // Each side accepts only its own names, so "LAN" sent to the WAN route is refused.
        if (!interfacesOf(deviceId).includes(name)) throw new Refusal(404, "The router has no such interface.");
        checkList("options", options);
        // Number() lets a code arrive as text, so "150" passes. A missing code becomes NaN, which
        // fails both comparisons.
        if (!options.every(({ code }) => Number(code) >= 1 && Number(code) <= 254))
          throw routerRefusal("An option's code lies between 1 and 254.");
        // Replaces this interface's options whole, while interfaces that were not sent keep
        // theirs. Codes are stored as numbers even if they came as text.
        dhcpOptionsOf(world, deviceId)[name] = options.map((option) => ({ ...option, code: Number(option.code) }));
      }
      return ok(call);
    });
  }
}
