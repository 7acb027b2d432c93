import { queryOptions } from "@tanstack/react-query";
import { deviceQueryOptions } from "~/device-page/record/deviceQueryOptions";
import { withoutStamps } from "~/device-page/record/stamps";
import { apiClient } from "~/services/apiClient";
import { queryClient } from "~/services/queryClient";

export async function readSource<Answer>(path: string, params: { deviceId: string; [name: string]: unknown }, signal?: AbortSignal) {
  return (await apiClient.get<Answer>(path, { params, signal })).data;
}

/** One path of a device in the array-keyed cache. Only what it is asked for is read: none of these polls. */
export function sourceQuery<Answer extends object>(path: string, deviceId: string) {
  return queryOptions({
    ...deviceQueryOptions,
    refetchInterval: false,
    refetchOnWindowFocus: false,
    queryKey: [path, deviceId],
    queryFn: async ({ signal }) => withoutStamps(await readSource<Answer>(path, { deviceId }, signal)),
  });
}

/** Puts what a write has changed into that cache. A read that is still out would bring the state of before. */
export async function reviseSource<Answer extends object>(path: string, deviceId: string, revise: (answer: Answer) => Answer) {
  const queryKey = [path, deviceId];
  if (!queryClient.getQueryData(queryKey)) return;
  await queryClient.cancelQueries({ queryKey });
  queryClient.setQueryData<Answer>(queryKey, (answer) => answer && revise(answer));
}

/** A node may lack the action that its widget needs. */
export function requirePath(path: string | undefined) {
  if (!path) throw new Error("The device names no path for this change");
  return path;
}
