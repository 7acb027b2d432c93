/** Records one event of usage, where the analytics client has loaded. Never fails. */
export function logAnalyticsEvent(name: string, properties: Record<string, string | boolean> = {}) {
  try {
    window.productAnalytics?.track?.(name, properties);
  } catch {
    // A fault in the outside client must not stop what the user is doing.
  }
}
