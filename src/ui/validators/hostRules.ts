/** The host of a whole address, such as "https://example.com/start". Anything else stays as typed. */
export function hostOf(text: string) {
  return text.includes("://") && URL.canParse(text) ? new URL(text).hostname.replace(/[[\]]/g, "") : text;
}

/** A host is sent as typed, in a list with commas or to a command: these signs would be read as something else. */
const hostField = (pattern: RegExp) => ({
  validation: { validate: (text: string) => (pattern.test(text) && !/[,;|&`$]/.test(text)) || "Please enter a valid ip address or URL" },
});

/** For a `FormField`: what ends like a host with a dot. */
export const dottedHostField = hostField(/[a-z\d.]\.[a-z\d]+$/i);
/** Any text. */
export const anyHostField = hostField(/./);
