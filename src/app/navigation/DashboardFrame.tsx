/*
 * Chooses the frame around every page by a feature flag: the newer navigation, built here, or the
 * legacy one, loaded on demand. Both get the same props and share one breadcrumb provider above
 * them. In the newer frame the top bar and the banner are handed to the scroller as its header, so
 * they move with the page.
 */
import Box from "@mui/material/Box";
import type { ReactNode } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { BreadcrumbProvider } from "~/ui/breadcrumbs/BreadcrumbContext";
import { LoadsLater } from "~/ui/feedback/LoadsLater";
import { LoadingScreen } from "~/ui/routing/LoadingScreen";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { ScreenSuspense } from "~/ui/routing/ScreenSuspense";
import { MobileBottomNavigation } from "./drawer/MobileBottomNavigation";
import { NavDrawer } from "./drawer/NavDrawer";
import { NavigationDrawerProvider } from "./drawer/NavigationDrawerProvider";
import { PageScroller } from "./PageScroller";
import type { Support } from "./Support";
import { TopBar } from "./top-bar/TopBar";

/**
 * The import stands in a function, so the module isn't pulled in together with this one.
 */
const ImpersonationBanner = lazyScreen(() => import("./ImpersonationBanner"), "ImpersonationBanner");
const LegacyDashboardFrame = lazyScreen(() => import("./older/LegacyDashboardFrame"), "LegacyDashboardFrame");

type Props = { support: Support; children: ReactNode };

/** Fills its parent, or what a column leaves over. */
export function DashboardFrame(props: Props) {
  const [hasNewerNavigation, isReady] = useSplitTreatment(FeatureFlag.leftNavigationChanges);
  // Until the flag is known neither frame is drawn, or the user might see one replaced by the
  // other.
  if (!isReady) return <LoadingScreen />;

  return (
    <BreadcrumbProvider>
      {hasNewerNavigation ? (
        <NewerFrame {...props} />
      ) : (
        <ScreenSuspense fallback={<LoadingScreen />}>
          <LegacyDashboardFrame {...props} />
        </ScreenSuspense>
      )}
    </BreadcrumbProvider>
  );
}

/**
 * On a narrow window the reversed column puts the page, last in the markup, above the bottom
 * navigation; from `md` on the same order runs from left to right. While the banner's code loads,
 * a box 62 px high holds its place.
 */
function NewerFrame({ support, children }: Props) {
  return (
    <NavigationDrawerProvider>
      <Box
        data-testid="dashboard-new"
        sx={{ display: "flex", flexDirection: { xs: "column-reverse", md: "row" }, height: "100%", minHeight: 0, overflow: "hidden" }}
      >
        <NavDrawer />
        <MobileBottomNavigation />
        <PageScroller
          header={
            <>
              <TopBar support={support} />
              {support.impersonatorName && (
                <LoadsLater fallback={<Box sx={{ height: 62 }} />}>
                  <ImpersonationBanner {...support} />
                </LoadsLater>
              )}
            </>
          }
        >
          {children}
        </PageScroller>
      </Box>
    </NavigationDrawerProvider>
  );
}
