/*
 * Lays out the Rooms tab: a side menu with the ordered rooms and, beside or below it, the pane of
 * the selected room. The data and the actions come from useRoomsState, and two feature flags
 * decide which of two panes is shown. The project is also put into a context, from which nested
 * parts such as the utilities card read it. Until there are rooms to show, a waiting or failure
 * screen takes the place of the layout.
 */
import Divider from "@mui/material/Divider";
import Grid from "@mui/material/Grid";
import Stack from "@mui/material/Stack";
import { SideMenu } from "~/locations/side-menu/SideMenu";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { ScreenSuspense } from "~/ui/routing/ScreenSuspense";
import { useIsBelowMd } from "~/ui/theme/useIsBelowMd";
import { RoomsProjectContext } from "../RoomsProjectContext";
import { RoomsKeptContext } from "../useLocationRooms";
import { QuickCreateRoom } from "./QuickCreateRoom";
import { RoomNamePanel } from "./RoomNamePanel";
import { RefreshProjectButton, RoomUtilitiesCard } from "./RoomUtilitiesCard";
import { useRoomsState } from "./useRoomsState";

/**
 * Loaded on demand, so those who see the newer pane need not download the older one; the
 * ScreenSuspense in pane covers the wait.
 */
const RoomDeviceGridPane = lazyScreen(() => import("../older/RoomDeviceGridPane"), "RoomDeviceGridPane");

/** The Rooms tab. */
export function RoomManagementPage() {
  const { locationId, rooms, roomsRead, devicesRead, project, selectedRoom, sync, ...state } = useRoomsState();
  const [isSmallScreen] = useIsBelowMd();
  const [isGridUpdate] = useSplitTreatment(FeatureFlag.dataGridUpdate);
  const [isUINewRoomsDeviceList] = useSplitTreatment(FeatureFlag.uiRoomsNewDeviceList);
  // Either flag alone is enough for the newer pane.
  const isNewer = isGridUpdate || isUINewRoomsDeviceList;
  // Undefined if there is no primary controller. The buttons below default it to true, so they are
  // blocked by a controller known to be unregistered, not by a missing one.
  const isControllerRegistered = project.primary?.registered;

  function pane() {
    if (!selectedRoom) return null;
    // A failure replaces the pane only if there is no data at all. When a later fetch fails, the
    // devices read before stay on screen.
    if (!devicesRead.data && !devicesRead.isLoading) {
      return <ReadFailure text="The devices could not be loaded." onReload={devicesRead.refetch} />;
    }
    const room = { selectedRoom, defaultRoom: state.defaultRoom, devices: state.devices, loading: state.showSpinner };
    // Keyed, so that neither a draft nor a selection of one room reaches the next.
    return (
      <ScreenSuspense key={selectedRoom.id} fallback={<PageLoadingIndicator />}>
        {isNewer ? <RoomNamePanel {...room} {...sync} /> : <RoomDeviceGridPane {...room} />}
      </ScreenSuspense>
    );
  }

  // Stands after the hooks, which must run in the same order on every render. From here on rooms
  // is a list, possibly an empty one.
  if (!rooms) return <WaitOrFailure read={roomsRead} text="The rooms could not be read." wait={<PageLoadingIndicator />} />;
  // On a small screen the utilities card stands above the menu for the older pane alone, because
  // the newer one draws the card itself. On a wide screen its contents are spread around the menu
  // instead.
  return (
    <RoomsKeptContext value={true}>
      <RoomsProjectContext value={project}>
        <Grid container spacing={3} sx={{ py: 3 }}>
          <Grid size={{ xs: 12, md: 3, lg: 2 }}>
            <Stack spacing={isSmallScreen ? 3 : 1}>
              {isSmallScreen && !isNewer && <RoomUtilitiesCard {...sync} />}
              <SideMenu
                renderAsStack
                reorder
                baseRoute="room-management"
                menuListId={`rooms_manage_rooms_list_${locationId}`}
                listItems={rooms}
                isRefreshing={roomsRead.isFetching}
                menuGridExtension={!isSmallScreen && <QuickCreateRoom rooms={rooms} isControllerRegistered={isControllerRegistered} />}
                onDragEnd={state.onDragEnd}
              />
              {!isSmallScreen && project.hasOrrinProject && (
                <>
                  <RefreshProjectButton {...sync} isControllerRegistered={isControllerRegistered} />
                  <Divider />
                </>
              )}
            </Stack>
          </Grid>
          <Grid size={{ xs: 12, md: 9, lg: 10 }}>{pane()}</Grid>
        </Grid>
      </RoomsProjectContext>
    </RoomsKeptContext>
  );
}
