/*
 * Lays out a switch's ports as a table of modules and up to three port grids: downlink, uplink and
 * WAN. Reads and commands come from useSwitchPortControls; the state kept here is the list of port
 * numbers with a PoE change or reboot under way. A handler marks its ports before it sends the
 * command, and the marks are cleared when the command reports back. A failed config read replaces
 * the whole view, while a failed PoE or Castline read costs only its own columns and adds a
 * message.
 */
import Stack from "@mui/material/Stack";
import { useState } from "react";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isOnline } from "~/services/devices/ConnectionState";
import { isFailedRead } from "~/services/failure";
import { ListWait } from "~/ui/feedback/ListWait";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { PortControlsGrid } from "../port-table/PortControlsGrid";
import { DeviceModulesTable } from "./DeviceModulesTable";
import type { PoeAction } from "./poeChanges";
import type { PortControlRow, PortNumber } from "./portRows";
import { useSwitchPortControls } from "./useSwitchPortControls";

/** A switch's ports as tables. */
export function WidgetPoePortControlsV2({ deviceId, deviceDetails, isPoe }: WidgetProps & { isPoe: boolean }) {
  const controls = useSwitchPortControls(deviceId, deviceDetails);
  const [portsPerformingAction, setPortsPerformingAction] = useState<PortNumber[]>([]);
  // Adds to the marks through the updater form, so two ports toggled in quick succession both stay
  // marked: after 3 and then 5 the list is 3, 5.
  const mark = (numbers: PortNumber[]) => setPortsPerformingAction((marked) => [...marked, ...numbers]);
  const clearMarks = () => setPortsPerformingAction([]);

  function togglePort({ number, maxPowerAllocation }: PortControlRow) {
    mark([number]);
    // The port's present allocation goes along with the number, since a toggle has no target state
    // of its own, unlike the bulk change with its explicit action.
    controls.updatePoePort(number, maxPowerAllocation, clearMarks);
  }

  function togglePorts(numbers: PortNumber[], action: PoeAction) {
    // A bulk change replaces the earlier marks instead of adding to them.
    setPortsPerformingAction(numbers);
    controls.bulkTogglePorts(numbers, action, clearMarks);
  }

  function rebootPorts(numbers: PortNumber[]) {
    mark(numbers);
    controls.rebootPorts(numbers).then(clearMarks);
  }

  // The failure is checked before the wait, so a failed read shows its message and not an endless
  // placeholder.
  if (isFailedRead(controls.configRead)) return <WaitOrFailure read={controls.configRead} text="The ports could not be read." />;
  // Only with the ports is it known whether modules stand above them.
  if (controls.isLoadingPortConfig) return <ListWait minHeight={480} />;

  // Columns whose read has failed are left out: they would show defaults as facts.
  const lacksPoe = isPoe && isFailedRead(controls.poeRead);
  // This read has no part in the early returns above, so the ports stay usable when it fails and
  // only the Castline column goes.
  const lacksCastline = isFailedRead(controls.aclRead);

  const { customerId, locationId, portIdEnabled, connectionState, isCastlineCapable } = deviceDetails;
  // What all three grids share. The WAN grid gets just this, so it has no sync, rescan, PoE toggle
  // or reboot handler, and its menus leave those actions out.
  const table = { connected: isOnline(connectionState), customerId, deviceId, locationId, isPoe: isPoe && !lacksPoe, portIdEnabled };
  // Adds what the downlink and uplink grids have in common. The toggle and reboot handlers are
  // passed to the downlink grid alone, so uplink ports offer label sync and rescan but no power
  // actions. Syncing labels and clearing ports count as fetching, so the grids show that work too.
  const lanTable = {
    ...table,
    type: "lan",
    isLoading: controls.isLoadingPoePorts || controls.isLoadingPortConfig,
    isFetching: controls.isFetchingPoePorts || controls.isFetchingPortConfig || controls.isSyncingPortLabels || controls.isClearingPorts,
    supportsAVProfiles: controls.supportsAVProfiles,
    portsPerformingAction,
    handleBulkSyncPortLabels: controls.bulkSyncPortLabels,
    handleBulkRescanConnections: controls.bulkRescanConnections,
  } as const;

  return (
    <Stack spacing={2}>
      {lacksPoe && <WaitOrFailure read={controls.poeRead} text="The PoE settings could not be read." />}
      {lacksCastline && <WaitOrFailure read={controls.aclRead} text="The Castline ports could not be read." />}
      <DeviceModulesTable modulePorts={controls.modulePorts} />
      <PortControlsGrid
        {...lanTable}
        name="downlink"
        title="Downlink Port Controls"
        ports={controls.downPorts}
        supportsCastline={isCastlineCapable && !lacksCastline}
        handleTogglePort={togglePort}
        handleBulkTogglePorts={togglePorts}
        handleRebootPort={rebootPorts}
      />
      {controls.upPorts.length > 0 && (
        <PortControlsGrid {...lanTable} name="uplink" title="Uplink Port Controls" ports={controls.upPorts} />
      )}
      {controls.wanPorts.length > 0 && (
        <PortControlsGrid {...table} name="wan" type="wan" title="WAN Port Controls" ports={controls.wanPorts} />
      )}
    </Stack>
  );
}
