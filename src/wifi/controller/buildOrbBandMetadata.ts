import { ORB_SECURITY_MODES } from "../networks/securityOptions";
import type { AccessPointMetadata, BandMetadata, Option } from "../site/AccessPointMetadata";
import type { WirelessFamily } from "../site/WirelessFamily";

/** Display names with their request values. */
type NamedValues = Record<string, string | number>;

/** Has one key: "N/A" with the band's channel lists, or "<mode> Mode" with the widths that the mode allows, each a record of one key. */
type BandEntry = Record<string, Record<string, unknown>[] | undefined>;

/** What an `ORB` model can do with one firmware. The bands are named "2.4GHz", "5GHz" and "6GHz", and `radio` has them in that order. */
export type WifiModelMetadata = {
  deviceFamily?: WirelessFamily;
  /** "master" for a model that does nothing but control. */
  role?: string;
  channelization?: Record<string, NamedValues | undefined>;
  powerValues?: NamedValues;
  radio?: Record<string, BandEntry[] | undefined>[];
  maxSsid?: number;
  wireless?: { wifi7?: boolean; encryptionTypes?: Record<string, string[]> };
};

const toOptions = (values: NamedValues): Option[] =>
  Object.entries(values).map(([displayName, requestValue]) => ({ displayName, requestValue }));

// A value that is no number, such as an automatic one, comes first.
const rank = ({ requestValue }: Option, direction: number) =>
  Number.isNaN(Number(requestValue)) ? -1e6 : Number(requestValue) * direction;
const narrowestFirst = (a: Option, b: Option) => rank(a, 1) - rank(b, 1);
const strongestFirst = (a: Option, b: Option) => rank(a, -1) - rank(b, -1);

/** All widths under "default", and those of each channel optimisation mode under its lower-case name. */
export function buildChannelWidthOptions(widths: NamedValues = {}, entries: BandEntry[] = []): Record<string, Option[]> {
  const all = toOptions(widths).sort(narrowestFirst);
  if (all.length === 0) return {};
  const modes = entries.flatMap((entry) => Object.entries(entry)).filter(([name]) => name.endsWith(" Mode"));
  const byMode = modes.map(([name, allowed = []]) => [
    name.replace(" Mode", "").toLowerCase(),
    all.filter(({ displayName }) => allowed.some((width) => displayName in width)),
  ]);
  return { default: all, ...Object.fromEntries(byMode) };
}

/** The channel lists by their key, with the automatic one also under "0". The first list of a key holds. */
function channelTable(entries: BandEntry[]) {
  const lists = (entries.at(0)?.["N/A"] ?? []) as Record<string, unknown[] | undefined>[];
  const table: Record<string, unknown[] | undefined> = { 0: lists.find((list) => list.Auto)?.Auto ?? [] };
  for (const [key, channels] of lists.flatMap((list) => Object.entries(list))) table[key] ??= channels;
  return table;
}

export function buildOrbBandMetadata(model?: WifiModelMetadata): AccessPointMetadata {
  if (!model) return {};
  const powers = toOptions(model.powerValues ?? {}).sort(strongestFirst);

  function band(index: number, name: string, offeredPowers = powers): BandMetadata {
    const entries = model?.radio?.[index]?.[name] ?? [];
    return {
      orb_channels: { STANDARD: channelTable(entries) },
      orb_channelization: buildChannelWidthOptions(model?.channelization?.[name], entries),
      orb_power: offeredPowers,
      available_transmit_power: { US: { STANDARD: powers } },
      available_bandwidths: {},
      available_channels: {},
      available_wirelessmodes: [],
    };
  }

  const ownPowers = powers.filter(({ displayName }) => displayName.toUpperCase() !== "AP-GROUP");
  return {
    band24: band(0, "2.4GHz", ownPowers),
    band5: band(1, "5GHz"),
    ...(model.wireless?.wifi7 && { band6: band(2, "6GHz") }),
    maxSsid: model.maxSsid,
    securityModes: { guestSecurityModes: ORB_SECURITY_MODES, privateSecurityModes: ORB_SECURITY_MODES },
  };
}
