import type { WirelessFamily } from "./WirelessFamily";

export type BandKey = "band24" | "band5" | "band6";

/** `requestValue` may arrive as a number: compare it as text. */
export type Option = { requestValue: string | number; displayName: string };

export type SecurityOption = {
  requestValue: string;
  displayName: string;
  hasRadiusServer?: boolean;
  isPasswordRequired?: boolean;
  unsupportedWirelessModes?: Partial<Record<BandKey, string[]>>;
};

export type SecurityModes = { privateSecurityModes?: SecurityOption[]; guestSecurityModes?: SecurityOption[] };

type By<Value> = Record<string, Value | undefined>;

/** What one radio can be set to. */
export type BandMetadata = {
  available_wirelessmodes?: Option[];
  /** By wireless mode. */
  available_bandwidths?: By<Option[]>;
  /** By channel width, then by country. */
  available_channels?: By<By<Partial<Record<"STANDARD" | "DFS" | "PSC", Option[]>>>>;
  /** By country. */
  available_transmit_power?: By<{ STANDARD?: Option[] }>;
  /** By country, in dBm. */
  custom_transmit_power?: By<{ STANDARD?: { MIN: number; MAX: number } }>;
  orb_channels?: { STANDARD: By<unknown[]> };
  /** Under "default" and under each channel optimisation mode. */
  orb_channelization?: By<Option[]>;
  orb_power?: Option[];
};

type BandLimits = { maxGuest?: number; maxPrivate?: number; maxTotal?: number };

/** What the service knows of an access point's model and firmware. */
export type AccessPointMetadata = Partial<Record<BandKey, BandMetadata>> & {
  deviceFamily?: WirelessFamily | "";
  isSsidManagementCapable?: boolean;
  isInternational?: boolean;
  isChannelWidthSupported?: boolean;
  outdoors?: boolean;
  countries?: Option[];
  wireless?: {
    wifi6?: boolean;
    /** It has a 6 GHz radio. */
    wifi7?: boolean;
    maxSsidProfileCount?: number;
    /** Limits, unlike the access point's own `ssidCounts`. */
    ssidCounts?: { maxTotal?: number } & Partial<Record<"radio24" | "radio5" | "radio6", BandLimits>>;
    securityModes?: SecurityModes;
  };
  /** `ORB` only, as is `securityModes` at this level. */
  maxSsid?: number;
  securityModes?: SecurityModes;
};

export function findOption(options: Option[] | undefined, value: unknown): Option | undefined {
  return options?.find(({ requestValue }) => String(requestValue) === String(value));
}

/** The options, with one for a stored value that they lack. */
export const including = (options: Option[], value: string, displayName = value) =>
  !value || findOption(options, value) ? options : [...options, { displayName, requestValue: value }];
