/*
 * Fills the account side of the header: logo, service status, help links and the account menu.
 * Window width and two flags decide which of them appear, while the account menu is always there.
 */
import Divider from "@mui/material/Divider";
import Link from "@mui/material/Link";
import Stack from "@mui/material/Stack";
import { Link as RouterLink } from "react-router";
import { NavStatusIndicator } from "~/app/shell/status/NavStatusIndicator";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { whatsNewToggleLink } from "~/services/flags/whatsNewToggleLink";
import { useCompany } from "~/services/session/CompanyContext";
import { RoutePath } from "~/services/session/RoutePath";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { Logo } from "~/ui/brand/Logo";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import type { Support } from "../Support";
import { AccountMenu } from "./AccountMenu";

export function TopBarActions({ support }: { support: Support }) {
  // Single sign-on users are not offered a password change.
  const { firstName, lastName, isSSOUser } = useUserDetails();
  const company = useCompany();
  // On a narrow window the logo appears here and pushes the rest to the right with its automatic
  // margin.
  const isWide = !useIsBelow("lg");
  // With the newer navigation on, the status and both help links are left out of this bar at any
  // width.
  const [hasNewerNavigation] = useSplitTreatment(FeatureFlag.leftNavigationChanges);
  // Matters only on a narrow window under the older navigation, where it lets the status indicator
  // appear; a wide window shows it regardless.
  const [hasMobileImprovements] = useSplitTreatment(FeatureFlag.mobileImprovements);
  // Without an address the "What's New" link is left out, while "Support" stays.
  const whatsNewAddress = whatsNewToggleLink();

  // While support acts for a customer, the impersonator's name and company take precedence. An
  // empty string falls through to the user's own details as well, because || is used and not ??.
  return (
    <Stack
      component="nav"
      aria-label="Account"
      direction="row"
      sx={{ flexShrink: 0, alignItems: "center", gap: 3, height: { xs: 48, lg: 56 }, ml: { lg: "auto" } }}
    >
      {!isWide && (
        <Link
          component={RouterLink}
          // Operations staff have no customers of their own.
          to={support.isOps ? "/" : RoutePath.customers}
          sx={{ mr: "auto", py: 2, color: "text.primary", "&:hover": { textDecoration: "none" } }}
        >
          <Logo width={80} />
        </Link>
      )}
      {!hasNewerNavigation && (isWide || hasMobileImprovements) && <NavStatusIndicator />}
      {!hasNewerNavigation && isWide && (
        <>
          <Divider orientation="vertical" sx={{ height: 24 }} />
          {whatsNewAddress && (
            <Link href={whatsNewAddress} target="_blank" rel="noreferrer" variant="body2">
              What's New
            </Link>
          )}
          <Link component={RouterLink} to={RoutePath.feedback} variant="body2">
            Support
          </Link>
        </>
      )}
      <AccountMenu
        userName={support.impersonatorName || [firstName, lastName].join(" ")}
        companyName={support.impersonatorCompanyName || company.name || ""}
        canChangePassword={!isSSOUser}
      />
    </Stack>
  );
}
