/*
 * Sends several JSON-RPC calls to a device in one request and reads single results back out.
 * `toBatch` builds the request list, the query posts it, and `resultOf` finds one method's result.
 */
import { api } from "~/services/api";
import { post } from "~/services/requests";

type JsonRpcRequest = { id: string; method: string; jsonrpc: "2.0" };
export type JsonRpcAnswer = { methods?: { id: string; method: string; result?: unknown }[] };

export const toBatch = (methods: string[]) =>
  methods.map((method, index): JsonRpcRequest => ({ id: String(index + 1), method, jsonrpc: "2.0" }));

/**
 * Matches by method name, not by id, and takes the first match. A null result becomes undefined,
 * which lets callers' default parameters take effect.
 */
export function resultOf<Result>(answer: JsonRpcAnswer | undefined, method: string) {
  return (answer?.methods?.find((entry) => entry.method === method)?.result ?? undefined) as Result | undefined;
}

export const { useDeviceJsonRpcBatchQuery: useDeviceJsonRpcBatch } = api.injectEndpoints({
  endpoints: (build) => ({
    /** Asks the device itself; the service only relays. */
    deviceJsonRpcBatch: build.query<JsonRpcAnswer, { deviceId: string; methods: JsonRpcRequest[] }>({ query: post("v1/devices/jsonrpc") }),
  }),
});
