import type { Option } from "../../site/AccessPointMetadata";

/** In `Dual` mode the 6 GHz radio does not run. */
export type BandOperationMode = "Dual" | "Tri";

export type OrbRadio = {
  /** "2.4GHz", "5GHz" or "6GHz". */
  radioBand?: string;
  radioType?: string;
  ieeeRadioType?: string;
  /** "0" is automatic. */
  channelSelected?: string;
  channelUsed?: string;
  channelizationSetting?: string;
  /** Not the controller's: `channelizationSetting` under the name that the screens use. */
  channelization?: string;
  /** The controller writes "*" for its default. */
  txPower?: string;
  /** Not the controller's: `txPower` was "*", and shows the default's value. */
  hasDefaultPower?: boolean;
  enabled?: boolean;
  vapEnabled?: boolean;
  /** By channel width. */
  availableChannels?: Record<string, Option[] | undefined>;
};

/** One access point as its controller reports it. */
export type OrbRadioTemplate = {
  mac?: string;
  id?: string;
  ip?: string;
  model?: string;
  devname?: string;
  role?: string;
  enableLED?: boolean;
  bandSetting?: BandOperationMode;
  poeMode?: string;
  availablePoeModes?: string[];
  poeWarning?: boolean;
  powerStatus?: string;
  /** Automated frequency coordination, which an outdoor unit needs for 6 GHz. */
  afcPassed?: boolean;
  radio?: OrbRadio[];
};
