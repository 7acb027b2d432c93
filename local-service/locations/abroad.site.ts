import { seeder } from "../seed/customerBook";
import type { World } from "../world";
import { zoneIdOf } from "./timeZones.routes";

const RESORTS = [
  { id: "kolkata", city: "Kolkata", state: "West Bengal", country: "India", code: "IN", lat: 22.5726, lng: 88.3639, zone: "Asia/Kolkata" },
  {
    id: "kona",
    city: "Kailua-Kona",
    state: "Hawaii",
    country: "United States",
    code: "US",
    lat: 19.64,
    lng: -155.9969,
    zone: "Pacific/Honolulu",
  },
  {
    id: "lord-howe",
    city: "Lord Howe Island",
    state: "New South Wales",
    country: "Australia",
    code: "AU",
    lat: -31.5553,
    lng: 159.0821,
    zone: "Australia/Lord_Howe",
  },
];

/**
 * The customer "wayfarer", a hotel company whose days and seasons are not the dealer's. On Lord Howe Island summer time
 * adds half an hour.
 *
 *   wayfarer-kolkata, wayfarer-kona, wayfarer-lord-howe   a hub, a power unit, a camera and a router each: "kona-pdu"
 */
export default function addSitesAbroad(world: World) {
  const add = seeder(world);
  const customer = add.customer("wayfarer", { businessName: "Wayfarer Resorts" });
  for (const { id, city, state, country, code, lat, lng, zone } of RESORTS) {
    const location = add.location(customer, `wayfarer-${id}`, city, {
      addressV2: { address1: "1 Harbour Road", address2: "", city, state, postalCode: "-", country, countryShortCode: code },
      geometry: { lat, lng },
      timeZoneId: zoneIdOf(zone),
    });
    for (const kind of ["hub", "pdu", "camera", "router"]) add.device(location, kind, `${id}-${kind}`);
  }
}
