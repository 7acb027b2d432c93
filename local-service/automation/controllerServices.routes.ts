/*
 * Simulates the services and the terminal of a controller. Each controller has its own list of
 * services; `serviceAt` finds one by name and hands out the stored object, so the PUT handlers
 * change state simply by assigning to it. Logs and command outputs are texts composed on request,
 * and no command is run.
 */
import { allLogLevels, type ControllerService, isSwitchable } from "~/automation/logs/controllerServices";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { type Device, stateById, type World } from "../world";
import { controllerAt } from "./automationSites";

/**
 * Without a level the service still has a log, but its level is fixed. The path takes the name in
 * small letters: "NetworkManager" logs to /var/log/networkmanager.log.
 */
const logged = (name: string, status: string, level?: string) => ({
  name,
  status,
  logger: { level, type: "file", destination: `/var/log/${name.toLowerCase()}.log` },
});

/**
 * The function builds new objects for each controller; a shared constant would let a change on one
 * show on all.
 */
const servicesOf = stateById((): ControllerService[] => [
  logged("director", "none", "info"),
  logged("zigbee", "enabled", "warn"),
  logged("audio", "disabled", "error"),
  logged("NetworkManager", "enabled"),
  { name: "ssh", status: "disabled" },
  { name: "deviceId", status: "none" },
]);

/**
 * A Map answers undefined for an unknown name, where a plain object would also find inherited ones
 * such as "constructor". Each function gets the parameter, the controller and the world and takes
 * what it needs: `ifconfig` with an empty parameter names eth0.
 */
const commandOutputs = new Map<string, (param: string, controller: Device, world: World) => string>([
  ["date", (_, __, { clock }) => new Date(clock.now()).toUTCString()],
  ["df", () => "Filesystem Size Used Avail Use% Mounted on\n/dev/root 3.6G 1.9G 1.5G 56% /\n/dev/data 11G 2.2G 8.3G 21% /var"],
  ["free", () => "total used free\nMem: 2027424 1184312 843112\nSwap: 0 0 0"],
  ["ifconfig", (name, { lanAddress, macAddress }) => `${name || "eth0"}: UP RUNNING mtu 1500\ninet ${lanAddress}\nether ${macAddress}`],
  ["ls", (path) => (path === "/var/log" ? "audio.log\ndirector.log\nzigbee.log" : `ls: ${path}: No such file or directory`)],
  ["netstat", (_, { lanAddress }) => `Proto Local Address Foreign Address State\ntcp ${lanAddress}:443 0.0.0.0:* LISTEN`],
  ["nslookup", (host) => `Name: ${host}\nAddress: 203.0.113.10`],
  ["ping", (host) => `PING ${host}: 56 data bytes\n64 bytes from ${host}: seq=0 time=1.8 ms\n1 packets transmitted, 1 received`],
  ["ps", () => "PID USER COMMAND\n1 root init\n412 root director\n455 root zigbee"],
  ["traceroute", (host) => `traceroute to ${host}, 30 hops max\n1 192.168.1.1 0.6 ms\n2 ${host} 9.4 ms`],
  ["uptime", () => "up 12 days, 4:07, load average: 0.21, 0.18, 0.12"],
]);

export default function controllerServiceRoutes(routes: Routes, world: World) {
  const servicesAt = (call: Call, deviceId: unknown) => servicesOf(world, controllerAt(call, world, deviceId).controller.deviceId);

  function serviceAt(call: Call, { deviceId, serviceName }: Record<string, unknown>) {
    const service = servicesAt(call, deviceId).find(({ name }) => name === serviceName);
    if (!service) throw new Refusal(404, "The controller has no such service.", { internalError: "unknown service" });
    return service;
  }

  routes.get("/v1/keystead/services", (call) => ok(call, { services: servicesAt(call, call.req.query("deviceId")) }));

  routes.get("/v1/keystead/services/log", (call) => {
    const { name, logger } = serviceAt(call, call.req.query());
    if (!logger) throw new Refusal(404, "The service keeps no log.", { internalError: "service has no log file" });
    return ok(call, { log: `${world.clock.isoNow()} ${name} started\n${world.clock.isoNow()} log level: ${logger.level ?? "fixed"}\n` });
  });

  routes.put("/v1/keystead/services/loglevel", async (call) => {
    const body = await call.req.json();
    const { logger } = serviceAt(call, body);
    // NetworkManager is refused here whatever level is asked for, since it has none to change.
    if (!logger?.level || !allLogLevels.includes(body.logLevel)) throw new Refusal(400, "The service cannot take that level.");
    logger.level = body.logLevel;
    return ok(call);
  });

  routes.put("/v1/keystead/services/status", async (call) => {
    const body = await call.req.json();
    const service = serviceAt(call, body);
    // Both the present and the wanted status must be switchable, so this route can neither lead
    // out of a fixed status nor into one.
    if (!isSwitchable(service.status) || !isSwitchable(body.status)) throw new Refusal(400, "The service cannot take that status.");
    service.status = body.status;
    return ok(call);
  });

  routes.post("/v1/keystead/terminalcommand", async (call) => {
    const { deviceId, command, param } = await call.req.json();
    const { controller } = controllerAt(call, world, deviceId);
    const output = commandOutputs.get(command);
    // The parameter must be a string even for commands that ignore it: `uptime` takes "" but not a
    // missing value.
    if (!output || typeof param !== "string") throw new Refusal(400, "The controller does not know that command.");
    return ok(call, { result: output(param, controller, world) });
  });
}
