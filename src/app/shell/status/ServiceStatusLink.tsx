/*
 * Shows the service's status as a link in words, with the label, colour and icon that
 * `serviceStatusDisplay` holds for it. The link's size and its label adapt to the width of the
 * screen.
 */
import Link from "@mui/material/Link";
import Typography from "@mui/material/Typography";
import { getEnvironmentValue } from "~/services/environment";
import { type StatusDisplay, serviceStatusDisplay } from "./serviceStatusDisplay";
import { useServiceStatus } from "./useServiceStatus";

/**
 * Below the `lg` width the label is hidden and the icon speaks alone. The link's `aria-label`
 * carries the label too, so a screen reader still gets it there.
 */
function ServiceStatusLabel({ label, IconComponent, level }: StatusDisplay) {
  return (
    <>
      <IconComponent fontSize="inherit" color={level} />
      <Typography variant="h5" component="p" color={level} sx={{ display: { xs: "none", lg: "block" } }}>
        {label}
      </Typography>
    </>
  );
}

/** The service's health on the sign-in pages. Absent where no status page is set. */
export function ServiceStatusLink() {
  // Must run before the early return, as hooks may not depend on a condition.
  const [status] = useServiceStatus();
  const address = getEnvironmentValue("STATUS_PAGE_URL");
  if (!address) return null;

  const display = serviceStatusDisplay[status];
  return (
    <Link
      href={address}
      target="_blank"
      rel="noreferrer"
      underline="none"
      aria-label={`Velmora Status: ${display.label}`}
      sx={{ display: "inline-flex", alignItems: "center", gap: 1, color: "link.topbar", fontSize: "1.125rem" }}
    >
      <Typography component="span" sx={{ color: "inherit", typography: { xs: "h6", lg: "h5" } }}>
        Velmora Status:
      </Typography>
      <ServiceStatusLabel {...display} />
    </Link>
  );
}
