/*
 * Joins a customer's locations and end users into the rows of one grid, whose columns and row
 * actions come from locationColumns and useLocationActions. A click on a row or card opens that
 * location's dashboard. The multi-site flag adds content above the grid and the projects column
 * within it. The dialogs of the row actions are mounted beside the grid, not in its rows.
 */
import { useMemo } from "react";
import { useNavigate } from "react-router";
import { maxListLimit } from "~/services/allPages";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { locationAddress } from "~/services/session/addresses";
import type { Customer } from "~/services/slices/Customer";
import { useGetConnectVelmoraconnectusersV1Query } from "~/services/slices/endUsers.slice";
import { useGetLocationsMorelocationsV1Query } from "~/services/slices/locations.slice";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import type { CardToggle } from "~/ui/grid/cards/useCardToggle";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { locationGroups } from "../viewByOptions";
import { LocationsTableV2 } from "./AddLocationRow";
import { locationColumns } from "./locationColumns";
import { type LocationRow, projectsAt } from "./locationRows";
import { useLocationActions } from "./useLocationActions";

const getRowId = (location: LocationRow) => location.locationId;

/**
 * Until the users have arrived, projectsAt gets an empty list, so the locations appear without
 * projects. A failed read of the users is no reason for hasFailed; the read is handed out for the
 * caller to report.
 */
function useLocationRows(customerId: string) {
  // The rows are built from currentData, which RTK Query leaves undefined while a new customerId
  // is first being read, so one customer's locations are not shown under another.
  const locations = useGetLocationsMorelocationsV1Query(
    { customerId, limit: maxListLimit, filter: "" },
    { refetchOnMountOrArgChange: true },
  );
  const users = useGetConnectVelmoraconnectusersV1Query({ customerId });
  const rows = useMemo(
    () =>
      locations.currentData?.items.map((row) => ({ ...row, projects: projectsAt(row.locationId, users.currentData?.items ?? []) })) ?? [],
    [locations.currentData, users.currentData],
  );
  // An error counts as failure only if there is nothing to show: when a refresh fails, the rows
  // already read stay.
  return {
    rows,
    isLoading: locations.isLoading || users.isLoading,
    hasFailed: locations.isError && !locations.currentData,
    reload: locations.refetch,
    users,
  };
}

export function LocationsTable({ id, customer, cardToggle }: { id: string; customer: Customer; cardToggle: CardToggle }) {
  const { customerId } = customer;
  const { isCardView } = cardToggle;
  const navigate = useNavigate();
  const [isMultiSite] = useSplitTreatment(FeatureFlag.multiSiteManagement);
  const { rows, isLoading, hasFailed, reload, users } = useLocationRows(customerId);
  const { actionsOf, dialogs } = useLocationActions(customer);
  // The columns are rebuilt when an input changes, so actionsOf has to keep its identity between
  // renders for the memo to be of use.
  const columns = useMemo(
    () => locationColumns({ customerId, isCardView, hasProjects: isMultiSite, actionsOf }),
    [customerId, isCardView, isMultiSite, actionsOf],
  );
  const openLocation = ({ locationId }: LocationRow) => navigate(locationAddress({ customerId, locationId }, "dashboard"));

  if (hasFailed) return <ReadFailure text="The locations could not be loaded." onReload={reload} />;
  // A failed read of the users is reported under the flag alone, because without it there is no
  // projects column to suffer from it.
  return (
    <>
      {isMultiSite && (
        <>
          <LocationsTableV2 id={id} customer={customer} cardToggle={cardToggle} />
          {!users.currentData && <WaitOrFailure read={users} text="The apps in use could not be loaded." wait={null} />}
        </>
      )}
      <ResponsiveDataGridV2
        id={id}
        name={id}
        storageKey={`${id}-${customerId}`}
        label="Locations"
        noTitle
        autoHeight
        cardToggle={cardToggle}
        isLoading={isLoading}
        rows={rows}
        columns={columns}
        getRowId={getRowId}
        slotProps={{ toolbar: { tableID: id, groupByProps: { options: locationGroups } } }}
        onRowClick={openLocation}
        onCardClick={openLocation}
      />
      {dialogs}
    </>
  );
}
