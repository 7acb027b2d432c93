/**
 * Reduces the entries of the status page to one status for the whole service. The values double as
 * search words, since an entry's text is matched by the word it contains.
 */
export const ServiceStatus = {
  Operational: "operational",
  Degraded: "degraded",
  Partial: "partial",
  Major: "major",
  Maintenance: "maintenance",
} as const;
export type ServiceStatus = (typeof ServiceStatus)[keyof typeof ServiceStatus];

/** One entry of the public status page; `status` is a text such as "major_outage". */
export type StatusComponent = { name: string; status: string };

const END_USER_APPS = ["Velmora Home", "Velmora Connect"];
/**
 * The first match wins, so maintenance outranks even a major outage.
 */
const BY_RANK = [ServiceStatus.Maintenance, ServiceStatus.Major, ServiceStatus.Partial, ServiceStatus.Degraded];

export function overallStatus(components: StatusComponent[]): ServiceStatus {
  // Names are matched by part: "Velmora Home App" is left out because it contains "Velmora Home".
  const states = components
    .filter(({ name }) => name.includes("Velmora") && !END_USER_APPS.some((app) => name.includes(app)))
    .map(({ status }) => status.toLowerCase());
  // "major_outage" contains "major". With no entries, or only unknown texts, the result is
  // operational.
  return BY_RANK.find((status) => states.some((state) => state.includes(status))) ?? ServiceStatus.Operational;
}
