/*
 * Turns the raw answers of the reports service into what the cards and the table draw, with
 * defaults for absent fields. Plan figures become a list of metrics, ticket figures a list of
 * kinds, and each system a row with its addresses and uptime text ready. All three pass their
 * trends through `toTrend`, and `monthBefore` supplies the period the screen starts with.
 */
import { customerAddress, locationAddress } from "~/services/session/addresses";
import type { PlanFigures, ReportPeriod, SystemInsight, TicketFigures } from "~/services/slices/customerReports.slice";

export const Plan = { CONNECT: "Connect", ASSIST: "Assist", ASSIST_PREMIUM: "Premium" } as const;

export const TRENDING_UP = 1;
export const TRENDING_FLAT = 0;
export const TRENDING_DOWN = -1;
const TRENDS = [TRENDING_UP, TRENDING_FLAT, TRENDING_DOWN] as const;
export type Trend = (typeof TRENDS)[number];

/**
 * Anything but exactly 1, 0 or -1, an absent value included, gives undefined, for which
 * `TrendIcon` draws nothing.
 */
const toTrend = (value: number | undefined) => TRENDS.find((trend) => trend === value);

export function monthBefore(today: Date): ReportPeriod {
  // The day is left out and so becomes the 1st: from 31 March a kept day would overflow February
  // and land in March again. Month -1 rolls back a year, so January 2025 gives year 2024, month
  // 11.
  const first = new Date(today.getFullYear(), today.getMonth() - 1);
  return { year: first.getFullYear(), month: first.getMonth() };
}

export type PlanMetric = { title: string; heading: string; percent?: number; trend?: Trend; renewal?: string; isInvisible?: boolean };

export function planMetrics(plan: PlanFigures | undefined): PlanMetric[] {
  if (!plan) return [];
  // `name` also builds the keys: "new" reads `new`, `newMoM` and `newMoMTrend`. `Math.sign`
  // reduces a trend of any size to a direction, so -4 becomes -1.
  const subscriptions = (title: string, name: "total" | "new" | "canceled"): PlanMetric => ({
    title,
    heading: String(plan[name] ?? 0),
    percent: plan[`${name}MoM`],
    // Here a missing trend counts as rising.
    trend: toTrend(Math.sign(plan[`${name}MoMTrend`] ?? TRENDING_UP)),
  });
  const renewals = (days: 30 | 60 | 90) => ({
    title: "Upcoming Renewals",
    heading: String(plan[`upcoming${days}`] ?? 0),
    renewal: `${days} days`,
  });
  return [
    subscriptions("Total Subscriptions", "total"),
    subscriptions("New Subscriptions", "new"),
    { ...subscriptions("Canceled Subscriptions", "canceled"), isInvisible: true },
    renewals(30),
    renewals(60),
    renewals(90),
  ];
}

/**
 * `name` picks the fields of the ticket figures and is dropped from the result. For opened and
 * escalated tickets a rise is bad news.
 */
const TICKET_KINDS = [
  { name: "opened", title: "Opened", color: "error", chartColor: "#FF0000", isRiseGood: false },
  { name: "escalated", title: "Escalated", color: "warning", chartColor: "#FF9F00", isRiseGood: false },
  { name: "resolved", title: "Resolved", color: "success", chartColor: "#00AF00", isRiseGood: true },
] as const;

/**
 * Unlike in the plan metrics, a missing trend stays undefined here and no direction is assumed.
 */
export function ticketBreakdown(ticket: TicketFigures) {
  return TICKET_KINDS.map(({ name, ...kind }) => ({
    ...kind,
    value: ticket[name] ?? 0,
    change: ticket[`${name}MoM`] ?? 0,
    trend: toTrend(ticket[`${name}MoMTrend`]),
  }));
}

export type InsightRow = ReturnType<typeof toInsightRow>;

export function toInsightRow(insight: SystemInsight) {
  const { systemId, customerId, locationId, hasUpdates, resolved, opened, escalated, hideReport } = insight;
  // An absent uptime becomes 0, and 0 is treated as unknown below: it shows "--" and loses its
  // trend, even if the service sent one. A value such as 99.46 shows as "99.5%".
  const uptime = Number(insight.uptime ?? 0);
  const customerUrl = customerId ? customerAddress(customerId, "more-locations") : "";
  // A system without a location links to its customer's list of locations, and one without a
  // customer gets no address at all.
  const locationUrl = customerId && locationId ? locationAddress({ customerId, locationId }, "dashboard") : customerUrl;
  return {
    id: String(systemId),
    location: { id: locationId, name: insight.locationName, url: locationUrl },
    customer: { id: customerId, name: insight.customerName, url: customerUrl, systemId },
    device: { id: insight.deviceId },
    uptime: {
      display: uptime ? `${uptime.toFixed(1)}%` : "--",
      duration: uptime,
      trend: uptime ? toTrend(insight.uptimeTrend) : undefined,
    },
    hasUpdates,
    resolved,
    opened,
    escalated,
    hideReport,
  };
}
