/*
 * Gathers a device's driver requests and their states under the names its components use. It keeps
 * nothing itself: reads live in the query cache and the two mutations under fixed keys with the
 * device's ID, so callers for one device share a state and those for another don't.
 */
import { skipToken } from "@reduxjs/toolkit/query";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { driversApi } from "./drivers.slice";

/** Every component of a device's widget sees the same install and uninstall. */
export function useDriverEndpoints(deviceId: string, fileName: string) {
  const details = driversApi.useGetDriversDetailsV1Query({ deviceId }, ON_OPENING);
  const [searchDriversQuery] = driversApi.useLazyGetDriversSearchV1Query();
  // Watches the cached search for the typed name without sending anything, so typing alone makes
  // no request.
  const search = driversApi.endpoints.getDriversSearchV1.useQueryState(fileName ? { deviceId, fileName } : skipToken);
  const [installDriversMutation, install] = driversApi.usePostDriversInstallV1Mutation({ fixedCacheKey: `installDrivers-${deviceId}` });
  const [uninstallDriversMutation, uninstall] = driversApi.usePostDriversUninstallV1Mutation({
    fixedCacheKey: `uninstallDrivers-${deviceId}`,
  });

  // The details and the search use currentData, which is undefined for new arguments until they
  // are answered, where data would still hold the previous device's or name's result.
  return {
    details: {
      read: details,
      driverDetails: details.currentData?.results,
      isLoadingDriverDetails: details.isLoading,
    },
    search: {
      searchDriversQuery,
      isLoadingDriverSearch: search.isFetching,
      foundDrivers: search.isSuccess && Boolean(search.currentData?.results?.available),
      hasSearchFailed: search.isError,
      isSearchUninitialized: search.isUninitialized,
    },
    install: {
      installDriversMutation,
      isInstalling: install.isLoading,
      isDriverInstalledLocal: install.isSuccess,
      resetInstall: install.reset,
    },
    uninstall: {
      uninstallDriversMutation,
      isUninstalling: uninstall.isLoading,
      driverUninstalled: uninstall.isSuccess,
      resetUninstall: uninstall.reset,
    },
  };
}
