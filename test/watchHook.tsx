import { waitFor } from "@testing-library/react";
import { expect } from "vitest";
import { openWorkspace } from "./workspace";

function Probe<Result>({ useHook, result }: { useHook: () => Result; result: { current: Result } }) {
  result.current = useHook();
  return null;
}

/** Runs a hook at an address inside a location. `until` waits for its answer to have those fields. */
export function watchHook<Result>(path: string, useHook: () => Result) {
  const result = {} as { current: Result };
  const page = openWorkspace(path, { page: <Probe useHook={useHook} result={result} /> });
  return { ...page, result, until: (expected: object) => waitFor(() => expect(result.current).toMatchObject(expected)) };
}
