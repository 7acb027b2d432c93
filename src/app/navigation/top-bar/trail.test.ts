/*
 * Checks buildTrail against a table of paths, first for a wide window and then for a narrow one
 * with sibling choices. Both tables go through the trail helper, which starts from the shared
 * sources and overrides only what a case changes. The expected trails are built up from shorter
 * ones, so a row shows mainly what its path adds.
 */
import { expect, it } from "vitest";
import { buildTrail, type TrailSources } from "./trail";

const L = "/customers/C/L";
/**
 * The odd names have a purpose: "a b" needs escaping in a link, "device-lab" contains a word that
 * crumbTarget replaces, and guest_radio_1 has a name although its segment must stay hidden.
 */
const sources: TrailSources = {
  breadcrumbIDs: { C: "Harbour", L: "Pier", D: "Switch", P: "Kids", "a b": "Spaced", "device-lab": "Devices", guest_radio_1: "Guests" },
  breadcrumbSelectIDs: [],
  thirdPartyBreadcrumbIDs: ["UPnP"],
  isNarrow: false,
};

/**
 * Link crumbs shrink to one text, as in "Pier /customers/C/L", while select crumbs stay whole. The
 * position is therefore compared for selects only.
 */
const trail = (path: string, changes?: Partial<TrailSources>) =>
  buildTrail(path, { ...sources, ...changes }).map((crumb) => ("label" in crumb ? `${crumb.label} ${crumb.to}` : crumb));

const toCustomer = ["Customers /customers", "Harbour /customers/C"];
const toLocation = [...toCustomer, `Pier ${L}`];
const toDevices = [...toLocation, `Devices ${L}/devices`];
const toServices = [...toLocation, `Client Services ${L}/client-services`];
const toControls = [...toServices, `Network Controls ${L}/client-services/network-controls`];

// Some rows guard a single rule. "constructor" must not find an inherited property of the label
// objects, and the malformed "%E0" must not throw. For device D, the link follows the page below
// it: update-firmware leads back to details, configure-ip-settings to configure and add-schedule
// to schedule.
it.each([
  ["/customers", ["Customers /customers"]],
  ["/customers/C/more-locations", ["Customers /customers"]],
  ["/customers/C/users", ["Customers /customers"]],
  ["/customers/unnamed/constructor/notes/x", ["Customers /customers"]],
  ["/customers/a%20b/edit", ["Customers /customers", "Spaced /customers/a%20b"]],
  ["/customers/%E0/edit", ["Customers /customers"]],
  [`${L}/dashboard`, toCustomer],
  [`${L}/linked-resources`, toLocation],
  [`${L}/add-device`, [...toCustomer, `Pier ${L}/devices`]],
  [`${L}/categories/overview`, toCustomer],
  [`${L}/project-settings/location-details`, toCustomer],
  [`${L}/client-services/commands`, toCustomer],
  [`${L}/device/D/details`, toDevices],
  [`${L}/device/D/UPnP`, toDevices],
  [`${L}/device/D/update-firmware`, [...toDevices, `Switch ${L}/device/D/details`]],
  [`${L}/device/D/configure-ip-settings`, [...toDevices, `Switch ${L}/device/D/configure`]],
  [`${L}/device/D/radios/configure-channel`, [...toDevices, `Switch ${L}/device/D/configure`]],
  [`${L}/device/D/add-schedule`, [...toDevices, `Switch ${L}/device/D/schedule`]],
  [`${L}/device/D/configure-wireless-network/guest_radio_1/0`, [...toDevices, `Switch ${L}/device/D/configure`]],
  [`${L}/client-services/users/add`, [...toLocation, `Users ${L}/client-services/users`]],
  [`${L}/client-services/network-controls/add-profile`, [...toLocation, `Client Services ${L}/client-services/network-controls`]],
  [`${L}/client-services/network-controls/P/edit-profile`, toControls],
  [`${L}/settings/vlan-settings`, toLocation],
  [`${L}/routines/D/gallery`, toLocation],
  [`${L}/settings/wifi-management`, [...toLocation, `Settings ${L}/categories/networking/configuration`]],
  ["/account/users/edit", ["Account /account/users", "Users /account/users"]],
  ["/feedback/C/L/post", ["Feedback /feedback"]],
  [
    "/customers/device-lab/L/device/D/notes",
    ["Customers /customers", "Devices /customers/device-lab", "Pier /customers/device-lab/L", "Devices /customers/device-lab/L/devices"],
  ],
])("%s", (path, expected) => expect(trail(path)).toEqual(expected));

const overview = { id: "overview", name: "Overview", dataType: "categories" };
/**
 * This id spans two segments, so its link has to replace the one segment "overview" with both.
 */
const wifi = { id: "networking/configuration", name: "Wi-Fi", dataType: "categories" };
const room = { id: "7", name: "Den", dataType: "room-management" };
const toCategories = [...toCustomer, `Categories ${L}/categories`];

// The number of choices of the matching dataType decides the result: none gives no last crumb, one
// gives a plain link and two give a select. In the last row the location and the room are both
// "1", and only the room may become 7.
it.each([
  { path: `${L}/categories/overview`, choices: [room], expected: toCategories },
  { path: `${L}/categories/overview`, choices: [overview, room], expected: [...toCategories, `Overview ${L}/categories/overview`] },
  {
    path: `${L}/categories/overview`,
    choices: [overview, wifi, room],
    expected: [
      ...toCategories,
      {
        position: 4,
        value: "overview",
        options: [
          { id: overview.id, name: "Overview", to: `${L}/categories/overview` },
          { id: wifi.id, name: "Wi-Fi", to: `${L}/categories/networking/configuration` },
        ],
      },
    ],
  },
  {
    path: "/customers/12/1/room-management/1",
    choices: [room],
    expected: ["Customers /customers", "Den /customers/12/1/room-management/7"],
  },
])("a narrow window at $path offers the siblings among $choices.length choices", ({ path, choices, expected }) =>
  expect(trail(path, { isNarrow: true, breadcrumbSelectIDs: choices })).toEqual(expected),
);
