/*
 * Joins two reads for a controller's screen: the automation account of the location in the route,
 * and the OS version reported for the device. The account read alone decides loading, error and
 * whether accData exists. The version read adds just osVersion, so while it is pending or has
 * failed that field is undefined and nothing else changes.
 */
import { skipToken } from "@reduxjs/toolkit/query";
import { useEffect, useMemo } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { api } from "~/services/api";
import { get } from "~/services/requests";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useLocationAutomationAccount } from "./useLocationAutomationAccount";

// An update may have ended since the last visit.
const FRESH = { refetchOnMountOrArgChange: 10 };

type OnController = { deviceId: string };

export const { useGetDriversOsversionsV1Query } = api.enhanceEndpoints({ addTagTypes: ["driversOsversionsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getDriversOsversionsV1: build.query<{ driversOSVersions?: (OnController & { osVersion?: string })[] }, OnController[]>({
      query: (controllers) => get("v1/drivers/osversions")({ deviceIds: controllers.map(({ deviceId }) => deviceId).join(",") }),
      providesTags: ["driversOsversionsV1"],
    }),
  }),
});

export type ControllerAccountInfo = {
  isLoading: boolean;
  isError: boolean;
  accData?: { accountName: string; email: string; commonName: string; osVersion?: string };
};

/** The account of the route's location as it concerns this controller: empty texts when it is another controller's. */
export function useControllerAccountInfo(deviceId: string): ControllerAccountInfo {
  const { enqueueErrorSnackbar } = useSnackbar();
  const { data, isLoading, isError } = useLocationAutomationAccount(useLocationIds().locationId);
  const versions = useGetDriversOsversionsV1Query(deviceId ? [{ deviceId }] : skipToken, FRESH).currentData?.driversOSVersions;

  useEffect(() => {
    if (isError) enqueueErrorSnackbar("Unable to retrieve account information.");
  }, [isError, enqueueErrorSnackbar]);

  // The entry is looked up by deviceId and a trailing "-res" is cut off, so "3.4.1-res" becomes
  // "3.4.1". An empty text ends as undefined.
  const osVersion = versions?.find((version) => version.deviceId === deviceId)?.osVersion?.replace(/-res$/, "") || undefined;
  const hasAccount = Boolean(data?.account);
  const { accountName = "", email = "", commonName = "" } = data?.account?.controllerId === deviceId ? data.account : {};

  // The memo depends on plain values rather than on `data`, so a refetch that brings the same
  // texts returns the same object.
  return useMemo(
    () => ({ isLoading, isError, accData: hasAccount ? { accountName, email, commonName, osVersion } : undefined }),
    [isLoading, isError, hasAccount, accountName, email, commonName, osVersion],
  );
}
