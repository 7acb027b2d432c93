import type { OrbRadioTemplate } from "../access-points/radios/OrbRadioTemplate";
import type { RadioBandSettings } from "../access-points/radios/RadioBandSettings";
import type { RadioTemplate } from "../access-points/radios/RadioTemplate";
import type { AccessPointMetadata } from "./AccessPointMetadata";
import type { WirelessFamily } from "./WirelessFamily";

/** An access point as the site's list answers it. */
export type SiteAccessPoint = {
  deviceId: string;
  name?: string;
  model?: string;
  firmware?: string;
  macAddress?: string;
  lanAddress?: string;
  connected?: boolean;
  /** Its country can be set. */
  international?: boolean;
  metadata?: AccessPointMetadata;
  /** The networks defined on each band. */
  ssidCounts?: Partial<Record<`radio${24 | 5 | 6}${"" | "Guest"}`, number>>;
  ssidProfileCount?: number;
  /** Absent counts as true, as for `isRemovable`. */
  isSupported?: boolean;
  supportedReason?: string;
  isRemovable?: boolean;
  isFirmwareUpdateAvailable?: boolean;
  repeaterMode?: boolean;
};

export type SsidLimitFlags = Record<`hasMax${"" | "Guest"}SsidsWithRadio${24 | 5 | 6}` | "hasMaxTotalSsids", boolean>;

/** An access point with its radio template, as the screens read it. */
export type WirelessAccessPoint = SiteAccessPoint &
  Omit<RadioTemplate, "deviceFamily"> &
  SsidLimitFlags & {
    deviceFamily?: WirelessFamily | "";
    metadata: AccessPointMetadata;
    currentSettings: RadioBandSettings;
    hasPendingSettings: boolean;
    isSsidManagementCapable?: boolean;
  };

/** The same with what its controller knows of it. */
export type OrbAccessPoint = WirelessAccessPoint & {
  currentSettingsOrb?: OrbRadioTemplate;
  deviceName?: string;
  /** The controller's list could not be read. */
  hasAllWapsError: boolean;
  isAvailable: true;
  selected: true;
  wasSelected: true;
  isDedicatedMaster?: true;
};
