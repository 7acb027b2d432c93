export type HostProtocol = "TCP" | "UDP";

/** An empty slot has neither name nor host. */
export type HostSlot = {
  name: string;
  host: string;
  protocol: HostProtocol;
  /** The numbers of the outlets that this host's time-out can reset. */
  outlets: number[];
};

/** An outlet is reset when all of its hosts time out, or any of them. */
type Operator = "AND" | "OR";

export type AutoRebootHosts = {
  sites: HostSlot[];
  /** One for each outlet, the first outlet's at 0. */
  operators: Operator[];
  maxSupportedHosts: number;
};

export type OutletRule = {
  operator: Operator | "OFF";
  /** Positions in `sites`: two hosts may have one name. */
  hosts: number[];
};

export type HostFields = Pick<HostSlot, "name" | "host" | "protocol">;

/** What was entered no longer fits the list that the unit holds. */
export class WatchListChangedError extends Error {
  constructor() {
    super("The hosts have been changed in the meantime. Please open this page again.");
  }
}

const isSameHost = (one: HostFields, other: HostFields) =>
  one.name === other.name && one.host === other.host && one.protocol === other.protocol;

/** Where each loaded slot stands now, or -1. Hosts have no id, and every save sorts them. */
function freshPositions(loaded: HostSlot[], fresh: HostSlot[]) {
  const positions: number[] = [];
  for (const site of loaded) positions.push(fresh.findIndex((other, position) => isSameHost(site, other) && !positions.includes(position)));
  return positions;
}

function byName(one: HostSlot, other: HostSlot) {
  const [first, second] = [one.name.toUpperCase(), other.name.toUpperCase()];
  return Number(first > second) - Number(first < second);
}

/** All of the unit's slots: the named hosts in order, then empty ones. */
function fillSlots(hosts: HostSlot[], slotCount: number): HostSlot[] {
  const named = hosts
    .filter(({ name }) => name)
    .map(({ name, host, protocol, outlets }) => ({ name, host, protocol, outlets }))
    .sort(byName);
  const emptySlot = (): HostSlot => ({ name: "", host: "", protocol: "UDP", outlets: [] });
  return [...named, ...Array.from({ length: slotCount - named.length }, emptySlot)];
}

/** `slot` is the position in the loaded list; a new host has none. */
type EnteredHost = HostFields & { slot?: number };

/** The hosts that were added, changed and deleted since `loaded`, laid over the list as it is now. Its outlet rules stay. */
export function withHostEdits(fresh: AutoRebootHosts, loaded: HostSlot[], entered: EnteredHost[]) {
  const { sites, operators, maxSupportedHosts = sites.length } = fresh;
  const positions = freshPositions(loaded, sites);

  const own = entered.flatMap(({ slot, ...fields }): HostSlot[] => {
    if (slot === undefined) return [{ ...fields, outlets: [] }];
    const stored = sites[positions[slot]];
    if (stored) return [{ ...fields, outlets: stored.outlets }];
    if (isSameHost(fields, loaded[slot])) return [];
    throw new WatchListChangedError();
  });
  const isOwn = (site: HostSlot) => own.some((host) => isSameHost(host, site));
  const hosts = [...own, ...sites.filter((site, position) => site.host && !positions.includes(position) && !isOwn(site))];
  if (hosts.length > maxSupportedHosts) throw new WatchListChangedError();
  return { operators, sites: fillSlots(hosts, maxSupportedHosts) };
}

export const namedHosts = (sites: HostSlot[]) => sites.map((site, position) => ({ ...site, position })).filter(({ name }) => name);

export function outletRule({ sites, operators }: AutoRebootHosts, outletNumber: number): OutletRule {
  const hosts = namedHosts(sites).flatMap(({ outlets, position }) => (outlets?.includes(outletNumber) ? [position] : []));
  return { hosts, operator: hosts.length > 0 ? (operators?.[outletNumber - 1] ?? "OFF") : "OFF" };
}

/** `rules` has one entry for each outlet, in order. The unit knows no "OFF": such an outlet is listed by no host. */
function withOutletRules(sites: HostSlot[], rules: OutletRule[]) {
  const stored = rules.map(({ operator, hosts }): { operator: Operator; hosts: number[] } =>
    operator === "OFF" || hosts.length === 0 ? { operator: "AND", hosts: [] } : { operator, hosts },
  );
  const outletsOf = (position: number) => stored.flatMap(({ hosts }, index) => (hosts.includes(position) ? [index + 1] : []));
  return {
    sites: sites.map((site, position) => ({ ...site, outlets: outletsOf(position) })),
    operators: stored.map(({ operator }) => operator),
  };
}

const ruleText = ({ operator, hosts }: OutletRule) => `${operator} ${hosts.toSorted()}`;

/** Those of the entered rules that differ from `loaded`, laid over the list as it is now. */
export function withRuleEdits(fresh: AutoRebootHosts, loaded: AutoRebootHosts, entered: OutletRule[]) {
  const positions = freshPositions(loaded.sites, fresh.sites);
  const rules = entered.map((rule, index) => {
    if (ruleText(rule) === ruleText(outletRule(loaded, index + 1))) return outletRule(fresh, index + 1);
    const hosts = rule.hosts.map((position) => positions[position]);
    if (rule.operator !== "OFF" && hosts.includes(-1)) throw new WatchListChangedError();
    return { ...rule, hosts };
  });
  return withOutletRules(fresh.sites, rules);
}
