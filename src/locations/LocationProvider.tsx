/*
 * Reads the customer, the location record and the live header of one location and hands them down
 * through LocationContext as one object. The two queries' `refetch` functions are wrapped by
 * `useReload`, so that whoever takes them from the context may call them at any moment. The header
 * also drives the record: when its handoff state falls from true to false, the location is read
 * again.
 */
import { type ReactNode, useCallback, useEffect, useMemo, useRef } from "react";
import { useCustomer } from "~/customers/useCustomer";
import type { LocationIds } from "~/services/session/addresses";
import { useGetLocationsV3Query } from "~/services/slices/locations.slice";
import { useBreadcrumbName } from "~/ui/breadcrumbs/BreadcrumbContext";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { LocationContext, type OpenLocation } from "./LocationContext";
import { useLiveLocationHeader } from "./useLiveLocationHeader";

/**
 * `refetch` throws before the query has been started, when the effects of what stands below run first, and after the workspace
 * has been left, when a save may still end.
 */
function useReload(refetch: () => PromiseLike<unknown>) {
  const isStillShown = useIsStillShown();
  const isStarted = useRef(false);
  useEffect(() => {
    isStarted.current = true;
    return () => {
      isStarted.current = false;
    };
  }, []);
  // While either guard fails, the promise simply settles with false and no read is sent. The ref
  // is looked up at call time, so mounting does not change the callback's identity.
  return useCallback(async () => isStarted.current && isStillShown() && refetch(), [refetch, isStillShown]);
}

export function LocationProvider({ customerId, locationId, children }: LocationIds & { children: ReactNode }) {
  const { data: customerData, refetch: refetchCustomer } = useCustomer(customerId);
  const { currentData, isFetching, refetch } = useGetLocationsV3Query({ customerId, locationId }, { refetchOnMountOrArgChange: true });
  const reloadCustomerData = useReload(refetchCustomer);
  const reloadLocationData = useReload(refetch);
  const locationData = currentData?.items.at(0);
  // An empty `items` list gives no record, which counts as missing only once the fetch has ended.
  const isLocationMissing = !locationData && !isFetching;
  const { header, isHeaderMissing, reloadHeader, scan, isScanning, startScan } = useLiveLocationHeader(locationId);

  // The record's right to take pictures returns when the customer grants access to the cameras.
  const isHandedOff = header?.surveillance?.isHandoffComplete;
  const wasHandedOff = useRef(isHandedOff);
  useEffect(() => {
    // Only a direct step from true to false reloads. Going from true to undefined and then to
    // false does not, because the ref has become undefined in between.
    if (wasHandedOff.current && isHandedOff === false) reloadLocationData();
    wasHandedOff.current = isHandedOff;
  }, [isHandedOff, reloadLocationData]);

  useBreadcrumbName(customerId, customerData?.name);
  useBreadcrumbName(locationId, locationData?.name);

  // Every consumer of the context renders again when this object changes, so a new member belongs
  // in the dependency list too, or consumers would keep its old value.
  const openLocation = useMemo<OpenLocation>(
    () => ({
      customerData,
      reloadCustomerData,
      locationData,
      isLocationMissing,
      reloadLocationData,
      locationHeaderData: header,
      isLocationHeaderMissing: isHeaderMissing,
      reloadLocationHeaderData: reloadHeader,
      isScanning,
      isScanningComplete: scan === "complete",
      isScanningFailed: scan === "failed",
      onScanLocation: startScan,
    }),
    [
      customerData,
      reloadCustomerData,
      locationData,
      isLocationMissing,
      reloadLocationData,
      header,
      isHeaderMissing,
      reloadHeader,
      scan,
      isScanning,
      startScan,
    ],
  );
  return <LocationContext value={openLocation}>{children}</LocationContext>;
}
