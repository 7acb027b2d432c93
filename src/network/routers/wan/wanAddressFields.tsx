/*
 * Groups the address, DNS and MTU fields that the WAN forms share. The caller passes `nameOf`, so
 * the same fields fit any naming of the form's values, and decides through `disabled` when a group
 * is locked. The fields need a surrounding react-hook-form form.
 */
import { useWatch } from "react-hook-form";
import { FormField } from "~/ui/form/FormField";
import { AddressField, WholeNumberField } from "../routerFields";
import type { WanPortSettings } from "./wanSettings";

/** `nameOf` gives the form's name of one of the WAN's fields. */
type Props = { nameOf(field: keyof WanPortSettings): string; disabled?: boolean };

export function StaticAddressFields({ nameOf, disabled }: Props) {
  return (
    <>
      <AddressField required name={nameOf("ip")} label="IP Address" disabled={disabled} />
      <AddressField required name={nameOf("mask")} label="Subnet Mask" disabled={disabled} />
      <AddressField required name={nameOf("gateway")} label="Default Gateway" disabled={disabled} />
    </>
  );
}

/**
 * The first server is required, the second may stay empty.
 */
export function DnsFields({ nameOf, disabled }: Props) {
  return (
    <>
      <AddressField required name={nameOf("dns1")} label="DNS Server 1" disabled={disabled} />
      <AddressField name={nameOf("dns2")} label="DNS Server 2" disabled={disabled} />
    </>
  );
}

export function MtuFields({ nameOf }: Pick<Props, "nameOf">) {
  // Compared with `false` below, so an unset value counts as automatic, in line with the switch's
  // `defaultChecked`, and hides the MTU field.
  const isAutomatic = useWatch({ name: nameOf("autoMtu") });
  return (
    <>
      <FormField type="switch" name={nameOf("autoMtu")} label="Auto MTU" defaultChecked />
      {isAutomatic === false && <WholeNumberField required name={nameOf("mtu")} label="MTU" />}
    </>
  );
}
