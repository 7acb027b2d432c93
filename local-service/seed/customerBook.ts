/*
 * Fills the world with customers, their locations and devices, and offers the same helpers to
 * other sites through seeder. Records are built from the top down: a location needs its customer
 * and a device its location. Varied details such as addresses, phone numbers and faults come from
 * counters instead of chance, so the same calls in the same order give the same details. Adding a
 * record early therefore shifts the derived values of those after it.
 */
import { addDevice, deviceKinds } from "../deviceKinds";
import { zoneIdOf } from "../locations/timeZones.routes";
import type { Customer, Device, Location, World } from "../world";
import { DEALER_COMPANY } from "./people";

/**
 * Eleven first and thirteen last names share no factor, so their pairs repeat only after 143
 * steps. The 125 households thus all have different full names.
 */
const FIRST_NAMES = "Ada Ben Cora Dev Elin Farid Gwen Hugo Iris Jonas Kira".split(" ");
const LAST_NAMES = "Abbott Bellamy Castillo Dunmore Eriksen Fairley Gupta Holloway Ibarra Jansen Kowal Larkin Moreau".split(" ");
const STREETS = "Alder Way,Beacon Street,Cedar Lane,Dockside Road,Elm Court,Foundry Avenue,Grove Terrace".split(",");
const PROVIDERS = ["Fiberline", "Coastal Cable", "MetroNet Link", ""];
const TOWNS = [
  { city: "Charlotte", state: "NC", postalCode: "28202", lat: 35.227, lng: -80.843, zone: "America/New_York" },
  { city: "Boston", state: "MA", postalCode: "02110", lat: 42.357, lng: -71.052, zone: "America/New_York" },
  { city: "Austin", state: "TX", postalCode: "78701", lat: 30.267, lng: -97.743, zone: "America/Chicago" },
  { city: "Denver", state: "CO", postalCode: "80202", lat: 39.749, lng: -104.996, zone: "America/Denver" },
  { city: "Seattle", state: "WA", postalCode: "98101", lat: 47.61, lng: -122.334, zone: "America/Los_Angeles" },
];
const COMMON_KINDS = ["switch", "pdu", "camera", "discovered"];
const HOUSEHOLDS = 125;

const PIER_ROOMS = {
  "Equipment Room": ["core-switch", "router", "hub", "pdu", "ups", "recorder", "castline"],
  Lounge: ["display", "receiver", "amplifier", "video-receiver", "faceplate"],
  Terrace: ["access-point", "camera"],
};

/**
 * Turns "Equipment Room" into the id "equipment-room". A kind that is in no room gets an empty
 * object, which adds no fields when spread.
 */
function roomFor(kind: string) {
  const roomName = Object.entries(PIER_ROOMS).find(([, kinds]) => kinds.includes(kind))?.[0];
  return roomName ? { roomName, roomId: roomName.toLowerCase().replace(" ", "-") } : {};
}

/**
 * Starts over at the end of the list: with five towns, n = 7 gives the one at index 2.
 */
const nth = <T>(values: T[], n: number) => values[n % values.length];

/**
 * The dealer's customers. Tests and people find these by id:
 *
 *   harbour    pier-7 (one healthy device of every kind, "<kind>-1"), boathouse (a hub and devices in trouble)
 *   solo       solo-home, the only location: one switch, no hub
 *   empty      no location
 *   seven      seven-1 (no coordinates), seven-2 (no devices) … seven-7
 *   chain      chain-1 … chain-60
 *   campus     campus-main, with 2,000 devices
 *   household-1 … household-125, and "foreign", a customer of another company
 *
 * Tests count the locations of "harbour" and the devices of the boathouse and the inventory: a family's site brings its own customer.
 */
export function seedCustomerBook(world: World) {
  const add = seeder(world);

  const harbour = add.customer("harbour", { businessName: "Harbour Marina", firstName: "Marta", lastName: "Quill" });
  const pier = add.location(harbour, "pier-7", "Pier 7");
  // The hub is named here because its id at this pier is "hub-1", not the default "pier-7-hub"
  // that discovered devices would otherwise point to.
  for (const kind of deviceKinds.keys()) add.device(pier, kind, `${kind}-1`, roomFor(kind), "hub-1");

  const boathouse = add.location(harbour, "boathouse", "Boathouse");
  add.device(boathouse, "hub", "boathouse-hub", { name: "Boathouse hub" });
  add.device(boathouse, "switch", "offline-switch", { name: "Dock switch", ...add.offline });
  add.device(boathouse, "camera", "limited-camera", { name: "Slipway camera", connectionState: "STATE3" });
  add.device(boathouse, "pdu", "outdated-pdu", { name: "Winch power", ...outdated });
  // A discovered device gets the default parent, boathouse-hub, which is the id of the hub added
  // above.
  add.device(boathouse, "discovered", "muted-printer", { name: "Unspecified", hasNotificationsEnabled: false });

  add.device(add.location(add.customer("solo", { firstName: "Sam", lastName: "Solano" }), "solo-home", "Home"), "switch", "solo-switch");
  add.customer("empty", { firstName: "Erin", lastName: "Tate" });

  const seven = add.customer("seven", { businessName: "Seven Oaks Dental" });
  // Two devices are too few for a hub, and the given geometry replaces the derived coordinates.
  add.equip(add.location(seven, "seven-1", "Practice 1", { geometry: { lat: 0, lng: 0 } }), 2);
  add.location(seven, "seven-2", "Practice 2");
  for (let n = 3; n <= 7; n++) add.equip(add.location(seven, `seven-${n}`, `Practice ${n}`), n);

  const chain = add.customer("chain", { businessName: "Copper Kettle Cafés" });
  // The count cycles through 2, 3 and 1, so every third café, starting with the second, has a hub.
  for (let n = 1; n <= 60; n++) add.equip(add.location(chain, `chain-${n}`, `Café ${n}`), 1 + (n % 3));

  add.equip(add.location(add.customer("campus", { businessName: "Westfield Campus" }), "campus-main", "Main Campus"), 2000);

  // Household 1 is Ben Bellamy with one device, and every sixth household has none. Every ninth
  // owns a lake house as well.
  for (let n = 1; n <= HOUSEHOLDS; n++) {
    const names = { firstName: nth(FIRST_NAMES, n), lastName: nth(LAST_NAMES, n) };
    const household = add.customer(`household-${n}`, { ...names, isSharedIn: n % 31 === 0, isSharedOut: n % 23 === 0 });
    add.equip(add.location(household, `household-${n}-home`, "Main Residence"), n % 6);
    if (n % 9 === 0) add.equip(add.location(household, `household-${n}-lake`, "Lake House"), 2);
  }

  // The company given here replaces the dealer's, and the switch below takes it over from the
  // customer record.
  const foreign = add.customer("foreign", { businessName: "Granite Peak Lodge", companyId: "northlight" });
  add.device(add.location(foreign, "foreign-lodge", "Lodge"), "switch", "foreign-switch");

  // The spares belong to the company but to no location, so they go straight to addDevice instead
  // of through the helper, which needs a location.
  addDevice(world, "switch", { deviceId: "spare-switch", name: "Spare switch", companyId: DEALER_COMPANY });
  addDevice(world, "pdu", { deviceId: "spare-pdu", name: "Spare power unit", companyId: DEALER_COMPANY, ...add.offline });
}

/**
 * Declared below its first use, which works because seedCustomerBook runs only after the module
 * has been evaluated.
 */
const outdated = { hasFirmwareUpdate: true, updateType: "FIRMWARE" };

/** One family's site would otherwise replace another's without a word. */
function unused(id: string, records: Map<string, unknown>) {
  if (records.has(id)) throw new Error(`The sample world has "${id}" already`);
  return id;
}

/** The ways to add customers, locations and devices, also for a family's `<name>.site.ts`. */
export function seeder(world: World) {
  // Not to the hour: the browser knows the service's time only to the second, and would count one hour less.
  const offline = { connectionState: "STATE4", lastSeenTime: new Date(world.clock.now() - 3.5 * 3_600_000).toISOString() } as const;
  // Counts across all locations filled by one seeder and starts at 0 for each new seeder.
  let equipped = 0;

  function customer(customerId: string, fields: Partial<Customer>): Customer {
    // The size before the insertion numbers the customers from 0. It gives the last two digits of
    // the phone number, and the eighth of every eight customers has no phone.
    const n = world.customers.size;
    const { firstName = "", lastName = "", businessName = "" } = fields;
    const record = {
      customerId,
      companyId: DEALER_COMPANY,
      displayAs: businessName || `${firstName} ${lastName}`,
      firstName,
      lastName,
      businessName,
      email: `${customerId}@customers.example`,
      phone: n % 8 === 7 ? "" : `+170455501${String(n % 100).padStart(2, "0")}`,
      ...fields,
    };
    // The argument is evaluated first, so a duplicate id throws before the map is changed.
    world.customers.set(unused(customerId, world.customers), record);
    return record;
  }

  function location({ customerId }: Customer, locationId: string, name: string, fields: Partial<Location> = {}): Location {
    const n = world.locations.size;
    // Takes the coordinates and the zone out, so that the rest can be spread into the address. The
    // first location gets 12 Alder Way in Charlotte, the second 19 Beacon Street in Boston.
    const { lat, lng, zone, ...town } = nth(TOWNS, n);
    const record = {
      locationId,
      customerId,
      name,
      addressV2: { address1: `${12 + n * 7} ${nth(STREETS, n)}`, address2: "", ...town, country: "United States", countryShortCode: "US" },
      geometry: { lat: Number((lat + (n % 17) / 200).toFixed(5)), lng: Number((lng - (n % 13) / 200).toFixed(5)) },
      timeZoneId: zoneIdOf(zone),
      ispName: nth(PROVIDERS, n),
      jobCode: n % 3 === 2 ? "" : `JOB-${1000 + n}`,
      rescom: world.customers.get(customerId)?.businessName ? "commercial" : "residential",
      hasNotificationsEnabled: n % 10 !== 9,
      ...fields,
    };
    world.locations.set(unused(locationId, world.locations), record);
    return record;
  }

  function device(
    { locationId, customerId }: Location,
    kind: string,
    deviceId: string,
    fields: Partial<Device> = {},
    hubId = `${locationId}-hub`,
  ) {
    const companyId = world.customers.get(customerId)?.companyId ?? DEALER_COMPANY;
    // For other kinds this is false, and spreading false adds nothing.
    const parent = deviceKinds.get(kind)?.class === "DISCOVERED" && { parentHubDeviceId: hubId };
    addDevice(world, kind, { deviceId: unused(deviceId, world.devices), companyId, locationId, ...parent, ...fields });
  }

  /** Three devices or more include a hub. Now and then one is offline, limited or out of date. */
  function equip(place: Location, count: number) {
    for (let n = 0; n < count; n++) {
      // The kinds run switch, pdu, hub, camera, discovered, switch and so on. After the hub the
      // index is one lower, so that the hub takes no kind's turn. The first discovered device is
      // the fifth, so its hub exists by then.
      const kind = n === 2 ? "hub" : nth(COMMON_KINDS, n < 2 ? n : n - 1);
      if (kind === "hub") {
        // This id must match the default hubId of device, or discovered devices would point to no
        // hub.
        device(place, kind, `${place.locationId}-hub`);
        continue;
      }
      equipped++;
      // Later spreads win: the 551st device is divisible by both 29 and 19 and ends up offline,
      // not limited. Discovered devices are never marked as outdated.
      device(place, kind, `${place.locationId}-${n + 1}`, {
        ...(count > 5 && { name: `${deviceKinds.get(kind)?.name} ${n + 1}` }),
        ...(equipped % 29 === 0 && { connectionState: "STATE3" }),
        ...(equipped % 19 === 0 && offline),
        ...(equipped % 13 === 0 && kind !== "discovered" && outdated),
      });
    }
  }

  return { customer, location, device, equip, offline };
}
