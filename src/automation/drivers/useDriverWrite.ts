import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { bearerHeader, resolveAddress } from "~/services/connection";
import { useWaitingReport } from "~/ui/fields/useWaitingReport";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";

const QUIET_MS = 100;

/** Of a burst only the last update is sent, so each must be complete. */
export function useDriverWrite() {
  const { deviceId } = useDeviceMatch().params;
  const { enqueueErrorSnackbar } = useSnackbar();

  async function send(update: unknown) {
    const headers = bearerHeader();
    if (!headers || !deviceId) return;
    try {
      const body = JSON.stringify({ deviceId, update: JSON.stringify(update) });
      const response = await fetch(resolveAddress("/v1/drivers/write"), { method: "PUT", headers, body });
      if (!response.ok) throw new Error(`The write was answered ${response.status}`);
      await response.json();
    } catch {
      enqueueErrorSnackbar("Failed to update");
    }
  }

  return useWaitingReport(send, QUIET_MS).later;
}
