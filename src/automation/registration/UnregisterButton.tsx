/*
 * Renders a button that unregisters a controller, waits a moment and then has the caller reload
 * its projects.
 */
import Button from "@mui/material/Button";
import { useEffect, useRef } from "react";
import { waitSeconds } from "~/services/waitSeconds";
import { useUnregisterController } from "./useUnregisterController";

// The service's lists know of the change only a moment after it has answered.
const SETTLE_SECONDS = 1;

type Props = { deviceId: string; refetchAutomationProjects: () => Promise<unknown>; disabled?: boolean };

export function UnregisterButton({ deviceId, refetchAutomationProjects, disabled = false }: Props) {
  const { unregisterController, isUnregistering } = useUnregisterController();
  // The request and the wait can outlast several renders; through the ref a click calls the newest
  // callback, not the one it started with.
  const latestRefetch = useRef(refetchAutomationProjects);
  useEffect(() => {
    latestRefetch.current = refetchAutomationProjects;
  });

  async function unregister() {
    // Without a truthy result there is no wait and no reload.
    if (!(await unregisterController(deviceId))) return;
    await waitSeconds(SETTLE_SECONDS);
    await latestRefetch.current().catch(() => {});
  }

  return (
    <Button variant="text" loading={isUnregistering} disabled={disabled} onClick={unregister}>
      Unregister
    </Button>
  );
}
