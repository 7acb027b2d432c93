/*
 * Lets the user edit the ports that one device scans and sends the list whole. The current list is
 * held back until a recent push counts as applied, then fills the rows that the shared list page
 * shows. A save notes the time of the push in session storage, waits five seconds and leaves the
 * page. That note is removed once a list has loaded here.
 */
import Button from "@mui/material/Button";
import LinearProgress from "@mui/material/LinearProgress";
import { useEffect } from "react";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { HubActions } from "~/services/facades/HubActions";
import { failureText } from "~/services/failure";
import type { ScannedPort } from "~/services/slices/portScanSettings.slice";
import { waitSeconds } from "~/services/waitSeconds";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { Card } from "~/ui/older/Card";
import { CardHeader } from "~/ui/older/CardHeader";
import { Placeholder } from "~/ui/page/Placeholder";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useCommand } from "~/ui/writes/useCommand";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { agentPortsOf, lastPushKey, PORT_SCAN_EFFECT, portsAppliedAt, usePortReset } from "./portScan";
import { type ScanField, ScanList, useScanRows } from "./ScanList";
import { ScanListPage } from "./ScanListPage";

const PROTOCOLS = ["SSH", "TELNET", "HTTP", "HTTPS", "RAW"].map((value) => ({ value, label: value === "RAW" ? "Other" : value }));

/**
 * The range comes before uniqueness, so two rows with 70000 both get the range message. The
 * digits-only pattern turns away "8.5" and "1e3", which `Number` would accept as within range.
 */
function checkPort(text: string, isUnique: boolean) {
  const isPort = /^\d+$/.test(text) && Number(text) >= 1 && Number(text) <= 65535;
  return isPort ? isUnique || "Port number has already been used" : "Please enter a value between 1 and 65535";
}

/** The list is shown once the agent has applied it. */
async function readAppliedPorts(deviceId: string) {
  const { data } = await HubActions.getCurrentPortScanSettings({ deviceId });
  // Taken after the first read, so the time that read took counts towards the wait. If the list is
  // applied 20,000 ms from now, the first answer may still be the old list: it is dropped, and a
  // second read follows after 20 seconds. Once the time has passed, the first answer is returned
  // at once.
  const restMs = portsAppliedAt(deviceId) - Date.now();
  if (restMs <= 0) return data;
  await waitSeconds(restMs / 1000);
  return (await HubActions.getCurrentPortScanSettings({ deviceId })).data;
}

export function NetworkPortsScannedPage() {
  const { url, params } = useDeviceMatch();
  const { deviceId } = params;
  const current = useFreshRead(() => readAppliedPorts(deviceId));
  // Read apart from the current list, so the rows can be edited without the defaults; only the
  // reset button needs them.
  const defaults = useFreshRead(() => HubActions.getDefaultPortScanSettings({ deviceId })).currentData?.data;
  const rows = useScanRows(current.currentData?.ports, "port");
  const resetToDefault = usePortReset(rows, defaults?.ports);
  const { goBackOr } = useLeaveScreen();
  const { run } = useCommand();
  const leave = () => goBackOr(`${url}/configure`);

  // The noted push time stays until the rows have loaded, so leaving during the wait does not
  // clear it.
  useEffect(() => {
    if (rows.isLoaded) sessionStorage.removeItem(lastPushKey(deviceId));
  }, [rows.isLoaded, deviceId]);

  async function save(ports: ScannedPort[]) {
    const isSaved = await run({
      async send() {
        await HubActions.setPortScanSettings({ deviceId, ports: agentPortsOf(ports) });
        // Reached only when the push did not reject. The wait below is part of the command, so the
        // command ends five seconds after the push, not with it.
        sessionStorage.setItem(lastPushKey(deviceId), String(Date.now()));
        await waitSeconds(5);
      },
      success: "Port Scan Settings have been successfully updated",
      failure: (failure) => failureText(failure, "Connection Error"),
      autoHideDuration: 3000,
    });
    // After a failure the page stays open with the edited rows.
    if (isSaved) leave();
  }

  const fieldsOf = (index: number): ScanField[] => [
    { name: "desc", inputName: `port_desc_${index}`, label: "Description", maxLength: 64 },
    { name: "port", inputName: `port_${index}`, label: "Port", type: "number", maxLength: 16, validation: rows.uniqueRules(checkPort) },
    { name: "protocol", inputName: `port_protocol_${index}`, label: "Protocol", type: "select", options: PROTOCOLS },
  ];

  return (
    <ScanListPage
      title="Network Ports Scanned"
      description={`Configure the network ports that the Velmora Pro device scans. ${PORT_SCAN_EFFECT}`}
      backArrow
      rows={rows}
      onSave={save}
      onLeave={leave}
      wait={<WaitOrFailure read={current} text="The scanned ports could not be read." wait={<LinearProgress aria-label="Loading" />} />}
      buttons={
        <>
          <Button
            variant="contained"
            disabled={!rows.isLoaded || rows.isFull}
            onClick={() => rows.add({ desc: "", port: "", protocol: "SSH", default: false })}
          >
            Add Port
          </Button>
          <Button variant="contained" color="error" disabled={!rows.isLoaded || !defaults} onClick={resetToDefault}>
            Reset To Default
          </Button>
        </>
      }
    >
      <Card>
        <CardHeader title="Scanned Ports" />
        <ScanList rows={rows} fieldsOf={fieldsOf} empty={<Placeholder icon="cm-ethernet" title="No ports have been added" />} />
      </Card>
    </ScanListPage>
  );
}
