/*
 * Combines two reads, the automation account and the location's controllers, into one context
 * value. The controller named by the account wins, and a registered controller with a project is
 * the fallback. Consumers should look at isLoading first, since one answer may arrive before the
 * other.
 */
import { skipToken } from "@reduxjs/toolkit/query";
import { createContext, type ReactNode } from "react";
import { useGetAccountsAutomationV2Query } from "~/services/slices/automationAccounts.slice";
import { useGetAutomationControllersV1Query } from "~/services/slices/automationControllers.slice";

type PrimaryController = { primaryControllerDeviceId?: string; isLoading: boolean; isError: boolean; refetch: () => void };

export const PrimaryControllerContext = createContext<PrimaryController>({ isLoading: false, isError: false, refetch: () => {} });

/** Tells the lists below it which automation controller is the location's primary one. */
export function PrimaryControllerProvider({ locationId, children }: { locationId: string; children: ReactNode }) {
  // An empty location id skips both queries.
  const location = locationId ? { locationId } : skipToken;
  const account = useGetAccountsAutomationV2Query(location);
  const controllers = useGetAutomationControllersV1Query(location);
  // currentData is empty while a new location is being read, so the previous location's controller
  // is not carried over.
  const registered = controllers.currentData?.items.find((controller) => controller.hasProject && controller.registered);

  const value = {
    primaryControllerDeviceId: account.currentData?.account?.controllerId || registered?.deviceId,
    isLoading: account.isLoading || controllers.isLoading,
    isError: account.isError || controllers.isError,
    // Refetching a skipped query throws, hence the check of the location id.
    refetch() {
      if (locationId) for (const read of [account, controllers]) read.refetch();
    },
  };
  return <PrimaryControllerContext value={value}>{children}</PrimaryControllerContext>;
}
