/*
 * Lists a router's port forwarding rules and lets the user add, edit, delete and switch them.
 * usePortForwardingRules supplies both the read and the write actions, and the settings it reads
 * feed the table as well as the dialog. A single dialog state serves adding and editing, and the
 * rule it holds goes to save beside the new values. While a save or a fetch runs, the add button
 * and the row actions are disabled.
 */
import AddIcon from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import { useState } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import type { GridColumn } from "~/ui/grid/GridColumn";
import type { GridState } from "~/ui/grid/GridState";
import { PageBase } from "~/ui/page/PageBase";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { RuleTable, statusColumn } from "../RuleTable";
import { PortRuleDialog } from "./PortRuleDialog";
import { externalEnd, type PortForwardingRule } from "./portRules";
import { usePortForwardingRules } from "./usePortForwardingRules";

/**
 * The grid needs an id for each row and two rules may be alike, so the id is built from the
 * position in the list.
 */
type RuleRow = PortForwardingRule & { ruleId: string };

/**
 * Ascending order puts false before true, which brings the disabled rules to the top.
 */
const disabledFirst: GridState = { sorting: { sortModel: [{ field: "enabled", sort: "asc" }] } };

/**
 * Equal ends print once: 80 and 80 give "80", 5050 and 5059 give "5050 - 5059". Two missing ends
 * are equal as well and give an empty text.
 */
const rangeText = (start?: number, end?: number) => (start === end ? String(start ?? "") : `${start} - ${end}`);

function ruleColumns(hasExternalIp: boolean, usesSingleInternalPort = false): GridColumn<RuleRow>[] {
  return [
    statusColumn,
    { field: "description", headerName: "Description", isTitle: true, flex: 1, minWidth: 150 },
    { field: "internalIP", headerName: "IP Address", width: 150, crowdedWidth: 125 },
    {
      field: "internalPortRangeStart",
      headerName: "Internal Port Range",
      width: 190,
      crowdedWidth: 175,
      // On a router with single internal ports the start is passed as both ends, so one number is
      // shown whatever end is stored.
      valueFormatter: (_value, { internalPortRangeStart: start, internalPortRangeEnd: end }) =>
        rangeText(start, usesSingleInternalPort ? start : end),
    },
    {
      field: "externalPortRangeStart",
      headerName: "External Port Range",
      width: 190,
      crowdedWidth: 175,
      valueFormatter: (_value, rule) => rangeText(rule.externalPortRangeStart, externalEnd(rule)),
    },
    ...(hasExternalIp ? [{ field: "wanPortName", headerName: "External IP", width: 150 }] : []),
    { field: "protocol", headerName: "Protocol", width: 120, crowdedWidth: 95 },
  ];
}

export function PortForwardingRulesPage() {
  const { deviceId, platform, type } = useDevice();
  const { url } = useDeviceMatch();
  const { goBackOr } = useLeaveScreen();
  const isPhone = useIsBelow("sm");
  const { read, isSaving, save, toggle, remove } = usePortForwardingRules(deviceId);
  // Undefined means closed, an empty object means a new rule, and an object with edited means a
  // change to that rule.
  const [dialog, setDialog] = useState<{ edited?: PortForwardingRule }>();
  // currentData is empty while another device's first answer is awaited, where data would still
  // show the previous device's rules.
  const settings = read.currentData;
  const isHeld = isSaving || read.isFetching;

  const addButton = (
    <Button
      startIcon={<AddIcon />}
      fullWidth={isPhone}
      disabled={!settings || isHeld}
      sx={{ mb: isPhone ? 3 : 0 }}
      onClick={() => setDialog({})}
    >
      Add Port Rule
    </Button>
  );

  // The row id, such as farmhouse-router1, is taken off again in getActions, so that save, toggle
  // and remove get the rule's own fields and nothing added for the grid. A rule without an enabled
  // value is offered Disable, as only an exact false counts as off.
  return (
    <PageBase
      page="portForwardingRules"
      title="Port Forwarding Rules"
      lowerSubtitle="Manage port forwarding rules for this device"
      headerButton={!isPhone && addButton}
      backClickHandler={() => goBackOr(`${url}/configure`)}
    >
      {isPhone && addButton}
      {settings ? (
        <RuleTable
          label="Port Forwarding Rules"
          rows={settings.rules.map((rule, index) => ({ ...rule, ruleId: `${deviceId}${index}` }))}
          columns={ruleColumns(platform === "R70" && type === "ROUTER_HUB", settings.usesSingleInternalPort)}
          getRowId={({ ruleId }) => ruleId}
          initialState={disabledFirst}
          loading={isHeld}
          emptyText="There are no port forwarding rules created yet."
          getActions={({ ruleId: _ruleId, ...rule }) => [
            { label: "Edit", disabled: isHeld, onClick: () => setDialog({ edited: rule }) },
            { label: "Delete", disabled: isHeld, onClick: () => remove(rule) },
            { label: rule.enabled === false ? "Enable" : "Disable", disabled: isHeld, onClick: () => toggle(rule) },
          ]}
        />
      ) : (
        <WaitOrFailure read={read} text="The port forwarding rules could not be read." wait={<PageLoadingIndicator />} />
      )}
      {dialog && settings && (
        <PortRuleDialog
          edited={dialog.edited}
          settings={settings}
          onConfirm={(rule) => save(rule, dialog.edited)}
          onClose={() => setDialog(undefined)}
        />
      )}
    </PageBase>
  );
}
