import { useRef } from "react";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { bearerHeader, resolveAddress } from "~/services/connection";
import { takeTurn } from "~/services/requestOrder";
import { useBurst } from "~/ui/fields/useWaitingReport";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";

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

/** Of a burst only the last update is sent, so each must be complete. `onSettled`: no write waits or runs any more. */
export function useDriverWrite(onSettled: () => void) {
  const { deviceId } = useDeviceMatch().params;
  const { enqueueErrorSnackbar } = useSnackbar();
  const latest = useRef<DriverUpdate>(undefined);
  const waitingAction = useRef<string>(undefined);

  async function send(update: DriverUpdate) {
    const action = waitingAction.current;
    waitingAction.current = undefined;
    // One at a time: an update that was overtaken would undo the later one.
    await takeTurn(`driver ${deviceId}`, () => putUpdate(deviceId, { ...update, action })).catch(() =>
      enqueueErrorSnackbar("Failed to update"),
    );
    if (latest.current === update) onSettled();
  }
  const { later } = useBurst(send, QUIET_MS);

  return (update: DriverUpdate) => {
    latest.current = update;
    waitingAction.current = update.action ?? waitingAction.current;
    later(update);
  };
}
