/*
 * Turns typed text into address suggestions, and a chosen suggestion into an address with its
 * place data. Typing changes `text` at once; after a pause `lookUp` reports it as unverified and
 * asks for suggestions. A choice goes through `resolve`, which fetches the place and reports
 * through `onSelect`. Both share a session token and `changeCount`, by which late answers are
 * dropped.
 */
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { parseJson } from "~/services/json";
import { waitSeconds } from "~/services/waitSeconds";
import { useFollowingState } from "../../fields/useFollowingState";
import { useOwedValue } from "../../form/useOwedValue";
import { PlacesAttribution } from "../../places/PlacesAttribution";
import { type AddressComponent, parseAddressComponents } from "../../places/parseAddressComponents";
import { type Coordinates, newSessionToken, type Places, type Prediction, places } from "../../places/places";
import { LegacyAutocomplete, type LegacyAutocompleteProps } from "./LegacyAutocomplete";
import type { Suggestion } from "./suggestions";

/**
 * Without a geometry the caller gets `UNVERIFIED`, so `isVerified: true` comes with both a
 * geometry and an id.
 */
type PlaceMetadata = {
  geometry: Coordinates | null;
  id: string | null;
  isVerified: boolean;
  addressComponents?: AddressComponent[];
};

type Props = Omit<LegacyAutocompleteProps, "suggestions" | "onChange" | "onSelect"> & {
  isVerified?: boolean;
  /** False: a chosen place gives its first address line only. */
  shouldSetFullAddress?: boolean;
  onChange?: (address: string, place: PlaceMetadata) => void;
  /** `onChange` stands in when absent. */
  onSelect?: (address: string, place: PlaceMetadata) => void;
  AutocompleteService?: Pick<Places, "suggest">;
  PlacesService?: Pick<Places, "details">;
};

/** A suggestion's value, as JSON: the description, the place id and the main text. */
type PlaceValue = { a: string; i: string; mainAddress: string };

const TYPING_PAUSE_SECONDS = 0.3;
const UNVERIFIED: PlaceMetadata = { geometry: null, id: null, isVerified: false };

/**
 * The list hands back a plain string, so the place id travels inside it and `resolve` needs no
 * search through the suggestions.
 */
const placeSuggestion = ({ description, placeId, mainText }: Prediction): Suggestion => ({
  label: description,
  value: JSON.stringify({ a: description, i: placeId, mainAddress: mainText } satisfies PlaceValue),
});

// A typed house number is JSON too.
function parsePlaceValue(text: string) {
  // The text "12" parses to the number 12, which has no `i`, so it counts as typed text; so does
  // "null", thanks to the optional chaining.
  const place = parseJson<PlaceValue | null>(text);
  return place?.i ? place : undefined;
}

export function AddressAutocomplete({
  label = "Address",
  value,
  defaultValue,
  isVerified = false,
  itemDescription,
  placeholder,
  shouldSetFullAddress = true,
  onChange,
  onSelect = onChange,
  AutocompleteService = places,
  PlacesService = places,
  ...fieldProps
}: Props) {
  const [text, setText] = useFollowingState(value ?? defaultValue ?? "");
  // The last text that the caller knows of.
  const [checkValue, setCheckValue] = useFollowingState(value ?? defaultValue ?? "");
  const [suggestions, setSuggestions] = useState<Suggestion[]>([]);
  const [sessionToken, setSessionToken] = useState(newSessionToken);
  // Answers to anything but the latest change are stale.
  const changeCount = useRef(0);
  const owe = useOwedValue();

  // Skips text the caller already knows, and text that is itself a suggestion's JSON. An empty
  // text is reported but not looked up.
  const lookUp = useEffectEvent(async () => {
    if (text === checkValue || parsePlaceValue(text)) return;
    setCheckValue(text);
    onChange?.(text, UNVERIFIED);
    if (!text) return;
    const asked = changeCount.current;
    // A failed request ends like a stale one: the earlier suggestions stay.
    const found = await AutocompleteService.suggest(text, { types: ["establishment", "geocode"], sessionToken }).catch(() => undefined);
    if (!found || asked !== changeCount.current) return;
    setSuggestions(found.filter(({ description, placeId }) => description && placeId).map(placeSuggestion));
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: each keystroke starts the pause anew
  useEffect(() => {
    const change = new AbortController();
    const pause = waitSeconds(TYPING_PAUSE_SECONDS, change.signal);
    // `lookUp` calls `onChange` before its first await, so the caller has heard the text when this
    // promise settles; the suggestions are not waited for.
    owe(pause.then((isOver) => void (isOver && lookUp())));
    return () => change.abort();
  }, [text]);

  // A repeat of the same text must not raise the count, or it would discard an answer that is
  // still good.
  function changeText(next: string) {
    if (next !== text) changeCount.current += 1;
    setText(next);
  }

  async function resolve(chosen: string) {
    const { a: description, i: id } = parsePlaceValue(chosen) ?? {};
    if (!description || !id) return;
    // Typing on while the details load raises the count, and the choice is then dropped without
    // touching the newer text.
    const asked = changeCount.current;
    const place = await PlacesService.details(id, { sessionToken }).catch(() => undefined);
    if (asked !== changeCount.current) return;

    const addressComponents = place?.addressComponents ?? [];
    const resolved = shouldSetFullAddress ? place?.formattedAddress || description : parseAddressComponents(addressComponents).address1;
    // When the details fail, the suggestion's description stands in and is reported as unverified.
    const address = place ? resolved : description;
    // Both states get the same address, so the effect that follows the new text finds nothing to
    // look up or report.
    setText(address);
    setCheckValue(address);
    // The suggestions and the details of one search share a token; the next search starts with a
    // new one.
    setSessionToken(newSessionToken());
    onSelect?.(address, place?.geometry ? { geometry: place.geometry, id, isVerified: true, addressComponents } : UNVERIFIED);
  }

  return (
    <LegacyAutocomplete
      label={label}
      itemDescription={itemDescription || label.toLowerCase()}
      placeholder={placeholder || `Enter ${label}`}
      isValidated={isVerified}
      validatedText="Verified"
      trailer={<PlacesAttribution />}
      {...fieldProps}
      value={text}
      suggestions={suggestions}
      onChange={changeText}
      onSelect={(chosen) => void owe(resolve(chosen))}
    />
  );
}
