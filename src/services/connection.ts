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

/** Key and tokens for a request. Device records can name any address, so only the service's own get them. */
export function credentialHeaders(address: string): Record<string, string> {
  if (!isServiceAddress(address)) return {};
  const accessToken = localStorage.getItem(LocalStorageKey.accessToken);
  const deviceToken = localStorage.getItem(LocalStorageKey.deviceToken);
  return {
    "X-API-KEY": getEnvironmentValue("X_API_KEY"),
    ...(accessToken && { Authorization: `Bearer ${accessToken}` }),
    ...(deviceToken && { "X-Device-Token": deviceToken }),
  };
}

/** Both doors write queries alike: null and missing values are left out, lists are joined by commas. */
export function queryString(params: object): string {
  const pairs = Object.entries(params).filter(([, value]) => value != null);
  return new URLSearchParams(pairs.map(([name, value]) => [name, String(value)])).toString();
}
