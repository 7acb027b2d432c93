import type { PagedResult } from "../serviceAnswer";
import { withLists } from "../withLists";
import type { LocationSummary } from "./Location";
import { withNames } from "./withNames";

export type Customer = {
  customerId: string;
  /** What lists and cards show; it follows `displayAs`. */
  name: string;
  displayAs?: string;
  firstName: string;
  lastName: string;
  businessName: string;
  email: string;
  /** International digits, with or without a leading "+". */
  phone: string;
  companyName: string;
  /** The id of the company that owns the customer. */
  myDealer: string;
  /** Only the first few: count with `totalLocations`. */
  locations: LocationSummary[];
  totalLocations: number;
  unverifiedLocationCount: number;
  hasNotificationsEnabled: boolean;
  deviceCount: number;
  hasOfflineDevices: boolean;
  offlineDeviceCount: number;
  hasDegradedDevices: boolean;
  degradedDeviceCount: number;
  hasFirmwareUpdates: boolean;
  /** "pro"; any other value counts as basic. */
  licenseType: string;
  /** Another company's customer: no locations or users can be added. */
  isSharedIn: boolean;
  isSharedOut: boolean;
  canDelete?: boolean;
} & HouseholdSwitches;

/** What the customer's end users get. Absent counts as off. */
export type HouseholdSwitches = {
  hasCommandsEnabled?: boolean;
  hasWirelessProfilesEnabled?: boolean;
  hasContentFilteringEnabled?: boolean;
};

export function withLocationLists(page: PagedResult<Customer>): PagedResult<Customer> {
  return withNames({ ...page, items: page.items.map((customer) => withLists(customer, "locations")) });
}
