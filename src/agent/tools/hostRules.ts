import { ipv4Regex } from "~/ui/validators/patterns";

const LABEL = /^[a-z\d](?:[a-z\d-]*[a-z\d])?$/i;

/** The agent hands the text to a command, so the whole of it must be a host name or an IP address. */
export function isHost(text: string, leastLabels = 1) {
  if (/^[\d.]+$/.test(text)) return ipv4Regex.test(text);
  if (text.includes(":")) return /^[\da-f:.]+$/i.test(text) && isIpv6(text);
  const labels = text.split(".");
  return labels.length >= leastLabels && labels.every((label) => LABEL.test(label));
}

/** The host of a whole address, such as "https://example.com/start". Anything else stays as typed. */
export function hostOf(text: string) {
  const typed = text.trim();
  return typed.includes("://") && URL.canParse(typed) ? new URL(typed).hostname.replace(/[[\]]/g, "") : typed;
}

function isIpv6(text: string) {
  try {
    return Boolean(new URL(`http://[${text}]`));
  } catch {
    return false;
  }
}

const rules = (leastLabels: number) => ({
  validate: (text: string) => isHost(hostOf(text), leastLabels) || "Please enter a valid ip address or URL",
});

export const dottedHostRules = rules(2);
/** Also takes a name without a dot. */
export const anyHostRules = rules(1);
