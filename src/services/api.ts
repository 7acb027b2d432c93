import { type BaseQueryFn, createApi, type FetchArgs, type FetchBaseQueryError, fetchBaseQuery } from "@reduxjs/toolkit/query/react";
import { credentialHeaders, isServiceAddress, readAddress } from "./connection";
import { failureStatus } from "./failure";
import { fetchUnlessAhead } from "./readAhead";
import { hearServiceTime } from "./serviceClock";
import { endSessionIfExpired } from "./session/endSession";
import { type AnswerRules, UNUSABLE_ANSWER_TEXT, usableBody } from "./unusableAnswer";

/** What to send, or why nothing may be sent. */
export type ApiRequest = (Omit<FetchArgs, "headers"> & AnswerRules & { headers?: Record<string, string> }) | { refusal: string };

const send = fetchBaseQuery({ fetchFn: fetchUnlessAhead });

const baseQuery: BaseQueryFn<ApiRequest, unknown, FetchBaseQueryError> = async (request, context, options) => {
  if ("refusal" in request) return { error: { status: "CUSTOM_ERROR", error: request.refusal } };
  const { params, isUsable, list, ...rest } = request;
  const url = readAddress(request.url, params);
  const { data, error, meta } = await send({ ...rest, url, headers: { ...credentialHeaders(url), ...request.headers } }, context, options);
  if (isServiceAddress(url)) hearServiceTime(meta?.response?.headers.get("Date"));
  if (failureStatus(error) === 401) await endSessionIfExpired(url, error);
  // The transport's `meta` holds the request with its tokens, which must stay out of the store's actions.
  if (error) return { error };
  const status = meta?.response?.status ?? 200;
  const usable = usableBody({ method: request.method, status, body: data, isUsable, list });
  return usable ?? { error: { status: "PARSING_ERROR", originalStatus: status, data: "", error: UNUSABLE_ANSWER_TEXT } };
};

/** The request cache. Each slice injects its own endpoints. */
export const api = createApi({ reducerPath: "api", baseQuery, endpoints: () => ({}) });
