import Box from "@mui/material/Box";
import { Suspense, useEffect } from "react";
import { useLocation, useRoutes } from "react-router";
import { FlagProvider } from "~/services/flags/FlagProvider";
import { CompanyContext, useCompany } from "~/services/session/CompanyContext";
import type { UserDetails } from "~/services/session/UserContext";
import { UserDetailsContext, useUserDetails } from "~/services/session/UserDetailsContext";
import { DialogAsyncProvider } from "~/ui/dialogs/DialogAsyncProvider";
import { DialogProvider } from "~/ui/dialogs/DialogProvider";
import { removeExpiredCooldowns } from "~/ui/in-house-form/useCooldown";
import { LoadingScreen } from "~/ui/routing/LoadingScreen";
import { RouteUnauthorizedBoundary } from "~/ui/routing/RouteUnauthorizedBoundary";
import { StatusBarSurface, setStatusBarStyle } from "~/ui/theme/statusBar";
import { useDarkTheme } from "~/ui/theme/ThemeModeProvider";
import { DashboardFrame } from "../navigation/DashboardFrame";
import { ErrorFallbackPanel } from "../recovery/ErrorFallbackPanel";
import { ServiceBanners } from "./banners/ServiceBanners";
import { usePushNotifications } from "./push/usePushNotifications";
import { routes } from "./routes";
import { UsageTracking } from "./session/UsageTracking";
import { useCompanyRecord } from "./session/useCompanyRecord";
import { useSessionRecord } from "./session/useSessionRecord";
import type { ServiceStatus } from "./status/ServiceStatus";
import { useCustomerListHeadStart } from "./useCustomerListHeadStart";

type Props = {
  userData: UserDetails;
  /** Not drawn from here: the navigation's indicator reads the status itself. */
  statusIndicator: ServiceStatus;
};

/** The root of everything that a signed-in user sees. */
export function SignedInShell({ userData }: Props) {
  const session = useSessionRecord(userData);
  const company = useCompanyRecord();
  const { isDarkMode } = useDarkTheme();
  useCustomerListHeadStart(userData.isOps);
  usePushNotifications();
  useEffect(removeExpiredCooldowns, []);
  useEffect(() => {
    setStatusBarStyle(StatusBarSurface.paper, isDarkMode);
  }, [isDarkMode]);

  if (session === "failed") return <ErrorFallbackPanel />;

  return (
    // Mounted before the session record is there, so that flags and preferences are read side by side.
    <FlagProvider userName={userData.username}>
      {session !== "loading" && (
        <CompanyContext value={company}>
          <UserDetailsContext value={session}>
            <DialogProvider>
              <DialogAsyncProvider>
                <Box sx={{ height: "100%", display: "flex", flexDirection: "column" }}>
                  <ServiceBanners />
                  <Frame />
                </Box>
              </DialogAsyncProvider>
            </DialogProvider>
          </UserDetailsContext>
        </CompanyContext>
      )}
    </FlagProvider>
  );
}

function Frame() {
  const { impersonatorName, impersonatorCompanyName, firstName, lastName, stopImpersonating, isOps } = useUserDetails();
  const { name, accountNum } = useCompany();
  return (
    <DashboardFrame
      support={{ impersonatorName, impersonatorCompanyName, firstName, lastName, name, accountNum, stopImpersonating, isOps }}
    >
      <CurrentArea />
      <UsageTracking />
    </DashboardFrame>
  );
}

function CurrentArea() {
  const { isOps } = useUserDetails();
  const location = useLocation();
  const area = useRoutes(routes);
  return (
    <RouteUnauthorizedBoundary location={location} isOps={isOps} isLoggedIn>
      <Suspense fallback={<LoadingScreen />}>{area}</Suspense>
    </RouteUnauthorizedBoundary>
  );
}
