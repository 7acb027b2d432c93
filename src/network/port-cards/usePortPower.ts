/*
 * Turns the PoE of one card on or off and resets it, by one of two routes. With `is3PP` set, an
 * action string goes to the parent hub; otherwise the card's own callbacks or a power cycle
 * request do the work. Actions and resets run through one shared command, whose busy state is
 * joined with that of a running toggle.
 */
import { useState } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { usePostHubPerformactionV1Mutation } from "~/services/slices/protocolData.slice";
import { useCommand } from "~/ui/writes/useCommand";
import { usePostNetworkingCycleportpowerV1Mutation } from "../ports/poe.slice";
import { isPoeOn, type PortCardProps, portLabel } from "./PortCardProps";

const RESET = "reset POE";

/** Switches and resets one card's PoE. Where something that a request needs is missing, nothing happens. */
export function usePortPower(port: PortCardProps) {
  const { deviceId, number, is3PP, parentHubDeviceId, protocol, updatePoePort, onPoeReset } = port;
  const { onUpdateDevice } = useDevice();
  const [performAction] = usePostHubPerformactionV1Mutation();
  const [cyclePower] = usePostNetworkingCycleportpowerV1Mutation();
  const command = useCommand();
  const [isToggling, setIsToggling] = useState(false);

  function attempt(what: string, send: () => Promise<unknown>) {
    const failure = `An unexpected error occurred while attempting to ${what} for “${portLabel(port)}”.\nPlease try again in a few moments.`;
    return command.run({ send, failure });
  }

  // The wording follows the part before the colon, so `reset:2` reads as a reset; other actions
  // are worded by the present PoE state. onUpdateDevice runs only after a successful request.
  async function perform(action: string | undefined) {
    if (!action || !deviceId || !parentHubDeviceId || !protocol) return;
    const switching = isPoeOn(port) ? "turn POE off" : "Turn POE on";
    const what = action.split(":")[0] === "reset" ? RESET : switching;
    const send = () => performAction({ hubDeviceId: parentHubDeviceId, targetDeviceId: deviceId, protocol, action }).unwrap();
    if (await attempt(what, send)) onUpdateDevice();
  }

  function flip(agentAction: string | undefined) {
    if (is3PP) perform(agentAction);
    else if (updatePoePort) {
      // updatePoePort reports its end through the callback, so this flag keeps the card busy until
      // then.
      setIsToggling(true);
      updatePoePort(number, port.maxPowerAllocation, () => setIsToggling(false));
      port.updateConfigs?.();
    }
  }

  // A caller's onPoeReset goes before the general power cycle, which names just this card's port.
  function reset() {
    if (is3PP) perform(port.actionReset);
    else if (onPoeReset) attempt(RESET, onPoeReset);
    else if (deviceId) attempt(RESET, () => cyclePower({ deviceId, ports: [number] }).unwrap());
  }

  return {
    isBusy: command.isBusy || isToggling,
    turnOn: () => flip(port.actionDiscreteOn),
    // The question may have stood open while somebody else turned it off; a flip would then turn it on.
    turnOff: () => isPoeOn(port) && flip(port.actionDiscreteOff),
    reset,
  };
}
