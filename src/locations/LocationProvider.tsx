import { type ReactNode, useMemo } from "react";
import { useCustomer } from "~/customers/useCustomer";
import type { LocationIds } from "~/services/session/addresses";
import { useGetLocationsV3Query } from "~/services/slices/locationsV3.slice";
import { useBreadcrumbName } from "~/ui/breadcrumbs/BreadcrumbContext";
import { LocationContext, type OpenLocation } from "./LocationContext";
import { useLiveLocationHeader } from "./useLiveLocationHeader";

export function LocationProvider({ customerId, locationId, children }: LocationIds & { children: ReactNode }) {
  const { data: customerData, refetch: reloadCustomerData } = useCustomer(customerId);
  const {
    currentData,
    isFetching,
    refetch: reloadLocationData,
  } = useGetLocationsV3Query({ customerId, locationId }, { refetchOnMountOrArgChange: true });
  const locationData = currentData?.items.at(0);
  const isLocationMissing = !locationData && !isFetching;
  const { header, reloadHeader, scan, isScanning, startScan } = useLiveLocationHeader(locationId);

  useBreadcrumbName(customerId, customerData?.name);
  useBreadcrumbName(locationId, locationData?.name);

  const openLocation = useMemo<OpenLocation>(
    () => ({
      customerData,
      reloadCustomerData,
      locationData,
      isLocationMissing,
      reloadLocationData,
      locationHeaderData: header,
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
      reloadHeader,
      scan,
      isScanning,
      startScan,
    ],
  );
  return <LocationContext value={openLocation}>{children}</LocationContext>;
}
