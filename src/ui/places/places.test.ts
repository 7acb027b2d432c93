/*
 * Checks the reading of address components on hand-made lists, then the places client against the
 * test service. The client's answers are fed to the same parser, so the two are also tested
 * together.
 */
import { expect, it } from "vitest";
import { service } from "~test/service";
import { parseAddressComponents } from "./parseAddressComponents";
import { places } from "./places";

/**
 * A key such as "a+b" makes one component with two types. The short name is the first two letters,
 * hence "Sw" for Sweden.
 */
const components = (names: Record<string, string>) =>
  Object.entries(names).map(([types, name]) => ({ long_name: name, short_name: name.slice(0, 2), types: types.split("+") }));

// Only the fields named in `parsed` are compared. The pairs of rows fix precedence: a route beats
// a plus code, and a postal town beats the locality in Sweden but not in France.
it.each<{ names: Record<string, string>; parsed: object }>([
  { names: {}, parsed: { address1: "", city: "", state: "", postalCode: "", country: "", countryShortCode: "" } },
  { names: { route: " Elm Court ", plus_code: "8Q+2" }, parsed: { address1: "Elm Court" } },
  { names: { plus_code: "8Q+2" }, parsed: { address1: "8Q+2" } },
  { names: { locality: "Village", postal_town: "Town", country: "Sweden" }, parsed: { city: "Town", countryShortCode: "Sw" } },
  { names: { locality: "Village", postal_town: "Town", country: "France" }, parsed: { city: "Village" } },
  { names: { sublocality: "Block", neighborhood: "Hill" }, parsed: { city: "Hill" } },
  { names: { neighborhood: "Hill", "sublocality+sublocality_level_1": "Borough" }, parsed: { city: "Borough" } },
])("reads $names as $parsed", ({ names, parsed }) => expect(parseAddressComponents(components(names))).toMatchObject(parsed));

it("finds places of the asked types, without sending key or token", async () => {
  // Signed in first, so that the check of the headers below has credentials to look for.
  service.signIn();
  const found = await places.suggest("2820", { types: ["postal_code"] });
  expect(found.map(({ mainText }) => mainText)).toEqual(["28202"]);
  expect((await places.details(found[0].placeId))?.addressComponents[0].types).toEqual(["postal_code"]);
  expect(parseAddressComponents((await places.geocode("48 main street, boston"))?.addressComponents)).toMatchObject({
    address1: "48 Main Street",
    state: "Massachusetts",
    postalCode: "02110",
  });
  expect(service.requests().filter(({ headers }) => headers.has("Authorization") || headers.has("X-API-KEY"))).toEqual([]);
});

it("finds nothing, and asks nobody, without the setting", async () => {
  sessionStorage.setItem("PLACES_URL", "");
  // Without a base address `ask` returns before it fetches, and `suggest` turns its undefined into
  // an empty list.
  expect(await places.suggest("Main")).toEqual([]);
  expect(service.requests()).toEqual([]);
});
