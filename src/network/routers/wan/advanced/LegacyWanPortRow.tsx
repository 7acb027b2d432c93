/*
 * Draws one WAN port as a labelled group inside a surrounding react-hook-form form: an editable
 * name, read-only facts, then the address and DNS fields. Defaults come from `portInfo`, while
 * edits live in the form under names that end in the zero-based port number, such as `mask-0`; the
 * user sees that port as 1. The stored connection decides whether the address fields can be
 * edited, and the DNS mode as it stands in the form decides the same for the DNS servers.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useWatch } from "react-hook-form";
import { useDevice } from "~/device-page/DeviceContext";
import { sentenceCase } from "~/services/format/capitalize";
import { FormField } from "~/ui/form/FormField";
import { Data } from "~/ui/older/Data";
import type { ContentFilteringRecord } from "../../content-filtering/contentFiltering.slice";
import { useOffersContentFiltering } from "../../content-filtering/useOffersContentFiltering";
import { AddressField } from "../../routerFields";
import type { OlderWanPort } from "../wanSettings.slice";

/** `portNumber` counts from 0. */
type Props = { portInfo: OlderWanPort; portNumber: number; filtering: ContentFilteringRecord };

/**
 * The form holds the value, so choosing "Enabled" under "Static DNS" stores "STATIC", which
 * unlocks the two DNS server fields.
 */
const dnsModes = [
  { label: "Enabled", value: "STATIC" },
  { label: "Disabled", value: "DHCP" },
];

/**
 * `columns(2, 4)` gives two equal columns on narrow screens and four from `md` up. The minimum of
 * 0 lets a column shrink below its content's width, so one long value cannot push the grid wider.
 */
const columns = (xs: number, md: number) => ({
  display: "grid",
  gridTemplateColumns: { xs: `repeat(${xs}, minmax(0, 1fr))`, md: `repeat(${md}, minmax(0, 1fr))` },
  columnGap: 3,
  rowGap: 4,
});

export function LegacyWanPortRow({ portInfo, portNumber, filtering }: Props) {
  const [offersFiltering] = useOffersContentFiltering(useDevice().platform);
  // Follows the select while the user edits. The default covers the first render, before the field
  // has a value in the form.
  const dnsMode = useWatch({ name: `dnsMode-${portNumber}`, defaultValue: portInfo.dnsMode });

  const isSecured = offersFiltering && filtering.isContentFilteringEnabled;
  const securityColor = isSecured ? "ink.success" : undefined;
  // False when filtering is off and possibly empty when no option is known; both read "Disabled"
  // below, while Security can still read "Enabled".
  const level = isSecured && filtering.contentFilteringOption;
  // Goes by the stored connection, which this row shows but cannot change. A connection that is
  // neither "DHCP" nor "STATIC" leaves the fields editable and optional.
  const address = { portNumber, disabled: portInfo.connection === "DHCP", isRequired: portInfo.connection === "STATIC" };
  // Goes by the live mode instead, so switching the select to "DHCP" locks both servers at once.
  // The select itself is locked on a port whose connection is "STATIC".
  const dns = { portNumber, placeholder: "ex: 2.2.2.2", disabled: dnsMode === "DHCP", isRequired: dnsMode === "STATIC" };

  return (
    <Stack role="group" aria-label={`WAN ${portNumber + 1}`} sx={{ gap: 4 }}>
      <Stack direction="row" sx={{ alignItems: "baseline", gap: 3 }}>
        <Typography component="span" variant="h2">
          {portNumber + 1}
        </Typography>
        <FormField
          required
          name={`name-${portNumber}`}
          label="Port Name"
          placeholder="Enter Port Name"
          defaultValue={portInfo.name}
          validation={{ required: "Required" }}
          slotProps={{ htmlInput: { maxLength: 64 } }}
        />
      </Stack>
      <Box sx={columns(2, 4)}>
        <Data label="MAC Address">{portInfo.mac}</Data>
        <Data label="Security" sx={{ color: securityColor }}>
          {isSecured ? "Enabled" : "Disabled"}
        </Data>
        <Data label="Connection">{portInfo.connection}</Data>
        <Data label="Content Filtering" sx={{ color: securityColor }}>
          {level ? sentenceCase(level) : "Disabled"}
        </Data>
      </Box>
      <Box sx={columns(1, 3)}>
        <Ipv4Field name="ipAddress" label="IP Address" placeholder="ex: 192.168.13.102" defaultValue={portInfo.ip} {...address} />
        <Ipv4Field name="mask" label="Subnet Mask" placeholder="ex: 255.255.0.0" defaultValue={portInfo.mask} {...address} />
        <Ipv4Field name="gateway" label="Default Gateway" placeholder="ex: 192.168.0.1" defaultValue={portInfo.gateway} {...address} />
        <FormField
          required
          type="select"
          name={`dnsMode-${portNumber}`}
          label="Static DNS"
          options={dnsModes}
          defaultValue={portInfo.dnsMode}
          disabled={portInfo.connection === "STATIC"}
          validation={{ required: `${portInfo.name} is required` }}
        />
        <Ipv4Field name="dns1" label="DNS Server 1" defaultValue={portInfo.dns1} {...dns} />
        <Ipv4Field name="dns2" label="DNS Server 2" defaultValue={portInfo.dns2} {...dns} />
      </Box>
    </Stack>
  );
}

type Ipv4Props = {
  name: string;
  label: string;
  placeholder: string;
  /**
   * Besides filling the field, this decides whether a required address may be left out.
   */
  defaultValue?: string;
  portNumber: number;
  isRequired: boolean;
  disabled: boolean;
};

/** An address that the router did not have may stay empty. */
function Ipv4Field({ name, portNumber, isRequired, ...props }: Ipv4Props) {
  return (
    <AddressField
      {...props}
      name={`${name}-${portNumber}`}
      required={isRequired && Boolean(props.defaultValue)}
      requiredText="Required"
      invalidText="Must be valid IPv4 address"
    />
  );
}
