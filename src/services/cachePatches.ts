import { createNextState, type ThunkDispatch, type UnknownAction } from "@reduxjs/toolkit";
import type { TagDescription } from "@reduxjs/toolkit/query";
import { api } from "./api";
import { type LateReport, lastAnswer, readKey, rememberUnreadWrite, rememberWrite, setUndoneAside } from "./lateReports";
import { READ_ONCE } from "./requestOrder";
import { withoutNulls } from "./withoutNulls";

/** What a mutation's `onQueryStarted` gets as its second argument. */
type RunningMutation = {
  // biome-ignore lint/suspicious/noExplicitAny: every slice types the state by its own endpoints
  dispatch: ThunkDispatch<any, unknown, UnknownAction>;
  getState: () => unknown;
  queryFulfilled: Promise<unknown>;
};

type ReadEndpoint = { name: string; Types: { QueryArg: unknown; ResultType: unknown } };
type CachedEndpoint = {
  initiate(argument: unknown, options: object): never;
  select(argument: unknown): (state: unknown) => { data?: unknown };
};
type Change<Read extends ReadEndpoint> = (answer: Read["Types"]["ResultType"], argument: Read["Types"]["QueryArg"]) => void;
type AppliedPatch = { accept(late?: LateReport): void; undo(): void };
export type CachePatch = (mutation: RunningMutation) => AppliedPatch[];

/** Changes the answer of one read and argument. `change` edits it in place, and does no harm to one that holds the change already. */
export function patchOne<Read extends ReadEndpoint>(read: Read, argument: Read["Types"]["QueryArg"], change: Change<Read>): CachePatch {
  return ({ dispatch, getState }) => {
    const key = readKey(read.name, argument);
    const { initiate, select } = (api.endpoints as Record<string, CachedEndpoint>)[read.name];
    const cached = () => select(argument)(getState()).data;
    const put = (answer: unknown) => dispatch(api.util.updateQueryData(read.name as never, argument as never, (() => answer) as never));

    const changed = (answer: unknown) => withoutNulls(createNextState(answer, (draft) => void change(draft as never, argument)));

    const before = cached() ?? lastAnswer(key);
    const readIt = () => dispatch(initiate(argument, READ_ONCE));
    if (before === undefined) return [{ accept: (late) => late && rememberUnreadWrite(key, changed, readIt).accept(late), undo() {} }];
    const after = changed(before);
    const write = rememberWrite(key, before, after);
    put(after);
    return [
      {
        accept: write.accept,
        undo() {
          const withoutIt = write.refuse();
          put(withoutIt(cached()));
        },
      },
    ];
  };
}

/** Changes every cached answer of a read, whatever its filter, order or page. */
export function patchAll<Read extends ReadEndpoint>(read: Read, change: Change<Read>): CachePatch {
  return (mutation) =>
    api.util
      .selectCachedArgsForQuery(mutation.getState() as never, read.name as never)
      .flatMap((argument) => patchOne(read, argument, change)(mutation));
}

/** For what a device holds and reports late: the patch outlasts the reads that still bring the state of before. */
export const reportedLate =
  (patch: CachePatch, report: LateReport = {}): CachePatch =>
  (mutation) =>
    patch(mutation).map(({ accept, undo }) => ({ accept: () => accept(report), undo }));

/** Shows a change at once and takes it back when the service refuses. */
export function optimistically(mutation: RunningMutation, ...patches: CachePatch[]) {
  const applied = patches.flatMap((patch) => patch(mutation));
  mutation.queryFulfilled.then(
    () => {
      for (const { accept } of applied) accept();
    },
    () => {
      for (const { undo } of applied.reverse()) undo();
    },
  );
}

/** Changes the cache once the service has accepted the write, in place of reading again. */
export function patchOnSuccess(mutation: RunningMutation, ...patches: CachePatch[]) {
  mutation.queryFulfilled.then(
    () => {
      for (const { accept } of patches.flatMap((patch) => patch(mutation))) accept();
    },
    () => {},
  );
}

/** For a device's settings: once accepted, the written fields stand in its record until the device reports them. */
export function mergeSettings<Write extends { deviceId: string }>(
  mutation: RunningMutation,
  read: ReadEndpoint,
  { deviceId, ...written }: Write,
  report?: LateReport,
) {
  // An undefined field isn't sent, and the device keeps what it has there.
  const sent = Object.fromEntries(Object.entries(written).filter(([, value]) => value !== undefined));
  const keepUndone = setUndoneAside(readKey(read.name, { deviceId }), sent);
  mutation.queryFulfilled.then(keepUndone, keepUndone);
  const merge = patchOne(read, { deviceId }, (record) => Object.assign(record as object, sent));
  patchOnSuccess(mutation, reportedLate(merge, report));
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
