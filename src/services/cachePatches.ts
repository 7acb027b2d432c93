import type { ThunkDispatch, UnknownAction } from "@reduxjs/toolkit";
import type { TagDescription } from "@reduxjs/toolkit/query";
import { api } from "./api";

/** What a mutation's `onQueryStarted` gets as its second argument. */
type RunningMutation = {
  // biome-ignore lint/suspicious/noExplicitAny: every slice types the state by its own endpoints
  dispatch: ThunkDispatch<any, unknown, UnknownAction>;
  getState: () => unknown;
  queryFulfilled: Promise<unknown>;
};

type ReadEndpoint = { name: string; Types: { QueryArg: unknown; ResultType: unknown } };
type Change<Read extends ReadEndpoint> = (answer: Read["Types"]["ResultType"], argument: Read["Types"]["QueryArg"]) => void;
type AppliedPatch = { cacheKey: string; undo: () => void; readAgain: () => void };
type CachePatch = (mutation: RunningMutation) => AppliedPatch[];

/** Changes the cached answer of one read and argument. `change` edits the answer in place. */
export function patchOne<Read extends ReadEndpoint>(read: Read, argument: Read["Types"]["QueryArg"], change: Change<Read>): CachePatch {
  const edit = (answer: unknown) => void change(answer, argument);
  return ({ dispatch }) => {
    const { undo } = dispatch(api.util.updateQueryData(read.name as never, argument as never, edit));
    const { initiate } = (api.endpoints as Record<string, { initiate(argument: unknown, options: object): UnknownAction }>)[read.name];
    const readAgain = () => void dispatch(initiate(argument, { subscribe: false, forceRefetch: true }));
    return [{ cacheKey: `${read.name} ${JSON.stringify(argument)}`, undo, readAgain }];
  };
}

/** Changes every cached answer of a read, whatever its filter, order or page. */
export function patchAll<Read extends ReadEndpoint>(read: Read, change: Change<Read>): CachePatch {
  return (mutation) =>
    api.util
      .selectCachedArgsForQuery(mutation.getState() as never, read.name as never)
      .flatMap((argument) => patchOne(read, argument, change)(mutation));
}

/** By cache key: the mutations under way that have changed this answer. */
const rivals = new Map<string, { running: number; haveMet: boolean; hasFailure: boolean }>();

/**
 * Shows a change at once and takes all of it back when the service refuses. Taking back one of several that ran together would
 * also bring back what another has replaced: then the last of them has the answer read again.
 */
export function optimistically(mutation: RunningMutation, ...patches: CachePatch[]) {
  const applied = patches.flatMap((patch) => patch(mutation));
  const changed = new Map(applied.map((patch) => [patch.cacheKey, patch]));
  for (const key of changed.keys()) {
    const others = rivals.get(key);
    rivals.set(key, { running: (others?.running ?? 0) + 1, haveMet: Boolean(others), hasFailure: others?.hasFailure ?? false });
  }

  function end(hasFailed: boolean) {
    for (const [key, { readAgain }] of changed) {
      const all = rivals.get(key);
      if (!all) continue;
      all.running--;
      all.hasFailure ||= hasFailed;
      if (all.running > 0) continue;
      rivals.delete(key);
      if (all.haveMet && all.hasFailure) readAgain();
    }
  }

  mutation.queryFulfilled.then(
    () => end(false),
    () => {
      for (const { undo } of applied.reverse()) undo();
      end(true);
    },
  );
}

/** Changes the cache once the service has accepted the write, in place of reading again. */
export function patchOnSuccess(mutation: RunningMutation, patch: CachePatch) {
  mutation.queryFulfilled.then(
    () => patch(mutation),
    () => {},
  );
}

const delayedRefreshes = new Set<ReturnType<typeof setTimeout>>();

/** Devices apply settings late: after a success, reads the tags once more, even if the screen has been left. */
export function refreshLater({ dispatch, queryFulfilled }: RunningMutation, tags: TagDescription<string>[], delayMs: number) {
  const refresh = () => dispatch(api.util.invalidateTags(tags as never[]));
  queryFulfilled.then(
    () => scheduleRefresh(refresh, delayMs),
    () => {},
  );
}

/** A timer that ends when the cache is emptied. Answers the way to cancel it. */
export function scheduleRefresh(refresh: () => void, delayMs: number): () => void {
  const timer = setTimeout(() => {
    delayedRefreshes.delete(timer);
    refresh();
  }, delayMs);
  delayedRefreshes.add(timer);
  return () => {
    clearTimeout(timer);
    delayedRefreshes.delete(timer);
  };
}

export function cancelDelayedRefreshes() {
  for (const timer of delayedRefreshes) clearTimeout(timer);
  delayedRefreshes.clear();
}
