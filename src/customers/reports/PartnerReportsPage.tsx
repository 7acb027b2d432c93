import Box from "@mui/material/Box";
import { useMatch } from "react-router";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { RoutePath } from "~/services/session/RoutePath";
import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { PageTitle } from "~/ui/page/PageTitle";
import { RouteTab } from "~/ui/tabs/RouteTab";
import { RouteTabs } from "~/ui/tabs/RouteTabs";
import { SubscriptionReports } from "./SubscriptionReports";

export function PartnerReportsPage() {
  const [hasSubscriptions] = useSplitTreatment(FeatureFlag.snowReportsScreen);
  const showsSubscriptions = useMatch(`${RoutePath.reports}/subscriptions`);
  return (
    <BaseLayout page="ReportHeader">
      <Box sx={{ pt: 3, pb: 1 }}>
        <PageTitle title="Reports" />
      </Box>
      <RouteTabs rootPath={`${RoutePath.reports}/*`} sx={{ mb: 1 }}>
        {hasSubscriptions && <RouteTab to="subscriptions" label="Subscriptions" />}
        <RouteTab to="keystead-accounts" label="Keystead Accounts" />
      </RouteTabs>
      {showsSubscriptions ? <SubscriptionReports /> : <NotBuiltYet title="Keystead Accounts" />}
    </BaseLayout>
  );
}
