import { readFileSync } from "node:fs";
import { matchPath } from "react-router";
import { createLocalService } from "~service/service";
import { recordPages } from "./recordPages";

/** A share of the application's screens: those that `covers` accepts, of all that can be found from `starts`. */
export type Tour = {
  name: string;
  /** Signed out without one. */
  userId?: "dealer" | "ops";
  starts: string[];
  covers: (address: string) => boolean;
  /** The devices on which to try a device's page that no link leads to. None, where the page is another tour's. */
  devicesFor?: (page: string) => string[];
};

const CUSTOMER = "/customers/harbour";
const LOCATION = `${CUSTOMER}/pier-7`;

/** What stands for a parameter in a row of a route table. A row with any other parameter is reached by links only. */
export const sampleIds: Record<string, string> = {
  customerId: "harbour",
  locationId: "pier-7",
  deviceId: "spare-switch",
  companyId: "brightwire",
};

export const { world: sampleWorld } = createLocalService();

const isBelow = (address: string, base: string) => `${address.split("?")[0]}/`.startsWith(`${base}/`);
const deviceOf = (kind: string) => `${LOCATION}/device/${kind}-1`;

const kinds = Object.keys(import.meta.glob("/local-service/*/**/*.device.ts")).map((file) => ({
  family: file.split("/")[2],
  kind: file.replace(/^.*\/|\.device\.ts$/g, ""),
}));

/** The rows of the families' tables. Read as text, which can only misplace a page: the rows to visit come from the running application. */
const familyRows = Object.keys(import.meta.glob("/src/*/*Pages.tsx")).flatMap((file) =>
  readFileSync(`.${file}`, "utf8")
    .split("export const ")
    .flatMap((table) =>
      [...table.matchAll(/path: "(\w[^"]*?)(?:\/\*)?"/g)].map(([, path]) => ({
        family: file.split("/")[2],
        frame: table.match(/^\w+(Device|Location)Pages/)?.[1],
        path,
      })),
    ),
);

function familyOf(frame: "Device" | "Location", page: string): string | undefined {
  const rows = familyRows.filter((row) => row.frame === frame && matchPath(`/${row.path}/*`, page.split("?")[0]));
  return rows.sort((a, b) => b.path.length - a.path.length).at(0)?.family;
}

const isLocationPageOf = (family: string | undefined, address: string) =>
  isBelow(address, LOCATION) && !isBelow(address, `${LOCATION}/device`) && familyOf("Location", address.slice(LOCATION.length)) === family;

function kindTour(kind: string): Tour {
  return { name: kind, userId: "dealer", starts: [deviceOf(kind)], covers: (address) => isBelow(address, deviceOf(kind)) };
}

function familyTour(family: string): Tour {
  const devices = kinds.filter((one) => one.family === family).map(({ kind }) => deviceOf(kind));
  return {
    name: family,
    userId: "dealer",
    starts: [...devices, LOCATION],
    covers: (address) => devices.some((device) => isBelow(address, device)) || isLocationPageOf(family, address),
    devicesFor: (page) => (familyOf("Device", page) === family ? devices : []),
  };
}

/** The workspace's own pages, and those that any device may have. */
const locationsTour: Tour = {
  name: "locations",
  userId: "dealer",
  starts: [LOCATION, deviceOf("switch")],
  covers: (address) => isLocationPageOf(undefined, address),
  devicesFor: (page) => (familyOf("Device", page) ? [] : ["switch", "pdu", "router", "camera", "discovered"].map(deviceOf)),
};

/** All of a dealer's that lies outside a location, with one customer and one healthy spare device standing for all. */
function isAreaPage(address: string) {
  const [, area, customerId, locationId] = address.split(/[/?]/);
  if (isBelow(address, "/inventory/device")) return isBelow(address, `/inventory/device/${sampleIds.deviceId}`);
  if (area !== "customers") return area !== "ops";
  return !sampleWorld.locations.has(locationId) && (!sampleWorld.customers.has(customerId) || isBelow(address, CUSTOMER));
}

const families = new Set([...kinds, ...familyRows].map(({ family }) => family));

const wholeSweep: Tour[] = [
  ...[...families].sort().map(familyTour),
  locationsTour,
  { name: "areas", userId: "dealer", starts: ["/customers"], covers: isAreaPage },
  {
    name: "records",
    userId: "dealer",
    starts: recordPages.dealer,
    covers: (address) => recordPages.dealer.some((page) => isBelow(address, page)),
  },
  { name: "ops", userId: "ops", starts: ["/ops", ...recordPages.ops], covers: (address) => isBelow(address, "/ops") },
  { name: "auth", starts: ["/login", ...recordPages.nobody], covers: () => true },
];

/** `name` is an area ("account") or any address, such as that of a family's own sample site. */
function addressTour(name: string): Tour {
  const base = name.startsWith("/") ? name : `/${name}`;
  const isArea = base !== name;
  const covers = (address: string) => isBelow(address, base) && (!isArea || isAreaPage(address));
  return { name, userId: isBelow(base, "/ops") ? "ops" : "dealer", starts: [base], covers };
}

/** Every tour, unless some are named: families, kinds of device, areas or addresses. */
export function toursNamed(names: string[]): Tour[] {
  if (names.length === 0) return wholeSweep;
  const known = [...wholeSweep, ...kinds.map(({ kind }) => kindTour(kind))];
  return names.map((name) => known.find((tour) => tour.name === name) ?? addressTour(name));
}
