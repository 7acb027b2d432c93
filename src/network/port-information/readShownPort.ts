/*
 * Gathers what one port's page shows. For a LAN or WAN port, the configuration decides the list
 * and the port, and PoE settings or a router's WAN settings are laid over it. A failure of these
 * extra reads still gives the port, while one of the configuration read rejects.
 */
import { runningPorts } from "../ports/accessPointPorts";
import { storedAccessPointPorts, storedAccessPointStatus } from "../ports/accessPointPorts.slice";
import type { NetworkPort } from "../ports/NetworkPort";
import { storedPoeSettings } from "../ports/poe.slice";
import { storedPortConfig } from "../ports/ports.slice";
import { type OlderWanPort, storedOlderWanSettings } from "../routers/wan/wanSettings.slice";

export type ShownPort = {
  port: NetworkPort;
  /** The list in which it was found. */
  list: "lanPorts" | "wanPorts";
  /** Absent for a port without PoE. */
  poe?: "read" | "failed";
  network?: OlderWanPort;
};

export async function readAccessPointPort(deviceId: string, index: number): Promise<ShownPort> {
  const [config, status] = await Promise.all([storedAccessPointPorts(deviceId).read(), storedAccessPointStatus(deviceId).read()]);
  return { port: runningPorts(status, config)[index] ?? {}, list: "lanPorts" };
}

export async function readShownPort(deviceId: string, portType: "lan" | "wan", index: number, portIdEnabled?: boolean): Promise<ShownPort> {
  const config = await storedPortConfig(deviceId, portIdEnabled).read();
  // A WAN index without an entry falls back to the LAN list. The page's rename later writes to the
  // list named here.
  const list = portType === "wan" && config.wanPorts?.[index] ? "wanPorts" : "lanPorts";
  const port = config[list]?.[index] ?? {};

  if ((port.poePower && !port.isSfp) || port.hasPoe) {
    try {
      const { settings } = await storedPoeSettings(deviceId).read();
      // Settings are matched by position. The name is set last, so that one in the settings cannot
      // replace the configured name.
      return { port: { ...port, ...settings[index], name: port.name }, list, poe: "read" };
    } catch {
      return { port, list, poe: "failed" };
    }
  }
  if (list === "lanPorts") return { port, list };

  // Only a router answers this; a switch's WAN port has no address to show.
  const wans = await storedOlderWanSettings(deviceId)
    .read()
    .catch(() => undefined);
  const network = wans?.wanPorts[index];
  return { port: { ...port, ...network }, list, network };
}
