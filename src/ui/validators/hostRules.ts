/**
 * The host of a whole address, such as "https://example.com/start". Anything else stays as typed.
 * `URL` would make "0.0.0.1" of a half-typed "http://1".
 */
export const hostOf = (text: string) => text.replace(/^\s*[a-z]+:\/\/(?:\[([^\]]*)|([^/:?#\s]*)).*/i, "$1$2");

/** A host is sent as typed, in a list with commas or to a command: these signs would be read as something else. */
const hostField = (pattern: RegExp) => ({
  validation: { validate: (text: string) => (pattern.test(text) && !/[,;|&`$]/.test(text)) || "Please enter a valid ip address or URL" },
});

/** For a `FormField`: what ends like a host with a dot. */
export const dottedHostField = hostField(/[a-z\d.]\.[a-z\d]+$/i);
/** Any text. */
export const anyHostField = hostField(/./);
