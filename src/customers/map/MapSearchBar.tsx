/*
 * Lays a bar over the map with a search that jumps to a location and a filter that picks the group
 * of markers. The search keeps its own state and moves the map directly, whereas the filter only
 * reports the choice to its parent. Suggestions carry the location's id inside their value, so the
 * text coming back from the field is enough to find the location again.
 */
import Box from "@mui/material/Box";
import Paper from "@mui/material/Paper";
import { useEffect, useMemo, useRef } from "react";
import type { LocationSummary } from "~/services/slices/Location";
import { useMapContext } from "~/ui/map/MapContext";
import { LegacyAutocomplete } from "~/ui/older/fields/LegacyAutocomplete";
import { LegacyOption, LegacySelect } from "~/ui/older/fields/LegacySelect";
import { type GroupKey, groupOptions, type LocationGroups } from "./locationGroups";

const SEARCH_DELAY_MS = 100;
const FOUND_ZOOM = 16;

/** The field searches the value, so that holds everything by which a location can be found. */
function toSuggestion({ locationId, name, customerName, address }: LocationSummary) {
  // The id is packed in as "i" and read back by locationIdIn, so the two must agree on that key. A
  // missing address becomes an empty text; otherwise a null would be written out as the word
  // "null" and could be found by typing it.
  return {
    value: JSON.stringify({ a: address ?? "", l: name, c: customerName, i: locationId }),
    label: (
      <span id={`label-${locationId}`}>
        <span style={{ fontWeight: 600 }}>{customerName}</span> <small style={{ marginLeft: 6 }}>{name}</small>
      </span>
    ),
  };
}

/** Typed text is no suggestion's value and names no location. */
function locationIdIn(value: string): unknown {
  // Typed text such as "harbour" fails to parse and ends in the catch. A number such as "1234"
  // does parse but has no such property, so it gives undefined as well.
  try {
    return JSON.parse(value).i;
  } catch {
    return undefined;
  }
}

function LocationSearch({ locations }: { locations: LocationSummary[] }) {
  const { map } = useMapContext();
  const suggestions = useMemo(() => locations.map(toSuggestion), [locations]);
  // Holds the last value acted upon, so that the same value reported twice in a row moves the map
  // once.
  const lastUsed = useRef("");
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Stops a waiting jump when the search is removed.
  useEffect(() => () => clearTimeout(timer.current), []);

  function goTo(value: string) {
    // Shorter values are too short to be a suggestion's JSON. Typed text of four or more
    // characters passes and is remembered but finds no location, so picking the same suggestion
    // after it jumps again.
    if (value.length < 4 || value === lastUsed.current) return;
    lastUsed.current = value;
    const id = locationIdIn(value);
    const found = locations.find(({ locationId }) => locationId === id);
    // A location without coordinates leaves the map where it is.
    if (found?.geometry) map?.jumpTo({ center: found.geometry, zoom: FOUND_ZOOM });
  }

  return (
    <LegacyAutocomplete
      id="customersAndLocations__search"
      type="search"
      placeholder="Search Locations / Customers"
      itemDescription="customer or location"
      suggestions={suggestions}
      maxSuggestions={10}
      filterOnValueOnly
      clearOnSelect
      forceSuggestion
      showHint
      onChange={(value) => {
        // A further change within the delay replaces the waiting one, so while someone types
        // quickly only the last value is looked up.
        clearTimeout(timer.current);
        timer.current = setTimeout(() => goTo(value), SEARCH_DELAY_MS);
      }}
    />
  );
}

type Props = {
  groups: LocationGroups;
  group: GroupKey;
  onGroupChange: (group: GroupKey) => void;
};

export function MapSearchBar({ groups, group, onGroupChange }: Props) {
  // The search covers all locations whatever filter is set, so it can lead to a place whose marker
  // the current group leaves out. Each filter option shows the size of its group in brackets,
  // taken from the same groups the map draws.
  return (
    <Paper
      sx={{
        position: "absolute",
        zIndex: 3,
        top: 12,
        insetInline: 12,
        display: "flex",
        gap: 1,
        p: 1,
        bgcolor: "background.default",
        boxShadow: 2,
      }}
    >
      <Box sx={{ flex: "none", width: { xs: "calc(100% * 7 / 12)", md: "50%" }, "& input": { textOverflow: "ellipsis" } }}>
        <LocationSearch locations={groups.all} />
      </Box>
      <Box component="label" htmlFor="map_filter" sx={{ minWidth: "25%", ml: "auto", display: "flex", justifyContent: "flex-end" }}>
        <LegacySelect<GroupKey>
          id="map_filter"
          valueId="map__value"
          aria-label="Filter customer"
          variant="text"
          anchor="left"
          value={group}
          onChange={onGroupChange}
        >
          {groupOptions.map(({ key, id, icon, label }) => (
            <LegacyOption key={key} id={id} value={key} icon={icon}>
              {`${label} (${groups[key].length})`}
            </LegacyOption>
          ))}
        </LegacySelect>
      </Box>
    </Paper>
  );
}
