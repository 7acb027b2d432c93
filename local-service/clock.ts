export type Clock = ReturnType<typeof createClock>;

/** The service's time. Nothing here runs by itself: what has come due is carried out before the next request. */
export function createClock(realNow: () => number = () => Date.now()) {
  let offsetMs = 0;
  let runningAt: number | undefined;
  const jobs = new Set<{ dueAt: number; run: () => void }>();

  // A job sees the time at which it was due, so that the jobs it plans follow in step.
  const now = () => runningAt ?? realNow() + offsetMs;

  function runDueJobs() {
    for (;;) {
      const [next] = [...jobs].sort((a, b) => a.dueAt - b.dueAt);
      if (!next || next.dueAt > now()) return;
      jobs.delete(next);
      runningAt = next.dueAt;
      try {
        next.run();
      } finally {
        runningAt = undefined;
      }
    }
  }

  return {
    now,
    isoNow: () => new Date(now()).toISOString(),
    runDueJobs,
    /** Plans a job; the returned function cancels it. */
    after(delayMs: number, run: () => void) {
      const job = { dueAt: now() + delayMs, run };
      jobs.add(job);
      return () => void jobs.delete(job);
    },
    advance(ms: number) {
      offsetMs += ms;
      runDueJobs();
    },
  };
}
