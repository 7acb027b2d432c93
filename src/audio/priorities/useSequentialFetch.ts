/*
 * Runs request functions strictly in turn, with optional pauses and retries. A ref holds the
 * controller of the current run, which both bars a second run and carries the cancellation, while
 * the progress state also yields `isLoading`. Cancelling does not interrupt a request: the signal
 * is looked at only in `pause`.
 */
import { useRef, useState } from "react";
import { waitSeconds } from "~/services/waitSeconds";

/** The pauses are in milliseconds. */
type Options = { delay?: number; stopOnError?: boolean; retryAttempts?: number; retryDelay?: number };

const idle = { completed: 0, total: 0, percentage: 0, retries: 0 };

/** Runs requests one after another, and answers the results of those that succeeded. */
export function useSequentialFetch({ delay = 0, stopOnError = false, retryAttempts = 0, retryDelay = 1000 }: Options = {}) {
  const running = useRef<AbortController>(undefined);
  const [progress, setProgress] = useState(idle);

  async function execute<Result>(tasks: (() => Promise<Result>)[]): Promise<Result[]> {
    if (running.current) throw new Error("SequentialFetch is already executing");
    if (!tasks.length) return [];
    running.current = new AbortController();
    const { signal } = running.current;
    const total = tasks.length;
    const results: Result[] = [];
    setProgress({ ...idle, total });

    async function pause(ms: number) {
      if (ms > 0) await waitSeconds(ms / 1000);
      // Checked even after a pause of 0, so a cancelled run stops before its next task or retry.
      if (signal.aborted) throw new Error("Execution cancelled");
    }

    async function attempt(task: () => Promise<Result>) {
      // With `retryAttempts` 2 the loop passes with 2, 1 and 0 left, so a task is tried three
      // times at most.
      for (let retriesLeft = retryAttempts; ; retriesLeft--) {
        try {
          return { result: await task() };
        } catch (error) {
          if (retriesLeft <= 0) return { error };
        }
        setProgress((last) => ({ ...last, retries: last.retries + 1 }));
        await pause(retryDelay);
      }
    }

    try {
      for (const [index, task] of tasks.entries()) {
        if (index > 0) await pause(delay);
        const outcome = await attempt(task);
        // Failed tasks count too: after the second of three, `percentage` is 67 whatever the
        // outcomes.
        const completed = index + 1;
        setProgress((last) => ({ ...last, completed, percentage: Math.round((100 * completed) / total) }));
        if (!("error" in outcome)) results.push(outcome.result);
        else if (stopOnError) throw outcome.error;
      }
      return results;
    } finally {
      running.current = undefined;
      setProgress(idle);
    }
  }

  return { execute, cancel: () => running.current?.abort(), isLoading: progress.total > 0, progress };
}
