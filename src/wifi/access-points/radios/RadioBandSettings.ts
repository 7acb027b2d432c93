import type { BandKey, Option } from "../../site/AccessPointMetadata";

/** One radio of any family. The values are texts, whatever the access point stores, so that they match the options of a select. */
export type BandRadioSettings = {
  /** "0" is automatic. */
  channel: string;
  channelActual?: string;
  channelLabel: string;
  /** The service's own text, where it has one. */
  channelDisplayValue?: string;
  channelWidth: string;
  channelWidthLabel?: string;
  transmitPower: string;
  transmitPowerLabel: string;
  wirelessMode?: string;
  wirelessModeLabel: string;
  /** Tarnel only, like `dfs` and `psc`: the custom powers, highest first. */
  customTransmitPower?: Option[];
  dfs?: boolean;
  psc?: boolean;
  /** `ORB` only. */
  enabled?: boolean;
};

/** The radios of an access point in one shape for all families. Empty while it has no settings. */
export type RadioBandSettings = Partial<Record<BandKey, BandRadioSettings>> & {
  /** The country whose option tables were used. */
  countryCode?: string;
  enableLED?: boolean;
  fastRoamingEnabled?: boolean;
  hasDFS?: boolean;
  /** 6 GHz keeps to the preferred scanning channels. */
  hasPSC?: boolean;
  hasPendingSettings?: boolean;
  hasTemplate?: boolean;
  /** These five are of the `ORB` family only. */
  id?: string;
  ip?: string;
  mac?: string;
  model?: string;
  role?: string;
};
