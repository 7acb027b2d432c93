// The browser's clock may be minutes off. What the service has dated is compared with the service's own time.

/** By the last answer, and so with the second or two that it was on its way. */
let browserAheadMs = 0;

/** Told the `Date` header of each answer, which a service at another origin may keep from the page. */
export function hearServiceTime(date: unknown) {
  const serviceTime = Date.parse(String(date ?? ""));
  if (!Number.isNaN(serviceTime)) browserAheadMs = Date.now() - serviceTime;
}

export function forgetServiceTime() {
  browserAheadMs = 0;
}

/** The service's time now, or when the browser's clock showed `browserTime`. */
export const serviceNow = (browserTime = Date.now()) => browserTime - browserAheadMs;
