import { getEnvironmentValue } from "./environment";
import { LocalStorageKey } from "./storage/LocalStorageKey";

function baseAddress(): string {
  return sessionStorage.getItem("baseURL") || getEnvironmentValue("API_URL");
}

const absolute = (address: string) => new URL(address, location.href);

/** A path is joined to the service's base address; a full address stays as it is. */
export function resolveAddress(pathOrAddress: string): string {
  if (/^([a-z][a-z\d+.-]*:)?\/\//i.test(pathOrAddress)) return absolute(pathOrAddress).href;
  return absolute(`${baseAddress().replace(/\/+$/, "")}/${pathOrAddress.replace(/^\/+/, "")}`).href;
}

export function isServiceAddress(address: string): boolean {
  const { origin } = absolute(address);
  return [baseAddress(), getEnvironmentValue("SECONDARY_API_URL")].some((own) => own && absolute(own).origin === origin);
}

/** The access token alone, for the paths that take nothing else. */
export function bearerHeader() {
  const accessToken = localStorage.getItem(LocalStorageKey.accessToken);
  return accessToken ? { Authorization: `Bearer ${accessToken}` } : undefined;
}

/** Key and tokens for a request. Device records can name any address, so only the service's own get them. */
export function credentialHeaders(address: string): Record<string, string> {
  if (!isServiceAddress(address)) return {};
  const deviceToken = localStorage.getItem(LocalStorageKey.deviceToken);
  return {
    "X-API-KEY": getEnvironmentValue("X_API_KEY"),
    ...bearerHeader(),
    ...(deviceToken && { "X-Device-Token": deviceToken }),
  };
}

/** A relay's setting is a socket address, a host alone, or a path of the page's own host. */
function relayBase(setting: string): string {
  if (setting.startsWith("/")) return absolute(setting).href.replace(/^http/, "ws");
  // Without a host, what is appended would be taken for one, and get the token.
  return setting.includes("://") ? setting : `wss://${setting || "relay.invalid/"}`;
}

/** The MAC address of a hub or camera, then host, port, encoding and, for SSH, the login. */
type AddressData = (string | number)[];

function relayQueryValues(addressData: AddressData): string {
  const fields = addressData.map((field) => encodeURIComponent(field).replaceAll("%3A", ":"));
  return `${fields.join(",")}&velmora-session=${encodeURIComponent(localStorage.getItem(LocalStorageKey.accessToken) ?? "")}`;
}

// The three relay addresses hold the access token: they are never shown, logged or stored.

/** `path` comes from a device record, and cannot lead to another host. */
export function terminalRelayAddress(path: string, addressData: AddressData): string {
  const base = relayBase(getEnvironmentValue("LIVE_FEED_BASE_URL")).replace(/\/+$/, "");
  return `${base}/${path.replace(/^\/+/, "")}?x-kt-skybolt=${relayQueryValues(addressData)}`;
}

export function cameraRelayAddress(addressData: AddressData): string {
  return `${relayBase(getEnvironmentValue("LIVE_FEED_URL"))}${relayQueryValues(addressData)}`;
}

type FloodlightStream = { webIP: string; webPort: number; webPath: string; user: string; password: string; session: string | null };

/** `webIP` is the relay's setting; `webPort` counts only where that is a host alone. */
export function floodlightRelayAddress({ webIP, webPort, webPath, user, password, session }: FloodlightStream): string {
  const base = relayBase(/^[\w.-]+$/.test(webIP) ? `${webIP}:${webPort}` : webIP).replace(/\/+$/, "");
  const address = new URL(`${base}${webPath}&velmora-session=${encodeURIComponent(session ?? "")}`);
  address.username = encodeURIComponent(user);
  address.password = encodeURIComponent(password);
  return address.href;
}

/** Both doors write queries alike: null and missing values are left out, lists are joined by commas. */
export function queryString(params: object): string {
  const pairs = Object.entries(params).filter(([, value]) => value != null);
  return new URLSearchParams(pairs.map(([name, value]) => [name, String(value)])).toString();
}

/** A path or address as it is asked for. */
export function readAddress(pathOrAddress: string, params: object = {}): string {
  return [resolveAddress(pathOrAddress), queryString(params)].filter(Boolean).join(pathOrAddress.includes("?") ? "&" : "?");
}
