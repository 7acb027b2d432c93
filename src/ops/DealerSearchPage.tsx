/*
 * Searches dealers by company name and lists what is found. Submitting the form triggers a lazy
 * query, and the list is derived from the state of that query instead of being kept separately. A
 * row reads the user's rights itself and becomes either a button that starts an impersonation or
 * plain text with the same fields.
 */
import Button from "@mui/material/Button";
import List from "@mui/material/List";
import ListItem from "@mui/material/ListItem";
import ListItemButton from "@mui/material/ListItemButton";
import Stack from "@mui/material/Stack";
import { filterPair } from "~/services/filters";
import { RoutePath } from "~/services/session/RoutePath";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { PageTitle } from "~/ui/page/PageTitle";
import { Placeholder } from "~/ui/page/Placeholder";
import { LabeledValue } from "~/ui/text/LabeledValue";
import { type DealerRecord, useLazySearchCompaniesQuery } from "./companiesSearchV1.slice";

/**
 * Shared by both forms of a row, so the columns line up either way: two on small screens, four
 * from `md` up.
 */
const pairs = { display: "grid", gridTemplateColumns: { xs: "1fr 1fr", md: "2fr 2fr 1fr 1fr" }, gap: 2, width: "100%", p: 2 };

/**
 * Without the right to impersonate, the row is no button at all, so it takes no click or keyboard
 * focus. With it, a click passes on the company's id and the customers page as the place to go.
 */
function DealerResultRow({ dealer }: { dealer: DealerRecord }) {
  const { canImpersonateDealer, startImpersonating } = useUserDetails();
  const fields = (
    <>
      <LabeledValue title="Company Name" value={dealer.companyName} />
      <LabeledValue title="Contact Name" value={dealer.contactName} />
      <LabeledValue title="Velmora Account" value={dealer.accountNum} />
      <LabeledValue title="S-Code" value={dealer.erpCode} />
    </>
  );
  return (
    <ListItem disablePadding divider>
      {canImpersonateDealer ? (
        <ListItemButton sx={pairs} onClick={() => startImpersonating(dealer.companyId, RoutePath.customers)}>
          {fields}
        </ListItemButton>
      ) : (
        <Stack sx={pairs}>{fields}</Stack>
      )}
    </ListItem>
  );
}

/** Finds a dealer by company name; choosing one starts acting as that dealer. */
export function DealerSearchPage() {
  // The lazy hook sends nothing on mount; a request goes out on submit, with the name trimmed and
  // at most 100 dealers asked for.
  const [searchCompanies, { currentData, isFetching, isSuccess }] = useLazySearchCompaniesQuery();
  // Empty until a search has succeeded, and again while the next one runs, so a row of the
  // previous search cannot be chosen in the meantime.
  const dealers = isSuccess && !isFetching ? (currentData?.items ?? []) : [];

  return (
    <BaseLayout page="search-dealers">
      <Stack spacing={4} sx={{ py: 3 }}>
        <PageTitle title="Search Dealers" />
        <FormV2
          defaultValues={{ searchValue: "" }}
          onSuccess={({ searchValue }) => void searchCompanies({ filter: filterPair("companyName", searchValue.trim()), limit: 100 })}
        >
          <Stack direction="row" sx={{ maxWidth: "50rem", mx: "auto", alignItems: "center", gap: 2 }}>
            <FormField name="searchValue" label="Company Name" fullWidth validation={{ required: "This is a required field" }} />
            <Button type="submit" loading={isFetching} sx={{ flexShrink: 0 }}>
              Search
            </Button>
          </Stack>
        </FormV2>
        {dealers.length === 0 ? (
          <Placeholder title="No Results" />
        ) : (
          <List aria-label="Dealers">
            {dealers.map((dealer) => (
              <DealerResultRow key={dealer.accountNum} dealer={dealer} />
            ))}
          </List>
        )}
      </Stack>
    </BaseLayout>
  );
}
