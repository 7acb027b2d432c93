/*
 * Draws the customer page from two separate reads: the requests of new customers on top, and below
 * them the searchable, filtered list. Rows, bells, search and filter come from one hook and are
 * passed down, so this component keeps no state of its own. While the requests hold the page back,
 * only the title and a loader are drawn. After that each read reports its own failure, and a
 * failure of the requests leaves the list usable.
 */
import Add from "@mui/icons-material/Add";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { Link } from "react-router";
import { useCompany } from "~/services/session/CompanyContext";
import { RoutePath } from "~/services/session/RoutePath";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useHoldsBack } from "~/ui/feedback/useHoldsBack";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { Filter, FilterOption } from "~/ui/menus/Filter";
import { LegacySearchInput } from "~/ui/older/fields/LegacySearchInput";
import { PageTitle } from "~/ui/page/PageTitle";
import { useScrollMemory } from "../CustomersContext";
import { usePendingCustomers } from "../list/useCustomerList";
import { PendingCustomersGrid } from "../pending/PendingCustomersGrid";
import type { CustomerListFilter } from "./CustomerListFilter";
import { CustomerListTable } from "./CustomerListTable";
import { NextPage } from "./listParts";
import { FILTERS, useLegacyCustomers } from "./useLegacyCustomers";

export function LegacyCustomerList() {
  const company = useCompany();
  const { list, bells, setSearch, filter, labelOf, chooseFilter } = useLegacyCustomers();
  const pending = usePendingCustomers();
  // Stays empty while nothing has been read, also after a failure, so the section of requests is
  // left out together with its second heading.
  const requests = pending.data?.items ?? [];
  // The requests stand above all else, and would push it down.
  const areRequestsAwaited = useHoldsBack(pending.isLoading);
  // The flag turns true when neither the list nor the requests are still to come. Before that the
  // page lacks its final height, and a remembered position could lie beyond its end.
  useScrollMemory(RoutePath.customers, !list.isPending && !areRequestsAwaited);

  // Title and frame are shared by both returns below, so the title keeps its place when the loader
  // gives way to the list.
  const title = <PageTitle title="Customers" upperSubtitle={company.name ?? ""} />;
  const frame = { gap: 2, py: 3 };
  // This return stands below all the hooks because React needs the same hooks on each render.
  if (areRequestsAwaited) {
    return (
      <Stack sx={frame}>
        {title}
        <PageLoadingIndicator />
      </Stack>
    );
  }
  // The pending grid, the reload button and the table's `onExpand` are all given the same
  // `list.refetch`, so an accepted customer, a retry and an opened row lead to the same read. The
  // filter shows its selection by label, not by id, and a choice without a value counts as `all`.
  return (
    <Stack sx={frame}>
      {title}
      <WaitOrFailure read={pending} text="The requests of new customers could not be loaded." wait={null} />
      {requests.length > 0 && (
        <>
          <Divider />
          <CollapseCard title="New Customers Pending">
            <PendingCustomersGrid
              pendingCustomers={requests}
              refetchCustomers={() => list.refetch()}
              isLoadingFromRefetchCustomers={list.isPending}
            />
          </CollapseCard>
          <Typography variant="h5" component="h2">
            Customers
          </Typography>
        </>
      )}
      <Stack direction="row" sx={{ alignItems: "center", flexWrap: "wrap", gap: 2 }}>
        <Box sx={{ width: { xs: "100%", md: "50%", lg: "33%" } }}>
          <LegacySearchInput id="searchCustomers__input" placeholder="Search Customers" maxLength={50} onChange={setSearch} />
        </Box>
        <Button id="customerList_addCustomer" component={Link} to={`${RoutePath.customers}/add`} size="large" startIcon={<Add />}>
          Add Customer
        </Button>
        <Box id="customerList__filter" sx={{ ml: "auto" }}>
          <Filter<CustomerListFilter> defaultSelection={labelOf(filter)} onChange={(choice) => chooseFilter(choice.filter ?? "all")}>
            {FILTERS.map((option) => (
              <FilterOption key={option.id} id={option.id} label={labelOf(option)} value={option.value} />
            ))}
          </Filter>
        </Box>
      </Stack>
      {list.isPending && <PageLoadingIndicator />}
      {list.isLoadingError && <ReadFailure text="The customers could not be loaded." onReload={() => list.refetch()} />}
      <CustomerListTable customers={list.items} bells={bells} onExpand={() => list.refetch()} />
      <NextPage list={list} wait={<PageLoadingIndicator />} />
    </Stack>
  );
}
