/*
 * Gathers what the Manage Access page needs to know about one location: the rows of people with
 * access, the state of the reads behind them and what can be handed over. Users come from one read
 * and the automation account from another, and both are merged into a single list. A failed
 * account read is passed on for the page to show, while unknown projects are told by a passing
 * message. Either is held back where a failure is expected or is told elsewhere.
 */
import { skipToken } from "@reduxjs/toolkit/query";
import { use, useEffect, useMemo } from "react";
import { buildProjectAccessRows } from "~/automation/account/invitation";
import { useLocationAutomationAccount } from "~/automation/account/useLocationAutomationAccount";
import { useDealerVerification } from "~/automation/partner-link/useDealerVerification";
import { useAutomationProjectStatus } from "~/automation/project/useAutomationProjectStatus";
import { useControllerRows } from "~/automation/project/useControllerRows";
import { LocationContext } from "~/locations/LocationContext";
import { useLocationIds } from "~/locations/useLocationIds";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useGetAutomationControllersV1Query } from "~/services/slices/automationControllers.slice";
import type { Customer } from "~/services/slices/Customer";
import { useGetConnectVelmoraconnectusersV1Query } from "~/services/slices/endUsers.slice";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { hasSurveillanceHandoff, reachesLocation } from "../endUserAccess";

/** Who has access at the route's location, and which of its systems can be handed over. */
export function useProjectAccess({ customerId, isSharedIn }: Customer) {
  const { locationId } = useLocationIds();
  const { locationData, locationHeaderData } = use(LocationContext);
  const [isMultiSite] = useSplitTreatment(FeatureFlag.multiSiteManagement);
  // `skipToken` keeps the request from being made for a shared customer, so this read has no data
  // then.
  const usersRead = useGetConnectVelmoraconnectusersV1Query(isSharedIn ? skipToken : { customerId }, ON_OPENING);
  const accountRead = useLocationAutomationAccount(locationId, ON_OPENING);
  const controllersRead = useGetAutomationControllersV1Query({ locationId });
  const { locationControllersWithProjects, areProjectsUnknown, hasAccountFailed } = useControllerRows(locationId);
  const { enableCustomerHandoff, deviceIsOffline } = useAutomationProjectStatus({ locationId });

  // The page's busy flag and the failure message both depend on this, so a reload of either read
  // counts.
  const isFetchingProjects = accountRead.isFetching || controllersRead.isFetching;
  const { dealerNotVerified, isLoadingDealerMapping } = useDealerVerification();
  // For a dealer without a partner account these reads are expected to fail, and the header speaks for a location that can't be read.
  const isWorthTelling = !isLoadingDealerMapping && !dealerNotVerified && Boolean(locationData);
  // Waiting until nothing is being fetched keeps an old failure from being told during a retry. If
  // the retry fails too, the flag goes from false to true and the message appears again.
  useProjectsFailureMessage(areProjectsUnknown && !isFetchingProjects && isWorthTelling);

  // `currentData` belongs to the current customer, so after a switch the former customer's users
  // can't slip into the rows.
  const users = usersRead.currentData?.items;
  const account = accountRead.data?.account;
  // With multi-site management the users are narrowed to those who reach this location; without it
  // each user of the customer is listed. Either input may still be undefined, so rows can appear
  // before both reads are done.
  const rows = useMemo(
    () => buildProjectAccessRows(account, isMultiSite ? users?.filter((user) => reachesLocation(user, locationId)) : users),
    [account, users, isMultiSite, locationId],
  );

  // The camera handoff is judged by the unfiltered users, not by the rows, and by an empty list
  // while they are unread. The project type is left undefined if the device is offline, even when
  // the project is otherwise ready.
  return {
    rows,
    usersRead,
    /** Present when it isn't known whether somebody has been invited to the automation system. */
    unreadAccount: isWorthTelling && hasAccountFailed && !accountRead.isDealerMappingError ? accountRead : undefined,
    isAccountLoading: accountRead.isLoading,
    isFetching: usersRead.isFetching || isFetchingProjects,
    /** The type of the automation project, if that is ready to be handed over. */
    readyProjectType: enableCustomerHandoff && !deviceIsOffline ? account?.projectType : undefined,
    primaryController: locationControllersWithProjects.at(0),
    offersCameraHandoff: hasSurveillanceHandoff(users ?? [], locationId, locationHeaderData?.surveillance),
  };
}

function useProjectsFailureMessage(hasFailed: boolean) {
  const { enqueueErrorSnackbar } = useSnackbar();
  // Running as an effect on the flag ties the message to the moment of failing; sent during
  // rendering, it would repeat with each render.
  useEffect(() => {
    if (hasFailed) enqueueErrorSnackbar("Unable to retrieve automation projects");
  }, [hasFailed, enqueueErrorSnackbar]);
}
