/*
 * Decides from two feature flags what a user finds under the reports address. With the partner
 * flag on, it registers one route for each tab and lets the partner page draw them; with only the
 * subscriptions flag on, it shows the subscription figures without tabs. With neither, it draws
 * nothing and leads the user away.
 */
import Box from "@mui/material/Box";
import { useEffect, useEffectEvent, useRef } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { RoutePath } from "~/services/session/RoutePath";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { PageTitle } from "~/ui/page/PageTitle";
import { GeneratedRoutes } from "~/ui/routing/GeneratedRoutes";
import { LoadingScreen } from "~/ui/routing/LoadingScreen";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { SubscriptionReports } from "./SubscriptionReports";

/**
 * The second argument names the export to take, since the module has no default one.
 */
const PartnerReportsPage = lazyScreen(() => import("./PartnerReportsPage"), "PartnerReportsPage");

/** The reports area: the subscription reports alone, or as a tab beside the partner accounts. */
export function ReportsPage() {
  const [hasPartnerReports, isReady] = useSplitTreatment(FeatureFlag.showKeysteadAccounts);
  const [hasSubscriptions] = useSplitTreatment(FeatureFlag.snowReportsScreen);
  // No branch is taken before the partner flag is settled, since an early false could mount
  // `LeaveReports` and navigate away.
  if (!isReady) return <LoadingScreen />;

  if (hasPartnerReports) {
    // The first entry doubles as the fallback: with both flags `/reports` ends at
    // `/reports/subscriptions`, otherwise at `/reports/keystead-accounts`.
    const paths = hasSubscriptions ? ["subscriptions", "keystead-accounts"] : ["keystead-accounts"];
    return (
      <GeneratedRoutes config={paths.map((path) => ({ path: `${path}/*`, element: <PartnerReportsPage /> }))} fallbackRoute={paths[0]} />
    );
  }
  if (!hasSubscriptions) return <LeaveReports />;
  return (
    <BaseLayout page="Reports">
      <Box sx={{ pt: 3 }}>
        <PageTitle title="Reports" />
      </Box>
      <SubscriptionReports />
    </BaseLayout>
  );
}

function LeaveReports() {
  const { goBackOr } = useLeaveScreen();
  // An effect can run twice; a second step back would go too far.
  const hasLeft = useRef(false);
  // An effect event sees the latest `goBackOr` without being a dependency, so the effect below can
  // keep its empty list.
  const leave = useEffectEvent(() => {
    if (!hasLeft.current) goBackOr(RoutePath.customers);
    hasLeft.current = true;
  });
  useEffect(() => leave(), []);
  return null;
}
