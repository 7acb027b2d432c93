import type { UnknownAction } from "@reduxjs/toolkit";
import { api } from "./api";
import {
  keepAnswer,
  type LateReport,
  lastAnswer,
  noteAccepted,
  onWrittenElsewhere,
  readHasFailed,
  readKey,
  rememberUnreadWrite,
  rememberWrite,
  upToDate,
} from "./lateReports";
import { isPageClosing } from "./page";
import { readWithSecrets } from "./readWithSecrets";
import { afterTurns, READ_ONCE, runningRead, takeTurn } from "./requestOrder";
import { store } from "./store";
import { withoutNulls } from "./withoutNulls";

export type ReadEndpoint = {
  name: string;
  Types: { QueryArg: unknown; ResultType: unknown };
  initiate(argument: never, options: object): unknown;
  select(argument: never): (state: never) => { requestId?: string; data?: unknown };
};

/** All three reject with the failure. Inside `write` and `change`, calling any of them for the same record would wait for ever. */
export type StoredRecord<Answer> = {
  /** What the service holds once this record's writes have ended, also while the device still reports the state of before. */
  read(): Promise<Answer>;
  /** Sends a write after the earlier ones of this record. */
  write<Result>(send: () => Promise<Result>): Promise<Result>;
  /** For a record or list that is sent whole: a `write` that starts from a fresh read, and is not sent without one. */
  change<Result>(send: (fresh: Answer) => Promise<Result>): Promise<Result>;
};

type CachedRead = { endpointName: string; originalArgs: unknown; data?: unknown };

// What another tab has written shows here before the next read.
onWrittenElsewhere((key, written) => {
  const { queries } = store.getState().api as { queries: Record<string, CachedRead | undefined> };
  for (const read of Object.values(queries)) {
    if (read?.data === undefined || readKey(read.endpointName, read.originalArgs) !== key) continue;
    const change = () => written(read.data);
    store.dispatch(api.util.updateQueryData(read.endpointName as never, read.originalArgs as never, change as never));
  }
});

/** What one read endpoint answers for one argument. It holds no state: all that name the same two share one order of writes. */
export function storedRecord<Read extends ReadEndpoint>(
  endpoint: Read,
  argument: Read["Types"]["QueryArg"],
): StoredRecord<Read["Types"]["ResultType"]> {
  const key = readKey(endpoint.name, argument);
  // One that goes past the caches by its timestamp waits for no write, so it may stand inside one.
  const turn = `${endpoint.name} ${JSON.stringify(argument)}`;

  // The cache sends no second read beside one that is out.
  function startOrJoinRead() {
    store.dispatch(endpoint.initiate(argument as never, READ_ONCE) as UnknownAction);
    const read = runningRead(endpoint.select(argument as never)(store.getState() as never).requestId);
    if (!read) throw new Error(`${endpoint.name} has not started`);
    return read;
  }

  const readNow = () => readWithSecrets(key, readOnce);

  async function readOnce() {
    let read = startOrJoinRead();
    if (read.isOvertaken) {
      await read.outcome;
      read = startOrJoinRead();
    }
    const outcome = await read.outcome;
    if ("failure" in outcome) throw outcome.failure;
    keepAnswer(key, outcome.data);
    return outcome.data;
  }

  async function sendNow<Result>(send: () => Promise<Result>) {
    const result = await send();
    noteAccepted(key);
    return result;
  }

  return {
    read: () => afterTurns(turn, readNow),
    write: (send) => takeTurn(turn, () => sendNow(send)),
    change(send) {
      // Asked at once: by its turn, a busy page may have been closing for longer than that counts.
      const isLast = isPageClosing();
      return takeTurn(turn, async () => {
        const cached = (isLast || isPageClosing()) && endpoint.select(argument as never)(store.getState() as never).data;
        const fresh = cached || (await readNow());
        return sendNow(() => send(fresh));
      });
    },
  };
}

/** What has been accepted makes of the record, for as long as the device reports it late. Applied twice, it changes no more. */
type Written<Answer> = (before: Answer) => Answer;

/** As a `StoredRecord`, for a record that no slice reads. Its writes say themselves what they have changed. */
export type UncachedRecord<Answer> = {
  read(): Promise<Answer>;
  write<Result>(send: () => Promise<Result>, written?: Written<Answer>): Promise<Result>;
  change<Result>(send: (fresh: Answer) => Promise<Result>, written?: Written<Answer>): Promise<Result>;
  /** These two wait for no write, so they may stand inside one. */
  readNow(): Promise<Answer>;
  writeNow<Result>(send: () => Promise<Result>, written?: Written<Answer>): Promise<Result>;
  /** The last answer with what has been written since. */
  latest(): Answer | undefined;
  /** For an accepted write of another record that shows here too. */
  patch(written: Written<Answer>): void;
};

type UncachedOptions<Answer> = LateReport & {
  /** Shared by records that are saved together. By default the record has an order of writes to itself. */
  order?: string;
  /** Puts what a write has left into the cache that the screens read. */
  show?(answer: Answer): void;
};

/** All that give the same `name` mean the same record. */
export function uncachedRecord<Answer>(
  name: string,
  ask: () => Promise<Answer>,
  { order = name, show, ...late }: UncachedOptions<Answer> = {},
): UncachedRecord<Answer> {
  const latest = () => lastAnswer(name) as Answer | undefined;

  function showLatest() {
    const answer = latest();
    if (answer !== undefined) show?.(answer);
  }

  const readNow = () => readWithSecrets(name, readOnce);

  async function readOnce() {
    try {
      const answer = upToDate(name, await ask());
      keepAnswer(name, answer);
      return answer;
    } catch (failure) {
      readHasFailed(name, () => readNow().then(showLatest, () => {}));
      throw failure;
    }
  }

  function remember(written?: Written<Answer>) {
    const before = latest();
    if (!written) return;
    const change = (answer: unknown) => withoutNulls(written(answer as Answer));
    return before === undefined
      ? rememberUnreadWrite(name, change, () => readOnce().catch(() => {}))
      : rememberWrite(name, before, change(before));
  }

  async function writeNow<Result>(send: () => Promise<Result>, written?: Written<Answer>) {
    const write = remember(written);
    try {
      const result = await send();
      if (write) write.accept(late);
      else noteAccepted(name);
      return result;
    } catch (failure) {
      write?.refuse();
      throw failure;
    } finally {
      if (write) showLatest();
    }
  }

  return {
    latest,
    readNow,
    writeNow,
    read: () => afterTurns(order, readNow),
    write: (send, written) => takeTurn(order, () => writeNow(send, written)),
    change(send, written) {
      const isLast = isPageClosing();
      return takeTurn(order, async () => {
        const fresh = ((isLast || isPageClosing()) && latest()) || (await readNow());
        return writeNow(() => send(fresh), written);
      });
    },
    patch(written) {
      remember(written)?.accept(late);
      showLatest();
    },
  };
}
