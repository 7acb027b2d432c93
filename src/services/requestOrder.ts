import type { Middleware } from "@reduxjs/toolkit";
import { api } from "./api";
import { forgetWrites, readHasFailed, readKey, upToDate } from "./lateReports";

/** For an endpoint's `initiate`: asks the service whatever the cache holds, and follows the answer no further. */
export const READ_ONCE = { subscribe: false, forceRefetch: true };

type Outcome = { data: unknown } | { failure: unknown };

type RunningRead = {
  /** A write has ended since it was sent, so it may bring the state of before. */
  isOvertaken: boolean;
  outcome: Promise<Outcome>;
  end(outcome: Outcome): void;
};

type RequestAction = {
  type: string;
  payload?: unknown;
  error?: unknown;
  meta?: { requestId?: string; condition?: boolean; arg?: { endpointName: string; originalArgs: unknown } };
};

const runningReads = new Map<string | undefined, RunningRead>();
let lastTurns = new Map<string, Promise<unknown>>();

function startRead(): RunningRead {
  let end: RunningRead["end"] = () => {};
  const outcome = new Promise<Outcome>((resolve) => {
    end = resolve;
  });
  return { isOvertaken: false, outcome, end };
}

/**
 * Follows the request cache's reads and writes, for `storedRecord`, and brings each answer up to date with what was written.
 * It stands before the cache's own middleware.
 */
export const watchRequestOrder: Middleware = (cache) => (next) => (action) => {
  const { type, payload, error, meta: { requestId, arg, condition } = {} } = action as RequestAction;

  function endRead(outcome: Outcome) {
    runningReads.get(requestId)?.end(outcome);
    runningReads.delete(requestId);
  }

  switch (type) {
    case "api/executeQuery/pending":
      runningReads.set(requestId, startRead());
      break;
    case "api/executeQuery/fulfilled": {
      const data = arg ? upToDate(readKey(arg.endpointName, arg.originalArgs), payload) : payload;
      endRead({ data });
      return next({ ...(action as RequestAction), payload: data });
    }
    case "api/executeQuery/rejected":
      endRead({ failure: payload ?? error });
      if (arg && !condition) {
        const { initiate } = (api.endpoints as Record<string, { initiate(argument: unknown, options: object): never }>)[arg.endpointName];
        readHasFailed(readKey(arg.endpointName, arg.originalArgs), () => cache.dispatch(initiate(arg.originalArgs, READ_ONCE)));
      }
      break;
    case "api/executeMutation/fulfilled":
    case "api/executeMutation/rejected":
      for (const read of runningReads.values()) read.isOvertaken = true;
      break;
    case api.util.resetApiState.type:
      lastTurns = new Map();
      forgetWrites();
  }
  return next(action);
};

export const runningRead = (requestId: string | undefined) => runningReads.get(requestId);

/** Runs `work` once the turns taken so far under `key` have ended. What still waits when the cache is emptied fails. */
export async function afterTurns<Result>(key: string, work: () => Promise<Result>) {
  const turns = lastTurns;
  await turns.get(key);
  if (turns !== lastTurns) throw new Error("The request cache has been emptied");
  return work();
}

/** Like `afterTurns`, and later work under `key` waits for this. */
export function takeTurn<Result>(key: string, work: () => Promise<Result>) {
  const result = afterTurns(key, work);
  const ended = result.then(
    () => {},
    () => {},
  );
  lastTurns.set(key, ended);
  return result;
}
