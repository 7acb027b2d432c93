export type PortForwardingRule = {
  description: string;
  enabled?: boolean;
  internalIP: string;
  internalPortRangeStart: number;
  internalPortRangeEnd: number;
  externalPortRangeStart: number;
  /** For a single port it equals the start, or is 0. */
  externalPortRangeEnd: number;
  protocol: string;
  /** "User", or "uPnP" for a rule that the router made itself. */
  source?: string;
  wanPort?: number;
  /** The chosen external address; it is written as `externalIp` too. */
  wanPortName?: string;
  externalIp?: string;
};

/** What the dialog holds. The end fields keep their values while they are hidden. */
export type PortRuleValues = PortForwardingRule & { hasExternalPortRange: boolean };

export const externalEnd = (rule: PortForwardingRule) => rule.externalPortRangeEnd || rule.externalPortRangeStart;

export const hasExternalPortRange = (rule: PortForwardingRule) => externalEnd(rule) !== rule.externalPortRangeStart;

/** Rules have no id, and a colleague's save changes their order. */
export function ruleKey(rule: PortForwardingRule) {
  const { description, internalIP, internalPortRangeStart, externalPortRangeStart, protocol, wanPortName } = rule;
  return JSON.stringify([description, internalIP, internalPortRangeStart, externalPortRangeStart, protocol, wanPortName || ""]);
}

/** A rule may be sent without its source, which the router knows by the rule's address and port. */
export const keepSources = (rules: PortForwardingRule[], stored: PortForwardingRule[]) =>
  rules.map((rule) => {
    const known = stored.find(
      ({ internalIP, externalPortRangeStart }) => internalIP === rule.internalIP && externalPortRangeStart === rule.externalPortRangeStart,
    );
    return { ...rule, source: rule.source ?? known?.source ?? "User" };
  });

export const isSameRule = (one: PortForwardingRule, other: PortForwardingRule) => ruleKey(one) === ruleKey(other);

export function toRule({ hasExternalPortRange: isRange, ...values }: PortRuleValues, usesSingleInternalPort = false): PortForwardingRule {
  const internalStart = Number(values.internalPortRangeStart);
  const externalStart = Number(values.externalPortRangeStart);
  return {
    ...values,
    internalPortRangeStart: internalStart,
    internalPortRangeEnd: isRange && !usesSingleInternalPort ? Number(values.internalPortRangeEnd) : internalStart,
    externalPortRangeStart: externalStart,
    externalPortRangeEnd: isRange ? Number(values.externalPortRangeEnd) : externalStart,
    wanPort: values.wanPort ?? 0,
  };
}

export function havePortCountsAlike(rule: PortForwardingRule) {
  return rule.internalPortRangeEnd - rule.internalPortRangeStart === rule.externalPortRangeEnd - rule.externalPortRangeStart;
}

export type PortContext = { rules: PortForwardingRule[]; edited?: PortForwardingRule; usesSingleInternalPort?: boolean };

const holdsPort = (rule: PortForwardingRule, port: number) => rule.externalPortRangeStart <= port && port <= externalEnd(rule);

/** A rule keeps the ports that it was saved with, even where another rule has them too. */
function collides({ externalPortRangeStart: start, externalPortRangeEnd: end }: PortForwardingRule, { rules, edited }: PortContext) {
  for (let port = start; port <= end; port++) {
    const isOwn = edited && holdsPort(edited, port);
    if (!isOwn && rules.some((rule) => holdsPort(rule, port))) return true;
  }
  return false;
}

export const UNEQUAL_COUNTS = "Number of internal ports must equal the number of external ports";

/** Why the router can't have these ports, if it can't. */
export function portRefusal(values: PortRuleValues, context: PortContext) {
  const rule = toRule(values, context.usesSingleInternalPort);
  if (rule.externalPortRangeStart > rule.externalPortRangeEnd) return "The range must not end before it starts.";
  if (!context.usesSingleInternalPort && !havePortCountsAlike(rule)) return UNEQUAL_COUNTS;
  return collides(rule, context) ? "Another rule has this port." : undefined;
}
