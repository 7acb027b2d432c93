const collator = new Intl.Collator("en", { numeric: true });

/** Number by number, so that 10.0.0.9 stands before 10.0.0.10. A missing address comes first. */
export const compareIpAddresses = (a: unknown, b: unknown) => collator.compare(String(a ?? ""), String(b ?? ""));
