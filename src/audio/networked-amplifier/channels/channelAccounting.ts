/*
 * Works out which zones still fit on an amplifier and what an installer may choose for the next
 * one. capacityOf sums up the existing zones, and isAvailable measures one configuration row
 * against the result. A choice starts as defaultChoice and changes through afterPick; the
 * subwoofer and bridging choices then look up the matching row with configurationFor.
 */
import {
  type AmpModel,
  type AmpZoneConfiguration,
  ampZoneConfigurations,
  asStored,
  type Bridging,
  configurationOf,
  firstOfFamily,
  type Subwoofer,
  unknownModel,
  type ZoneConfigConf,
} from "./zoneConfigurations";

/** What is left for another zone. */
export type Capacity = { availableChannels: number; availableSubs: number; usedChannels: number; isAtZoneLimit: boolean };

/**
 * Replaces only the channel and sub counts: zoneLimit still comes from unknownModel, where it is
 * 0, so such a unit is at its limit even without zones.
 */
const ASSUMED_MODEL = { channels: 12, subs: 6 };

/**
 * A type without a row takes no channels but still counts towards the zone limit.
 */
export function capacityOf(model: AmpModel, zoneTypes: string[]): Capacity {
  const { channels, subs } = model === unknownModel ? ASSUMED_MODEL : model;
  const zones = zoneTypes.flatMap((type) => configurationOf(type) ?? []);
  const usedChannels = zones.reduce((sum, { speakers }) => sum + speakers.length, 0);
  return {
    usedChannels,
    availableChannels: channels - usedChannels,
    availableSubs: subs - zones.filter(({ activeSub }) => activeSub).length,
    isAtZoneLimit: zoneTypes.length >= model.zoneLimit,
  };
}

export function isAvailable(zone: AmpZoneConfiguration | undefined, capacity: Capacity): zone is AmpZoneConfiguration {
  if (!zone || capacity.isAtZoneLimit || zone.speakers.length > capacity.availableChannels) return false;
  if (zone.activeSub && capacity.availableSubs < 1) return false;
  // A bridged pair must start on an odd-numbered channel.
  return !((zone.bridged || zone.bridgedSub) && capacity.usedChannels % 2 === 1);
}

const configurationOptions = [
  { config: "Mono / 1.0", type: "One speaker", value: "1.0" },
  { config: "Mono / 1.1", type: "With subwoofer", value: "1.1" },
  { config: "Stereo / 2.0", type: "Left and right", value: "2.0" },
  { config: "Stereo / 2.1", type: "With subwoofer", value: "2.1" },
  { config: "LCR / 3.0", type: "With center", value: "3.0" },
  { config: "LCR / 3.1", type: "With subwoofer", value: "3.1" },
  { config: "4.1", type: "No center", value: "4.1" },
  { config: "5.1", type: "Surround", value: "5.1" },
];

/** A family is as available as its first row. */
export const zoneOptions = (capacity: Capacity) =>
  configurationOptions.map((option) => ({ ...option, disabled: !isAvailable(firstOfFamily(option.value), capacity) }));

export const defaultChoice = ampZoneConfigurations[0].conf;

export type ChoiceKind = "type" | "sub" | "bridge";

/**
 * A family brings its first row whole, which resets subwoofer and bridging. The other kinds change
 * one field, so 2.0 with a passive subwoofer keeps speakersSize 2.
 */
export function afterPick(choice: ZoneConfigConf, kind: ChoiceKind, value: string): ZoneConfigConf {
  const base = kind === "type" ? (firstOfFamily(value)?.conf ?? choice) : choice;
  return { ...base, [kind]: value };
}

/** The row that a choice is stored as. There is none for some, such as 5.1 without a subwoofer. */
export function configurationFor({ type, sub, bridge }: Pick<ZoneConfigConf, "type" | "sub" | "bridge">) {
  // Adding a subwoofer to 2.0 leads to a 2.1 row, so "2.0" searches both families. "4.1" searches
  // "5.1" and finds a row with a 5.x type.
  const family = asStored(type);
  const families = [family, `${family.slice(0, -1)}1`];
  return ampZoneConfigurations.find(({ conf }) => families.includes(conf.type) && conf.sub === sub && conf.bridge === bridge);
}

/** Only those that go with the chosen bridging. */
export function subwooferChoices(choice: ZoneConfigConf, { availableChannels, availableSubs }: Capacity): Record<Subwoofer, boolean> {
  // Passive also needs a channel beyond speakersSize: a 5.1 choice of size 5 is refused it when 5
  // are free.
  const exists = (sub: Subwoofer) => Boolean(configurationFor({ ...choice, sub }));
  return {
    active: availableSubs >= 1 && exists("active"),
    passive: choice.possiblePassSub && availableChannels > choice.speakersSize && exists("passive"),
    none: choice.possibleNoneSub && exists("none"),
  };
}

/** Only those that go with the chosen subwoofer and fit into what is free. */
export function bridgingChoices(choice: ZoneConfigConf, capacity: Capacity): Record<Bridging, boolean> {
  // With one channel used, 2.0 cannot bridge its fronts, as the pair would start on channel 2.
  const fits = (bridge: Bridging) => isAvailable(configurationFor({ ...choice, bridge }), capacity);
  return {
    fronts: choice.possibleActiveBridge && capacity.availableChannels >= 2 * choice.speakersSize && fits("fronts"),
    subwoofer: choice.possibleSubBridge && fits("subwoofer"),
    none: true,
  };
}
