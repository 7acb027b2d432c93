/*
 * Turns a small table of towns into a flat list of sample places, shaped like the answers of an
 * address lookup. Each row goes through `placesOf`, which gives the town, its state and its postal
 * code, then its houses, with a business right after the house whose address it shares. The places
 * of one row share component objects, so changing a component in one place can change it in
 * others. The work is done once, when the module loads.
 */
import type { AddressComponent } from "~/ui/places/parseAddressComponents";
import type { Place, PlaceType } from "~/ui/places/places";

export type SamplePlace = Place & { type: PlaceType; mainText: string; description: string };

type Town = { city: string; state: string; stateCode: string; postalCode: string; lat: number; lng: number; streets: string[] };
type Country = { name: string; code: string; cityType?: string };

const UNITED_STATES = { name: "United States", code: "US" };

// biome-ignore format: a table
const TOWNS: [Country, Town][] = [
  [UNITED_STATES, { city: "Charlotte", state: "North Carolina", stateCode: "NC", postalCode: "28202", lat: 35.227, lng: -80.843, streets: ["12 Alder Way", "120 Main Street", "7 Dockside Road"] }],
  [UNITED_STATES, { city: "Boston", state: "Massachusetts", stateCode: "MA", postalCode: "02110", lat: 42.357, lng: -71.052, streets: ["19 Beacon Street", "48 Main Street"] }],
  [UNITED_STATES, { city: "Austin", state: "Texas", stateCode: "TX", postalCode: "78701", lat: 30.267, lng: -97.743, streets: ["26 Cedar Lane", "300 Foundry Avenue"] }],
  [UNITED_STATES, { city: "Denver", state: "Colorado", stateCode: "CO", postalCode: "80202", lat: 39.749, lng: -104.996, streets: ["33 Elm Court"] }],
  [UNITED_STATES, { city: "Seattle", state: "Washington", stateCode: "WA", postalCode: "98101", lat: 47.61, lng: -122.334, streets: ["54 Grove Terrace"] }],
  [{ name: "Canada", code: "CA" }, { city: "Toronto", state: "Ontario", stateCode: "ON", postalCode: "M5H 2N2", lat: 43.653, lng: -79.384, streets: ["88 Maple Row"] }],
  [{ name: "United Kingdom", code: "GB", cityType: "postal_town" }, { city: "Bristol", state: "England", stateCode: "England", postalCode: "BS1 4DJ", lat: 51.454, lng: -2.594, streets: ["5 Quay Walk"] }],
];

/** Businesses, by the street address they stand at. */
const ESTABLISHMENTS: Record<string, string> = { "7 Dockside Road": "Harbour Marina", "300 Foundry Avenue": "Foundry Hotel" };

/**
 * Without a short form both names are the same: the city is "Charlotte" twice, while its state is
 * "North Carolina" and "NC".
 */
const component = (type: string, long_name: string, short_name = long_name): AddressComponent => ({ long_name, short_name, types: [type] });

function placesOf([land, { city, state, stateCode, postalCode, lat, lng, streets }]: [Country, Town]): SamplePlace[] {
  const region = [component("administrative_area_level_1", state, stateCode), component("country", land.name, land.code)];
  const code = component("postal_code", postalCode);
  const townLine = `${city}, ${stateCode} ${postalCode}, ${land.name}`;

  // The id is made of type and main text alone, as in "address-12-alder-way". Two towns in one
  // state, or one house number and street in two towns, would therefore give two places the same
  // id.
  const place = (type: PlaceType, mainText: string, formattedAddress: string, addressComponents: AddressComponent[], step = 0) => ({
    placeId: `${type}-${mainText}`.toLowerCase().replaceAll(" ", "-"),
    type,
    mainText,
    description: type === "establishment" ? `${mainText}, ${formattedAddress}` : formattedAddress,
    formattedAddress,
    addressComponents,
    // Seven decimals, as such services give them.
    geometry: { lat: Number((lat + step * 0.0031234).toFixed(7)), lng: Number((lng - step * 0.0024321).toFixed(7)) },
  });

  // The step starts at one, which keeps the houses off the town's own point: the first in
  // Charlotte is at 35.2301234, -80.8454321, and the next lies one step further north-west.
  const houses = streets.flatMap((street, index) => {
    // The first word is the number and the rest is the route: "12 Alder Way" gives "12" and "Alder
    // Way".
    const [number = "", ...name] = street.split(" ");
    const town = component(land.cityType ?? "locality", city);
    const parts = [component("street_number", number), component("route", name.join(" ")), town, ...region, code];
    const here = (type: PlaceType, mainText: string) => place(type, mainText, `${street}, ${townLine}`, parts, index + 1);
    // The key must match the street text exactly. A business gets the step and components of its
    // address, so both stand at one point.
    const business = ESTABLISHMENTS[street];
    return business ? [here("address", street), here("establishment", business)] : [here("address", street)];
  });

  return [
    place("locality", city, `${city}, ${stateCode}, ${land.name}`, [component("locality", city), ...region]),
    place("administrative_area_level_1", state, `${state}, ${land.name}`, region),
    place("postal_code", postalCode, townLine, [code, component("locality", city), ...region]),
    ...houses,
  ];
}

/** Each town with its state, its postal code and a few houses. */
export const gazetteer = TOWNS.flatMap(placesOf);
