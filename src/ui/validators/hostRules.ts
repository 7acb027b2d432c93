import { ipv4Regex } from "./patterns";

const LABEL = /^[a-z\d](?:[a-z\d-]*[a-z\d])?$/i;

/** It may be handed to a command, so the whole text must be a host name or an IP address. */
export function isHost(text: string, leastLabels = 1) {
  if (/^[\d.]+$/.test(text)) return ipv4Regex.test(text);
  if (text.includes(":")) return /^[\da-f:.]+$/i.test(text) && isIpv6(text);
  const labels = text.split(".");
  return labels.length >= leastLabels && labels.every((label) => LABEL.test(label));
}

/** The host of a whole address, such as "https://example.com/start". Anything else stays as typed. */
export function hostOf(text: string) {
  return text.includes("://") && URL.canParse(text) ? new URL(text).hostname.replace(/[[\]]/g, "") : text;
}

function isIpv6(text: string) {
  try {
    return Boolean(new URL(`http://[${text}]`));
  } catch {
    return false;
  }
}

const hostField = (leastLabels: number) => ({
  transform: { output: hostOf },
  validation: { validate: (text: string) => isHost(text, leastLabels) || "Please enter a valid ip address or URL" },
});

/** For a `FormField`. */
export const dottedHostField = hostField(2);
/** Also takes a name without a dot. */
export const anyHostField = hostField(1);
