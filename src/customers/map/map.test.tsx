/*
 * Tests the customers' map from its parts up to the whole page. The clustering, cards, info
 * windows and search bar are fed the small `sites` list and, where needed, a fake map with just
 * the methods the test calls for. The paging test and the last two go through the test service
 * instead, and check which requests reached it as well as what the user sees.
 */
import { screen, waitFor } from "@testing-library/react";
import type { Map as MapView } from "maplibre-gl";
import { expect, it, vi } from "vitest";
import type { LocationSummary } from "~/services/slices/Location";
import { store } from "~/services/store";
import { MapContext } from "~/ui/map/MapContext";
import { openApp } from "~test/openApp";
import { controlTime, currentPath, passTime, renderInApp } from "~test/render";
import { service } from "~test/service";
import { type Bounds, clusterImage, clusterLocations, type LocationCluster, MAX_ZOOM } from "./clusters";
import { LocationMarkers } from "./LocationMarkers";
import { groupLocations } from "./locationGroups";
import { MapSearchBar } from "./MapSearchBar";
import { mapLocationsApi } from "./mapLocations.slice";
import { Popup, PopupGroup } from "./Popup";
import { StatusCards } from "./StatusCards";

const LIST = "GET /v2/locations/simple";
const EMPTY_TITLE = "Gain Global Insight into the Health of Your Clients";
const WORLD: Bounds = [-180, -85, 180, 85];

/**
 * Latitude is 40 throughout, so the longitude alone sets how far apart two sites are. `fields`
 * comes last and can replace any default, even `geometry` with `undefined`.
 */
const site = (locationId: string, lng: number, fields: Partial<LocationSummary> = {}): LocationSummary => ({
  locationId,
  name: `Site ${locationId}`,
  customerId: "c",
  customerName: "Quill",
  address: `${locationId} Street`,
  ispName: "",
  licenseType: "basic",
  offlineDeviceCount: 0,
  geometry: { lat: 40, lng },
  ...fields,
});

/**
 * Three offline devices in one location tell a count of locations (1) from a count of devices (3).
 */
const troubled = site("a", -74, { offlineDeviceCount: 3, isSharedOut: true, licenseType: "pro", customerPhone: "17045550100" });
/**
 * Four neighbours, one site far off, and one without a position that can be listed but not mapped.
 */
const sites = [
  troubled,
  site("b", -74),
  site("c", -74.01),
  site("d", -74.02),
  site("far", 10),
  site("nowhere", 0, { geometry: undefined }),
];

it("gathers neighbours into a ring that counts locations, not devices, and gives only what is in view", () => {
  const findMarkers = clusterLocations(sites);
  // One ring of four and the pin of "far"; "nowhere" has no geometry and is left out.
  expect(findMarkers(WORLD, 5)).toHaveLength(2);
  expect(findMarkers([-80, 35, -70, 45], 5)).toMatchObject([{ count: 4, attentionCount: 1 }]);
  // The ring is 45π, about 141.37, long. One troubled location in four leaves three quarters of it
  // undrawn: 0.75 × 141.37 = 106.028.
  expect(decodeURIComponent(clusterImage(4, 1))).toContain('stroke-dashoffset="106.028');
});

it("keeps all the locations of one point together at the last zoom step", () => {
  // Fourteen exceeds the ten leaves Supercluster returns by default, so this fails if `members`
  // does not ask for the full count.
  const tower = Array.from({ length: 14 }, (_, floor) => site(`floor-${floor}`, 5));
  // At zoom 22, 0.0002 degrees is about 1190 units of Supercluster's grid, far beyond the cluster
  // radius of 70, so the neighbour stays a pin.
  const markers = clusterLocations([...tower, site("next-door", 5.0002)])(WORLD, MAX_ZOOM);
  expect(markers).toHaveLength(2);
  expect(markers.find((marker): marker is LocationCluster => "members" in marker)?.members()).toHaveLength(14);
});

it("starts where most locations are when the screen is too narrow for all", () => {
  // A view from -40 to 30 degrees of longitude holds neither the four sites near -74 nor the one
  // at 100.
  const view = {
    getZoom: () => 0,
    getBounds: () => ({
      toArray: () => [
        [-40, 0],
        [30, 50],
      ],
    }),
    // `useDrawnArea` returns this `unsubscribe` to React as its cleanup, so the fake must supply
    // one.
    on: () => ({ unsubscribe() {} }),
  };
  const map = { ...view, fitBounds: vi.fn(), setCenter: vi.fn() };
  renderInApp(
    <MapContext value={{ map: map as unknown as MapView, isLoaded: true }}>
      <LocationMarkers locations={[site("east", 100), ...sites.slice(0, 4)]} />
    </MapContext>,
  );
  expect(map.setCenter.mock.lastCall?.[0].lng).toBeCloseTo(-74, 1);
});

it("reads the count and then every page", async () => {
  service.signIn();
  const { items, totalCount } = await store.dispatch(mapLocationsApi.endpoints.getLocationsSimpleV2.initiate({ limit: 100 })).unwrap();
  // A location skipped between two pages would leave fewer distinct ids than the total.
  expect(new Set(items.map(({ locationId }) => locationId)).size).toBe(totalCount);
  // Written as offset+limit: one item is asked for first, to learn the total, and then pages of
  // 100.
  expect(
    service
      .requests(LIST)
      .slice(0, 4)
      .map(({ query }) => `${query.offset}+${query.limit}`),
  ).toEqual(["0+1", "0+100", "100+100", "200+100"]);
});

it("shows a chosen suggestion whatever the filter, but not while typing, and counts each group", async () => {
  controlTime();
  const jumpTo = vi.fn();
  const onGroupChange = vi.fn();
  const groups = groupLocations(sites);
  const { user } = renderInApp(
    <MapContext value={{ map: { jumpTo } as unknown as MapView, isLoaded: true }}>
      <MapSearchBar groups={groups} group="attention" onGroupChange={onGroupChange} />
    </MapContext>,
  );
  // "far" has no offline devices, so it is outside the chosen "attention" group and must be found
  // all the same. The odd capitals check that case is ignored.
  await user.type(screen.getByPlaceholderText("Search Locations / Customers"), "FAR street");
  await passTime(200);
  // Time has passed by now, so a delayed jump caused by typing would already show.
  expect(jumpTo).not.toHaveBeenCalled();
  await user.click(screen.getByText("Site far"));
  await passTime(200);
  expect(jumpTo.mock.calls).toEqual([[{ center: { lat: 40, lng: 10 }, zoom: 16 }]]);

  await user.click(screen.getByRole("combobox", { name: "Filter customer" }));
  const options = screen.getAllByRole("option");
  // "All" is 6 because grouping ignores geometry and so includes "nowhere".
  expect(options.map((option) => option.textContent).join()).toBe(
    "All (6),Shared Out (1),Shared With Me (0),Pro (1),Firmware (0),Attention (1)",
  );
  await user.click(options[3]);
  expect(onGroupChange).toHaveBeenCalledWith("pro");
});

it.each([
  { count: 0, text: "0 Need Attention" },
  { count: 1, text: "1 Needs Attention" },
  { count: 2, text: "2 Need Attention" },
])("reads $text", ({ count, text }) => {
  renderInApp(<StatusCards groups={groupLocations(Array(count).fill(troubled))} locationCount={9} onShowAttention={() => {}} />);
  // Only the attention card has a click handler, so there is exactly one button to find.
  expect(screen.getByRole("button")).toHaveTextContent(text);
  expect(document.getElementById("locations__card")).toHaveTextContent(`${count} / 9 Mapped Locations`);
});

// The group shows no phone link, although its first location has a usable number.
it.each([
  { window: <Popup location={troubled} />, links: ["#/customers/c/a", "tel:+17045550100"] },
  { window: <PopupGroup locations={sites.slice(0, 2)} />, links: ["#/customers/c/a", "#/customers/c/b"] },
])("an info window leads to $links", ({ window, links }) => {
  renderInApp(window);
  expect(screen.getAllByRole("link").map((link) => link.getAttribute("href"))).toEqual(links);
  // In the group, the second location reads "normal", so the word appears once in both cases.
  expect(screen.getAllByText("Attention")).toHaveLength(1);
});

it("reports a failed list, and does not ask a dealer with addresses to enter some", async () => {
  service.refuse(LIST);
  openApp("/map");
  await screen.findByText("Unable to load the locations. Please try again.");
  expect(screen.getByText("The map cannot be shown")).toBeVisible();
  // A failed read must not pass for an empty list.
  expect(screen.queryByText(EMPTY_TITLE)).toBeNull();
});

it.each([
  { hasLocations: true, path: /^\/customers\/?$/ },
  { hasLocations: false, path: /^\/customers\/add$/ },
])("with nothing to map leads to $path", async ({ hasLocations, path }) => {
  // Latitude 0 with longitude 0 counts as having no place on the map.
  for (const location of service.world.locations.values()) location.geometry = { lat: 0, lng: 0 };
  if (!hasLocations) service.world.locations.clear();
  const { user } = openApp("/map");
  await screen.findByText(EMPTY_TITLE);
  // No page is read after the request for a single item, even where locations exist.
  expect(service.requests(LIST).map(({ query }) => query.limit)).toEqual(["1"]);
  // Escape must leave the notice open, or the next step finds no OK button.
  await user.keyboard("{Escape}");
  await user.click(screen.getByRole("button", { name: "OK" }));
  await waitFor(() => expect(currentPath()).toMatch(path));
});
