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
type CachePatch = (mutation: RunningMutation) => { undo: () => void }[];

/** Changes the cached answer of one read and argument. `change` edits the answer in place. */
export function patchOne<Read extends ReadEndpoint>(read: Read, argument: Read["Types"]["QueryArg"], change: Change<Read>): CachePatch {
  const edit = (answer: unknown) => void change(answer, argument);
  return ({ dispatch }) => [dispatch(api.util.updateQueryData(read.name as never, argument as never, edit))];
}

/** Changes every cached answer of a read, whatever its filter, order or page. */
export function patchAll<Read extends ReadEndpoint>(read: Read, change: Change<Read>): CachePatch {
  return (mutation) =>
    api.util
      .selectCachedArgsForQuery(mutation.getState() as never, read.name as never)
      .flatMap((argument) => patchOne(read, argument, change)(mutation));
}

/** Shows a change at once and takes all of it back when the service refuses. */
export function optimistically(mutation: RunningMutation, ...patches: CachePatch[]) {
  const applied = patches.flatMap((patch) => patch(mutation));
  mutation.queryFulfilled.catch(() => {
    for (const { undo } of applied.reverse()) undo();
  });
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
