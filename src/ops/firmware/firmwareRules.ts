/** A page served from one of these, or from a host that begins with one and a dot, is the beta console. */
const BETA_HOSTS = ["beta", "app-beta"];
/** What goes only to these tiers must, in the beta console, come from the beta file server. */
const BETA_TIERS = ["Beta"];

export const RELEASE_TIERS = ["Internal", "Beta", "Production"];

/** `tiers` are the entry's release tiers, joined by commas. */
export function validateFirmwareUrl(text: string, tiers = "", pageHost = location.hostname): true | string {
  if (!URL.canParse(text)) return 'Invalid URL format. Use format like: "https://firmware-beta.example.com/2.7.0.4.bin"';
  if (!text.includes("://")) return 'URL must include proper scheme separator (e.g., "http:// or https://")';

  const isBetaConsole = BETA_HOSTS.some((host) => pageHost === host || pageHost.startsWith(`${host}.`));
  if (isBetaConsole && BETA_TIERS.includes(tiers) && !text.includes("-beta")) return 'URL must include "-beta"';

  const labels = new URL(text).hostname.split(".");
  if (labels.length < 2 || labels[labels.length - 1].length < 2)
    return "Hostname must contain a valid top-level domain (e.g., .com, .net, .io)";
  return true;
}

/** Place by place, a missing one counting as 0. A place that is no number ends the comparison as equal. */
export function newestFirst(a = "", b = ""): number {
  const [left, right] = [a, b].map((version) => version.split(".").map(Number));
  for (let place = 0; place < Math.max(left.length, right.length); place++) {
    const difference = (right[place] ?? 0) - (left[place] ?? 0);
    if (difference !== 0) return difference || 0;
  }
  return 0;
}
