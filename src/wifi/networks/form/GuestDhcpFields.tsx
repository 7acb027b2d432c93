/*
 * Draws the four address fields of a guest network's DHCP range in two rows. One local helper
 * builds them all, and the rules passed to it link the fields, so that a change in one has the
 * fields that depend on it checked again.
 */
import Stack from "@mui/material/Stack";
import { FormField } from "~/ui/form/FormField";
import type { FieldRules } from "~/ui/form/useFormField";
import { checkAddress, checkEndingIp, checkStartingIp, checkSubnetMask, GUEST_DHCP_DEFAULTS } from "./fieldRules";

/**
 * Both ends of the range are validated anew, through `deps`, when the gateway or the mask changes.
 */
const RANGE = ["startingIp", "endingIp"];

/** The addresses that the access points hand out to guests. */
export function GuestDhcpFields({ disabled }: { disabled?: boolean }) {
  // The field name is also the key of its default, which serves as a placeholder and not as a
  // value. The limit of 15 characters fits the longest address, such as 255.255.255.255.
  const addressField = (name: keyof typeof GUEST_DHCP_DEFAULTS, label: string, validation: FieldRules) => (
    <FormField
      {...{ name, label, validation, disabled }}
      required
      autoComplete="off"
      placeholder={GUEST_DHCP_DEFAULTS[name]}
      slotProps={{ htmlInput: { maxLength: 15, spellCheck: false } }}
    />
  );

  // The starting address has only the ending one checked again, and the ending address has none,
  // so the checks don't circle.
  return (
    <>
      <Stack direction="row" spacing={{ xs: 2, sm: 4 }}>
        {addressField("gatewayIp", "Gateway IP", { validate: checkAddress, deps: RANGE })}
        {addressField("subnetMask", "Subnet Mask", { validate: checkSubnetMask, deps: RANGE })}
      </Stack>
      <Stack direction="row" spacing={{ xs: 2, sm: 4 }}>
        {addressField("startingIp", "Starting IP", { validate: checkStartingIp, deps: ["endingIp"] })}
        {addressField("endingIp", "Ending IP", { validate: checkEndingIp })}
      </Stack>
    </>
  );
}
