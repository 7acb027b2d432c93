import { isSameData } from "~/services/isSameData";
import type { AccessPointMetadata, BandKey } from "../../site/AccessPointMetadata";
import type { WirelessFamily } from "../../site/WirelessFamily";

export const RadioTemplateState = { Applied: "Applied", Failed: "Failed" } as const;

/** Channel 0 is automatic. `dfs` comes on 5 GHz only, `psc` on 6 GHz. */
export type TarnelBand = {
  channel?: number | string;
  channelActual?: number | string;
  channelWidth?: number | string;
  transmitPower?: number | string;
  wirelessMode?: string;
  dfs?: boolean;
  psc?: boolean;
};

export type TarnelRadioSettings = Partial<Record<BandKey, TarnelBand>> & {
  enableLED?: boolean;
  fastRoamingEnabled?: boolean;
  country_code?: string;
};

type BrevikSetting = "channel" | "channel_actual" | "channel_width" | "transmit_power" | "wireless_mode";

/** A channel may be the text "auto". */
export type BrevikRadioSettings = Partial<Record<BrevikSetting, Partial<Record<"band24" | "band5", number | string>>>> & {
  dfs?: "on" | "off";
  fastRoamingEnabled?: boolean;
  country_code?: string;
};

/** How the names of a family's two settings blocks end: `currentSettingsAx` and `pendingSettingsAx`. */
export const RADIO_BLOCKS = { QVA: "Qva", AX: "Ax", AX7: "Ax7", LA: "BrvLa", LKLX: "BrvLkLx" } as const;

type Blocks<Ending extends string, Settings> = Partial<Record<`${"current" | "pending"}Settings${Ending}`, Settings>>;

/** The radios of one access point that is not of the `ORB` family. A pending block is there while changes are staged. */
export type RadioTemplate = Blocks<"Qva" | "Ax" | "Ax7", TarnelRadioSettings> &
  Blocks<"BrvLa" | "BrvLkLx", BrevikRadioSettings> & {
    deviceId: string;
    deviceFamily?: WirelessFamily | "";
    /** "Failed": the last push did not reach it. */
    deviceState?: keyof typeof RadioTemplateState;
    cloudRadioTemplateId?: string;
    metadata?: AccessPointMetadata;
  };

export const hasStagedSettings = (template: RadioTemplate) =>
  Object.values(RADIO_BLOCKS).some((ending) => template[`pendingSettings${ending}`]);

/** The settings that the access point would have after a push. Nothing for a family that has no radio templates. */
export function mergePendingRadioSettings(template: RadioTemplate) {
  const ending = Object.entries(RADIO_BLOCKS).find(([family]) => family === template.deviceFamily)?.[1];
  if (!ending) return undefined;
  const current = { ...template[`currentSettings${ending}`] };
  const merged = { ...current, ...template[`pendingSettings${ending}`] };
  return { ...merged, hasPendingChanges: !isSameData(current, merged) };
}
