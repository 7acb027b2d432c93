/*
 * Loads what the category menu depends on, then hands the menu's entries to the side menu.
 * Devices, the location's header and the feature flags must have settled first, because they
 * decide which entries exist. Rooms are subscribed to here as well, but the page does not wait for
 * them.
 */
import Box from "@mui/material/Box";
import { use } from "react";
import { RoomsKeptContext, useLocationRoomsSubscription } from "~/automation/rooms/useLocationRooms";
import { PrimaryControllerProvider } from "~/devices/list/PrimaryControllerProvider";
import { useLocationDevices } from "~/services/devices/useLocationDevices";
import { useFlagClient } from "~/services/flags/FlagContext";
import { locationHeaderApi } from "~/services/slices/locationHeader.slice";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { LocationContext } from "../LocationContext";
import { SideMenu } from "../side-menu/SideMenu";
import { useLocationIds } from "../useLocationIds";
import { useCategoryMenuList } from "./useCategoryMenuList";

/** The Categories tab. It keeps devices and rooms read for all its lists, so that going from one to the next asks nothing. */
export function LocationCategoriesPage() {
  const { locationId } = useLocationIds();
  const devices = useLocationDevices(locationId);
  // useQueryState reads the cached state without starting a request or holding a subscription, so
  // the header has to be requested elsewhere. currentData is empty after a change of location, so
  // the previous location's hub id is not used.
  const header = locationHeaderApi.endpoints.getLocationsHeaderV1.useQueryState({ locationId });
  const { isSettled: areFlagsKnown } = useFlagClient();
  const { isLocationHeaderMissing: isHubUnknown } = use(LocationContext);
  // Hooks must run on each render, so this one stands before the early returns and takes an empty
  // list until the devices arrive.
  const listItems = useCategoryMenuList({ devices: devices.data ?? [], hubDeviceId: header.currentData?.hubDeviceId, isHubUnknown });
  useLocationRoomsSubscription(locationId);

  // Each of the three can bring the entry that the address names.
  if (devices.isLoading || !(header.currentData || header.error) || !areFlagsKnown) return <PageLoadingIndicator />;
  // Tests the data, not the error: devices read earlier stay on screen when a later refresh fails.
  if (!devices.data) return <ReadFailure text="The devices could not be loaded." onReload={devices.refetch} />;
  return (
    <RoomsKeptContext value={true}>
      <PrimaryControllerProvider locationId={locationId}>
        <Box sx={{ py: 3 }}>
          <SideMenu
            baseRoute="categories"
            menuListId={`categories_list_${locationId}`}
            listItems={listItems}
            isRefreshing={devices.isFetching || header.isFetching}
          />
        </Box>
      </PrimaryControllerProvider>
    </RoomsKeptContext>
  );
}
