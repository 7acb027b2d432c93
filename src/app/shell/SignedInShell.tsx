/*
 * Draws the application for a user whose details are already known. It gathers the session record,
 * the company record and the announcements' loading state, shows the loading screen while the
 * session or the announcements hold it back, and then hands session and company down through
 * contexts. The flag and customer-list wrappers stand outside that wait, so they stay mounted when
 * the loading screen gives way to the frame. A failed session replaces the whole tree, wrappers
 * included.
 */
import Box from "@mui/material/Box";
import { useEffect } from "react";
import { FlagProvider } from "~/services/flags/FlagProvider";
import { CompanyContext, useCompany } from "~/services/session/CompanyContext";
import type { UserDetails } from "~/services/session/UserContext";
import { UserDetailsContext, useUserDetails } from "~/services/session/UserDetailsContext";
import { DialogAsyncProvider } from "~/ui/dialogs/DialogAsyncProvider";
import { DialogProvider } from "~/ui/dialogs/DialogProvider";
import { FailsAlone } from "~/ui/feedback/FailsAlone";
import { useHoldsBack } from "~/ui/feedback/useHoldsBack";
import { removeExpiredCooldowns } from "~/ui/in-house-form/useCooldown";
import { LoadingScreen } from "~/ui/routing/LoadingScreen";
import { StatusBarSurface, setStatusBarStyle } from "~/ui/theme/statusBar";
import { useDarkTheme } from "~/ui/theme/ThemeModeProvider";
import { DashboardFrame } from "../navigation/DashboardFrame";
import { ErrorFallbackPanel } from "../recovery/ErrorFallbackPanel";
import { useGetBannersV1Query } from "./banners/banners.slice";
import { ServiceBanners } from "./banners/ServiceBanners";
import { CustomerListHeadStart } from "./CustomerListHeadStart";
import { usePushNotifications } from "./push/usePushNotifications";
import { ShellRoutes } from "./routes";
import { UsageTracking } from "./session/UsageTracking";
import { useCompanyRecord } from "./session/useCompanyRecord";
import { useSessionRecord } from "./session/useSessionRecord";

/** The root of everything that a signed-in user sees. */
export function SignedInShell({ userData }: { userData: UserDetails }) {
  // Holds "loading", "failed" or the record itself. Both words are dealt with before the value
  // reaches `UserDetailsContext`, so components beneath that provider can rely on a record.
  const session = useSessionRecord(userData);
  const company = useCompanyRecord();
  // Asks for the same cache entry as `ServiceBanners`, which is not mounted yet at this point.
  // `isLoading` is true only while a first answer is awaited, so later polls do not turn it on
  // again.
  const isBelowAnnouncements = useHoldsBack(useGetBannersV1Query().isLoading);
  const { isDarkMode } = useDarkTheme();
  usePushNotifications();
  useEffect(removeExpiredCooldowns, []);
  useEffect(() => {
    setStatusBarStyle(StatusBarSurface.paper, isDarkMode);
  }, [isDarkMode]);

  // Has to stay below the hooks above: React needs the same hooks in the same order at each
  // render, and `session` can change to "failed" between two renders.
  if (session === "failed") return <ErrorFallbackPanel />;

  return (
    // Mounted before the session record is there, so that flags, customers and preferences are read side by side.
    <FlagProvider userName={userData.username}>
      <CustomerListHeadStart isOps={userData.isOps}>
        {session === "loading" || isBelowAnnouncements ? (
          <LoadingScreen />
        ) : (
          <CompanyContext value={company}>
            <UserDetailsContext value={session}>
              <DialogProvider>
                <DialogAsyncProvider>
                  <Box sx={{ height: "100%", display: "flex", flexDirection: "column" }}>
                    <FailsAlone text="The service's announcements could not be shown.">
                      <ServiceBanners />
                    </FailsAlone>
                    <Frame />
                  </Box>
                </DialogAsyncProvider>
              </DialogProvider>
            </UserDetailsContext>
          </CompanyContext>
        )}
      </CustomerListHeadStart>
    </FlagProvider>
  );
}

/**
 * A component of its own because it reads the two contexts that `SignedInShell` provides. The same
 * hooks called in `SignedInShell` would look above those providers and miss the values.
 */
function Frame() {
  const { impersonatorName, impersonatorCompanyName, firstName, lastName, stopImpersonating, isOps } = useUserDetails();
  const { name, accountNum } = useCompany();
  return (
    <DashboardFrame
      support={{ impersonatorName, impersonatorCompanyName, firstName, lastName, name, accountNum, stopImpersonating, isOps }}
    >
      <ShellRoutes />
      <UsageTracking />
    </DashboardFrame>
  );
}
