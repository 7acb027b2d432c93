/*
 * Renders the networking cards and the activity feed inside a real location provider, with a
 * simulated service answering their requests. Each test arranges devices, flags or answers first
 * and opens the page afterwards, so that the first reads already find them. The checks cover the
 * figures, when a tool is disabled and with which reason, the paging of access points, and how the
 * activity list unfolds.
 */
import { screen, waitFor } from "@testing-library/react";
import type { ReactNode } from "react";
import { describe, expect, it } from "vitest";
import { LocationProvider } from "~/locations/LocationProvider";
import { addDevice } from "~service/deviceKinds";
import { DEALER_COMPANY } from "~service/seed/people";
import { press } from "~test/buttons";
import { setFlags } from "~test/flags";
import { controlTime, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";
import { wifiAt } from "~test/wifi";
import { openWorkspace } from "~test/workspace";
import { NetworkActivityFeed } from "./NetworkActivityFeed";
import { NetworkingConfiguration } from "./NetworkingConfiguration";

/**
 * Takes the customer from the service's own location, so a test need name only the location.
 * `content` is the cards unless a test gives something else.
 */
function open(locationId: string, content: ReactNode = <NetworkingConfiguration />) {
  const customerId = service.world.locations.get(locationId)?.customerId ?? "";
  const page = <LocationProvider {...{ customerId, locationId }}>{content}</LocationProvider>;
  return openWorkspace(`/customers/${customerId}/${locationId}/categories`, { page });
}

/**
 * Searches by the end of the address and anew at each call, which makes it usable inside
 * `waitFor`; it gives null while the link is not there.
 */
const manageLink = (page: string) => document.querySelector(`a[href$="${page}"]`);

describe("Wi-Fi Management", () => {
  it("counts the connected access points in pages of ten, and marks staged changes", async () => {
    for (let n = 0; n < 6; n++)
      addDevice(service.world, "access-point", { deviceId: `more-${n}`, companyId: DEALER_COMPANY, locationId: "hotel" });
    // Taken out of the connected ones, this access point must be missing from the count: the 12
    // are those that pass the `connected:true` filter.
    changeDevice("hotel-spa", { connectionState: "STATE4" });
    open("hotel");
    await screen.findByText("12 connected");
    await screen.findByText("Pending changes");
    // Keeps only requests with the card's page size, as the same path may be read with another
    // limit. Twelve access points need two pages, so the last request starts at offset 10.
    const pages = service.requests("GET /v1/wifi/accesspoints").filter(({ query }) => query.limit === "10");
    expect(pages.at(-1)?.query).toEqual({ locationId: "hotel", filter: "connected:true", limit: "10", offset: "10" });
    expect(manageLink("/hotel/settings/wifi-management")).not.toHaveAttribute("aria-disabled");
  });

  it.each([
    ["annex", "All supported access points at this location are disconnected from Velmora."],
    ["boathouse", "Please install one or more Velmora-enabled access points at this location to use this feature."],
  ])("is disabled at %s without a connected access point", async (locationId, reason) => {
    // With every access point disconnected the filtered list is empty at both places. What differs
    // is whether the site counts as enrolled, and that picks the reason.
    for (const device of wifiAt(locationId).accessPoints) device.connectionState = "STATE4";
    open(locationId);
    await screen.findByRole("img", { name: reason });
    expect(manageLink("settings/wifi-management")).toHaveAttribute("aria-disabled", "true");
  });

  it("leads to the set-up of a controller in factory state", async () => {
    open("lodge");
    // Compares the elements themselves, so the link with this name must also be the one with this
    // address.
    expect(await screen.findByRole("link", { name: "Configure Network" })).toBe(
      manageLink("/lodge/settings/wifi-management/configuration/skylane-networks-wizard"),
    );
  });

  it("does not ask for access points to be installed when they could not be read", async () => {
    service.refuse("GET /v1/wifi/accesspoints");
    open("hotel");
    await screen.findByText("The access points could not be read.");
    // The reason is the accessible name of an icon, so looking for an image finds it without
    // matching the failure text above.
    expect(screen.queryByRole("img", { name: /access points/ })).toBeNull();
  });
});

// The flag matters only when the location's sole kind of router is the R70: the second and third
// rows differ in nothing else. The last row shows that the flag does not help a router that is
// offline.
it.each([
  { router: {}, flag: false, shows: "Moderate" },
  { router: { platform: "R70" }, flag: true, shows: "Moderate" },
  { router: { platform: "R70" }, flag: false, shows: "Please install a router" },
  { router: { connectionState: "STATE4" }, flag: true, shows: "Please install a router" },
])("content filtering with the router $router and the flag $flag shows '$shows'", async ({ router, flag, shows }) => {
  setFlags({ routerR70ShowContentFiltering: flag });
  service.answer("GET /v1/locations/contentfiltering", { isContentFilteringEnabled: true, contentFilteringOption: "MODERATE" });
  changeDevice("hotel-hub", router);
  open("hotel");
  await screen.findByText("Pending changes");
  // Searches the card's markup rather than its text, because the reason may stand in an attribute
  // of the icon.
  await waitFor(() => expect(manageLink("content-filtering")?.closest(".MuiCard-root")?.innerHTML).toContain(shows));
});

it("asks for no device to be installed when the location's header could not be read", async () => {
  service.refuse("GET /v1/locations/header");
  // Now both tools are disabled, the one for want of a header and the other for want of a
  // connected access point, and neither may give a reason.
  for (const device of wifiAt("hotel").accessPoints) device.connectionState = "STATE4";
  open("hotel");
  await waitFor(() => expect(manageLink("content-filtering")).toHaveAttribute("aria-disabled", "true"));
  await waitFor(() => expect(manageLink("wifi-management")).toHaveAttribute("aria-disabled", "true"));
  expect(screen.queryByRole("img", { name: /install|disconnected/ })).toBeNull();
});

describe("activities", () => {
  const ACTIVITIES = "GET /v1/locations/networkactivities";
  // The content depends on `count` alone, so asking twice with the same count gives equal lists.
  const activities = (count: number) =>
    Array.from({ length: count }, (_, n) => ({
      activityId: `${n}`,
      deviceId: "hotel-bar",
      deviceName: "Bar AP",
      display: `Event ${n}`,
      createdAt: "2025-03-04T10:00:00Z",
    }));
  const rowCount = () => screen.queryAllByRole("listitem").length;

  it("unfold by fifteen, and fold again only for a new list", async () => {
    controlTime();
    service.answer(ACTIVITIES, { activities: activities(40) });
    const { user } = open("hotel", <NetworkActivityFeed />);
    await waitFor(() => expect(rowCount()).toBe(15));
    await press(user, "Load More");
    await press(user, "Load More");
    // Moves just past one poll of 60 seconds, hence two requests in all. The second answer equals
    // the first, so all 40 rows stay.
    await passTime(61_000);
    expect([rowCount(), screen.queryByText("Load More"), service.requests(ACTIVITIES).length]).toEqual([40, null, 2]);

    // One more activity makes it a different list, which brings the count back to fifteen.
    service.answer(ACTIVITIES, { activities: activities(41) });
    await passTime(61_000);
    await waitFor(() => expect(rowCount()).toBe(15));
  });

  it("say when there are none", async () => {
    open("seven-2", <NetworkActivityFeed />);
    expect(await screen.findByText("No activity recorded.")).toBeVisible();
  });
});
