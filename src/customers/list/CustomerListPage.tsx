/*
 * Picks the newer or the legacy customer list by two feature flags and, for the newer one,
 * combines two reads into one page: the customers and the requests of new customers. The requests
 * stand above the list, so both parts are held back until the customers are there and the requests
 * have arrived or taken too long. Each read has its own failure message, and a failure of the
 * requests does not hide the list.
 */
import Add from "@mui/icons-material/Add";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { Link } from "react-router";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useCompany } from "~/services/session/CompanyContext";
import { RoutePath } from "~/services/session/RoutePath";
import type { Customer } from "~/services/slices/Customer";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { ListWait } from "~/ui/feedback/ListWait";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useHoldsBack } from "~/ui/feedback/useHoldsBack";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { HeaderCardToggle } from "~/ui/grid/cards/HeaderCardToggle";
import { type CardToggle, useCardToggle } from "~/ui/grid/cards/useCardToggle";
import { PageTitle } from "~/ui/page/PageTitle";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { useScrollMemory } from "../CustomersContext";
import { PendingCustomersGrid } from "../pending/PendingCustomersGrid";
import { CUSTOMER_LIST_ID, CustomerListGrid } from "./CustomerListGrid";
import { useCustomerList, usePendingCustomers } from "./useCustomerList";

const LegacyCustomerList = lazyScreen(() => import("../older/LegacyCustomerList"), "LegacyCustomerList");

/**
 * One shared array, so the grid does not get a new empty list on each render while there is no
 * data.
 */
const NO_CUSTOMERS: Customer[] = [];
const headingRow = { alignItems: "center", justifyContent: "space-between", gap: 2 };

export function CustomerListPage() {
  const [hasCustomerGrid] = useSplitTreatment(FeatureFlag.customerDatagrid);
  const [hasGrids] = useSplitTreatment(FeatureFlag.dataGridUpdate);
  // Either flag is enough for the newer page; the legacy list is drawn only when both are off.
  return hasCustomerGrid || hasGrids ? <CustomerGridPage /> : <LegacyCustomerList />;
}

/**
 * A failed read replaces the grid only when there is no data at all; if a later read fails, the
 * customers already loaded stay on screen. Requests that are still loading once the page has
 * stopped waiting for them show nothing in their place, because their wait element is null.
 */
function CustomerGridPage() {
  const company = useCompany();
  const cardToggle = useCardToggle(CUSTOMER_LIST_ID);
  const customers = useCustomerList();
  const pending = usePendingCustomers();
  // They stand above the list, and come together with it so as not to push it down.
  const areRequestsAwaited = useHoldsBack(pending.isLoading);
  // The second part can turn false while the requests are still loading, since the wait for them
  // is limited. The customers themselves are waited for without such a limit here.
  const isLoading = customers.isLoading || areRequestsAwaited;
  // Empty while the page is loading, even if the requests have arrived, so their section does not
  // appear before the list does.
  const requests = (!isLoading && pending.data?.items) || [];
  // The memory is told that the page is ready only when the waiting element has made room for the
  // real content.
  useScrollMemory(RoutePath.customers, !isLoading);

  return (
    <Box sx={{ py: 3 }}>
      <Stack direction="row" sx={{ ...headingRow, mb: 2 }}>
        <PageTitle
          title="Customers"
          upperSubtitle={
            company.name && (
              <Box component="span" sx={{ display: "block", typography: { xs: "body2", sm: "subtitle1" } }}>
                {company.name}
              </Box>
            )
          }
        />
        {requests.length === 0 && <ListControls cardToggle={cardToggle} />}
      </Stack>
      {!isLoading && <WaitOrFailure read={pending} text="The requests of new customers could not be loaded." wait={null} />}
      {requests.length > 0 && (
        <>
          <Divider sx={{ mb: 3 }} />
          <CollapseCard title="New Customers Pending">
            <PendingCustomersGrid pendingCustomers={requests} />
          </CollapseCard>
          <Stack direction="row" sx={{ ...headingRow, mt: 4, mb: 1 }}>
            <Typography variant="h5" component="h2">
              Existing Customers
            </Typography>
            <ListControls cardToggle={cardToggle} />
          </Stack>
        </>
      )}
      {isLoading ? (
        <ListWait />
      ) : customers.isError && !customers.data ? (
        <ReadFailure text="The customers could not be loaded." onReload={customers.refetch} />
      ) : (
        <CustomerListGrid customers={customers.data?.items ?? NO_CUSTOMERS} cardToggle={cardToggle} />
      )}
    </Box>
  );
}

/**
 * Drawn beside the page title when there are no requests and beside "Existing Customers" when
 * there are. The two conditions exclude each other, so the button's id,
 * "customerList-addCustomer", occurs once on the page.
 */
function ListControls({ cardToggle }: { cardToggle: CardToggle }) {
  const { isMobile } = cardToggle;
  return (
    <Stack direction="row" sx={{ alignItems: "center", gap: { xs: 1, sm: 2 }, flexShrink: 0 }}>
      <Button
        id={`${CUSTOMER_LIST_ID}-addCustomer`}
        component={Link}
        to={`${RoutePath.customers}/add`}
        aria-label="Add Customer"
        size={isMobile ? "small" : "medium"}
        startIcon={<Add />}
      >
        Add Customer
      </Button>
      <HeaderCardToggle cardToggle={cardToggle} />
    </Stack>
  );
}
