const inWords = new Intl.ListFormat("en-GB");

/** "Pump, Winch and 3 more": as many as one reads in a sentence. */
export function listNames(names: string[], most = 3): string {
  const left = names.length - most;
  return inWords.format(left > 0 ? [...names.slice(0, most), `${left} more`] : names);
}
