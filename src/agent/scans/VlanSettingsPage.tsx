/*
 * Lets the user edit the VLANs scanned at a location, kept in the record of that location's
 * device. The page component finds the device and keys the form by it. The form reads the list
 * into the shared rows, checks them and writes them whole. A failed write raises an alert and
 * keeps the page open.
 */
import Button from "@mui/material/Button";
import LinearProgress from "@mui/material/LinearProgress";
import type { ScannedVlan } from "~/services/facades/HubActions";
import { failureBody } from "~/services/failure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { Placeholder } from "~/ui/page/Placeholder";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { type ScanField, ScanList, useScanRows } from "./ScanList";
import { ScanListPage } from "./ScanListPage";
import { storedVlans, vlanAddressRules } from "./storedVlans";
import { useLocationScanPage } from "./useLocationScanPage";

const READ_FAILED = "Could not retrieve this location's VLAN Settings";
const DESCRIPTION =
  "Configure the Velmora Pro device to scan across multiple VLANs at this location. The Pro device must be connected to a switch or router port configured for the Pro device to see other devices across all the desired VLANs. The current LAN is scanned by default and does not need to be added to this list. Making changes to the VLAN settings will cause the Velmora Pro device to reboot. Up to 16 VLANs can be added.";

/**
 * One message covers all three faults. "10" passes while no other row holds it; "", "10a", "1" and
 * "4095" do not.
 */
const checkId = (text: string, isUnique: boolean) =>
  (/^\d+$/.test(text) && Number(text) >= 2 && Number(text) <= 4094 && isUnique) || "Invalid VLAN ID";

export function VlanSettingsPage() {
  const { hubDeviceId = "" } = useLocationScanPage();
  // Another device id mounts a new form, so rows edited for one device are not carried over to the
  // next.
  return <VlanSettingsForm key={hubDeviceId} deviceId={hubDeviceId} />;
}

function VlanSettingsForm({ deviceId }: { deviceId: string }) {
  const { leave, alertError } = useLocationScanPage();
  const isStillShown = useIsStillShown();
  const read = useFreshRead<{ vlans?: ScannedVlan[] }>(async () => {
    try {
      // Without a device nothing is requested, and `vlans` stays undefined, so the rows do not
      // count as loaded and saving is disabled. The `await` keeps a rejection inside the `try`.
      return deviceId ? await storedVlans(deviceId).read() : {};
    } catch (failure) {
      // The service's own text is shown if `err` is a non-empty string; an object or a missing
      // body gives the general message.
      const told = failureBody<{ err?: unknown }>(failure)?.err;
      if (isStillShown()) alertError(told && typeof told === "string" ? told : READ_FAILED);
      // Thrown on so that the read ends as a failure, not as an answer without VLANs.
      throw failure;
    }
  });
  const rows = useScanRows(read.currentData?.vlans, "id");

  // The check lets only digits through, so `Number` turns "10" into 10. Both handlers sit in one
  // `then`, so an error thrown by `leave` is not reported as a failed save.
  const save = (vlans: ScannedVlan[]) =>
    storedVlans(deviceId)
      .write(vlans.map((vlan) => ({ ...vlan, id: Number(vlan.id) })))
      .then(leave, () => alertError("There was an error saving your request. Please check that your settings are valid and try again."));

  const fieldsOf = (_index: number, key: string): ScanField[] => [
    {
      name: "id",
      inputName: `vlan_${key}_id`,
      label: "VLAN ID",
      placeholder: "ex. 10",
      maxLength: 4,
      validation: rows.uniqueRules(checkId),
      // The tooltip spells out the rule that the short message of `checkId` leaves out.
      parseError: ({ message }) => <span title="VLAN ID must be an unique number between 2 and 4094.">{message}</span>,
    },
    {
      name: "ip",
      inputName: `vlan_${key}_ip`,
      label: "VLAN Static IP",
      placeholder: "ex: 10.102.107.14",
      maxLength: 15,
      validation: vlanAddressRules.ip,
    },
    {
      name: "subnetMask",
      inputName: `vlan_${key}_subnetMask`,
      label: "Subnet Mask",
      placeholder: "ex: 255.255.0.0",
      maxLength: 15,
      validation: vlanAddressRules.subnetMask,
    },
  ];

  // Saving needs at least one row here: `canSave` turns false when the last one is deleted.
  return (
    <ScanListPage
      title="VLAN Settings"
      description={DESCRIPTION}
      rows={rows}
      canSave={rows.keys.length > 0}
      onSave={save}
      onLeave={leave}
      wait={<WaitOrFailure read={read} text={READ_FAILED} wait={<LinearProgress aria-label="Loading" />} />}
      buttons={
        <Button variant="contained" disabled={!rows.isLoaded || rows.isFull} onClick={() => rows.add({ id: "", ip: "", subnetMask: "" })}>
          Add VLAN
        </Button>
      }
    >
      <ScanList rows={rows} fieldsOf={fieldsOf} empty={<Placeholder icon="popup-alert" title="No VLANs have been added" />} />
    </ScanListPage>
  );
}
