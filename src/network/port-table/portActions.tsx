/*
 * Decides which actions a port's row menu and the table's bulk bar offer, and binds each to its
 * handler. An entry exists only if its handler was passed in and the port or table supports it;
 * entries that fail a condition become falsy values and are filtered out at the end. Both builders
 * take PoE support and the on or off state from the same helpers, so menu and bar agree on them.
 */
import EditOutlined from "@mui/icons-material/EditOutlined";
import ManageSearch from "@mui/icons-material/ManageSearch";
import PowerOffOutlined from "@mui/icons-material/PowerOffOutlined";
import PowerOutlined from "@mui/icons-material/PowerOutlined";
import Radar from "@mui/icons-material/Radar";
import RestartAlt from "@mui/icons-material/RestartAlt";
import SyncAlt from "@mui/icons-material/SyncAlt";
import type { BulkActionsProps } from "~/ui/grid/DataGridProps";
import type { GridAction } from "~/ui/grid/GridColumn";
import { isPoeOff } from "../ports/poeChanges";
import type { PortControlRow } from "../ports/portRows";
import type { PortTable } from "./PortControlsGridProps";
import { canHavePoe, canIdentify } from "./portFacts";

export function portMenu(table: PortTable, port: PortControlRow): GridAction[] {
  const { handleBulkSyncPortLabels: sync, handleBulkRescanConnections: rescan, handleTogglePort: toggle } = table;
  const { interface: address, number } = port;
  const isOff = isPoeOff(port.maxPowerAllocation);
  const items = [
    { label: "Rename Port", "data-testid": "rename-port-action", icon: <EditOutlined />, onClick: () => table.openRename(port) },
    sync && {
      label: "Sync Device to Port Name",
      "data-testid": "sync-device-to-port-name-action",
      icon: <SyncAlt />,
      // The handlers take lists, so a single port is sent as a list of one.
      onClick: () => sync([number], table.type),
    },
    rescan &&
      address && {
        label: "Rescan Connections",
        "data-testid": "rescan-connections-port-action",
        icon: <Radar />,
        // A rescan names ports by interface and not by number, so a port without an interface gets
        // no such item.
        onClick: () => rescan([address]),
      },
    table.supportsPoe &&
      canHavePoe(port) &&
      toggle && {
        label: isOff ? "Enable PoE" : "Disable PoE",
        "data-testid": "toggle-port-action",
        icon: isOff ? <PowerOutlined data-testid="toggle-port-action-off" /> : <PowerOffOutlined data-testid="toggle-port-action-on" />,
        onClick: () => toggle(port),
      },
    canIdentify(port) && {
      label: "Identify Port",
      "data-testid": "identify-port-action",
      icon: <ManageSearch />,
      onClick: () => table.openIdentify(port),
    },
  ];
  // Disabling is set here for the whole menu at once, so a new item needs no check of its own.
  return items.filter((item) => !!item).map((item) => ({ ...item, showInMenu: true, disabled: table.disableActions }));
}

export function portBulkActions(
  table: PortTable,
  selected: PortControlRow[],
): Required<Pick<BulkActionsProps, "options" | "defaultValue" | "onClickApply">> {
  const {
    handleBulkSyncPortLabels: sync,
    handleBulkRescanConnections: rescan,
    handleRebootPort: reboot,
    handleBulkTogglePorts: toggle,
  } = table;
  const numbers = selected.map(({ number }) => number);
  // flatMap drops ports without an interface, since an empty array adds nothing: "1/0/3",
  // undefined, "1/0/4" gives two entries.
  const interfaces = selected.flatMap((port) => port.interface || []);
  // The switch refuses the whole request for the sake of one port without PoE.
  const withPoe = selected.filter(canHavePoe);
  const poeNumbers = withPoe.map(({ number }) => number);
  // One port that is off is enough to offer "Enable PoE", which then goes to every selected port
  // with PoE: with port 1 on and port 2 off, both numbers are sent with "enable". If no selected
  // port has PoE, this is true for the empty list, and so is the disabled check, so "Disable PoE"
  // stands there greyed out.
  const areAllOn = withPoe.every((port) => !isPoeOff(port.maxPowerAllocation));
  // The second half of a double click would cut the power again, or undo the change: the other PoE action takes the first one's place.
  const disabled = poeNumbers.every((number) => table.portsPerformingAction?.includes(number));
  const options = [
    sync && { id: "sync-labels", label: "Sync Device to Port Name", icon: <SyncAlt />, apply: () => sync(numbers, table.type) },
    rescan && { id: "rescan-connections", label: "Rescan Connections", icon: <Radar />, apply: () => rescan(interfaces) },
    table.supportsPoe &&
      reboot && { id: "reboot-ports", label: "Reboot Ports", icon: <RestartAlt />, disabled, apply: () => reboot(poeNumbers) },
    table.supportsPoe &&
      toggle &&
      (areAllOn
        ? { id: "disable-ports", label: "Disable PoE", icon: <PowerOffOutlined />, disabled, apply: () => toggle(poeNumbers, "disable") }
        : { id: "enable-ports", label: "Enable PoE", icon: <PowerOutlined />, disabled, apply: () => toggle(poeNumbers, "enable") }),
  ].filter((option) => !!option);

  return {
    options,
    defaultValue: table.supportsPoe && reboot ? "reboot-ports" : "sync-labels",
    // Does nothing for an empty selection, or for an id whose option was filtered out above.
    onClickApply(chosenId) {
      if (selected.length) options.find(({ id }) => id === chosenId)?.apply();
    },
  };
}
