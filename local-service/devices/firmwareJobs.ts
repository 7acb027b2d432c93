import { Refusal } from "../answers";
import { isConnected } from "../records";
import { type Device, type World, worldState } from "../world";
import { recordActivity } from "./activities";

const FIRMWARE_WAITING_MS = 10_000;
const FIRMWARE_INSTALLING_MS = 20_000;
// Longer than the application's poll, so that it sees the result.
const COMPLETE_SHOWN_MS = 20_000;

/** By device id: the way to call off its job's next step. */
const nextStepsOf = worldState(() => new Map<string, () => void>());

export const packageUrl = ({ model }: Device, version: string) => `https://firmware.example/${encodeURIComponent(model)}/${version}.bin`;

/** For a device that has an update: what the catalogue offers it, else the next minor version. */
export function availableVersion({ hasFirmwareUpdate, firmware, offeredFirmware }: Device): string | undefined {
  if (!hasFirmwareUpdate) return undefined;
  if (offeredFirmware) return String(offeredFirmware);
  const [major = 0, minor = 0] = firmware.split(".").map(Number);
  return `${major}.${minor + 1}.0`;
}

export const hasFirmwareJob = ({ firmwareUpdateStatus }: Device) => ["WAITING", "IN-PROGRESS"].includes(firmwareUpdateStatus);

/** Installs the available version, or the running one again. Throws a `Refusal` when the device can't take the job. */
export function queueFirmwareJob(
  world: World,
  device: Device,
  version = availableVersion(device) ?? device.firmware,
  whenInstalled = () => {},
) {
  if (!version) throw new Refusal(400, "There is no firmware for this device.");
  if (!isConnected(device)) throw new Refusal(503, "The device is not connected.");
  if (hasFirmwareJob(device)) throw new Refusal(409, "The device is already being updated.");

  const steps = nextStepsOf(world);
  const plan = (delayMs: number, step: () => void) => steps.set(device.deviceId, world.clock.after(delayMs, step));

  function install() {
    device.firmwareUpdateStatus = "IN-PROGRESS";
    recordActivity(world, device, `Started installing firmware ${version}`);
    plan(FIRMWARE_INSTALLING_MS, complete);
  }

  function complete() {
    if (version !== device.firmware) device.hasFirmwareUpdate = false;
    device.firmware = version;
    endJob(device, "COMPLETE");
    whenInstalled();
    recordActivity(world, device, `Firmware ${version} was installed`);
    plan(COMPLETE_SHOWN_MS, () => endJob(device, "NONE"));
  }

  steps.get(device.deviceId)?.();
  device.firmwareUpdateStatus = "WAITING";
  device.updateType = "FIRMWARE";
  plan(FIRMWARE_WAITING_MS, install);
}

export function cancelFirmwareJob(world: World, device: Device) {
  if (device.firmwareUpdateStatus !== "WAITING") throw new Refusal(409, "Only an update that is still waiting can be canceled.");
  nextStepsOf(world).get(device.deviceId)?.();
  endJob(device, "NONE");
}

function endJob(device: Device, status: "COMPLETE" | "NONE") {
  device.firmwareUpdateStatus = status;
  // Of a controller the record goes on telling how its system update ended.
  if (device.updateType !== "KT_OS") device.updateType = device.hasFirmwareUpdate ? "FIRMWARE" : "NONE";
}
