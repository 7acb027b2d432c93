import type { FetchBaseQueryError, QueryReturnValue } from "@reduxjs/toolkit/query";
import type { ApiRequest } from "~/services/api";
import { takeTurn } from "~/services/requestOrder";

export type Outcome<Answer = unknown> = QueryReturnValue<Answer, FetchBaseQueryError, object | undefined>;
export type Send = (request: ApiRequest) => Outcome | PromiseLike<Outcome>;

/**
 * For a mutation's `queryFn`. A slider that is stepped by key writes faster than the line answers: each patch shows at once,
 * while the requests under one `key` reach the device in the order in which they were made.
 */
export function inTurn(key: string, send: () => ReturnType<Send>): Promise<Outcome> {
  return takeTurn(key, async () => send()).catch((reason) => ({ error: { status: "CUSTOM_ERROR", error: String(reason) } }));
}
