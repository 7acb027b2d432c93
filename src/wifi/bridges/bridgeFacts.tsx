/*
 * Two small pieces for bridge views: a captioned value, and an access point's name that links to
 * its page if it has one.
 */
import Box from "@mui/material/Box";
import Link from "@mui/material/Link";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { Link as RouterLink } from "react-router";
import type { BridgeEnd } from "./useWirelessBridges";

export function BridgeFact({ caption, children }: { caption: string; children: ReactNode }) {
  return (
    <Box sx={{ flex: "1 1 auto", minWidth: 0 }}>
      <Typography variant="caption" color="textSecondary">
        {caption}
      </Typography>
      <Typography component="div" sx={{ display: "flex", alignItems: "center", gap: 1 }}>
        {children}
      </Typography>
    </Box>
  );
}

export function AccessPointName({ name, url }: BridgeEnd) {
  // Without a url, as for an address not found among the site's devices, the bare name is shown.
  if (!url) return name;
  return (
    <Link component={RouterLink} to={url} underline="hover" noWrap>
      {name}
    </Link>
  );
}
