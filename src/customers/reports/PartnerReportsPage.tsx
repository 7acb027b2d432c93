/*
 * Lays out the reports area as a titled page with tabs, for users who have the partner reports.
 * The page supplies the frame and the heading, while the tab list reads the subscriptions flag
 * itself and hands each tab its address and the component to draw. The addresses end in
 * `subscriptions` and `keystead-accounts`, the same segments that `ReportsPage` registers as
 * routes, so the two must change together.
 */
import CardMembership from "@mui/icons-material/CardMembership";
import Box from "@mui/material/Box";
import { KeysteadIcon } from "~/automation/KeysteadIcon";
import { KeysteadAccountsReport } from "~/automation/keystead-accounts/KeysteadAccountsReport";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { RoutePath } from "~/services/session/RoutePath";
import { LegacyTab } from "~/ui/older/tabs/LegacyTab";
import { LegacyTabs } from "~/ui/older/tabs/LegacyTabs";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { PageTitle } from "~/ui/page/PageTitle";
import { SubscriptionReports } from "./SubscriptionReports";

export function PartnerReportsPage() {
  return (
    <BaseLayout page="ReportHeader">
      <Box sx={{ pt: 3, pb: 1 }}>
        <PageTitle title="Reports" />
      </Box>
      <ReportsTabs />
    </BaseLayout>
  );
}

function ReportsTabs() {
  // `ReportsPage` reads this same flag to choose its routes, so a tab and its route come and go
  // together.
  const [hasSubscriptions] = useSplitTreatment(FeatureFlag.snowReportsScreen);
  return (
    <LegacyTabs reportsHeaderMobileStyle="flex-start">
      {hasSubscriptions && (
        <LegacyTab
          id="subscriptions"
          label="Subscriptions"
          path={`${RoutePath.reports}/subscriptions`}
          icon={CardMembership}
          component={SubscriptionReports}
        />
      )}
      <LegacyTab
        id="keystead-accounts"
        label="Keystead Accounts"
        path={`${RoutePath.reports}/keystead-accounts`}
        icon={KeysteadIcon}
        component={KeysteadAccountsReport}
      />
    </LegacyTabs>
  );
}
