import { isSameData } from "~/services/isSameData";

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
  operators?: Operator[];
  maxSupportedHosts?: number;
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

/** Hosts have no id: rules and rows go by their places, and every save sorts them. */
function checkHosts(loaded: HostSlot[], fresh: HostSlot[]) {
  const textOf = (sites: HostSlot[]) => JSON.stringify(sites.map(({ name, host, protocol }) => [name, host, protocol]));
  if (textOf(loaded) !== textOf(fresh)) throw new WatchListChangedError();
}

function byName(one: HostSlot, other: HostSlot) {
  const [first, second] = [one.name.toUpperCase(), other.name.toUpperCase()];
  return Number(first > second) - Number(first < second);
}

/** All of the unit's slots: the named hosts in order, then empty ones. */
function fillSlots(hosts: HostSlot[], slotCount: number): HostSlot[] {
  const named = hosts.filter(({ name }) => name).sort(byName);
  const emptySlot = (): HostSlot => ({ name: "", host: "", protocol: "UDP", outlets: [] });
  return [...named, ...Array.from({ length: slotCount - named.length }, emptySlot)];
}

/** `slot` is the position in the loaded list; a new host has none. */
type EnteredHost = HostFields & { slot?: number };

/** The entered hosts, with the outlet rules that the unit has now. */
export function withHosts(fresh: AutoRebootHosts, loaded: HostSlot[], entered: EnteredHost[]) {
  const { sites, operators, maxSupportedHosts = sites.length } = fresh;
  checkHosts(loaded, sites);
  const hosts = entered.map(({ slot, name, host, protocol }) => ({
    ...(slot === undefined ? { outlets: [] } : sites[slot]),
    name,
    host,
    protocol,
  }));
  const withoutHost = sites.filter(({ host }) => !host);
  return { operators, sites: fillSlots([...hosts, ...withoutHost], maxSupportedHosts) };
}

export const namedHosts = (sites: HostSlot[]) => sites.map((site, position) => ({ ...site, position })).filter(({ name }) => name);

export function outletRule({ sites, operators }: AutoRebootHosts, outletNumber: number): OutletRule {
  const hosts = namedHosts(sites).flatMap(({ outlets, position }) => (outlets.includes(outletNumber) ? [position] : []));
  return { hosts, operator: hosts.length > 0 ? (operators?.[outletNumber - 1] ?? "AND") : "OFF" };
}

/** The unit knows no "OFF": such an outlet is listed by no host. */
function withRule({ sites, operators = [] }: AutoRebootHosts, outlet: number, { operator, hosts }: OutletRule): AutoRebootHosts {
  const isOff = operator === "OFF" || hosts.length === 0;
  const outletsOf = ({ outlets }: HostSlot, position: number) => {
    const others = outlets.filter((other) => other !== outlet);
    return isOff || !hosts.includes(position) ? others : [...others, outlet].sort((one, other) => one - other);
  };
  return {
    sites: sites.map((site, position) => (site.name ? { ...site, outlets: outletsOf(site, position) } : site)),
    operators: Object.assign([...operators], { [outlet - 1]: isOff ? "AND" : operator }),
  };
}

/** `rules` are those of the outlets on the screen, by number. What is still as it was loaded stays, and so do the other outlets' rules. */
export function withRules(fresh: AutoRebootHosts, loaded: AutoRebootHosts, rules: Map<number, OutletRule>) {
  checkHosts(loaded.sites, fresh.sites);
  const edited = [...rules].filter(([outlet, rule]) => !isSameData(rule, outletRule(loaded, outlet)));
  const { sites, operators = [] } = edited.reduce((list, [outlet, rule]) => withRule(list, outlet, rule), fresh);
  const length = Math.max(operators.length, ...rules.keys());
  return { sites, operators: Array.from({ length }, (_, index) => operators[index] ?? "AND") };
}
