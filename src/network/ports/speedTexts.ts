/*
 * Turns a port's set and actual speed into the text shown for it, with one function for each kind
 * of device. `lanSpeed` and `linkSpeedText` fall back on `wanSpeed`, so a change there reaches all
 * three.
 */
import type { NetworkPort } from "./NetworkPort";

// Each kind of device words an automatic link speed in its own way.

const autoText = ({ actualSpeed }: NetworkPort) => (actualSpeed ? `AUTO ${actualSpeed}` : "Auto (1Gbps)");

const chosenLabel = ({ setSpeed, setSpeedOptions }: NetworkPort) =>
  setSpeedOptions?.find(({ requestValue }) => requestValue === setSpeed)?.displayName;

export function olderSwitchSpeed({ setSpeed, actualSpeed }: NetworkPort) {
  if (setSpeed !== "AUTO") return String(setSpeed ?? "");
  return actualSpeed ? `Auto ${actualSpeed}` : "Auto";
}

export function poeSwitchSpeed(port: NetworkPort) {
  const { setSpeed = "", actualSpeed = "" } = port;
  // Either the option's label or the raw value may say that the speed is automatic.
  const isAuto = `${chosenLabel(port) ?? ""} ${setSpeed}`.toUpperCase().includes("AUTO");
  // An actual speed of "1G full duplex" is shown as "AUTO 1G".
  return isAuto ? `AUTO ${actualSpeed.replace(/ \w+ duplex/i, "")}` : setSpeed;
}

export function wanSpeed(port: NetworkPort) {
  return port.setSpeed?.toUpperCase() === "AUTO" ? autoText(port) : (port.setSpeed ?? "");
}

export function lanSpeed(port: NetworkPort) {
  // A speed without a matching option counts as "AUTO" here, but `wanSpeed` then looks at
  // `setSpeed` itself: "100" without an option still shows "100".
  const label = chosenLabel(port) ?? "AUTO";
  return label.toUpperCase() === "AUTO" ? wanSpeed(port) : label;
}

/** On a port's information page. */
export function linkSpeedText(port: NetworkPort) {
  // "0" has to be caught first, or it would be shown as a speed.
  return port.setSpeed === "0" ? "Disabled" : wanSpeed(port) || "Not Connected";
}

export const downText = (speed: string | undefined) => (speed === "Disable" || speed === "Disabled" ? "Disabled" : "Not Connected");
