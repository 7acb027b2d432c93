/*
 * Lets the user edit the ports scanned at a location, kept in one of two stores that a feature
 * flag selects: the location's own record or the device's settings. The page component settles
 * device, location and flag, and keys the form by them. The settings hook reads the current and
 * default lists from the selected store and saves to that same store. The form puts the lists into
 * the shared rows and list page.
 */
import Button from "@mui/material/Button";
import LinearProgress from "@mui/material/LinearProgress";
import { HubActions } from "~/services/facades/HubActions";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import {
  portScanSettingsApi,
  type ScannedPort,
  usePutLocationsLocationIdPortscansettingsV1Mutation,
} from "~/services/slices/portScanSettings.slice";
import { storedRecord } from "~/services/storedRecord";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { Card } from "~/ui/older/Card";
import { CardHeader } from "~/ui/older/CardHeader";
import { Placeholder } from "~/ui/page/Placeholder";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { agentPortsOf, PORT_SCAN_EFFECT, storedLocationPorts, usePortReset } from "./portScan";
import { type ScanField, ScanList, useScanRows } from "./ScanList";
import { ScanListPage } from "./ScanListPage";
import { useLocationScanPage } from "./useLocationScanPage";

const READ_FAILED = "There was an error loading port scan settings";
/**
 * The keys are the values kept in a row, the right-hand sides the labels shown, so "RAW" appears
 * as "Other".
 */
const PROTOCOLS = Object.entries({ HTTP: "HTTP", HTTPS: "HTTPS", SSH: "SSH", TELNET: "Telnet", RAW: "Other" }).map(([value, label]) => ({
  value,
  label,
}));

const progress = <LinearProgress aria-label="Loading" data-testid="progress" />;

/**
 * The order decides the message: "80a" and an empty text are not numbers, "70000" is out of range,
 * and a second "443" is not unique.
 */
function checkPort(text: string, isUnique: boolean) {
  if (!/^\d+$/.test(text)) return "Port must be a valid number.";
  if (Number(text) < 1 || Number(text) > 65535) return "Port must be between 1 and 65535.";
  return isUnique || "Port must be unique.";
}

export function PortScanSettingsPage() {
  const { hubDeviceId: deviceId = "", locationId } = useLocationScanPage();
  const [isLocationStore] = useSplitTreatment(FeatureFlag.newPortScanSettings);
  // A change of device, location or flag mounts a new form. Without the key, rows already edited
  // for one location would stay on screen for the next, because edited rows no longer follow new
  // answers.
  return <PortScanForm key={`${deviceId} ${locationId} ${isLocationStore}`} deviceId={deviceId} isLocationStore={isLocationStore} />;
}

/** Without a `deviceId` nothing is read. */
type Store = { deviceId: string; isLocationStore: boolean };

function usePortScanSettings({ deviceId, isLocationStore }: Store) {
  const { locationId, leave, alertError } = useLocationScanPage();
  const isStillShown = useIsStillShown();
  const [putLocationPorts] = usePutLocationsLocationIdPortscansettingsV1Mutation();
  const atLocation = storedLocationPorts(locationId);
  // These defaults are one list for all locations, so the query takes no argument.
  const defaultsOfAll = storedRecord(portScanSettingsApi.endpoints.getLocationsPortscansettingsDefaultportsV1, undefined);

  const current = useFreshRead<{ ports?: ScannedPort[] }>(async () => {
    try {
      // The empty answer leaves `ports` undefined. The rows then do not count as loaded, and
      // adding, resetting and saving stay disabled.
      if (!deviceId) return {};
      // The `await` on the location's read matters: a bare promise returned from the `try` would
      // reject outside it and skip the alert.
      return isLocationStore ? await atLocation.read() : (await HubActions.getCurrentPortScanSettings({ deviceId })).data;
    } catch (failure) {
      // The read may fail after the user has moved on, and then no alert is raised. The failure is
      // thrown on either way, so that `current` does not take it for an answer.
      if (isStillShown()) alertError(READ_FAILED);
      throw failure;
    }
  });
  // No alert is raised for the defaults. Without them the reset button stays disabled, and the
  // current list can still be edited.
  const defaults = useFreshRead<{ ports?: ScannedPort[] }>(async () => {
    if (!deviceId) return {};
    return isLocationStore ? defaultsOfAll.read() : (await HubActions.getDefaultPortScanSettings({ deviceId })).data;
  });

  async function saveSettings(rows: ScannedPort[]) {
    try {
      if (isLocationStore) {
        // A typed port is text, so "443" becomes 443 here; on the other path `agentPortsOf`
        // prepares the rows.
        const ports = rows.map((row) => ({ ...row, port: Number(row.port) }));
        // `unwrap` makes a failed mutation reject, which skips `leave` and reaches the alert
        // below.
        await atLocation.write(() => putLocationPorts({ locationId, ports }).unwrap());
      } else {
        await HubActions.setPortScanSettings({ deviceId, ports: agentPortsOf(rows) });
      }
      leave();
    } catch {
      alertError("There was an error saving port scan settings");
    }
  }

  return { current, defaultPorts: defaults.currentData?.ports, saveSettings, leave };
}

function PortScanForm(store: Store) {
  const { current, defaultPorts, saveSettings, leave } = usePortScanSettings(store);
  const rows = useScanRows(current.currentData?.ports, "port");
  const resetToDefault = usePortReset(rows, defaultPorts);

  // The names use the row's key instead of its index, so an input keeps its name when a row above
  // it is deleted.
  const fieldsOf = (_index: number, key: string): ScanField[] => [
    { name: "desc", inputName: `row_${key}_desc`, label: "Description", maxLength: 32 },
    { name: "port", inputName: `row_${key}_port`, label: "Port", maxLength: 5, validation: rows.uniqueRules(checkPort) },
    { name: "protocol", inputName: `row_${key}_protocol`, label: "Protocol", type: "select", options: PROTOCOLS },
  ];

  const noPorts = (
    <Card data-testid="no-ports">
      <CardHeader title="Port Scan Settings" />
      <Placeholder icon="network-port-disconnected" title="No ports have been added" />
    </Card>
  );

  return (
    <ScanListPage
      title="Port Scan Settings"
      description={`Configure the Velmora Pro device to scan multiple ports at this location. ${PORT_SCAN_EFFECT}`}
      rows={rows}
      onSave={saveSettings}
      onLeave={leave}
      wait={<WaitOrFailure read={current} text={READ_FAILED} wait={progress} />}
      buttons={
        <>
          <Button
            variant="contained"
            disabled={!rows.isLoaded || rows.isFull}
            onClick={() => rows.add({ desc: "", port: "", protocol: "HTTP" })}
          >
            Add Port
          </Button>
          <Button variant="contained" color="error" disabled={!rows.isLoaded || !defaultPorts} onClick={resetToDefault}>
            Reset to Default
          </Button>
        </>
      }
    >
      <ScanList rows={rows} fieldsOf={fieldsOf} empty={noPorts} testId="port-scan-setting-row" />
    </ScanListPage>
  );
}
