/*
 * Lists a router's VLANs with the state of their LAN ports, and adds, edits or deletes them. A
 * local hook turns each change into a write of the complete VLAN list, based on the stored list
 * and not on the rows on screen. Deleting a VLAN also removes the DHCP server with the same VLAN
 * ID, after a warning. Once a save or a confirmed delete has finished, successful or not,
 * startWait begins the shared wait.
 */
import AddIcon from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import { useState } from "react";
import { isFailedRead } from "~/services/failure";
import { isFirstLoad } from "~/services/isFirstLoad";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { ListWait } from "~/ui/feedback/ListWait";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useCommand } from "~/ui/writes/useCommand";
import { RuleTable } from "../RuleTable";
import { useWarning } from "../useWarning";
import { LanSection, type LanSectionProps } from "./LanSection";
import { LanVlanDialog } from "./LanVlanDialog";
import { type LanVlan, storedDhcpServers, storedVlans, useGetRouterVlansV1Query, usePutRouterVlansV1Mutation } from "./lan.slice";
import { useDhcpServerSettings } from "./useDhcpServerSettings";

/**
 * A setting that the router leaves out reads as "Disabled".
 */
const enabledText = (isOn: unknown) => (isOn ? "Enabled" : "Disabled");

const vlanColumns: GridColumn<LanVlan>[] = [
  { field: "vlanID", headerName: "VLAN ID", width: 110 },
  { field: "description", headerName: "Description", isTitle: true, flex: 1, minWidth: 150 },
  { field: "interVLANRouting", headerName: "Inter VLAN Routing", width: 180, valueGetter: enabledText },
  { field: "deviceManagement", headerName: "Device Management", width: 190, valueGetter: enabledText },
];

/**
 * Prepares four columns; the section later cuts them to the number of ports the router has, so two
 * ports give LAN 1 and LAN 2.
 */
const portColumns = [1, 2, 3, 4].map(
  (number): GridColumn<LanVlan> => ({
    field: `LAN${number}`,
    headerName: `LAN ${number}`,
    width: 110,
    valueGetter: (_value, vlan) => vlan.port.find((port) => port.interface === `LAN${number}`)?.tagState,
  }),
);

/**
 * With gone undefined no VLAN is dropped, which lets save use the same path for adding and for
 * replacing.
 */
const without = (vlans: LanVlan[], gone?: LanVlan) => vlans.filter(({ vlanID }) => vlanID !== gone?.vlanID);

function useLanVlans(deviceId: string) {
  const read = useGetRouterVlansV1Query({ deviceId }, ON_OPENING);
  const [putVlans] = usePutRouterVlansV1Mutation();
  const command = useCommand();

  const write = (change: (stored: LanVlan[]) => LanVlan[]) =>
    command.run({
      // The change is applied to the list handed over by the stored record, which keeps a VLAN
      // that someone else added after this page was loaded. unwrap turns a refused request into a
      // rejection.
      send: () => storedVlans(deviceId).change(({ vlanConfig }) => putVlans({ deviceId, vlanConfig: change(vlanConfig) }).unwrap()),
      success: "Success",
      failure: "Please try again",
    });

  return {
    read,
    isSaving: command.isBusy,
    vlans: read.currentData?.vlanConfig ?? [],
    // Removes the entry under its former ID, then puts the new one first. Changing 20 to 25 in [1,
    // 20, 30] gives [25, 1, 30].
    save: (vlan: LanVlan, replaced?: LanVlan) => write((stored) => [vlan, ...without(stored, replaced)]),
    remove: (vlan: LanVlan) => write((stored) => without(stored, vlan)),
  };
}

export function LanVlansSection({ deviceId, isBusy, startWait }: LanSectionProps) {
  const { read, vlans, isSaving, save, remove } = useLanVlans(deviceId);
  // Needed here for its remove, which deletes the server that belongs to a deleted VLAN.
  const servers = useDhcpServerSettings(deviceId);
  const [dialog, setDialog] = useState<{ edited?: LanVlan }>();
  const warn = useWarning();
  const isStillShown = useIsStillShown();
  const { enqueueErrorSnackbar } = useSnackbar();

  async function saveVlan(vlan: LanVlan) {
    const isSaved = await save(vlan, dialog?.edited);
    startWait();
    return isSaved;
  }

  async function deleteVlan(vlan: LanVlan) {
    // The servers are read anew because the warning must tell whether one hangs on this VLAN. A
    // failed read becomes undefined and is dealt with below.
    const fresh = await storedDhcpServers(deviceId)
      .read()
      .catch(() => undefined);
    // The user may have left while the read was running, and then no question or error should
    // appear on another page.
    if (!isStillShown()) return;
    // Without the servers it is unknown what else the deletion would take away, so nothing is
    // deleted.
    if (!fresh) return enqueueErrorSnackbar("Please try again");

    // Compared as numbers, so an ID held as text still finds its server.
    const server = fresh.subnets.find(({ vlanID }) => Number(vlanID) === Number(vlan.vlanID));
    const target = [vlan.description, `VLAN ${vlan.vlanID}`];
    const question = server
      ? warn("Are you sure you wish to continue?", {
          target,
          content: "Deleting this VLAN will also delete any DHCP server settings connected to this VLAN ID.",
          confirmButtonContent: "yes, continue",
        })
      : warn("Delete VLAN?", { target });
    if (!(await question)) return;
    // A VLAN that stays must keep its server, or its clients get no addresses.
    if ((await remove(vlan)) && server) await servers.remove(server);
    // Two writes get twice the wait of one. The time is chosen by whether a server was found, even
    // if the deletion failed.
    startWait(server ? 60 : 30);
  }

  if (isFailedRead(read)) {
    return (
      <LanSection title="VLANs">
        <WaitOrFailure read={read} text="The VLANs could not be read." />
      </LanSection>
    );
  }

  // With no VLANs the whole section is absent, apart from the wait shown during the first load.
  // Port names come from the VLANs, so without one there would be none to offer for a new entry.
  if (vlans.length === 0) return isFirstLoad(read) && <ListWait />;
  // Only a VLAN tells which ports the router has.
  const lanPorts = vlans.findLast(({ port }) => port.length > 0)?.port.map((port) => port.interface) ?? [];

  const addButton = (
    <Button startIcon={<AddIcon />} onClick={() => setDialog({})}>
      Add VLAN
    </Button>
  );

  return (
    <LanSection title="VLANs" buttons={addButton}>
      <RuleTable
        label="VLANs"
        rows={vlans}
        columns={[...vlanColumns, ...portColumns.slice(0, lanPorts.length)]}
        getRowId={({ vlanID }) => vlanID}
        loading={read.isFetching || isSaving || isBusy}
        emptyText="No Vlans have been created."
        getActions={(vlan) => [
          { label: "Edit", onClick: () => setDialog({ edited: vlan }) },
          { label: "Delete", onClick: () => deleteVlan(vlan) },
        ]}
      />
      {dialog && (
        <LanVlanDialog edited={dialog.edited} vlans={vlans} lanPorts={lanPorts} onConfirm={saveVlan} onClose={() => setDialog(undefined)} />
      )}
    </LanSection>
  );
}
