/*
 * Makes up monthly customer reports from the world's locations and devices. Uptime and ticket
 * counts are hashed from location and month instead of being stored, so a location shows the same
 * figures for a month each time. A plan's report covers the company's locations that have an
 * agent, dealt out to the plans in turn, while the other two routes answer for a single location.
 * Inside, a month is one running number, which lets trends look one month back across the turn of
 * the year.
 */
import type { CustomerReport, ReportPeriod, SystemInsight } from "~/services/slices/customerReports.slice";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { offerDownload } from "../outside/downloads";
import { companyLocations, devicesAt, isAgent, isAutomationController, ownLocation } from "../records";
import type { Location, World } from "../world";

const PLANS = ["Connect", "Assist", "Premium"];

/** Counts months from the year 0, so that the month before is one less. */
const monthNumber = ({ year, month }: ReportPeriod) => year * 12 + month;

/**
 * Months run from 0 to 11 without a leading zero, so "07" is refused. Year 2024 with month 0
 * becomes 24288 in monthNumber, and the month before, 24287, is month 11 of 2023.
 */
function askedPeriod(call: Call): ReportPeriod {
  const { year = "", month = "" } = call.req.query();
  if (!/^\d{4}$/.test(year) || !/^(\d|1[01])$/.test(month)) throw new Refusal(400, "A report needs a year and a month from 0 to 11.");
  return { year: Number(year), month: Number(month) };
}

/** A whole number below `bound` that is always the same for the same words. */
function invent(bound: number, ...words: (string | number)[]) {
  // The comma that join puts between the words keeps "a1", 2 apart from "a", 12. Math.imul holds
  // the product to 32 bits, and the unsigned shift below makes the result non-negative before the
  // remainder is taken.
  const hash = [...words.join()].reduce((sum, letter) => Math.imul(sum ^ letter.charCodeAt(0), 16_777_619), 2_166_136_261);
  return (hash >>> 8) % bound;
}

/**
 * Uptime lies between 97.01 and 100, since the invented downtime is 0 to 299 hundredths: 150 gives
 * 98.5. The word passed to count makes each figure differ for the same location and month.
 */
function monthOf({ locationId }: Location, month: number) {
  const count = (what: string, bound: number) => invent(bound, locationId, month, what);
  return {
    uptime: 100 - count("downtime", 300) / 100,
    opened: count("opened", 3),
    escalated: count("escalated", 2),
    resolved: count("resolved", 5),
  };
}

/** The controller where there is one, else whatever waits for firmware. */
function deviceToUpdate(world: World, locationId: string) {
  // Only outdated devices are looked at, so a controller that is up to date does not hide another
  // device that still waits.
  const outdated = devicesAt(world, locationId).filter((device) => device.hasFirmwareUpdate);
  return outdated.find(isAutomationController) ?? outdated.at(0);
}

function insight(world: World, location: Location, month: number): SystemInsight {
  const { locationId, customerId, name } = location;
  const figures = monthOf(location, month);
  // About one month in twelve is silent. The spread at the end must stay last, so that its uptime
  // of 0 replaces the invented one; the trend is still reckoned from the invented figures.
  const isSilent = invent(12, locationId, month) === 0;
  return {
    systemId: locationId,
    locationId,
    locationName: name,
    customerId,
    customerName: world.customers.get(customerId)?.displayAs,
    deviceId: devicesAt(world, locationId).find(isAutomationController)?.deviceId,
    hasUpdates: Boolean(deviceToUpdate(world, locationId)),
    ...figures,
    uptimeTrend: Math.sign(figures.uptime - monthOf(location, month - 1).uptime),
    ...(isSilent && { uptime: 0, hideReport: true }),
  };
}

function report(world: World, systems: Location[], plan: string, month: number): CustomerReport {
  // Gives a value with its change since the month before, as a percentage without sign and a trend
  // of -1, 0 or 1. From 4 to 5 gives 25 and 1, from 5 to 4 gives 20 and -1. After a month of 0 the
  // change is 0, to avoid dividing by zero, but the trend still shows the rise.
  function figure(name: string, valueIn: (month: number) => number) {
    const [value, before] = [valueIn(month), valueIn(month - 1)];
    const change = before ? Math.round((Math.abs(value - before) / before) * 100) : 0;
    return { [name]: value, [`${name}MoM`]: change, [`${name}MoMTrend`]: Math.sign(value - before) };
  }
  const kinds = ["opened", "escalated", "resolved"] as const;
  const tickets = (kind: (typeof kinds)[number], when: number) => systems.reduce((sum, system) => sum + monthOf(system, when)[kind], 0);
  const allTickets = (when: number) => kinds.reduce((sum, kind) => sum + tickets(kind, when), 0);
  // These are percentages of the month's tickets, unlike the total, which is a count: 3 opened of
  // 8 gives 38. Each is rounded by itself, so the three need not add up to 100. In a month without
  // tickets the divisor becomes 1 and each share 0.
  const shares = kinds.map((kind) => figure(kind, (when) => Math.round((tickets(kind, when) / (allTickets(when) || 1)) * 100)));

  return {
    plan: {
      ...figure("total", (when) => systems.length + invent(4, plan, when)),
      ...figure("new", (when) => 1 + invent(5, plan, when, "new")),
      ...figure("canceled", (when) => invent(3, plan, when, "canceled")),
      ...Object.fromEntries([30, 60, 90].map((days) => [`upcoming${days}`, invent(days / 10 + 1, plan, month, days)])),
    },
    ticket: Object.assign({ total: allTickets(month) }, ...shares),
    insights: systems.map((system) => insight(world, system, month)),
  };
}

export default function reportRoutes(routes: Routes, world: World) {
  routes.get("/v1/reports/customers", (call) => {
    const plan = call.req.query("plan") ?? "";
    if (!PLANS.includes(plan)) throw new Refusal(400, `"${plan}" is not a plan.`);
    const month = monthNumber(askedPeriod(call));
    const today = new Date(world.clock.now());
    // The current month still gets a report; a later one is answered with empty results, not
    // refused.
    if (month > monthNumber({ year: today.getFullYear(), month: today.getMonth() })) return ok(call, { results: {} });

    // Each site with an agent is a system, and the plans share them out in turn.
    const served = new Set([...world.devices.values()].filter(isAgent).map(({ locationId }) => locationId));
    // Places are counted after the agent filter: of four such sites the first and fourth fall to
    // "Connect". A site that gains or loses its last agent can therefore move others to another
    // plan.
    const systems = companyLocations(world, call.var.user.companyId)
      .filter(({ locationId }) => served.has(locationId))
      .filter((_system, place) => PLANS[place % PLANS.length] === plan);
    return ok(call, { results: report(world, systems, plan, month) });
  });

  routes.get("/v1/reports/customers/updateinfo", (call) => {
    const { locationId } = ownLocation(call, world, call.req.query("locationId"));
    return ok(call, { results: { deviceId: deviceToUpdate(world, locationId)?.deviceId } });
  });

  // Writes the same monthOf figures as plain text. The period counts months from 0, so month 0 of
  // 2024 is printed as 1/2024.
  routes.get("/v1/reports/customers/download", (call) => {
    const location = ownLocation(call, world, call.req.query("systemId"));
    const period = askedPeriod(call);
    const { uptime, opened, escalated, resolved } = monthOf(location, monthNumber(period));
    const content = [
      `${location.name}: insights for ${period.month + 1}/${period.year}`,
      `Uptime: ${uptime.toFixed(2)}%`,
      `Tickets: ${opened} opened, ${escalated} escalated, ${resolved} resolved`,
    ].join("\n");
    return ok(call, { results: { url: offerDownload(call, world, { type: "text/plain", content }) } });
  });
}
