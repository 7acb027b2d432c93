/*
 * Renders a port's facts as a grid of cards, each a definition list built from a record of labels
 * and values. PortInformationCards picks the cards and rows from what was read for the port and
 * marks a row to be dropped with false; InformationCard does the filtering and the layout.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import { Fragment } from "react";
import { dividerBorder, WidgetSurface } from "~/device-page/cards/WidgetSurface";
import type { PoeNotice } from "~/services/devices/deviceDetails";
import { linkSpeedText } from "../ports/speedTexts";
import type { ShownPort } from "./readShownPort";

/** By label. A row whose value is `false` is left out. */
type Rows = Record<string, string | number | false | undefined>;

/** Access points report their amounts as finished texts. */
const formatCount = (count: number | string = 0) => (Number.isFinite(Number(count)) ? Number(count).toLocaleString("en-US") : count);

/**
 * Only false removes a row: 0 is shown as 0, and undefined leaves the label with an empty value.
 * Labels serve as React keys too, and their order in the record is the order on screen.
 */
function InformationCard({ title, rows }: { title: string; rows: Rows }) {
  return (
    <WidgetSurface v2 sx={dividerBorder}>
      <Typography variant="h2">{title}</Typography>
      <Box component="dl" sx={{ display: "grid", gridTemplateColumns: "1fr auto", gap: 2, m: 0 }}>
        {Object.entries(rows)
          .filter(([, value]) => value !== false)
          .map(([label, value]) => (
            <Fragment key={label}>
              <Typography component="dt" color="textSecondary">
                {label}
              </Typography>
              <Typography component="dd" sx={{ textAlign: "right" }}>
                {value}
              </Typography>
            </Fragment>
          ))}
      </Box>
    </WidgetSurface>
  );
}

type Props = ShownPort & { isWiFi6AccessPoint: boolean; supply?: PoeNotice };

export function PortInformationCards({ port, poe, network, isWiFi6AccessPoint, supply }: Props) {
  const { aggregationGroup, maxPowerAllocation } = port;
  // The option whose requestValue equals the allocation supplies the text to show. Without such an
  // option the allocation is shown as it is.
  const allocation = port.poeOptions?.find(({ requestValue }) => requestValue === maxPowerAllocation)?.displayName ?? maxPowerAllocation;
  // A VLAN number of 0, a missing allocation and the group "NONE" become false, which drops their
  // rows. The two PoE cards do not appear together, as readAccessPointPort sets no poe. The
  // supply's power loses everything but letters, digits, underscores and dots, so "25.5 W" is
  // shown as "25.5W".
  return (
    <Box sx={{ display: "grid", gap: 3, gridTemplateColumns: "repeat(auto-fill, minmax(min(420px, 100%), 1fr))" }}>
      <InformationCard
        title="Port Status"
        rows={{
          "Link Speed": linkSpeedText(port),
          "Duplex Mode": port.duplex || "Not Connected",
          "VLAN Number": port.vlan || false,
          "Aggregation Group Number": (aggregationGroup !== "NONE" && aggregationGroup) || false,
        }}
      />
      {poe === "read" && (
        <InformationCard
          title="Power Over Ethernet"
          rows={{ Consumption: `${port.poePower || port.powerConsumption || 0}W`, "Max Power Allocation": allocation || false }}
        />
      )}
      {isWiFi6AccessPoint && supply?.currentName && supply.currentType !== "DC" && (
        <InformationCard
          title="Power Over Ethernet"
          rows={{ Type: supply.currentName, "Max Power Allocation": supply.currentPower?.replace(/[^\w.]/g, "") }}
        />
      )}
      <InformationCard
        title="Port Statistics Since Last Reboot"
        rows={{
          "Data Sent": formatCount(port.tx),
          "Data Errors Sent": !isWiFi6AccessPoint && formatCount(port.errorsSent),
          "Data Received": formatCount(port.rx),
          "Data Errors Received": !isWiFi6AccessPoint && formatCount(port.errorsReceived),
        }}
      />
      {network && (
        <InformationCard
          title="Network Information"
          rows={{
            "IP Address": network.ip,
            "Subnet Mask": network.mask,
            "Default Gateway": network.gateway,
            "Static DNS": network.dnsMode === "STATIC" ? "Enabled" : "Disabled",
            "DNS Server 1": network.dns1,
            "DNS Server 2": network.dns2,
          }}
        />
      )}
    </Box>
  );
}
