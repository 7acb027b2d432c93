import { useEffect, useState } from "react";
import { portScanSettingsApi, type ScannedPort } from "~/services/slices/portScanSettings.slice";
import { storedRecord } from "~/services/storedRecord";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import type { ScanRows } from "./ScanList";

export const PORT_SCAN_EFFECT =
  "These ports will be scanned on each device to see if they are open and accessible for web services. This does not include other services such as SSH or Telnet. The more ports scanned on each device, the longer a network scan will take. Up to 16 ports can be added.";

/** For this long after a save from its page the agent may still be applying the list. */
const APPLYING_MS = 60_000;

export const lastPushKey = (deviceId: string) => `${deviceId}-portsScanned-lastPush`;

/** The time from which the agent scans the ports that were last saved. */
export function portsAppliedAt(deviceId: string) {
  const pushedAt = Number(sessionStorage.getItem(lastPushKey(deviceId))) || 0;
  // One that lies ahead was made before the browser's clock was set back.
  return pushedAt <= Date.now() ? pushedAt + APPLYING_MS : 0;
}

export const storedLocationPorts = (locationId: string) =>
  storedRecord(portScanSettingsApi.endpoints.getLocationsLocationIdPortscansettingsV1, { locationId });

/** False while the agent is still applying a saved list. */
export function useArePortsApplied(deviceId: string) {
  const [, setChecks] = useState(0);
  const appliedAt = portsAppliedAt(deviceId);
  const isApplied = Date.now() >= appliedAt;

  useEffect(() => {
    if (isApplied) return;
    const timer = setTimeout(() => setChecks((count) => count + 1), appliedAt - Date.now() + 10);
    return () => clearTimeout(timer);
  }, [isApplied, appliedAt]);

  return isApplied;
}

export const agentPortsOf = (rows: (Omit<ScannedPort, "port"> & { port: number | string })[]) =>
  rows.map(({ desc, port, protocol }) => ({ desc, port: Number(port), protocol }));

export function usePortReset(rows: ScanRows, defaults: ScannedPort[] | undefined) {
  const { open } = useDialog();
  return async () => {
    const question = {
      titleContent: "Reset to Default Port Settings?",
      content: "Are you sure you want to reset the Velmora Pro device to default port settings?",
      closeButtonContent: "Cancel",
    };
    if (defaults && (await isConfirmed(open({ variant: "confirm", color: "warning", ...question })))) rows.replace(defaults);
  };
}
