import { nanoid } from "@reduxjs/toolkit";
import { getEnvironmentValue } from "~/services/environment";
import { parseJson } from "~/services/json";
import type { AddressComponent } from "./parseAddressComponents";

/** "geocode" is every place but an establishment. */
export type PlaceType = "address" | "establishment" | "geocode" | "locality" | "administrative_area_level_1" | "postal_code";
export type Coordinates = { lat: number; lng: number };
export type Prediction = { placeId: string; description: string; mainText: string };

export type Place = {
  placeId: string;
  formattedAddress: string;
  /** From the smallest part to the country: the first says what kind of place it is. */
  addressComponents: AddressComponent[];
  geometry?: Coordinates;
};

// A form may be waiting for the answer.
const LONGEST_WAIT_MS = 10_000;

type Options = { sessionToken?: string; signal?: AbortSignal };

/** Ties the keystrokes of one search to the choice that ends it. Random; it says nothing of the user. */
export const newSessionToken = () => nanoid();

/** Undefined where the environment has no places service. */
export function placesAddress(path: string) {
  const base = getEnvironmentValue("PLACES_URL");
  return base ? new URL(`${base.replace(/\/$/, "")}/${path}`, document.baseURI) : undefined;
}

// An outside facility: plain fetch, so that neither key nor token goes there.
async function ask<Answer>(path: string, query: Record<string, string | undefined>, { sessionToken, signal }: Options) {
  const address = placesAddress(path);
  if (!address) return undefined;
  for (const [name, value] of Object.entries({ ...query, sessionToken, language: "en" })) {
    if (value) address.searchParams.set(name, value);
  }
  const endings = [AbortSignal.timeout(LONGEST_WAIT_MS), signal].filter((end) => end !== undefined);
  const response = await fetch(address, { signal: AbortSignal.any(endings), credentials: "omit" });
  const answer = response.ok ? parseJson<Answer>(await response.text()) : undefined;
  if (!answer) throw new Error(`The places service gave no answer (status ${response.status}).`);
  return answer;
}

/** Without the setting PLACES_URL nothing is found. A service that fails makes the call reject. */
export const places = {
  /** Completes what has been typed so far. */
  async suggest(input: string, { types, ...options }: Options & { types?: readonly PlaceType[] } = {}) {
    return (await ask<{ predictions?: Prediction[] }>("autocomplete", { input, types: types?.join(",") }, options))?.predictions ?? [];
  },

  details: (placeId: string, options: Options = {}) =>
    ask<Place>("details", { placeId, fields: "geometry.location,formatted_address,address_components" }, options),

  /** The best match for a whole address. */
  async geocode(address: string, options: Options = {}) {
    return (await ask<{ results?: Place[] }>("geocode", { address }, options))?.results?.at(0);
  },
};

export type Places = typeof places;
