import type { FetchBaseQueryError } from "@reduxjs/toolkit/query";
import type { PagedResult } from "./serviceAnswer";

/** The most rows that the service gives in one answer. */
export const maxListLimit = 2000;

type PageAnswer = { data?: unknown; error?: FetchBaseQueryError };

type Options = {
  /** The page size asked for, which `cap` limits. */
  limit?: number;
  cap?: number;
  /** The failure to answer when a later page fails or something is thrown. */
  toFailure?: (cause: unknown) => FetchBaseQueryError;
};

function fetchError(cause: unknown): FetchBaseQueryError {
  const { message, error } = (cause ?? {}) as { message?: string; error?: string };
  return { status: "FETCH_ERROR", error: message || error || "Unknown error" };
}

/** For a `queryFn`: reads a whole list through `getList`, the count first, then all pages at once, joined in order. */
export async function readAllPages<Item>(
  readPage: (page: { offset: number; limit: number }, purpose: "count" | "rows") => PageAnswer | PromiseLike<PageAnswer>,
  { cap = maxListLimit, limit = cap, toFailure = fetchError }: Options = {},
): Promise<{ data: PagedResult<Item> } | { error: FetchBaseQueryError }> {
  try {
    const count = await readPage({ offset: 0, limit: 1 }, "count");
    if (count.error) return { error: count.error };
    const { totalCount = 0, updateType = "NONE" } = count.data as Partial<PagedResult<Item>>;

    const size = Math.min(limit || cap, cap);
    const pageCount = Math.ceil(totalCount / size);
    const pages = await Promise.all(Array.from({ length: pageCount }, (_, page) => readPage({ offset: page * size, limit: size }, "rows")));
    const pageFailure = pages.find(({ error }) => error)?.error;
    if (pageFailure) return { error: toFailure(pageFailure) };

    const items = pages.flatMap((page) => (page.data as PagedResult<Item>).items);
    return { data: { items, updateType, totalCount, offset: 0, limit: size } };
  } catch (cause) {
    return { error: toFailure(cause) };
  }
}
