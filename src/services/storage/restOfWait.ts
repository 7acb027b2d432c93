/**
 * How many milliseconds are left of a wait that is kept in browser storage. A beginning that lies ahead says that the
 * browser's clock has been set back since: that wait counts as over, for it could last far longer than `lengthMs`.
 */
export function restOfWait(startedAt: number, lengthMs: number) {
  const passedMs = Date.now() - startedAt;
  return passedMs >= 0 && passedMs < lengthMs ? lengthMs - passedMs : 0;
}
