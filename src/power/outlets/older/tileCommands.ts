/*
 * Runs the commands of a single tile and of Reset All, and works out what the tiles show
 * meanwhile. useTileCommands marks its tile busy, lets useCommand send the request and word a
 * failure, and shows the new state after a success. useResetAll asks first, then marks the outlets
 * that are on and frees each after its own delay. Those marks come back to the tiles through the
 * panel as `isMarkedBusy`.
 */
import { useEffect, useState } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { DEVICE_POLL_MS } from "~/device-page/record/deviceQueryOptions";
import { failureMessage } from "~/services/failure";
import { waitSeconds } from "~/services/waitSeconds";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useFollowingState } from "~/ui/fields/useFollowingState";
import { useCommand } from "~/ui/writes/useCommand";
import { type OutletControlsRecord, type OutletView, outletCommandErrorMessage } from "../outlet";
import { type OutletActionName, usePostVoltaroResetalloutletsV1Mutation } from "../outlets.slice";

const BARRED_BY_MODE = 2004;

const unexpectedError = (attempt: string) =>
  `An unexpected error occurred while attempting to ${attempt}. Please try again in a few moments.`;

/**
 * Resolves once the command counts as sent; a rejection becomes the failure message.
 */
export type SendOutletCommand = (action: OutletActionName, outlet: number) => Promise<void>;

/** What the unit reports, or what a command has asked of it. A command that never arrived is believed only until the next poll. */
function useShownOn(isReportedOn: boolean) {
  const [isShownOn, setIsShownOn] = useFollowingState(isReportedOn);
  useEffect(() => {
    // The timer runs only while claim and report differ. When either changes, the cleanup stops
    // it, so a report that confirms the claim ends the wait.
    if (isShownOn === isReportedOn) return;
    const timer = setTimeout(() => setIsShownOn(isReportedOn), DEVICE_POLL_MS);
    return () => clearTimeout(timer);
  }, [isShownOn, isReportedOn, setIsShownOn]);
  return [isShownOn, setIsShownOn] as const;
}

export function useTileCommands(outlet: OutletView, isMarkedBusy: boolean, sendOutletCommand: SendOutletCommand) {
  const { number, name, powerOnDelay = 0 } = outlet;
  const { onUpdateDevice } = useDevice();
  const { run } = useCommand();
  const [isBusy, setIsBusy] = useFollowingState(isMarkedBusy);
  // A tripped outlet shows as off even while the unit lists it as on.
  const [isShownOn, setIsShownOn] = useShownOn(outlet.isOn && !outlet.isOcpTriggered);

  async function turn(direction: "on" | "off") {
    setIsBusy(true);
    const isDone = await run({
      send: () => sendOutletCommand(direction === "on" ? "outletOn" : "outletOff", number),
      // A refusal because of the outlet's mode gets a message that names the remedy; other
      // failures get the general one.
      failure: (failure) =>
        failureMessage(failure)?.code === BARRED_BY_MODE
          ? outletCommandErrorMessage(BARRED_BY_MODE, number, direction)
          : unexpectedError(`turn "${name}" ${direction}`),
    });
    // After a failure the switch keeps showing what it showed before.
    if (isDone) {
      onUpdateDevice();
      setIsShownOn(direction === "on");
    }
    // Reached after a failure too, since `run` then answers with a falsy value.
    setIsBusy(false);
  }

  async function reset() {
    setIsBusy(true);
    await run({
      // Busy for the longer of the two: an answer after 1 s with a delay of 5 s gives 5 s. A
      // failed command rejects at once and skips the rest of the delay.
      send: () => Promise.all([sendOutletCommand("outletReset", number), waitSeconds(powerOnDelay)]),
      failure: unexpectedError(`reset "${name}"`),
    });
    setIsBusy(false);
  }

  return { isBusy, isShownOn, turn, reset };
}

/** After "Reset All Outlets" every outlet that was on counts as busy for its power-on delay. */
export function useResetAll(deviceId: string) {
  const { openDialog } = useDialog();
  const [postResetAll] = usePostVoltaroResetalloutletsV1Mutation();
  const command = useCommand();
  const [marks, setMarks] = useState<{ number: number }[]>([]);

  async function resetAll({ outlets = [], outletStatus = [] }: OutletControlsRecord) {
    const answer = openDialog({
      variant: "confirm",
      color: "warning",
      titleContent: "Reset All Outlets?",
      content: "Are you sure you want to reset all outlets?",
      confirmButtonContent: "Confirm",
      closeButtonContent: "Cancel",
    });
    // Nothing is marked or sent before the user agrees.
    if (!(await isConfirmed(answer))) return;

    // Copies, so that the timers of an earlier attempt find none of these.
    const newMarks = outlets.filter((_, position) => outletStatus[position]).map((outlet) => ({ ...outlet }));
    // Set before the request, so the marks are there from its start.
    setMarks(newMarks);
    // Each timer removes its own mark, found by identity: delays of 2 and 5 s free their outlets
    // one after the other. The panel still shows all tiles busy while the request runs.
    for (const mark of newMarks) waitSeconds(mark.powerOnDelay ?? 0).then(() => setMarks((all) => all.filter((other) => other !== mark)));

    const isDone = await command.run({
      send: () => postResetAll({ deviceId }).unwrap(),
      failure: unexpectedError("reset the outlets"),
    });
    // The timers go on after this, but find no mark to remove.
    if (!isDone) setMarks([]);
  }

  return { resetAll, isResettingAll: command.isBusy, busyOutlets: marks.map(({ number }) => number) };
}
