/*
 * Joins a power unit's status and its outlet configuration into one `unit`, and offers the
 * commands that turn an outlet on or off, reset it, or reset them all. Each command goes to
 * `useCommand` as a request to send, the texts for success and failure, and the stored status to
 * read afterwards, so a new outlet state shows up through the reads and not through the command.
 * `turn` and `reset` share one runner while `resetAll` has its own, which keeps `busyOutlet` and
 * `isResettingAll` independent of each other.
 */
import type { DeviceContextRecord } from "~/device-page/DeviceContext";
import { devicePolling } from "~/device-page/record/deviceQueryOptions";
import { failureMessage } from "~/services/failure";
import { useGetVoltaroStatusV1Query } from "~/services/slices/powerUnitStatus.slice";
import { useCommand } from "~/ui/writes/useCommand";
import { outletCommandErrorMessage, overlayReads } from "./outlet";
import {
  storedPowerStatus,
  useGetVoltaroAlloutletsconfigV1Query,
  usePostVoltaroOutletoffV1Mutation,
  usePostVoltaroOutletonV1Mutation,
  usePostVoltaroOutletresetV1Mutation,
  usePostVoltaroResetalloutletsV1Mutation,
} from "./outlets.slice";

/**
 * Uses `currentData` and not `data`: when `deviceId` changes, `data` would still hold the former
 * unit's answer until the new one arrives.
 */
export function useOutletControlsRecord(deviceId: string, device: DeviceContextRecord) {
  const status = useGetVoltaroStatusV1Query({ deviceId }, devicePolling);
  // The configuration is fetched again on mount and on a change of `deviceId` even when a cached
  // answer exists, on top of the polling that both reads share.
  const config = useGetVoltaroAlloutletsconfigV1Query({ deviceId }, { ...devicePolling, refetchOnMountOrArgChange: true });
  return {
    /** Absent until both `reads` have answered: without the status every outlet would look off. */
    unit: status.currentData && config.currentData && overlayReads(device, status.currentData, config.currentData),
    reads: [status, config],
  };
}

/** A power unit's outlets and the commands for them. A command changes no value itself: it has the unit read again. */
export function useOutletControls(deviceId: string, device: DeviceContextRecord) {
  const record = useOutletControlsRecord(deviceId, device);
  const [postOn] = usePostVoltaroOutletonV1Mutation();
  const [postOff] = usePostVoltaroOutletoffV1Mutation();
  const [postReset] = usePostVoltaroOutletresetV1Mutation();
  const [postResetAll] = usePostVoltaroResetalloutletsV1Mutation();
  const outletCommand = useCommand<number>();
  const resetAllCommand = useCommand();

  function turn(outlet: number, direction: "on" | "off") {
    outletCommand.run({
      asked: outlet,
      // `unwrap` makes a refused request reject. Without it the mutation's promise resolves with
      // an `error` field, and a refusal would look like a success.
      send: () => (direction === "on" ? postOn : postOff)({ deviceId, outlet }).unwrap(),
      success: `Outlet ${outlet} turned ${direction} successfully.`,
      // Code 0 stands in when the failure carries no message or no code, so the text function
      // still gets a number.
      failure: (failure) => outletCommandErrorMessage(failureMessage(failure)?.code ?? 0, outlet, direction),
      thenRead: storedPowerStatus(deviceId),
    });
  }

  function reset(outlet: number) {
    outletCommand.run({
      asked: outlet,
      send: () => postReset({ deviceId, outlet }).unwrap(),
      success: `Outlet ${outlet} has been reset successfully.`,
      failure: `Unable to reset outlet ${outlet}. Please try again.`,
      thenRead: storedPowerStatus(deviceId),
    });
  }

  function resetAll() {
    resetAllCommand.run({
      send: () => postResetAll({ deviceId }).unwrap(),
      success: "All outlets have been reset successfully.",
      failure: "Unable to reset all outlets. Please try again.",
      thenRead: storedPowerStatus(deviceId),
    });
  }

  return {
    ...record,
    /** The number of the outlet whose command started last, until the status after it has been read. */
    busyOutlet: outletCommand.underWay.at(-1),
    isResettingAll: resetAllCommand.isBusy,
    turn,
    reset,
    resetAll,
  };
}
