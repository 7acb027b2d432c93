/*
 * Shows the form for one DHCP server of a router, either new with mode None or filled from an
 * existing entry. The outer component sets up dialog and form, and the inner one watches the form
 * values to decide which fields appear. Confirmed values go to onConfirm, whose promise tells
 * whether they were saved.
 */
import { useFormContext, useWatch } from "react-hook-form";
import { FormField } from "~/ui/form/FormField";
import { RouterDialog, RouterDialogForm } from "../RouterDialog";
import { AddressField, descriptionRules, FieldRange, plainOptions, vlanRules, WholeNumberField } from "../routerFields";
import { addressCount } from "./addressRange";
import type { DhcpServerSubnet } from "./lan.slice";

type FieldsProps = { edited?: DhcpServerSubnet; servers: DhcpServerSubnet[] };
type Props = FieldsProps & { onConfirm(server: DhcpServerSubnet): Promise<boolean>; onClose(): void };

const dhcpModes = plainOptions(["None", "Relay", "Server"]);
const dnsServerModes = plainOptions(["Proxy", "Static"]);

export function DhcpServerDialog({ edited, servers, onConfirm, onClose }: Props) {
  return (
    <RouterDialog title="Add DHCP Server" onClose={onClose}>
      <RouterDialogForm
        name="addDhcpServerSettings"
        edited={edited}
        defaultValues={{ dhcpMode: "None" }}
        onConfirm={onConfirm}
        onClose={onClose}
      >
        <DhcpServerFields edited={edited} servers={servers} />
      </RouterDialogForm>
    </RouterDialog>
  );
}

/**
 * Stands apart from the dialog because useFormContext finds the form only from a component
 * rendered inside it.
 */
function DhcpServerFields({ edited, servers }: FieldsProps) {
  const { getValues } = useFormContext<DhcpServerSubnet>();
  const values = useWatch<DhcpServerSubnet>();
  // Modes are compared in lower case, so "Server" and "server" both open the range fields. The
  // value is undefined until a mode is known, and then no extra fields appear.
  const dhcpMode = values.dhcpMode?.toLowerCase();
  const dnsServerMode = values.dnsServerMode?.toLowerCase();

  // Both sides pass through Number because an ID may arrive as text or as a number. While editing,
  // the server's own VLAN stays allowed, or an unchanged form could not be applied.
  function isFreeVlan(id: number | string) {
    const isUnused = !servers.some(({ vlanID }) => Number(vlanID) === Number(id));
    return edited ? isUnused || Number(id) === Number(edited.vlanID) : isUnused && id !== 0;
  }

  // Reads the start at the moment of checking: .90 to .100 counts 11 and passes, .101 to .100
  // counts 0 and gives the message. Equal ends count 1 and pass. The deps on the start field
  // repeat this check when only the start changes.
  const endsRange = (last: string) => addressCount(getValues("ipRangeLow"), last) > 0 || "Must not lie before the start of the range";

  return (
    <>
      <WholeNumberField required name="vlanID" label="VLAN ID" validation={{ ...vlanRules, validate: isFreeVlan }} />
      <FormField required name="name" label="Description" validation={descriptionRules} />
      <AddressField required name="gatewayIP" label="Gateway IP" />
      <AddressField required name="subnetMask" label="Subnet Mask" />
      <FormField type="select" name="dhcpMode" label="DHCP Mode" options={dhcpModes} />
      {dhcpMode === "relay" && <AddressField required name="relayServer" label="Relay Server" />}
      {dhcpMode === "server" && (
        <>
          <FieldRange
            from={<AddressField required name="ipRangeLow" label="IP Range From" deps={["ipRangeHigh"]} />}
            to={<AddressField required name="ipRangeHigh" label="IP Range To" check={endsRange} />}
          />
          <WholeNumberField name="leaseTime" label="Lease Time" />
          <FormField
            type="select"
            name="dnsServerMode"
            label="DNS Server Mode"
            options={dnsServerModes}
            helperText={dnsServerMode === "proxy" && "DNS 1 & 2 are disabled by this server mode."}
          />
        </>
      )}
      {dnsServerMode === "static" && (
        <>
          <AddressField required name="dns1" label="DNS 1" />
          <AddressField required name="dns2" label="DNS 2" />
        </>
      )}
    </>
  );
}
