/*
 * Shows the location on a map with one marker that opens directions to its address, and shows
 * nothing until the location has coordinates.
 */
import { use } from "react";
import { openExternal } from "~/services/phone/openExternal";
import { directionsAddress } from "~/ui/map/directionsAddress";
import { GoogleMapWrapper } from "~/ui/map/GoogleMapWrapper";
import { MapMarker } from "~/ui/map/MapMarker";
import { LocationContext } from "../LocationContext";

const area = {
  height: 250,
  minWidth: 250,
  width: { xs: "100%", md: "28%" },
  flexShrink: 0,
  border: 1,
  borderColor: "divider",
  borderRadius: 1,
};

export function LocationMap() {
  const { geometry, address = "", postalCodeOnly } = use(LocationContext).locationData ?? {};
  if (!geometry) return null;
  // "1 Main St" known by postal code only gives "1 Main St (approx)". "Location" is used when both
  // parts are empty.
  const title = `${address}${postalCodeOnly ? " (approx)" : ""}` || "Location";
  return (
    // A map keeps its first centre, so a location that has moved gets a new one.
    <GoogleMapWrapper key={`${geometry.lat},${geometry.lng}`} center={geometry} zoom={17} sx={area}>
      <MapMarker position={geometry} title={title} onClick={() => openExternal(directionsAddress(address))} />
    </GoogleMapWrapper>
  );
}
