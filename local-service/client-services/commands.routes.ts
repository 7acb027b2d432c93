/*
 * Stores, lists, orders and starts the commands that users set up for the devices of a location.
 * One array holds the commands of all locations, and its order gives the display order within
 * each; positions are worked out on reading and not stored. Creating and replacing go through the
 * same checks, which compare each step with what commandOptions offers for its device. The run
 * route only starts a command, which then proceeds on the world's clock.
 */
import {
  type CommandSettings,
  CommandStatus,
  type CommandStep,
  isAvailable,
  MAX_STEPS,
  shownStatus,
} from "~/client-services/commands/ClientCommand";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { list } from "../lists";
import { devicesAt, isConnected, ownLocation } from "../records";
import type { World } from "../world";
import { commandOptions, commandsOf, startCommand } from "./commands";
import { fullName, recordHouseholdActivity } from "./householdActivity";

const PATH = "/v1/connect/commands";

export const keptBy = "cloud";

export default function commandRoutes(routes: Routes, world: World) {
  const all = commandsOf(world);
  const commandsAt = (locationId: string) => all.filter((command) => command.locationId === locationId);
  const askedLocation = (call: Call) => ownLocation(call, world, call.req.query("locationId")).locationId;

  // The location to check is taken from the stored command, not from the request, so the command
  // has to be found first.
  function ownCommand(call: Call, commandId: unknown) {
    const command = all.find((one) => one.commandId === commandId);
    if (!command) throw new Refusal(404, "The command could not be found.");
    ownLocation(call, world, command.locationId);
    return command;
  }

  function checkStep({ deviceId, action, delay, outlets, ports }: CommandStep, locationId: string) {
    const device = devicesAt(world, locationId).find((one) => one.deviceId === deviceId);
    // The action of an option is its last key, after an optional "read": an option with the keys
    // read and resetOutlets matches resetOutlets.
    const option = device && commandOptions(world, device).find(({ actions }) => Object.keys(actions).at(-1) === action);
    if (!option) throw new Refusal(400, `The device ${deviceId} of this location has no action ${action}.`);
    if (!Number.isInteger(delay) || delay < 0 || delay > 600) throw new Refusal(400, "A pause lasts from 0 to 600 seconds.");
    // Outlets must be given exactly when the option's type speaks of them, and ports likewise:
    // RESET_PORTS needs ports and takes no outlets, REBOOT takes neither.
    if (option.type.includes("OUTLET") !== Boolean(outlets?.length) || option.type.includes("PORT") !== Boolean(ports?.length)) {
      throw new Refusal(400, `The outlets or ports do not suit the action ${action}.`);
    }
  }

  function checked(call: Call, { name, icon, locationId, delayAfterRun, steps }: CommandSettings): CommandSettings {
    ownLocation(call, world, locationId);
    if (!name?.trim() || name.length > 30) throw new Refusal(400, "A command needs a name of at most 30 characters.");
    if (!icon || typeof delayAfterRun !== "number") throw new Refusal(400, "A command needs an icon and a delay after its run.");
    if (!steps?.length || steps.length > MAX_STEPS) throw new Refusal(400, "A command has from one to five steps.");
    for (const step of steps) checkStep(step, locationId);
    // This limit stands beside that of a single step: three pauses of 500 pass one by one, but
    // their sum of 1500 seconds is refused.
    if (steps.reduce((sum, step) => sum + step.delay, 0) > 1200) throw new Refusal(400, "The pauses exceed 20 minutes.");
    // Only the named fields go on, so a request cannot set the id or the status.
    return { name, icon, locationId, delayAfterRun, steps };
  }

  routes.get(PATH, (call) =>
    list(
      call,
      commandsAt(askedLocation(call)).map((command, index) => ({ ...command, displayOrder: index + 1 })),
    ),
  );

  routes.get(`${PATH}/devices`, (call) => {
    const devices = devicesAt(world, askedLocation(call)).map((device) => {
      const { deviceId, name, brand, type, hasUps } = device;
      const commands = commandOptions(world, device);
      return { deviceId, deviceName: name, brand, class: device.class, type, hasUps, connected: isConnected(device), commands };
    });
    return ok(call, { items: devices.filter(({ commands }) => commands.length > 0) });
  });

  routes.post(PATH, async (call) => {
    const settings = checked(call, await call.req.json());
    const commandId = world.newId("command");
    all.push({ ...settings, commandId, status: CommandStatus.Available });
    return ok(call, { commandId });
  });

  routes.put(PATH, async (call) => {
    const body = await call.req.json();
    const command = ownCommand(call, body.commandId);
    if (!body.replaceIfExists) throw new Refusal(409, "The command exists already.");
    // Changes the stored object in place, so the command keeps its id, status and position.
    Object.assign(command, checked(call, body));
    return ok(call);
  });

  routes.delete(PATH, async (call) => {
    const { ids } = await call.req.json<{ ids: string[] }>();
    // All ids are looked up before the first removal, so an unknown one leaves the list whole.
    for (const command of ids.map((id) => ownCommand(call, id))) all.splice(all.indexOf(command), 1);
    return ok(call);
  });

  routes.put(`${PATH}/order`, async (call) => {
    const { commandId, displayOrder } = await call.req.json();
    const command = ownCommand(call, commandId);
    const displaced = commandsAt(command.locationId)[displayOrder - 1];
    if (!displaced) throw new Refusal(400, "The list has no such position.");
    // The target index is read before the command is taken out. With A, B, C, moving A to position
    // 3 reads C's index 2, leaves B, C and ends as B, C, A; moving C to position 1 ends as C, A,
    // B.
    all.splice(all.indexOf(displaced), 0, ...all.splice(all.indexOf(command), 1));
    return ok(call);
  });

  routes.post(`${PATH}/run`, async (call) => {
    const command = ownCommand(call, (await call.req.json()).commandId);
    // Stored commands carry no position, so 0 fills the field here.
    if (!isAvailable(shownStatus({ ...command, displayOrder: 0 }, world.clock.now())))
      throw new Refusal(409, "The command cannot be run now.");
    startCommand(world, command);
    recordHouseholdActivity(world, command.locationId, `${fullName(call.var.user)} ran the command "${command.name}"`);
    return ok(call);
  });
}
