import { useRef } from "react";
import { bearerHeader, resolveAddress } from "~/services/connection";
import { readKey, rememberWrite } from "~/services/lateReports";
import { takeTurn } from "~/services/requestOrder";
import { useBurst } from "~/ui/fields/useWaitingReport";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import type { InstalledDriver } from "./drivers.slice";

const QUIET_MS = 100;

/** `action` is the pointer of a pressed button. */
type DriverUpdate = { data: unknown; action?: string };

async function putUpdate(deviceId: string, update: DriverUpdate) {
  const headers = bearerHeader();
  if (!headers || !deviceId) return;
  const body = JSON.stringify({ deviceId, update: JSON.stringify(update) });
  const response = await fetch(resolveAddress("/v1/drivers/write"), { method: "PUT", headers, body });
  if (!response.ok) throw new Error(`The write was answered ${response.status}`);
  await response.json();
}

/** Under which the driver's data is known to `lateReports`. It arrives by a stream, not by a read. */
export const driverDataKey = (driver: InstalledDriver) => readKey("driverData", driver);

/** Of a burst only the last update is sent, so each must be complete. */
export function useDriverWrite(driver: InstalledDriver, onRefused: () => void) {
  const { enqueueErrorSnackbar } = useSnackbar();
  const waitingAction = useRef<string>(undefined);
  const waitingWrites = useRef<ReturnType<typeof rememberWrite>[]>([]);
  const key = driverDataKey(driver);

  async function send(update: DriverUpdate) {
    const action = waitingAction.current;
    const writes = waitingWrites.current;
    waitingAction.current = undefined;
    waitingWrites.current = [];
    try {
      // One at a time: an update that was overtaken would undo the later one.
      await takeTurn(key, () => putUpdate(driver.deviceId, { ...update, action }));
      for (const write of writes) write.accept({});
    } catch {
      for (const write of writes) write.refuse();
      enqueueErrorSnackbar("Failed to update");
      onRefused();
    }
  }
  const { later } = useBurst(send, QUIET_MS);

  return (before: unknown, update: DriverUpdate) => {
    waitingWrites.current.push(rememberWrite(key, before, update.data));
    waitingAction.current = update.action ?? waitingAction.current;
    later(update);
  };
}
