/*
 * Shows the service's status as a link to the status page, sized to the navigation drawer. The
 * status picks its label, colour and icon from `serviceStatusDisplay`, and the drawer's context
 * decides whether the words are drawn.
 */
import Box from "@mui/material/Box";
import Link from "@mui/material/Link";
import Typography from "@mui/material/Typography";
import { use } from "react";
import { NavigationDrawerContext } from "~/app/navigation/NavigationDrawerContext";
import { getEnvironmentValue } from "~/services/environment";
import { serviceStatusDisplay } from "./serviceStatusDisplay";
import { useServiceStatus } from "./useServiceStatus";

/** The service's health in the navigation, in the text colour of its surroundings. Absent where no status page is set. */
export function NavStatusIndicator() {
  // The hooks stand before the early return because React needs them in the same order on every
  // render. The status is therefore asked for even where no link is drawn.
  const [status] = useServiceStatus();
  const { open: isExpanded } = use(NavigationDrawerContext);
  const address = getEnvironmentValue("STATUS_PAGE_URL");
  if (!address) return null;

  const { label, level, IconComponent } = serviceStatusDisplay[status];
  // A collapsed drawer leaves room for the icon alone, so the row is centred and the label remains
  // only as the link's title.
  return (
    <Box sx={{ display: "flex", alignItems: "center", justifyContent: isExpanded ? "flex-start" : "center", gap: 1, whiteSpace: "nowrap" }}>
      {isExpanded && (
        <Typography variant="caption" sx={{ color: "inherit" }}>
          Status:
        </Typography>
      )}
      <Link
        href={address}
        target="_blank"
        rel="noreferrer"
        aria-label="VELMORA Status"
        title={label}
        underline="hover"
        variant="caption"
        sx={{ display: "inline-flex", alignItems: "center", gap: 1, minHeight: 24, color: "inherit" }}
      >
        {isExpanded && label}
        <IconComponent fontSize="small" color={level} />
      </Link>
    </Box>
  );
}
