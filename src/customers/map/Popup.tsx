/*
 * Draws what an info window of the customers' map holds: `Popup` for a single location,
 * `PopupGroup` for a scrolling list of them. Both hand a location to `LocationLines`, which builds
 * the text and the customer link that covers the block. `Popup` also passes in a phone link, while
 * the group leaves that slot empty.
 */
import Box from "@mui/material/Box";
import MuiLink from "@mui/material/Link";
import type { ReactNode } from "react";
import { Link } from "react-router";
import { locationAddress } from "~/services/session/addresses";
import type { LocationSummary } from "~/services/slices/Location";
import { FontIcon } from "~/ui/icons/FontIcon";
import { isUsablePhone, toTelLink } from "../customerPhone";
import { awaitsFirmware, needsAttention } from "./locationGroups";

const WIDTH = 280;

// The customer's name is the link, and covers the whole block: a link may not hold another, the phone's.
const coveringLink = {
  color: "text.primary",
  fontWeight: 700,
  "&::after": { content: '""', position: "absolute", inset: 0 },
  "&:focus-visible": { outline: 0, "&::after": { outline: "2px solid", outlineColor: "primary.main", outlineOffset: -2 } },
};

/**
 * The caller must wrap this in a positioned element, because the link's `::after` fills the
 * nearest positioned ancestor and would otherwise spread further out.
 */
function LocationLines({ location, phone }: { location: LocationSummary; phone?: ReactNode }) {
  const { customerId = "", locationId } = location;
  const isTroubled = needsAttention(location);
  return (
    <Box sx={{ flex: 1, minWidth: 0, display: "grid", gap: 0.5, justifyItems: "start", overflowWrap: "anywhere" }}>
      <div>
        <MuiLink component={Link} to={locationAddress({ customerId, locationId })} underline="none" sx={coveringLink}>
          {location.customerName}
        </MuiLink>
        {awaitsFirmware(location) && <FontIcon variant="cloud-download" color="primary" aria-label="Firmware update" sx={{ ml: 1 }} />}
      </div>
      <div>
        {location.name}{" "}
        <Box component="span" sx={{ ml: 0.5, typography: "caption", fontWeight: 500, color: isTroubled ? "ink.error" : "ink.info" }}>
          {isTroubled ? "Attention" : "normal"}
        </Box>
      </div>
      {phone}
      <Box sx={{ color: "text.secondary" }}>{location.address ?? ""}</Box>
      {location.ispName && <Box sx={{ color: "text.secondary" }}>{location.ispName}</Box>}
    </Box>
  );
}

export function Popup({ location }: { location: LocationSummary }) {
  const { customerPhone } = location;
  // An unusable number gives `false`, which React renders as nothing. The relative position puts
  // this link above the covering `::after`, which stands earlier in the document; without it, a
  // tap on the number would open the location.
  const phone = isUsablePhone(customerPhone) && (
    <MuiLink href={toTelLink(customerPhone)} sx={{ position: "relative" }}>
      {customerPhone}
    </MuiLink>
  );
  return (
    <Box sx={{ position: "relative", width: WIDTH, p: 2, pr: 6 }}>
      <LocationLines location={location} phone={phone} />
    </Box>
  );
}

/**
 * The relative position keeps a covering link within its own row.
 */
const entryLook = {
  position: "relative",
  display: "flex",
  alignItems: "center",
  gap: 1,
  p: 2,
  "&:nth-of-type(even)": { bgcolor: "action.hover" },
  "&:hover": { bgcolor: "action.focus" },
};

/**
 * `locationId` is the React key, so it must not repeat within the list. In a window 800px high the
 * list stops growing at 400px, half the view, and then scrolls.
 */
export function PopupGroup({ locations }: { locations: LocationSummary[] }) {
  return (
    <Box component="ul" sx={{ width: WIDTH, minHeight: 200, maxHeight: "min(500px, 50vh)", overflowY: "auto", m: 0, mt: 6, p: 0 }}>
      {locations.map((location) => (
        <Box component="li" key={location.locationId} sx={entryLook}>
          <LocationLines location={location} />
          <FontIcon variant="arrow-right" size="large" color="primary" />
        </Box>
      ))}
    </Box>
  );
}
