/** "active" is a powered subwoofer on an RCA sub out, "passive" one on speaker channels. */
export type Subwoofer = "none" | "active" | "passive";
/**
 * Bridging gives two channels to one speaker: to each main speaker for "fronts", to the passive
 * subwoofer for "subwoofer".
 */
export type Bridging = "none" | "fronts" | "subwoofer";

/**
 * These are a first gate only. monoWithSub allows a passive subwoofer, yet the table has no such
 * row, so the choice is still refused.
 */
type Possibilities = Record<
  "possiblePassSub" | "possiblePassBridge" | "possibleActiveBridge" | "possibleSubBridge" | "possibleNoneSub",
  boolean
>;

export type SpeakersPreset = Record<"mono" | "fronts" | "rears" | "center", boolean>;

/** What the installer chooses. `type` is the family, such as "2.1". */
export type ZoneConfigConf = Possibilities & {
  type: string;
  sub: Subwoofer;
  bridge: Bridging;
  speakersPreset: SpeakersPreset;
  /**
   * Counts channels, not speakers: bridge2p0 has 4.
   */
  speakersSize: number;
};

export type AmpZoneConfiguration = {
  name: string;
  /** As it stands in the unit's `zoneconfig`. */
  type: string;
  conf: ZoneConfigConf;
  /** The role of each channel. */
  speakers: string[];
  bridged: boolean;
  bridgedSub: boolean;
  /**
   * False for a bridged subwoofer, which bridgedSub marks instead, although conf.sub is "passive"
   * in both cases.
   */
  passiveSub: boolean;
  activeSub: boolean;
  subOut: 0 | 1;
};

type Layout = { roles: string[]; possible: Possibilities };

const ALL_POSSIBLE = {
  possiblePassSub: true,
  possiblePassBridge: true,
  possibleActiveBridge: true,
  possibleSubBridge: true,
  possibleNoneSub: true,
};

/**
 * Copies, because several rows share the same layout object.
 */
const but = ({ roles, possible }: Layout, changes: Partial<Possibilities>): Layout => ({ roles, possible: { ...possible, ...changes } });

const monoWithSub: Layout = { roles: ["mono"], possible: { ...ALL_POSSIBLE, possiblePassBridge: false, possibleSubBridge: false } };
const mono = but(monoWithSub, { possiblePassSub: false });
const stereo: Layout = { roles: ["left", "right"], possible: ALL_POSSIBLE };
const withCenter: Layout = { roles: ["left", "right", "center"], possible: { ...ALL_POSSIBLE, possibleActiveBridge: false } };
/**
 * Built on withCenter, so it has no front bridging either, and it also rules out going without a
 * subwoofer.
 */
const surround: Layout = {
  roles: [...withCenter.roles, "r_left", "r_right"],
  possible: { ...withCenter.possible, possibleNoneSub: false },
};

/**
 * Derives the flags, the channel roles and the counts from one description, so they cannot
 * disagree within a row. A 2.1 with bridged fronts and an active subwoofer gets left, left, right,
 * right and subOut 1; with a bridged passive subwoofer instead it gets left, right, sub, sub.
 */
function row(type: string, family: string, { roles, possible }: Layout, sub: Subwoofer, bridge: Bridging = "none"): AmpZoneConfiguration {
  const bridged = bridge === "fronts";
  const bridgedSub = bridge === "subwoofer";
  const passiveSub = sub === "passive" && !bridgedSub;
  const activeSub = sub === "active";
  // Doubled roles stand next to each other, since a bridged pair is two neighbouring channels.
  const mains = bridged ? roles.flatMap((role) => [role, role]) : roles;
  const speakers = [...mains, ...(passiveSub ? ["sub"] : []), ...(bridgedSub ? ["sub", "sub"] : [])];
  // A bridged row sets fronts even for mono, so bridge1p0 has both mono and fronts.
  const speakersPreset = {
    mono: roles.includes("mono"),
    fronts: bridged || roles.includes("left"),
    rears: roles.includes("r_left"),
    center: roles.includes("center"),
  };
  const conf = { type: family, sub, bridge, ...possible, speakersPreset, speakersSize: speakers.length };
  return {
    name: bridged ? `${family} BRDG` : family,
    type,
    conf,
    speakers,
    bridged,
    bridgedSub,
    passiveSub,
    activeSub,
    subOut: activeSub ? 1 : 0,
  };
}

/** The order counts: picking a family takes its first row. */
export const ampZoneConfigurations: readonly AmpZoneConfiguration[] = [
  row("1p0", "1.0", mono, "none"),
  row("bridge1p0", "1.0", mono, "none", "fronts"),
  row("bridge1p1", "1.1", monoWithSub, "active", "fronts"),
  row("1p1", "1.1", monoWithSub, "active"),
  row("2p0", "2.0", stereo, "none"),
  row("bridge2p0", "2.0", stereo, "none", "fronts"),
  row("2p1", "2.1", stereo, "active"),
  row("2p1sub", "2.1", stereo, "passive"),
  row("2p1bsub", "2.1", stereo, "passive", "subwoofer"),
  row("bridge2p1", "2.1", stereo, "active", "fronts"),
  row("3p0", "3.0", withCenter, "none"),
  row("3p1", "3.1", withCenter, "active"),
  row("3p1sub", "3.1", but(withCenter, { possibleSubBridge: false }), "passive"),
  row("3p1bsub", "3.1", withCenter, "passive", "subwoofer"),
  row("5p1", "5.1", surround, "active"),
  row("5p1sub", "5.1", surround, "passive"),
  row("5p1bsub", "5.1", surround, "passive", "subwoofer"),
];

// The amplifier knows no 4.x: such a zone is a 5.x one whose receiver reports `center_present` false.
export const isCenterless = (typeOrFamily: string) => typeOrFamily.startsWith("4");
/**
 * Only a leading 4 changes, so this works on "4p1sub" and "4.1" alike and leaves other names as
 * they are.
 */
export const asStored = (typeOrFamily: string) => typeOrFamily.replace(/^4/, "5");
export const asCenterless = (typeOrFamily: string) => typeOrFamily.replace(/^5/, "4");

/** A zone without a centre keeps the centre's channel, which nothing else can use. */
function withoutCenter({ conf, ...zone }: AmpZoneConfiguration): AmpZoneConfiguration {
  // The speakers list is left alone, so 4p1sub still counts 6 channels. The table's row is copied,
  // not altered.
  const speakersPreset = { ...conf.speakersPreset, center: false };
  return {
    ...zone,
    name: asCenterless(zone.name),
    type: asCenterless(zone.type),
    conf: { ...conf, type: asCenterless(conf.type), speakersPreset },
  };
}

/**
 * Searches by the 5.x name and turns the result back, so "4p1sub" finds the 5p1sub row and returns
 * it named as 4.x.
 */
function findConfiguration(typeOrFamily: string, isIt: (one: AmpZoneConfiguration, stored: string) => boolean) {
  const found = ampZoneConfigurations.find((one) => isIt(one, asStored(typeOrFamily)));
  return found && isCenterless(typeOrFamily) ? withoutCenter(found) : found;
}

export const configurationOf = (type = "") => findConfiguration(type, (one, stored) => one.type === stored);

/**
 * The table order decides here: "1.1" gives bridge1p1, not 1p1.
 */
export const firstOfFamily = (family: string) => findConfiguration(family, ({ conf }, stored) => conf.type === stored);

export type AmpModel = {
  model: string;
  channels: number;
  subs: number;
  inputs: Record<"stereoRca" | "optical" | "coax", number>;
  zoneLimit: number;
};

/** Sub out n belongs to zone n, so a model has as many of them as it can have zones. */
const ampModels: AmpModel[] = [
  { model: "JD-CASTLINE-AMP-8D", channels: 8, subs: 4, inputs: { stereoRca: 2, optical: 1, coax: 1 }, zoneLimit: 4 },
  { model: "JD-CASTLINE-AMP-12", channels: 12, subs: 6, inputs: { stereoRca: 4, optical: 1, coax: 1 }, zoneLimit: 6 },
];

/**
 * capacityOf recognises this very object by identity, so a copy would be taken for a real model
 * without channels.
 */
export const unknownModel: AmpModel = { model: "", channels: 0, subs: 0, inputs: { stereoRca: 0, optical: 0, coax: 0 }, zoneLimit: 0 };

/**
 * The name must match exactly; anything else gives unknownModel, so callers need no undefined
 * check.
 */
export const ampModelOf = (name?: string) => ampModels.find(({ model }) => model === name) ?? unknownModel;
