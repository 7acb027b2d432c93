/** The page that leads a traveller to a postal address. On phones the maps app takes it over. */
export function directionsAddress(destination: string): string {
  return `https://www.google.com/maps/dir/?api=1&destination=${encodeURIComponent(destination)}`;
}
