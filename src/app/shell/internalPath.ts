/** The path of an address that the service names inside the application, "/map" or "/#/map". Nothing for any other address. */
export function internalPath(address: string): string | undefined {
  return address.startsWith("/") ? address.replace("/#/", "/") : undefined;
}
