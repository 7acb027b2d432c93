/*
 * Lists a router's DHCP servers in a table and opens the dialogs that add, edit or delete them, as
 * well as the one for DHCP options. Reads and writes come from useDhcpServerSettings, while the
 * busy state is handed in by the page. After a save or a confirmed delete the section calls
 * startWait, and the table shows as loading for as long as isBusy holds.
 */
import AddIcon from "@mui/icons-material/Add";
import SettingsOutlinedIcon from "@mui/icons-material/SettingsOutlined";
import Button from "@mui/material/Button";
import { useState } from "react";
import { isFailedRead } from "~/services/failure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { DhcpOptionsDialog } from "../dhcp-options/DhcpOptionsDialog";
import { RuleTable } from "../RuleTable";
import { useWarning } from "../useWarning";
import { DhcpServerDialog } from "./DhcpServerDialog";
import { LanSection, type LanSectionProps } from "./LanSection";
import type { DhcpServerSubnet } from "./lan.slice";
import { useDhcpServerSettings } from "./useDhcpServerSettings";

const columns: GridColumn<DhcpServerSubnet>[] = [
  { field: "vlanID", headerName: "VLAN ID", width: 110, crowdedWidth: 80 },
  { field: "name", headerName: "Description", isTitle: true, flex: 1, minWidth: 150 },
  { field: "dhcpMode", headerName: "DHCP Mode", width: 140, crowdedWidth: 115 },
  { field: "gatewayIP", headerName: "Gateway IP", width: 160, crowdedWidth: 130 },
  {
    field: "ipRange",
    headerName: "IP Range",
    flex: 1,
    minWidth: 260,
    // A server without both ends, such as one in relay mode, gets an empty cell instead of half a
    // range.
    valueGetter: (_value, { ipRangeLow, ipRangeHigh }) => (ipRangeLow && ipRangeHigh ? `${ipRangeLow} - ${ipRangeHigh}` : ""),
  },
  { field: "totalIPs", headerName: "Total IPs", width: 120, crowdedWidth: 100 },
];

export function DhcpServerSettingsSection({ deviceId, isBusy, startWait }: LanSectionProps) {
  const { read, subnets, isSaving, save, remove } = useDhcpServerSettings(deviceId);
  // Undefined means closed, an empty object means adding, and an object with edited means changing
  // that server.
  const [dialog, setDialog] = useState<{ edited?: DhcpServerSubnet }>();
  const [areOptionsOpen, setAreOptionsOpen] = useState(false);
  const warn = useWarning();

  // Hands over the entry being edited, so that the hook can tell a change from an addition. The
  // wait starts after a failed save too; the returned flag is what tells the dialog the outcome.
  async function saveServer(server: DhcpServerSubnet) {
    const isSaved = await save(server, dialog?.edited);
    startWait();
    return isSaved;
  }

  async function deleteServer(server: DhcpServerSubnet) {
    // Declining ends here, before anything is sent or any wait begins.
    if (!(await warn("Delete Setting?", { target: [server.name, `VLAN ${server.vlanID}`] }))) return;
    await remove(server);
    startWait();
  }

  // Adding stays disabled until the servers have been read, because the dialog checks a new VLAN
  // ID against that list. The options button needs no such list, since its dialog gets just the
  // device and the port.
  const buttons = (
    <>
      <Button variant="text" startIcon={<SettingsOutlinedIcon />} onClick={() => setAreOptionsOpen(true)}>
        DHCP Options
      </Button>
      <Button startIcon={<AddIcon />} disabled={!read.currentData} onClick={() => setDialog({})}>
        Add DHCP Server
      </Button>
    </>
  );

  return (
    <LanSection title="DHCP Server Settings" buttons={buttons}>
      {isFailedRead(read) ? (
        <WaitOrFailure read={read} text="The DHCP servers could not be read." />
      ) : (
        <RuleTable
          label="DHCP Server Settings"
          rows={subnets}
          columns={columns}
          getRowId={({ vlanID }) => String(vlanID)}
          loading={read.isFetching || isSaving || isBusy}
          emptyText="No DHCP server settings have been created."
          getActions={(server) => [
            { label: "Edit", onClick: () => setDialog({ edited: server }) },
            { label: "Delete", onClick: () => deleteServer(server) },
          ]}
        />
      )}
      {dialog && <DhcpServerDialog edited={dialog.edited} servers={subnets} onConfirm={saveServer} onClose={() => setDialog(undefined)} />}
      {areOptionsOpen && <DhcpOptionsDialog deviceId={deviceId} port="LAN" onClose={() => setAreOptionsOpen(false)} />}
    </LanSection>
  );
}
