/*
 * Shows the customers' locations on a full-size map, with a search bar, status cards and markers
 * laid over it. One read supplies the locations, which are sorted into groups once; the chosen
 * group is held here and decides which markers are drawn. The search bar can set any group, while
 * the status cards can switch to those needing attention.
 */
import Box from "@mui/material/Box";
import { useEffect, useMemo, useState } from "react";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { GoogleMapWrapper } from "~/ui/map/GoogleMapWrapper";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { Placeholder } from "~/ui/page/Placeholder";
import { ScreenName } from "~/ui/page/ScreenName";
import { useApiErrorSnackbar } from "~/ui/snackbar/useApiErrorSnackbar";
import { MAX_ZOOM } from "./clusters";
import { EmptyMapDialog } from "./EmptyMapDialog";
import { LocationMarkers } from "./LocationMarkers";
import { type GroupKey, groupLocations } from "./locationGroups";
import { MapSearchBar } from "./MapSearchBar";
import { useGetLocationsSimpleV2Query } from "./mapLocations.slice";
import { StatusCards } from "./StatusCards";

/**
 * Locations that do not pass this filter are missing from the answer, so an empty result does not
 * mean that the user has none; locationCount tells the two cases apart.
 */
const QUERY = { filter: "hasVerifiedAddress:true", sort: "name:asc" };
/**
 * The view before any markers are mounted; LocationMarkers then fits the map to its locations.
 */
const START = { lat: 40.73061, lng: -73.935242 };
// The map is the whole screen, so the plain wheel and one finger are its own.
const MAP_OPTIONS = { cooperativeGestures: false, maxZoom: MAX_ZOOM };

const noMap = (
  <Placeholder
    icon="location"
    title="The map cannot be shown"
    description="It needs a browser with WebGL, and a map service in the application's settings."
    sx={{ height: "100%" }}
  />
);

export function CustomersMapPage() {
  const { locationCount = 0 } = useUserDetails();
  const reportFailure = useApiErrorSnackbar();
  const { data, isFetching, error, refetch } = useGetLocationsSimpleV2Query(QUERY, { refetchOnMountOrArgChange: true });
  const groups = useMemo(() => groupLocations(data?.items), [data]);
  const [group, setGroup] = useState<GroupKey>("all");

  // Cleared while a read is under way, so a repeated failure goes from undefined to an error again
  // and is reported anew.
  const failure = isFetching ? undefined : error;
  // If earlier data exists, a failed read leaves the map usable and only the snackbar tells of it;
  // the search bar gives way to the reload box when there is nothing to show.
  const isUnread = Boolean(error) && !data;
  useEffect(() => {
    if (failure) reportFailure(failure, "Unable to load the locations. Please try again.");
  }, [failure, reportFailure]);

  // The group is the key of LocationMarkers, so another filter mounts it afresh, which fits the
  // map again and closes an open window. New data within the same group leaves the view where it
  // is. The empty dialog waits for a finished read without an error.
  return (
    <Box sx={{ position: "relative", height: "100%", minHeight: 320 }}>
      <ScreenName>Map</ScreenName>
      <GoogleMapWrapper center={START} zoom={8} mapOptions={MAP_OPTIONS} fallback={noMap}>
        {!isUnread && <MapSearchBar groups={groups} group={group} onGroupChange={setGroup} />}
        {data && <StatusCards groups={groups} locationCount={locationCount} onShowAttention={() => setGroup("attention")} />}
        {groups[group].length > 0 && <LocationMarkers key={group} locations={groups[group]} />}
      </GoogleMapWrapper>
      {isFetching && <LegacyProgress variant="horizontal" sx={{ position: "absolute", top: 0 }} />}
      {isUnread && (
        <Box sx={{ position: "absolute", top: 62, insetInline: 12 }}>
          <ReadFailure text="The locations could not be loaded." isReloading={isFetching} onReload={refetch} />
        </Box>
      )}
      {!isFetching && !error && data?.items.length === 0 && <EmptyMapDialog hasLocations={locationCount > 0} />}
    </Box>
  );
}
