import type { ListQuery } from "../serviceAnswer";

/** An empty city, state or postal code travels as "-". */
export type Address = Record<"address1" | "address2" | "city" | "state" | "postalCode" | "country", string> & { countryShortCode?: string };

/** Degrees; 0 and 0 mean no coordinates. */
export type Geometry = { lat: number; lng: number };

/** One site of a customer. */
export type Location = {
  locationId: string;
  customerId: string;
  customerName?: string;
  name: string;
  /** `addressV2` in one line. */
  address?: string;
  addressV2?: Address;
  geometry?: Geometry;
  /** Placed by city, state or postal code, with the street typed by hand. */
  postalCodeOnly?: boolean;
  timeZoneId?: string;
  ispName?: string;
  jobCode?: string;
  /** "residential" or "commercial". */
  rescom?: string;
  /** Written back as `notifyMe`. */
  hasNotificationsEnabled: boolean;
  disableAutoClaim: boolean;
  releaseTier?: string;
  firmwareReleaseTier?: string;
  /** "pro" where an on-site agent serves the location. */
  licenseType: string;
  canDelete: boolean;
  canGrabSnapshots?: boolean;
  /** Which of the company's two support contacts the end users see. */
  supportProfile?: 1 | 2;
  deviceCount: number;
  /** The account of the automation brand's end-user service; never edited here. */
  email?: string;
  isOffline: boolean;
  isSharedIn?: boolean;
  /** The location is the company's own. */
  isOwner?: boolean;
  /** Absent counts as true. */
  isSsidManagementEnabled?: boolean;
};

/** A location in a list. Which of the optional fields come depends on the list. */
export type LocationSummary = {
  locationId: string;
  name: string;
  /** One line, its parts separated by commas. */
  address: string;
  ispName: string;
  licenseType: string;
  offlineDeviceCount: number;
  jobCode?: string;
  geometry?: Geometry;
  deviceCount?: number;
  hasNotificationsEnabled?: boolean;
  hasOfflineDevices?: boolean;
  hasDegradedDevices?: boolean;
  hasFirmwareUpdates?: boolean;
  firmwareUpdateCount?: number;
  canDelete?: boolean;
  isSharedIn?: boolean;
  isSharedOut?: boolean;
  customerId?: string;
  customerName?: string;
  customerPhone?: string;
  readyForKeysteadHandoff?: boolean;
  readyForOrrinHandoff?: boolean;
  readyForOculinHandoff?: boolean;
  /** The cameras have been handed over, so the dealer can ask for access. */
  readyForReverseOculinHandoff?: boolean;
};

/** With a `locationId` that location, or an empty list; with `customerId` alone all of the customer's. */
export type LocationQuery = ListQuery & { customerId?: string; locationId?: string };

/** What every save sends, less the time zone, whose spelling differs from request to request. */
export type LocationFields = Pick<Location, "name" | "rescom" | "postalCodeOnly"> &
  Required<Pick<Location, "addressV2" | "ispName" | "jobCode" | "geometry">> & { notifyMe: boolean };

export type NewLocation = LocationFields & { customerId: string; locationId?: string; timezoneId: string };
