/*
 * Gives a screen the actions that put cameras into a bridge's free slots and take them out again,
 * along with flags for showing that either is under way. Assigning goes by the stored camera list
 * and hands out free slots in the order of the given cameras. Unassigning writes empty values to
 * the slot that each camera holds.
 */
import { useState } from "react";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useCommand } from "~/ui/writes/useCommand";
import type { LinkedCamera } from "../recorders/linkedCamera";
import { BRIDGE_SLOTS, storedBridgeCameras, usePostOculinbridgeLinkedcameraV1Mutation } from "./bridge.slice";

const NO_CAMERA = { linkedCameraName: "", linkedCameraDriverId: 0, linkedCameraDeviceId: "" };

/** Fills and frees a bridge's slots. Each camera's write succeeds or fails by itself. */
export function useBridgeSlots(deviceId: string) {
  const [postSlot] = usePostOculinbridgeLinkedcameraV1Mutation();
  const { run, underWay } = useCommand<"unassign">();
  const { enqueueErrorSnackbar } = useSnackbar();
  const [isAssigning, setIsAssigning] = useState(false);

  // The camera's own id is renamed to `cameraId`, because `deviceId` here is the bridge's and both
  // go into the slot.
  async function assignTo(index: number | undefined, { driverName = "", driverId = 0, deviceId: cameraId = "" }: LinkedCamera) {
    if (index === undefined) {
      enqueueErrorSnackbar(`Unable to assign ${driverName}, no free channels`, { autoHideDuration: 5000 });
      return false;
    }
    const slot = { deviceId, index, linkedCameraName: driverName, linkedCameraDriverId: driverId, linkedCameraDeviceId: cameraId };
    return run({
      send: () => postSlot(slot).unwrap(),
      success: `Successfully assigned ${driverName}`,
      failure: `Unable to assign ${driverName}`,
    });
  }

  /** A write replaces whatever is in its slot, so the free ones are read first. */
  async function assign(cameras: LinkedCamera[]) {
    setIsAssigning(true);
    try {
      return await storedBridgeCameras(deviceId).change((linked) => {
        // With slots 0 and 2 taken, `free` is [1, 3]: the first camera gets 1, the second 3, and a
        // third gets undefined, which `assignTo` reports without writing. An entry without an
        // index counts as slot 0.
        const free = BRIDGE_SLOTS.filter((slot) => !linked.cameras.some(({ index = 0 }) => index === slot));
        return Promise.all(cameras.map((camera, place) => assignTo(free[place], camera)));
      });
    } catch {
      // If the list can't be read, no slot is known to be free, so each camera gets its own
      // message.
      for (const { driverName = "" } of cameras) enqueueErrorSnackbar(`Unable to assign ${driverName}`);
      return [false];
    } finally {
      // The flag is separate from `underWay`, as it also has to cover the read that comes before
      // the first write.
      setIsAssigning(false);
    }
  }

  const unassign = (cameras: LinkedCamera[]) =>
    Promise.all(
      cameras.map(({ index = 0, driverName = "" }) =>
        run({
          asked: "unassign",
          send: () => postSlot({ deviceId, index, ...NO_CAMERA }).unwrap(),
          thenRead: storedBridgeCameras(deviceId),
          success: `Successfully unassigned ${driverName}`,
          failure: `Unable to unassign ${driverName}`,
        }),
      ),
    );

  return { assign, unassign, isAssigning, isUnassigning: underWay.length > 0 };
}
