import type { FetchBaseQueryError, QueryReturnValue } from "@reduxjs/toolkit/query";
import type { ApiRequest } from "~/services/api";
import { afterTurns, takeTurn } from "~/services/requestOrder";

export type Outcome<Answer = unknown> = QueryReturnValue<Answer, FetchBaseQueryError, object | undefined>;
export type Send = (request: ApiRequest) => Outcome | PromiseLike<Outcome>;

const asFailure = (reason: unknown): Outcome => ({ error: { status: "CUSTOM_ERROR", error: String(reason) } });

/**
 * For a mutation's `queryFn`. A slider that is stepped by key writes faster than the line answers: each patch shows at once,
 * while the requests under one `key` reach the device in the order in which they were made.
 */
export function inTurn(key: string, send: () => ReturnType<Send>): Promise<Outcome> {
  return takeTurn(key, async () => send()).catch(asFailure);
}

/** For a query's `queryFn`: a page that is opened again must not be told what the writes under `key` are about to change. */
export function afterWrites<Answer>(key: string, read: () => ReturnType<Send>) {
  return afterTurns(key, async () => read()).catch(asFailure) as Promise<Outcome<Answer>>;
}
