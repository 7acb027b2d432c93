/*
 * Builds the values of the health tiles: five device counts that link to the device list, and a
 * ticket count where the location has a plan and the flag is on. The device read fills the store,
 * from which a selector takes the counts. The ticket count waits for a chain of reads, first the
 * plans, then the account and then the tickets, each skipped until the one before allows it.
 */
import { useEffect } from "react";
import { useSelector } from "react-redux";
import { useLocationDevices, useLocationDevicesQueryArgs } from "~/services/devices/useLocationDevices";
import { isFailedRead } from "~/services/failure";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { locationAddress, UPDATES_FIRST } from "~/services/session/addresses";
import { useGetAccountsAutomationV2Query } from "~/services/slices/automationAccounts.slice";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { selectLocationDeviceCounts } from "../health/deviceCounts";
import type { HealthTileValue } from "../health/HealthTile";
import { useLocationIds } from "../useLocationIds";
import { selectLocationSubscriptionPlans, useLocationSubscriptionPlans } from "../useLocationSubscriptionPlans";
import { useOpenTicketsQuery } from "./dashboard.slice";

/** Each `state` tells the device list how to sort and what to show. */
const deviceTiles = [
  { type: "critical", state: { rdgSortOverride: "status:desc", sortValue: "notify:desc", monitored: true } },
  { type: "limited", state: { rdgSortOverride: "status:desc", sortValue: "notify:asc", degraded: true } },
  { type: "healthy", state: { rdgSortOverride: "status:asc", sortValue: "notify:asc", monitored: true } },
  { type: "updates", state: UPDATES_FIRST },
  { type: "total", state: { sortValue: "" } },
] as const;

export function useLocationHealthScores() {
  const ids = useLocationIds();
  const devices = useLocationDevices(ids.locationId);
  const tickets = useTickets(ids.locationId);

  // The selector needs the same query arguments as `useLocationDevices` above, since they identify
  // the cached device list it counts.
  const counts = useSelector(selectLocationDeviceCounts(useLocationDevicesQueryArgs(ids.locationId)));
  const pathname = locationAddress(ids, "devices");
  const scores: HealthTileValue[] = deviceTiles.map(({ type, state }) => ({ type, number: counts[type], linkTo: { pathname, state } }));
  // The tickets come last and are left out altogether when not offered, so the row has either five
  // or six tiles.
  if (tickets) scores.push({ type: "tickets", ...tickets });
  return {
    scores,
    isLoading: devices.isLoading,
    /** The counts would all be zero, which reads as "nothing is wrong". */
    hasFailed: !devices.data && !devices.isLoading,
    reload: devices.refetch,
  };
}

/** Nothing where no tickets are offered. */
function useTickets(locationId: string) {
  const { enqueueErrorSnackbar } = useSnackbar();
  const [isOn] = useSplitTreatment(FeatureFlag.locationDashboardUpdates);
  const plans = useSelector(selectLocationSubscriptionPlans(useLocationSubscriptionPlans()));
  // Plans that are still unknown count as none, so no tile is promised before a plan has been
  // seen.
  const isOffered = isOn && Boolean(plans?.length);

  const account = useGetAccountsAutomationV2Query({ locationId }, { skip: !isOffered });
  // Waits for the account, so that no tickets are requested for one that turns out to exclude
  // Assist. If the account can't be read, nothing excludes it and the tickets are requested.
  const isAssisted = isOffered && !account.isLoading && !account.currentData?.account?.excludeAssist;
  // A cached count may be out of date, so each mount and each change of location reads it again.
  const read = useOpenTicketsQuery({ locationId }, { skip: !isAssisted, refetchOnMountOrArgChange: true });
  const { currentData, isFetching, isError, refetch } = read;

  // Reported from an effect so that one failure gives one message, not one for each render.
  useEffect(() => {
    if (isError) enqueueErrorSnackbar("Unable to fetch open tickets count");
  }, [isError, enqueueErrorSnackbar]);

  if (!isOffered) return undefined;
  // An account that excludes Assist gets a fixed 0 without a request. Otherwise the number stays
  // undefined until it is read, and a click does something only after a failed read, when it tries
  // again.
  return {
    isLoading: account.isLoading || (isFetching && !currentData),
    number: isAssisted ? currentData?.openTickets : 0,
    onClick: isFailedRead(read) ? refetch : undefined,
  };
}
