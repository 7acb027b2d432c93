import { capitalize } from "~/services/format/capitalize";
import { isPoeOff } from "../ports/poeChanges";
import { defaultPortName, type PortControlRow } from "../ports/portRows";

export const NO_VALUE = " - ";

export const carriesPoe = (port: PortControlRow) => port.hasPoe === true || port.poePower !== undefined;

/** A module's port stands among the others and has none. */
export const canHavePoe = ({ hasPoe, maxPowerAllocation }: PortControlRow) => hasPoe ?? maxPowerAllocation !== undefined;

export const primaryDevice = (port: PortControlRow) => port.portDevices?.find(({ primary }) => primary);

export const shownDevice = (port: PortControlRow) => primaryDevice(port) ?? port.portDevices?.[0];

/** Several devices are seen on the port, so an installer can say which is plugged into it. */
export const canIdentify = (port: PortControlRow) => Boolean(port.interface) && (port.portDevices?.length ?? 0) > 1;

export const portName = (port: PortControlRow) => port.name || defaultPortName(port.number);

export function deviceText(port: PortControlRow) {
  const device = shownDevice(port);
  return device?.deviceName || (device?.inVelmora ? portName(port) : NO_VALUE);
}

export function connectionText({ actualSpeed }: PortControlRow) {
  return actualSpeed && actualSpeed !== "NOT CONNECTED" ? actualSpeed : NO_VALUE;
}

/** The last draw may still stand in the record of a port that has just been turned off. */
export function powerText({ isUp, hasPoe, poePower, powerConsumption, maxPowerAllocation }: PortControlRow) {
  if (!isUp || !hasPoe || isPoeOff(maxPowerAllocation) || Number(powerConsumption) === 0) return "";
  return `${Number(poePower ?? powerConsumption) || 0}W`;
}

export function poeText(port: PortControlRow) {
  if (!canHavePoe(port)) return NO_VALUE;
  return port.maxPowerAllocation?.toUpperCase() === "DISABLED" ? "Disabled" : "Enabled";
}

export function avProfileText({ avProfile }: PortControlRow) {
  return capitalize(avProfile?.name ?? "") || "-";
}

/** A reboot cuts the power, which means something only where at least a watt is drawn. */
export function canReboot({ actualSpeed, powerConsumption, maxPowerAllocation }: PortControlRow) {
  if (isPoeOff(maxPowerAllocation)) return false;
  return typeof actualSpeed === "string" && actualSpeed.toUpperCase() !== "NOT CONNECTED" && Number(powerConsumption) >= 1;
}
