/*
 * Draws the locations as pins and clusters for the visible part of the map, and opens a window
 * with their details. Locations become a cluster lookup, the drawn area is put to it, and the
 * answer is the list of markers. A pin opens its window directly, while a cluster first zooms in
 * and opens a window only when zooming cannot split it further. The map must be available from the
 * context; until then nothing is fitted or drawn.
 */
import { keyframes, styled } from "@mui/material/styles";
import { useEffect, useEffectEvent, useMemo, useState } from "react";
import { compareNaturally } from "~/services/format/compareNaturally";
import type { LocationSummary } from "~/services/slices/Location";
import { type MapPosition, useMapContext } from "~/ui/map/MapContext";
import { MapInfoWindow } from "~/ui/map/MapInfoWindow";
import { MapMarker } from "~/ui/map/MapMarker";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { boundsOf, clusterImage, clusterLocations, type LocationCluster, type LocationPin, largestMarker, MAX_ZOOM } from "./clusters";
import { needsAttention } from "./locationGroups";
import { Popup, PopupGroup } from "./Popup";
import { useDrawnArea } from "./useDrawnArea";

/**
 * Limits the first fit, so that a single location or a few close ones appear with their
 * surroundings and not at the closest zoom.
 */
const OVERVIEW_MAX_ZOOM = 14;

const drop = keyframes({
  from: { translate: "0 -200px", opacity: 0 },
  "70%": { translate: "0 0", opacity: 1 },
  "85%": { translate: "0 -10px" },
  to: { translate: "0 0", opacity: 1 },
});

const Ring = styled("img")({
  display: "block",
  "@media (prefers-reduced-motion: no-preference)": { animation: `${drop} 0.8s ease backwards` },
});

/**
 * React writes the boolean attribute as the text "true" or "false", and only "true" matches the
 * selector for the warning look.
 */
const Dot = styled("div")({
  width: 26,
  height: 26,
  border: "3px solid white",
  borderRadius: "50%",
  boxShadow: "0 1px 4px rgb(0 0 0 / 50%)",
  background: "#085694",
  "&[data-attention=true]": {
    background: "#FF5722",
    "&::after": { content: '"!"', display: "block", color: "black", font: "bold 14px/20px Arial, sans-serif", textAlign: "center" },
  },
});

/**
 * The list must hold at least one location, since the window takes its id and label from the
 * first.
 */
type InfoWindow = { position: MapPosition; locations: LocationSummary[] };

/** Fits the map to the locations when it appears; a new key does so again. */
export function LocationMarkers({ locations }: { locations: LocationSummary[] }) {
  const { map } = useMapContext();
  const [infoWindow, setInfoWindow] = useState<InfoWindow>();
  // Keeps fitted markers clear of the search bar, the edges and, on wide screens, the status cards.
  const padding = { top: 110, bottom: 50, left: useIsBelow("md") ? 50 : 250, right: 70 };

  // An effect event sees the current map, locations and padding without making the effect depend
  // on them. findMarkers is declared further down, which works because this body runs after the
  // render has finished.
  const showAll = useEffectEvent(() => {
    const bounds = boundsOf(locations);
    if (!map || !bounds) return;
    map.fitBounds(bounds, { padding, maxZoom: OVERVIEW_MAX_ZOOM, animate: false });
    // A phone is too narrow for the whole world.
    const [[west], [east]] = map.getBounds().toArray();
    // The bounds run west, south, east, north. If the locations span -120 to 10 but the map shows
    // just -90 to -20 after fitting, both ends are cut off, and the map is centred on the largest
    // marker instead. The zoom is cut to a whole level for that lookup, 2.7 to 2.
    if (west > bounds[0] || east < bounds[2]) map.setCenter(largestMarker(findMarkers, Math.floor(map.getZoom())));
  });
  // Without dependencies the fit happens on mounting only, so refreshed locations do not take the
  // map away from where the user has moved it.
  useEffect(() => showAll(), []);

  const area = useDrawnArea(map);
  const findMarkers = useMemo(() => clusterLocations(locations), [locations]);
  // Recomputed when the drawn area or the lookup changes; before the first area is known there are
  // no markers.
  const markers = useMemo(() => (area ? findMarkers(area.bounds, area.zoom) : []), [findMarkers, area]);

  function openCluster(cluster: LocationCluster) {
    // Sorted by name because the window lists them in this order and takes its position from the
    // first one.
    const members = cluster.members().sort((a, b) => compareNaturally(a.name, b.name));
    const bounds = boundsOf(members);
    if (!map || !bounds) return;
    // The cluster is about to go, and would take the keyboard's place with it.
    map.getCanvas().focus({ preventScroll: true });
    map.fitBounds(bounds, { padding, maxZoom: MAX_ZOOM, animate: false });
    // The fit is not animated, so the new zoom can be read at once. Reaching the maximum means
    // that the members lie too close together to be separated, and they are listed in a window;
    // below it, a window opened earlier is closed.
    setInfoWindow(map.getZoom() >= MAX_ZOOM ? { position: members[0].geometry ?? cluster.position, locations: members } : undefined);
  }

  return (
    <>
      {markers.map((marker) =>
        "locationInfo" in marker ? (
          <PinMarker
            key={marker.key}
            pin={marker}
            onOpen={() => setInfoWindow({ position: marker.position, locations: [marker.locationInfo] })}
          />
        ) : (
          <ClusterMarker key={marker.key} cluster={marker} onOpen={() => openCluster(marker)} />
        ),
      )}
      {infoWindow && <LocationsWindow {...infoWindow} onClose={() => setInfoWindow(undefined)} />}
    </>
  );
}

function PinMarker({ pin: { position, locationInfo }, onOpen }: { pin: LocationPin; onOpen: () => void }) {
  // Yields false for a location in order, which the filter below drops; otherwise the title reads
  // like "Sam Solano, Home, needs attention".
  const trouble = needsAttention(locationInfo) && "needs attention";
  const title = [locationInfo.customerName, locationInfo.name, trouble].filter(Boolean).join(", ");
  return <MapMarker position={position} title={title} content={<Dot data-attention={needsAttention(locationInfo)} />} onClick={onOpen} />;
}

function ClusterMarker({ cluster: { position, count, attentionCount }, onOpen }: { cluster: LocationCluster; onOpen: () => void }) {
  const title = `Cluster of ${count} locations`;
  const ring = <Ring src={clusterImage(count, attentionCount)} alt={title} width={50} height={50} draggable={false} />;
  return <MapMarker position={position} title={title} content={ring} onClick={onOpen} />;
}

/**
 * The first location's id is the key, so moving to a window with a different first location mounts
 * a new one. Several locations get the group popup and a raised window, a single one the plain
 * popup.
 */
function LocationsWindow({ position, locations, onClose }: InfoWindow & { onClose: () => void }) {
  const [first] = locations;
  const isGroup = locations.length > 1;
  const label = isGroup ? `${locations.length} locations` : first.name;
  return (
    <MapInfoWindow key={first.locationId} id={first.locationId} label={label} position={position} lift={isGroup ? 30 : 0} onClose={onClose}>
      {isGroup ? <PopupGroup locations={locations} /> : <Popup location={first} />}
    </MapInfoWindow>
  );
}
