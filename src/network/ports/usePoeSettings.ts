/*
 * Polls a switch's PoE settings and turns PoE on or off on chosen ports. A single toggle waits
 * three seconds and then takes the bulk path, which runs as a command. Changes that are still
 * under way are laid over the last read, so the values handed out already show what was asked for.
 */
import { isFirstLoad } from "~/services/isFirstLoad";
import { doLater } from "~/services/page";
import { useGetSwitchPoesettingsV1Query } from "~/services/slices/poeSettings.slice";
import { useCommand } from "~/ui/writes/useCommand";
import { storedPoeSettings, usePutSwitchPoeonoffV1Mutation, usePutSwitchPoesettingsV1Mutation } from "./poe.slice";
import { isPoeOff, type PoeAction, type PoeChange, withPoeChanges } from "./poeChanges";
import type { PortNumber } from "./portRows";

const POLL_MS = 60_000;
const SINGLE_TOGGLE_DELAY_MS = 3000;

/** A switch's PoE settings, and the ways to turn PoE on and off. */
export function usePoeSettings(deviceId: string, isR70Switch = false) {
  const read = useGetSwitchPoesettingsV1Query({ deviceId }, { skip: !deviceId, pollingInterval: POLL_MS });
  const [putOnOff] = usePutSwitchPoeonoffV1Mutation();
  const [putSettings] = usePutSwitchPoesettingsV1Mutation();
  const command = useCommand<PoeChange[]>();
  const stored = storedPoeSettings(deviceId);

  function send(ports: PoeChange[]) {
    // An R70 switch is sent just the changed ports. For other switches the changes are merged into
    // the settings that the store hands over, and the whole set is written back.
    if (isR70Switch) return stored.write(() => putOnOff({ deviceId, ports }).unwrap());
    return stored.change(({ settings }) => putSettings({ deviceId, settings: withPoeChanges(settings, ports) }).unwrap());
  }

  async function bulkTogglePorts(numbers: PortNumber[], action: PoeAction, onDone?: () => void) {
    const changes = numbers.map((id) => ({ id, enable: action === "enable" }));
    await command.run({
      asked: changes,
      send: () => send(changes),
      success: "Ports updated successfully",
      failure: "An unexpected error occurred while attempting to update ports.\nPlease try again in a few moments.",
      thenRead: stored,
    });
    onDone?.();
  }

  /** It is sent even when the screen has been left by then. */
  function updatePoePort(number: PortNumber, allocation: string | undefined, onDone?: () => void) {
    // The direction comes from the allocation passed at the press, so a read that arrives during
    // the delay does not turn it round.
    doLater(() => bulkTogglePorts([number], isPoeOff(allocation) ? "enable" : "disable", onDone), SINGLE_TOGGLE_DELAY_MS);
  }

  // `currentData` is empty while another device's settings are first read, so the former switch's
  // values are not shown for the new one.
  return {
    poeRead: read,
    poeValues: withPoeChanges(read.currentData?.settings ?? [], command.underWay.flat()),
    isLoadingPoePorts: isFirstLoad(read),
    isFetchingPoePorts: read.isFetching,
    bulkTogglePorts,
    updatePoePort,
  };
}
