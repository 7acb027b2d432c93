const collator = new Intl.Collator(undefined, { numeric: true });

/** Number by number, so that "Rack 9" stands before "Rack 10" and 10.0.0.9 before 10.0.0.10. A missing value comes first. */
export const compareNaturally = (a: unknown, b: unknown) => collator.compare(String(a ?? ""), String(b ?? ""));
