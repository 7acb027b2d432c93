/**
 * Formats the older cards' results, passing a missing one through; zero or empty reads "N/A" only
 * when unconfigured.
 */
export function latencyText(ms: number | undefined, isConfigured: boolean) {
  if (typeof ms !== "number") return ms;
  return ms === 0 && !isConfigured ? "N/A" : `${ms.toFixed(2)} ms`;
}

export function speedText(mbps: string | undefined, isConfigured: boolean) {
  if (typeof mbps !== "string") return mbps;
  return mbps === "" && !isConfigured ? "N/A" : `${Math.round(Number(mbps))} Mbps`;
}
