/*
 * Draws two collapsible cards, one for a device's identity and one for its network settings. Both
 * tolerate absent properties and pass each value to `PropertyItem`, which settles the placeholder,
 * the icon and whether a click leads anywhere. Link targets come from the device's own address or
 * from `useLocationPage`, which yields none when the address holds no location.
 */
import InfoOutlined from "@mui/icons-material/InfoOutlined";
import LanOutlined from "@mui/icons-material/LanOutlined";
import OpenInNew from "@mui/icons-material/OpenInNew";
import SystemUpdateAlt from "@mui/icons-material/SystemUpdateAlt";
import Box from "@mui/material/Box";
import type { ReactNode } from "react";
import { useNavigate } from "react-router";
import { seenTimeText } from "~/device-page/details/identityTexts";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { useSiteZone } from "~/locations/useSiteZone";
import { locationAddress } from "~/services/session/addresses";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { LabeledValue } from "~/ui/text/LabeledValue";

/**
 * Makes each listed field an optional text, since a device may leave out any of them.
 */
type Texts<Field extends string> = Partial<Record<Field, string>>;

export type DeviceProperties = Texts<
  "macAddress" | "manufacturer" | "model" | "ipAddress" | "serialNumber" | "firmware" | "category" | "firstSeen" | "lastSeen"
> & { room?: Texts<"name" | "roomId"> };

export type NetworkProperties = Texts<"ipType" | "deviceGateway" | "subnetMask" | "dnsServer1" | "dnsServer2" | "ssid"> &
  Partial<Record<"connectedTo" | "accessPoint", Texts<"name">>>;

/**
 * CSS columns fill from top to bottom, so on wider screens the items read down each column and not
 * across. `breakInside` keeps a label and its value from being split between two columns.
 */
const columns = { columnCount: { xs: 1, sm: 3 }, "& > *": { breakInside: "avoid", pb: 2 } };
/**
 * Sized and shifted in em, so the icon follows the size of the text beside it.
 */
const iconLook = { ml: 1, fontSize: "1em", verticalAlign: "-0.125em" };

/** A page of the device's location; a device in the inventory has none. */
function useLocationPage() {
  // The hook runs once per card and returns a plain function, which can then be called inside JSX
  // for as many links as needed. Both ids must be there; one alone gives undefined.
  const { customerId, locationId } = useDeviceMatch().params;
  return (page?: string) => (customerId && locationId ? locationAddress({ customerId, locationId }, page) : undefined);
}

/**
 * `to` and `icon` are only wishes: they take effect when the value is known.
 */
type ItemProps = { label: string; value?: string; to?: string; icon?: ReactNode; variant?: "wrap" | "nowrap" };

function PropertyItem({ label, value, to, icon, variant = "wrap" }: ItemProps) {
  const navigate = useNavigate();
  // The text "N/A" may also arrive as a value and is treated like a missing one, so it gets
  // neither an icon nor a link.
  const isKnown = Boolean(value) && value !== "N/A";
  const shown = (
    <>
      {value || "N/A"}
      {isKnown && icon}
    </>
  );
  // Without a target, or with an unknown value, there is no click handler at all. A firmware of
  // "1.2" opens the update page, while an absent firmware shows a plain "N/A".
  return <LabeledValue title={`${label}:`} value={shown} variant={variant} onClick={isKnown && to ? () => navigate(to) : undefined} />;
}

/**
 * The default covers undefined only, which is what `resultOf` gives for a missing or null result.
 */
export function DevicePropertiesCard({ properties = {} }: { properties?: DeviceProperties }) {
  const { url } = useDeviceMatch();
  const locationPage = useLocationPage();
  const siteZone = useSiteZone();
  const { room } = properties;
  // The address and firmware items link below the device's own `url`, so they work without a
  // location, unlike category and room. A room with a name but no `roomId` shows as plain text.
  // Its id is encoded because it becomes a path segment: "a/b" turns into "a%2Fb". Both seen times
  // are written in the site's time zone.
  return (
    <CollapseCard open={false} title="Device Properties" startTitleAdornment={<InfoOutlined color="action" />}>
      <Box sx={columns}>
        <PropertyItem label="Mac Address" value={properties.macAddress} variant="nowrap" />
        <PropertyItem label="Manufacturer" value={properties.manufacturer} />
        <PropertyItem label="Model" value={properties.model} />
        <PropertyItem
          label="IP Address"
          value={properties.ipAddress}
          to={`${url}/webconnect`}
          icon={<OpenInNew sx={iconLook} />}
          variant="nowrap"
        />
        <PropertyItem label="Serial No." value={properties.serialNumber} variant="nowrap" />
        <PropertyItem label="Firmware" value={properties.firmware} to={`${url}/update-firmware`} icon={<SystemUpdateAlt sx={iconLook} />} />
        <PropertyItem label="Category" value={properties.category} to={locationPage("categories/overview")} />
        <PropertyItem
          label="Room"
          value={room?.name}
          to={room?.roomId && locationPage(`room-management/${encodeURIComponent(room.roomId)}`)}
          variant="nowrap"
        />
        <PropertyItem label="First Seen" value={seenTimeText(properties.firstSeen, siteZone)} />
        <PropertyItem label="Last Seen" value={seenTimeText(properties.lastSeen, siteZone)} />
      </Box>
    </CollapseCard>
  );
}

/**
 * Shares the column layout and the item rules with the card above. The two nested records may be
 * missing, in which case their names show as "N/A".
 */
export function NetworkPropertiesCard({ properties = {} }: { properties?: NetworkProperties }) {
  // Called below without a page, which gives the location's own address; the access point links
  // there, not to a page of its own.
  const locationPage = useLocationPage();
  return (
    <CollapseCard open={false} title="Network Properties" startTitleAdornment={<LanOutlined color="action" />}>
      <Box sx={columns}>
        <PropertyItem label="IP Type" value={properties.ipType} />
        <PropertyItem label="Device Gateway" value={properties.deviceGateway} />
        <PropertyItem label="Subnet Mask" value={properties.subnetMask} />
        <PropertyItem label="Connected To" value={properties.connectedTo?.name} />
        <PropertyItem label="DNS Server 1" value={properties.dnsServer1} />
        <PropertyItem label="DNS Server 2" value={properties.dnsServer2} />
        <PropertyItem label="Access Point" value={properties.accessPoint?.name} to={locationPage()} variant="nowrap" />
        <PropertyItem label="SSID" value={properties.ssid} />
      </Box>
    </CollapseCard>
  );
}
