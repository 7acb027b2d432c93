/*
 * Finds the automation projects that the deletion of a location or a customer has to deal with. A
 * location goes through chained queries: its account, then the controller list if no controller is
 * registered, then the details of the chosen device. A customer's projects are read in one go by
 * `readCustomerProjects`, once the customer's record has brought the locations. The hooks for both
 * run on each render, and the scope decides which of them gets arguments and which is skipped.
 */
import { skipToken } from "@reduxjs/toolkit/query";
import { skipToken as skipRead, useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { shallowEqual } from "react-redux";
import { filterPair } from "~/services/filters";
import { useGetAccountsAutomationV2Query } from "~/services/slices/automationAccounts.slice";
import { useGetAutomationControllersV1Query } from "~/services/slices/automationControllers.slice";
import type { Customer } from "~/services/slices/Customer";
import { useGetCustomersV2Query } from "~/services/slices/customers.slice";
import { useGetDevicesDetailsV1Query } from "~/services/slices/devices.slice";
import { ON_OPENING, useReadOnOpening } from "~/services/useReadOnOpening";
import { isDealerMappingFailure } from "../account/useLocationAutomationAccount";
import { firstWithProject } from "../project/projectStatus";
import { type AutomationProjectDetails, projectDetails, readCustomerProjects } from "./automationProjects";

export const AutomationProjectScope = { location: 0, customer: 1 } as const;
export type AutomationProjectScope = (typeof AutomationProjectScope)[keyof typeof AutomationProjectScope];

/**
 * One shared array, so that an empty result stays the same reference from render to render.
 */
const NO_PROJECTS: AutomationProjectDetails[] = [];

/** With every location: a customer's record otherwise lists only five. */
export const useWholeCustomer = (customerId?: string) =>
  useGetCustomersV2Query(customerId ? { filter: filterPair("customerId", customerId), loclimit: 0 } : skipToken);

function useProjectOfLocation(locationId: string | undefined, customer?: Customer) {
  const accounts = useGetAccountsAutomationV2Query(locationId ? { locationId } : skipToken, ON_OPENING);
  // Without a location id the account query is skipped, so waiting for it must not count as
  // loading.
  const isOpening = useReadOnOpening(accounts) === "waiting" && Boolean(locationId);
  const answer = accounts.currentData;
  const isRegistered = Boolean(answer?.account?.hasRegisteredController);

  // A registered controller is named by the account itself. The list is read only if the account
  // has a location but no registered controller.
  const needsList = locationId && answer?.account?.locationId && !isRegistered;
  const list = useGetAutomationControllersV1Query(needsList ? { locationId } : skipToken, ON_OPENING);
  const deviceId = isRegistered ? answer?.account?.controllerId : firstWithProject(list.currentData?.items)?.deviceId;
  const device = useGetDevicesDetailsV1Query(deviceId ? { deviceId } : skipToken);

  const reads = [accounts, list, device];
  // A dealer mapping failure is not counted as a failed read, so it doesn't by itself keep the
  // workflow from finishing.
  const failed = reads.filter((read) => read.isError && !isDealerMappingFailure(read.error));
  const isLoading = isOpening || reads.some((read) => read.isFetching);

  // The row stays as it is while its sources are being read again, or have failed.
  const [known, setKnown] = useState({ locationId, projects: NO_PROJECTS });
  const project = answer && device.currentData && projectDetails(device.currentData, answer, customer);
  // State is set during the render, so another location drops the former project before anything
  // is shown. `projectDetails` builds a new object each time; comparing its fields instead of the
  // reference is what keeps this from rendering without end.
  if (known.locationId !== locationId) setKnown({ locationId, projects: NO_PROJECTS });
  else if (!isLoading && failed.length === 0 && !shallowEqual(project, known.projects[0])) {
    // If the settled reads find no project any more, the row that was known is removed.
    setKnown({ locationId, projects: project ? [project] : NO_PROJECTS });
  }

  return { projects: known.projects, isRegistered, isLoading, failed };
}

/** The automation projects of a location, or of a whole customer, read when the screen opens. Without a scope nothing is read. */
export function useLocationAutomationProject(scope: AutomationProjectScope | undefined, locationId?: string, customerId?: string) {
  // The scope is compared with undefined because `location` is 0 and would fail a test for truth.
  const customers = useWholeCustomer(scope === undefined ? undefined : customerId);
  const customer = customers.currentData?.items[0];
  const isCustomerScope = scope === AutomationProjectScope.customer;

  const ofLocation = useProjectOfLocation(scope === AutomationProjectScope.location ? locationId : undefined, customer);
  // The location ids are part of the key, so a changed set of locations starts a new read. With
  // both times at 0, an earlier answer is neither kept after use nor taken as fresh.
  const ofCustomer = useQuery({
    queryKey: ["automationProjects", customerId, customer?.locations.map((location) => location.locationId)],
    queryFn: isCustomerScope && customer ? () => readCustomerProjects(customer) : skipRead,
    gcTime: 0,
    staleTime: 0,
    refetchOnWindowFocus: false,
  });

  // A failed customer read counts only in the customer scope. For a location that record supplies
  // no more than names and the customer id.
  const unread = [...ofLocation.failed, ...(isCustomerScope && customers.isError ? [customers] : [])];

  return {
    automationProjectDetails: isCustomerScope ? (ofCustomer.data ?? NO_PROJECTS) : ofLocation.projects,
    /** A location's project follows its account by itself. */
    async refetchAutomationProjects() {
      if (isCustomerScope && customer) await ofCustomer.refetch();
    },
    isProjectRegistered: ofLocation.isRegistered,
    isLoading: customers.isLoading || ofLocation.isLoading || ofCustomer.isFetching,
    /** For `WaitOrFailure`. What an earlier read has answered counts for nothing here. */
    failedReads: unread.map(({ isFetching, refetch }) => ({ error: true, isFetching, refetch })),
  };
}
