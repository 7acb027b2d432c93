/*
 * Loads the customer named in the path and chooses between the older location list and the newer
 * page. The newer page stacks header, tabs and table, which share one card toggle so that they
 * agree on cards or rows. While the customer is loading or absent, an indicator or a message with
 * a reload takes their place.
 */
import Box from "@mui/material/Box";
import { useParams } from "react-router";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useBreadcrumbName } from "~/ui/breadcrumbs/BreadcrumbContext";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { useCustomer } from "../useCustomer";
import { CustomerTabs } from "./CustomerTabs";
import { LocationsTable } from "./LocationsTable";
import { MoreLocationList } from "./MoreLocationList";

/**
 * The dynamic import fetches this code only when the older list is needed.
 */
const LegacyLocationList = lazyScreen(() => import("../older/LegacyLocationList"), "LegacyLocationList");

const TABLE_ID = "moreLocationList";

export function CustomerPage() {
  const { customerId } = useParams();
  const { data: customer, isLoading, refetch } = useCustomer(customerId);
  const cardToggle = useCardToggle(TABLE_ID);
  const [hasGrids] = useSplitTreatment(FeatureFlag.dataGridUpdate);
  const [isMultiSite] = useSplitTreatment(FeatureFlag.multiSiteManagement);
  // Like the other hooks it stands above the early returns, since React needs the same hooks in
  // each render.
  useBreadcrumbName(customerId, customer?.name);

  if (isLoading) return <PageLoadingIndicator />;
  if (!customer) return <ReadFailure text="The customer could not be loaded. It may have been deleted." onReload={refetch} />;
  // Either flag alone is enough for the newer page. The key remounts the content for another
  // customer, so no state carries over.
  if (!hasGrids && !isMultiSite) return <LegacyLocationList key={customer.customerId} customer={customer} />;
  return (
    <Box key={customer.customerId} sx={{ py: 3 }}>
      <MoreLocationList id={TABLE_ID} customerData={customer} cardToggle={cardToggle} />
      <CustomerTabs isSharedIn={customer.isSharedIn} />
      <LocationsTable id={TABLE_ID} customer={customer} cardToggle={cardToggle} />
    </Box>
  );
}
