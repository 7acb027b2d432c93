export type Clock = ReturnType<typeof createClock>;

const TICK_MS = 10;

/** The service's time. What has come due is carried out before the next request, or at once while somebody keeps it ticking. */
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
    /** For an open socket or event stream, whose page asks nothing and still expects news. The returned function ends it. */
    keepTicking(onFault: (fault: string) => void) {
      const ticks = setInterval(() => {
        try {
          runDueJobs();
        } catch (error) {
          onFault(`A planned job failed: ${(error as Error).stack}`);
        }
      }, TICK_MS);
      return () => clearInterval(ticks);
    },
    advance(ms: number) {
      offsetMs += ms;
      runDueJobs();
    },
  };
}
