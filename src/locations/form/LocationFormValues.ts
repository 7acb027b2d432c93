import type { Address, Geometry, Location } from "~/services/slices/Location";

/** The values of every location form. */
export type LocationFormValues = Address &
  Geometry & {
    name: string;
    /** The text of the place search. */
    searchAddress?: string;
    postalCodeOnly?: boolean;
    /** A `timezoneId` of the service's list. */
    timezone: string;
    jobCode: string;
    ispName: string;
    rescom?: string;
    hasNotificationsEnabled: boolean;
    autoClaimEnabled: boolean;
    releaseTier?: string;
    termsOfService: boolean;
    privacyPolicy: boolean;
    consent: boolean;
  };

const blankAddress = { address1: "", address2: "", city: "", state: "", postalCode: "", country: "" };
const noCoordinates = { lat: 0, lng: 0 };

const blankValues = {
  ...blankAddress,
  ...noCoordinates,
  name: "",
  timezone: "",
  jobCode: "",
  ispName: "",
  hasNotificationsEnabled: false,
  autoClaimEnabled: true,
  termsOfService: false,
  privacyPolicy: false,
  consent: false,
};

export const defaultLocationFormValues: LocationFormValues = {
  ...blankValues,
  searchAddress: "",
  postalCodeOnly: false,
  rescom: "residential",
};

/** @unlinked `AddLocationPage` starts from `emptyLocation`, as it would from a stored one. */
export const addLocationDefaults: LocationFormValues = { ...blankValues, countryShortCode: "", rescom: "" };

/** @unlinked No location form asks for the customer's contact. */
export const defaultCustomerContactValues = { customerName: "", customerEmail: "", customerPhone: "" };

/** What a form holds of a location that has not been read, or does not exist yet. */
export const emptyLocation: Partial<Location> & { addressV2: Address & { geometry: Geometry } } = {
  name: "",
  addressV2: { ...blankAddress, countryShortCode: "", geometry: noCoordinates },
  geometry: noCoordinates,
  timeZoneId: "",
  ispName: "",
  jobCode: "",
  hasNotificationsEnabled: false,
  disableAutoClaim: false,
};

export const PROPERTY_TYPE_OPTIONS = [
  { id: "residential", label: "Residential" },
  { id: "commercial", label: "Commercial" },
];

/** By the rule that a value breaks. */
export const formErrorMessages = { pattern: "This is invalid", required: "This is a required field" };
