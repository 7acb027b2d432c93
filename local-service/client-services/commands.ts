/*
 * Works out what a device can be told to do, and carries out the steps of a command. A run is a
 * chain of timers: startCommand marks the command as waiting, each step schedules the next after
 * its pause, and finish notes the outcome and sets a last timer that makes the command available
 * again. The stored command itself carries the status, so readers of the list follow the run.
 */
import { type ClientCommand, CommandStatus, type CommandStep, type DeviceCommandOption } from "~/client-services/commands/ClientCommand";
import { restartDevice } from "../devices/deviceLifecycle";
import { allocate, cyclePower, poeSettingsOf } from "../network/switchPoe.routes";
import { canReset, canSwitch, outletsOf, resetOutlet, switchTo } from "../power/outlets";
import { isConnected } from "../records";
import { type Device, type World, worldState } from "../world";

const QUEUED_MS = 2000;

/** Of all locations; those of one location stand in their display order. */
export const commandsOf = worldState((): Omit<ClientCommand, "displayOrder">[] => []);

export type StoredCommand = ReturnType<typeof commandsOf>[number];

/**
 * The action has to stay the last key, since the check of a step takes the last key as the
 * option's action.
 */
const option = (title: string, type: string, action: string, source?: string): DeviceCommandOption => ({
  title,
  type,
  actions: { ...(source && { read: source }), [action]: "/v1/connect/commands/run" },
  sources: source ? [source] : [],
});

/** What the device can do in a step. A battery unit resets one outlet at a time. */
export function commandOptions(world: World, device: Device): DeviceCommandOption[] {
  if (device.class !== "VELMORA") return [];
  const reboot = option("Reboot", "REBOOT", "reboot");
  if (device.type === "VOLTARO") {
    const source = "/v1/voltaro/alloutletsconfig";
    return [
      device.kind === "ups"
        ? option("Reset Outlet", "RESET_SINGLE_OUTLET", "resetOutlets", source)
        : option("Reset Outlets", "RESET_MULTIPLE_OUTLETS", "resetOutlets", source),
      option("Turn Outlets On", "SWITCH_OUTLETS_ON", "switchOutletsOn", source),
      option("Turn Outlets Off", "SWITCH_OUTLETS_OFF", "switchOutletsOff", source),
    ];
  }
  // Without PoE ports there is nothing to reset or switch but the device itself.
  if (poeSettingsOf(world, device.deviceId).length === 0) return [reboot];
  const source = "/v1/networking/portconfig";
  const platform = device.platform === "R70" ? "r70" : "";
  return [
    reboot,
    option("Reset Ports", "RESET_PORTS", `resetPorts${platform}`, source),
    option("Turn Ports On", "SWITCH_PORTS_ON", `switchPortsOn${platform}`, source),
    option("Turn Ports Off", "SWITCH_PORTS_OFF", `switchPortsOff${platform}`, source),
  ];
}

const stepOutlets = (world: World, { deviceId, outlets }: CommandStep) =>
  outlets ? outletsOf(world, deviceId).filter(({ config }) => outlets.includes(config.number)) : [];

/** Answers whether the device did all that the step asks. */
function carryOut(world: World, step: CommandStep): boolean {
  const device = world.devices.get(step.deviceId);
  if (!device || !isConnected(device)) return false;
  const isReset = step.action.startsWith("reset");
  // Looks only at the start of the name, so switchPortsOnr70 counts as well as switchPortsOn.
  const turnsOn = /^switch(Outlets|Ports)On/.test(step.action);

  if (step.outlets) {
    const outlets = stepOutlets(world, step).filter(isReset ? canReset : canSwitch);
    for (const outlet of outlets) {
      if (isReset) resetOutlet(world, outlet);
      else switchTo(outlet, turnsOn);
    }
    // Outlets that are missing or unable to do it were filtered out, and the rest were handled all
    // the same: 2 done of 3 asked answers false.
    return outlets.length === step.outlets.length;
  }
  if (step.ports) {
    const ports = poeSettingsOf(world, step.deviceId).filter(({ number }) => step.ports?.includes(number));
    for (const port of ports) {
      if (isReset) cyclePower(world, port);
      else allocate(port, turnsOn ? "AUTO" : "DISABLED");
    }
    return ports.length === step.ports.length;
  }
  restartDevice(world, device, "Device rebooted");
  return true;
}

/** The command waits, goes through its steps with their pauses, and rests before it can be run again. */
export function startCommand(world: World, command: StoredCommand) {
  const { steps } = command;
  let hasFailed = false;

  function finish() {
    const powerOnDelays = steps.flatMap((step) => stepOutlets(world, step)).map(({ config }) => config.powerOnDelay);
    command.status = hasFailed ? CommandStatus.DoneWithErrors : CommandStatus.Done;
    command.lastRun = world.clock.isoNow();
    // The slowest outlet of all steps lengthens the rest: a delay of 60 with power-on delays of 5
    // and 20 gives 80 seconds. The 0 keeps the maximum finite when no step has outlets.
    world.clock.after((command.delayAfterRun + Math.max(0, ...powerOnDelays)) * 1000, () => {
      // It may have been started again meanwhile.
      command.status = command.status?.replace("DONE", "AVAILABLE");
    });
  }

  function runStep(index: number) {
    // Past the last step there is none, which ends the run; the pause of the last step has gone by
    // then.
    const step = steps.at(index);
    if (!step) return finish();
    command.status = CommandStatus.Executing;
    const isDone = carryOut(world, step);
    // Remembers a failure even when later steps succeed, so a run that went on still ends with
    // errors.
    hasFailed ||= !isDone;
    if (isDone || step.continueOnFail) world.clock.after(step.delay * 1000, () => runStep(index + 1));
    else finish();
  }

  command.status = CommandStatus.Waiting;
  world.clock.after(QUEUED_MS, () => runStep(0));
}
