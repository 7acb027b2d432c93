/*
 * Shows one location beside a list of the groups that monitor it, and saves a new choice of
 * groups. LocationCoverage reads the groups covering the location and all groups together, and
 * turns them into the preselected ids and the options of the select. The form hands the chosen ids
 * to `save`, which assigns them and then leaves for the coverage list. The customer card reads the
 * location separately, so a failure there does not keep the groups from being edited.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import { useParams } from "react-router";
import { LocationsActions } from "~/services/facades/LocationsActions";
import { filterPair } from "~/services/filters";
import type { LocationIds } from "~/services/session/addresses";
import { RoutePath } from "~/services/session/RoutePath";
import { storedRecord } from "~/services/storedRecord";
import { useBreadcrumbName } from "~/ui/breadcrumbs/BreadcrumbContext";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormActions } from "~/ui/form/FormActions";
import { Card } from "~/ui/older/Card";
import { CardHeader } from "~/ui/older/CardHeader";
import { LegacySelect } from "~/ui/older/fields/LegacySelect";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { PageContent } from "~/ui/page/PageContent";
import { PageTitle } from "~/ui/page/PageTitle";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { afterAccessChanges, changeAccess } from "../accessChanges";
import { ALL_GROUPS, type GroupQuery, groupsApi } from "../groups/groups.slice";

const COVERAGE_ADDRESS = `${RoutePath.account}/customer-coverage`;

const readGroups = async (query: GroupQuery) => (await storedRecord(groupsApi.endpoints.getGroupsV1, query).read()).items;

/**
 * Both reads run side by side, and if either fails the whole assignment fails. Half a result would
 * be misleading: without the covering groups, the select would open with nothing chosen.
 */
async function readAssignment(locationId: string) {
  const [covering, all] = await Promise.all([
    readGroups({ ...ALL_GROUPS, filter: filterPair("locationId", locationId) }),
    readGroups(ALL_GROUPS),
  ]);
  // A group can be chosen and disabled at once. One with all customers that covers this location
  // appears selected but cannot be toggled off.
  return {
    chosenIds: covering.map((group) => group.groupId),
    options: all.map((group, index) => ({
      value: group.groupId,
      name: group.name,
      id: `customerCoverageDetails__option-${index + 1}`,
      disabled: group.hasAllCustomers || group.hasAdministrationActions,
    })),
  };
}

/** Chooses the groups that monitor one location. */
export function CustomerCoverageDetails() {
  const { customerId = "", locationId = "" } = useParams();
  // The key makes React build the component anew for another location. Without it, the selection
  // made for the former location could stay in the form.
  return <LocationCoverage key={locationId} customerId={customerId} locationId={locationId} />;
}

function LocationCoverage({ customerId, locationId }: LocationIds) {
  const { leaveTo, goBackOr } = useLeaveScreen();
  // Reading passes through afterAccessChanges and saving through changeAccess, so both must stay
  // wrapped for a read to take account of a change still under way.
  const groups = useFreshRead(() => afterAccessChanges(() => readAssignment(locationId)));
  const assignment = groups.currentData;
  const goBack = () => goBackOr(COVERAGE_ADDRESS);

  // The property name must match the `name` of the select below. With no group chosen, the
  // function returns without saving and the page stays open.
  async function save({ locationsGroups: groupIds }: { locationsGroups?: string[] }) {
    if (!groupIds?.length) return;
    // The ids are the full new choice for this one location, not a difference: with three groups
    // chosen and one toggled off, the two left are sent. If the request fails, the line after it
    // is not reached and the user stays on the page.
    await changeAccess(() => LocationsActions.assignGroups({ groupIds, locationIds: [locationId] }));
    leaveTo(COVERAGE_ADDRESS);
  }

  // Until the assignment is loaded there is no footer, and so no button that could save an unknown
  // selection.
  const footer = assignment && (
    <FormActions rightAligned closeButtonId="addEditCustomer_cancel" confirmButtonId="addEditCustomer" onCancel={goBack} />
  );
  return (
    <BaseLayout page="customer-coverage-details">
      <PageContent header={<PageTitle title="Customer Coverage" backArrow backClickHandler={goBack} />} onSubmit={save} footer={footer}>
        <Box sx={{ display: "grid", gridTemplateColumns: { xs: "minmax(0, 1fr)", lg: "1fr 1fr" }, gap: 3 }}>
          <CustomerInformationCard customerId={customerId} locationId={locationId} />
          <Card>
            <CardHeader icon="members" title="Monitored By" />
            <Typography sx={{ mb: 2 }}>Select the group by toggling it below. Groups with all customer access are disabled.</Typography>
            {!assignment && <WaitOrFailure read={groups} text="The groups could not be loaded." />}
            {assignment && (
              <LegacySelect
                multiple
                id="customerCoverageDetails__select"
                name="locationsGroups"
                label="Groups"
                placeholder="Select Groups"
                pluralDescription="Groups"
                defaultValue={assignment.chosenIds}
                getItemList={() => assignment.options}
              />
            )}
          </Card>
        </Box>
      </PageContent>
    </BaseLayout>
  );
}

function CustomerInformationCard({ customerId, locationId }: LocationIds) {
  const read = useFreshRead(async () => (await LocationsActions.readv2({ locationId, customerId })).data);
  // An answer without items leaves `location` undefined. The card then shows its heading alone,
  // since each line below needs a text.
  const location = read.currentData?.items[0];
  // Both breadcrumb names are undefined until the read has finished. The customer's id is taken
  // from the answer and not from the address.
  useBreadcrumbName(locationId, location?.name);
  useBreadcrumbName(location?.customerId, location?.customerName);
  // The order of the keys is the order on the card. Entries without a text are skipped, so a
  // location with no ispName shows three lines at most.
  const lines = { "Name:": location?.customerName, "Location:": location?.name, "ISP:": location?.ispName, "Address:": location?.address };

  return (
    <Card>
      <CardHeader title="Customer Information" />
      {!read.currentData && <WaitOrFailure read={read} text="The location could not be loaded." />}
      {Object.entries(lines).map(
        ([label, text]) =>
          text && (
            <Typography key={label} sx={{ mb: 1 }}>
              <strong>{label}</strong> {text}
            </Typography>
          ),
      )}
    </Card>
  );
}
