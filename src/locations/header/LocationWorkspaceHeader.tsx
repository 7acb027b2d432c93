/*
 * Draws what stands above the pages of a location: banners, the title with its bell and menu, and
 * the tabs. The location comes from `LocationContext` and the customer from a query of its own, so
 * either may arrive first. Until the location is there, skeletons hold its place and the bell and
 * menu are left out. A missing location replaces the whole header with a message and a reload
 * button.
 */
import Box from "@mui/material/Box";
import Skeleton from "@mui/material/Skeleton";
import Stack from "@mui/material/Stack";
import { use, useEffect } from "react";
import { useSelector } from "react-redux";
import { useDeleteDialog } from "~/customers/deletion/useDeleteDialog";
import { useCustomer } from "~/customers/useCustomer";
import { locationAddress } from "~/services/session/addresses";
import { DeviceNotificationsList } from "~/ui/banners/DeviceNotificationsList";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { PageTitle } from "~/ui/page/PageTitle";
import { PageTitleChips } from "~/ui/page/PageTitleChips";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { LocationAlertBanners } from "../banners/LocationAlertBanners";
import { UnclaimedDevicesBanner } from "../banners/UnclaimedDevicesBanner";
import { LocationContext } from "../LocationContext";
import { NotificationToggle } from "../NotificationToggle";
import { useLocationIds } from "../useLocationIds";
import { selectLocationSubscriptionPlans, useLocationSubscriptionPlans } from "../useLocationSubscriptionPlans";
import { CustomerMenu } from "./CustomerMenu";
import { LocationTabs } from "./LocationTabs";

/** The height of the bell, so that the title's row has its own before the location is known. */
const TITLE_ROW_HEIGHT = 40;

/**
 * `flexShrink` keeps a long title from squeezing the dot out of its round shape.
 */
const offlineDot = { flexShrink: 0, width: 12, height: 12, ml: 1, borderRadius: "50%", bgcolor: "error.main" };

export function LocationWorkspaceHeader() {
  const ids = useLocationIds();
  const { customerId, locationId } = ids;
  const {
    locationData: location,
    isLocationMissing,
    locationHeaderData,
    reloadLocationData,
    reloadLocationHeaderData,
  } = use(LocationContext);
  const { data: customer, refetch: reloadCustomer } = useCustomer(customerId);
  // The plans are handed to the title only once the location is known.
  const plans = useSelector(selectLocationSubscriptionPlans(useLocationSubscriptionPlans()));
  const isPhone = useIsBelow("sm");
  // This hook is from `customers/deletion`. The one of the same name under `locations/form` has no
  // `takesCustomerAlong`.
  const { openDeleteDialog, deleteDialog } = useDeleteDialog("deleteLocation", { ...ids, takesCustomerAlong: true });

  // The menu goes by the count of locations, which may have changed since it was cached.
  useEffect(() => {
    // A failed read is recognised by `isError` in the result. It is only logged, as the header can
    // do with the customer it has.
    reloadCustomer().then(({ isError }) => isError && console.error("Unable to refetch customer"));
  }, [reloadCustomer]);

  // Asks for all three records again. The context's two functions may be absent, hence the
  // optional calls.
  function reload() {
    reloadLocationData?.();
    reloadLocationHeaderData?.();
    reloadCustomer();
  }

  // Has to come after the hooks above, since React needs them to run in the same order on every
  // render.
  if (isLocationMissing) return <ReadFailure text="The location could not be loaded. It may have been deleted." onReload={reload} />;

  // False as well while the location is still loading.
  const isPro = location?.licenseType === "pro";
  // On a phone the chips get a row of their own below the title, with a skeleton there until the
  // location is known. A customer that has not loaded counts as 0 locations, for which
  // `CustomerMenu` draws nothing.
  return (
    <Box sx={{ pt: 2 }}>
      {deleteDialog}
      <DeviceNotificationsList />
      <LocationAlertBanners {...locationHeaderData} {...ids} />
      <Stack direction="row" sx={{ alignItems: "center", gap: 1, minHeight: TITLE_ROW_HEIGHT, mb: { xs: 1, sm: 2 } }}>
        <PageTitle title={location?.name ?? <Skeleton width={160} />} pro={isPro} plans={location && plans} />
        {location?.isOffline && <Box role="img" title="Offline" sx={offlineDot} />}
        {location && <NotificationToggle id={locationId} type="location" isEnabled={location.hasNotificationsEnabled} />}
        <Box sx={{ flex: 1 }} />
        {location && (
          <CustomerMenu
            canDelete={location.canDelete}
            editLocationPath={locationAddress(ids, "project-settings/location-details#edit-location-info")}
            editCustomerPath={locationAddress(ids, "project-settings/location-details#edit-customer-info")}
            handleDeleteLocation={openDeleteDialog}
            locationCount={customer?.totalLocations ?? 0}
            isSharedIn={customer?.isSharedIn}
          />
        )}
      </Stack>
      {isPhone && !location && <Skeleton variant="rounded" width={46} height={24} sx={{ mb: 2, borderRadius: 4 }} />}
      {isPhone && location && <PageTitleChips plans={plans} pro={isPro} sx={{ mb: 2, flexWrap: "wrap" }} />}
      <UnclaimedDevicesBanner />
      <LocationTabs />
    </Box>
  );
}
