/*
 * Answers address searches from a fixed list of sample places. Autocomplete and geocoding share
 * the word search in `findPlaces`; details looks up one place by the id that a prediction carries.
 * Two attribution images, for light and dark backgrounds, are served beside them.
 */
import { Refusal, type Routes } from "../answers";
import { gazetteer, type SamplePlace } from "../seed/gazetteer";

const MAX_PREDICTIONS = 5;

/**
 * Splits at whatever is neither a letter nor a digit: "120 Main St." gives "120", "main" and "st".
 */
const wordsOf = (text: string): string[] => text.toLowerCase().match(/[\p{L}\d]+/gu) ?? [];

/** Places in which every typed word begins a word; those whose own name begins with the text come first. */
function findPlaces(text = "") {
  const typed = wordsOf(text);
  // `every` is true of an empty list, so without this line an empty text would find the whole
  // gazetteer.
  if (typed.length === 0) return [];
  const isNamed = ({ mainText }: SamplePlace) => Number(mainText.toLowerCase().startsWith(typed.join(" ")));
  return gazetteer
    .filter(({ description, addressComponents }) => {
      const known = wordsOf([description, ...addressComponents.map((part) => part.long_name)].join(" "));
      // "12 mai" finds "120 Main Street". The order of the typed words does not matter here, only
      // in `isNamed`.
      return typed.every((word) => known.some((candidate) => candidate.startsWith(word)));
    })
    .sort((a, b) => isNamed(b) - isNamed(a));
}

const detailsOf = ({ placeId, formattedAddress, addressComponents, geometry }: SamplePlace) => ({
  placeId,
  formattedAddress,
  addressComponents,
  geometry,
});

export default function places(routes: Routes) {
  routes.get("/places/autocomplete", (call) => {
    const types = call.req.query("types")?.split(",");
    // "geocode" admits whatever is not an establishment. The filter comes before the cut to five,
    // so places of other types do not use up the predictions.
    const predictions = findPlaces(call.req.query("input"))
      .filter(({ type }) => !types || types.includes(type) || (types.includes("geocode") && type !== "establishment"))
      .slice(0, MAX_PREDICTIONS)
      .map(({ placeId, description, mainText }) => ({ placeId, description, mainText }));
    return call.json({ predictions });
  });

  routes.get("/places/details", (call) => {
    const place = gazetteer.find(({ placeId }) => placeId === call.req.query("placeId"));
    if (!place) throw new Refusal(404, "There is no such place.");
    return call.json(detailsOf(place));
  });

  // Unlike autocomplete, this answers all matches, and an empty list rather than a 404 when there
  // are none.
  routes.get("/places/geocode", (call) => call.json({ results: findPlaces(call.req.query("address")).map(detailsOf) }));

  for (const [mode, color] of Object.entries({ light: "#546E7A", dark: "#B0BEC5" })) {
    const text = `<text x="130" y="11" text-anchor="end" font-family="sans-serif" font-size="11" fill="${color}">Local sample places</text>`;
    const image = `<svg xmlns="http://www.w3.org/2000/svg" width="130" height="14">${text}</svg>`;
    routes.get(`/places/attribution-${mode}.svg`, (call) => call.body(image, 200, { "Content-Type": "image/svg+xml" }));
  }
}

export const hints = () => ['Addresses to find: "120 Main Street", "19 Beacon Street", "Harbour Marina", "Austin", "80202".'];
