import type { UnknownAction } from "@reduxjs/toolkit";
import { afterTurns, runningRead, takeTurn } from "./requestOrder";
import { store } from "./store";

type ReadEndpoint = {
  name: string;
  Types: { QueryArg: unknown; ResultType: unknown };
  initiate(argument: never, options: object): unknown;
  select(argument: never): (state: never) => { requestId?: string };
};

/** For an endpoint's `initiate`: asks the service whatever the cache holds, and follows the answer no further. */
export const READ_ONCE = { subscribe: false, forceRefetch: true };

/** All three reject with the failure. Inside `write` and `change`, calling any of them for the same record would wait for ever. */
export type StoredRecord<Answer> = {
  /** What the service holds once this record's writes have ended. The cache gets the answer too. */
  read(): Promise<Answer>;
  /** Sends a write after the earlier ones of this record. */
  write<Result>(send: () => Promise<Result>): Promise<Result>;
  /** For a record or list that is sent whole: a `write` that starts from a fresh read, and is not sent without one. */
  change<Result>(send: (fresh: Answer) => Promise<Result>): Promise<Result>;
};

/** What one read endpoint answers for one argument. It holds no state: all that name the same two share one order of writes. */
export function storedRecord<Read extends ReadEndpoint>(
  endpoint: Read,
  argument: Read["Types"]["QueryArg"],
): StoredRecord<Read["Types"]["ResultType"]> {
  const key = `${endpoint.name} ${JSON.stringify(argument)}`;

  // The cache sends no second read beside one that is out.
  function startOrJoinRead() {
    store.dispatch(endpoint.initiate(argument as never, READ_ONCE) as UnknownAction);
    const read = runningRead(endpoint.select(argument as never)(store.getState() as never).requestId);
    if (!read) throw new Error(`${endpoint.name} has not started`);
    return read;
  }

  async function readNow() {
    let read = startOrJoinRead();
    if (read.isOvertaken) {
      await read.outcome;
      read = startOrJoinRead();
    }
    const outcome = await read.outcome;
    if ("failure" in outcome) throw outcome.failure;
    return outcome.data;
  }

  return {
    read: () => afterTurns(key, readNow),
    write: (send) => takeTurn(key, send),
    change: (send) => takeTurn(key, async () => send(await readNow())),
  };
}
