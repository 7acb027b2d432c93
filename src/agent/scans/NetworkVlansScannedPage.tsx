/*
 * Lets the user edit the VLANs that one device scans, using the shared rows and list page. The
 * stored list fills the rows, each field is checked as it changes, and a save turns the ids into
 * numbers and writes the list whole. The page is left only when that write has succeeded.
 */
import AddIcon from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import LinearProgress from "@mui/material/LinearProgress";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import type { ScannedVlan } from "~/services/facades/HubActions";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { Card } from "~/ui/older/Card";
import { CardHeader } from "~/ui/older/CardHeader";
import { Placeholder } from "~/ui/page/Placeholder";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useCommand } from "~/ui/writes/useCommand";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { type ScanField, ScanList, useScanRows } from "./ScanList";
import { ScanListPage } from "./ScanListPage";
import { storedVlans, vlanAddressRules } from "./storedVlans";

const DESCRIPTION =
  "Configure the VLANS that the Velmora Pro device scans. The Velmora Pro device must be connected\u00a0 to a switch or router port configured for the Velmora Pro device to see other devices across\u00a0 all the desired VLANs. The current VLAN is scanned by default and does not need to be added\u00a0 to the list. Making changes to the VLAN setings will cause the Velmora Pro device to reboot. Up to 16 VLANs can be added.";

/**
 * Takes the digits at the start and ignores the rest: "12abc" gives 12, "abc" gives NaN. The check
 * and the save both use it, so the number checked is the number sent.
 */
const leadingNumber = (text: unknown) => Number.parseInt(String(text), 10);

/**
 * 2 and 4094 pass, 1 and 4095 do not. An empty text gives NaN, which fails both comparisons and so
 * gets the range message. Uniqueness is looked at only when the range holds.
 */
function checkId(text: string, isUnique: boolean) {
  const id = leadingNumber(text);
  return id >= 2 && id <= 4094 ? isUnique || "VLAN ID's must be unique" : "Please enter a value between 2 and 4094";
}

export function NetworkVlansScannedPage() {
  const { url, params } = useDeviceMatch();
  const { deviceId } = params;
  const read = useFreshRead(storedVlans(deviceId).read);
  // "id" names the field whose number no two rows may share.
  const rows = useScanRows(read.currentData?.vlans, "id");
  const { goBackOr } = useLeaveScreen();
  const { run } = useCommand();
  const leave = () => goBackOr(`${url}/configure`);

  // An id that was typed is text and goes out as a number; the address and mask are sent as the
  // form holds them.
  async function save(vlans: ScannedVlan[]) {
    const send = () => storedVlans(deviceId).write(vlans.map((vlan) => ({ ...vlan, id: leadingNumber(vlan.id) })));
    // A falsy result from `run` keeps the user here with the rows as typed.
    if (await run({ send, failure: "Something went wrong... Please try again", autoHideDuration: 3000 })) leave();
  }

  // The input names carry the row's position, so they shift on a deletion: without row 0, the
  // former `vlan_id_1` becomes `vlan_id_0`.
  const fieldsOf = (index: number): ScanField[] => [
    { name: "id", inputName: `vlan_id_${index}`, label: "VLAN ID", maxLength: 4, validation: rows.uniqueRules(checkId) },
    { name: "ip", inputName: `vlan_static_ip_${index}`, label: "VLAN Static IP", maxLength: 15, validation: vlanAddressRules.ip },
    { name: "subnetMask", inputName: `subnet_mask_${index}`, label: "Subnet Mask", maxLength: 15, validation: vlanAddressRules.subnetMask },
  ];

  return (
    <ScanListPage
      title="Network VLANs Scanned"
      description={DESCRIPTION}
      backArrow
      rows={rows}
      onSave={save}
      onLeave={leave}
      wait={<WaitOrFailure read={read} text="The scanned VLANs could not be read." wait={<LinearProgress aria-label="Loading" />} />}
      buttons={
        <Button
          variant="contained"
          startIcon={<AddIcon />}
          disabled={!rows.isLoaded || rows.isFull}
          onClick={() => rows.add({ id: "", ip: "", subnetMask: "" })}
        >
          Add VLAN
        </Button>
      }
    >
      <Card>
        <CardHeader title="Scanned VLANs" />
        <ScanList
          rows={rows}
          fieldsOf={fieldsOf}
          empty={<Placeholder icon="network-port-disconnected" title="No VLANs have been added" />}
        />
      </Card>
    </ScanListPage>
  );
}
