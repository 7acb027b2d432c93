import { useInfiniteQuery } from "@tanstack/react-query";
import { useMemo } from "react";
import { queryClient } from "~/services/queryClient";
import type { PagedResult } from "~/services/serviceAnswer";

/** What the keys of the two older lists begin with. */
export const CUSTOMER_LIST = "customerListData";
export const LOCATION_LIST = "moreLocationsData";

/** These lists stand outside the request cache, and hear of no change by themselves. */
export function refreshOlderLists() {
  for (const family of [CUSTOMER_LIST, LOCATION_LIST]) void queryClient.invalidateQueries({ queryKey: [family] });
}

type Source<Item> = {
  queryKey: string[];
  refetchInterval: number;
  readPage(offset: number): Promise<PagedResult<Item>>;
  idOf(item: Item): string;
};

export type PagedList<Item> = ReturnType<typeof usePagedList<Item>>;

/** A list that grows by a page whenever its end is reached, and reads all its pages again from time to time. */
export function usePagedList<Item>({ readPage, idOf, ...options }: Source<Item>) {
  const list = useInfiniteQuery({
    ...options,
    queryFn: ({ pageParam }) => readPage(pageParam),
    initialPageParam: 0,
    getNextPageParam(last, pages) {
      const loaded = pages.reduce((sum, page) => sum + page.items.length, 0);
      return last.items.length > 0 && loaded < last.totalCount ? loaded : undefined;
    },
    staleTime: 5000,
    refetchOnWindowFocus: false,
    retry: false,
  });
  // A row that a colleague adds pushes the last one of a page onto the next page too.
  const items = useMemo(
    () => list.data && [...new Map(list.data.pages.flatMap((page) => page.items).map((item) => [idOf(item), item])).values()],
    [list.data, idOf],
  );
  const { isPending, isLoadingError, isFetchNextPageError, hasNextPage, fetchNextPage, refetch } = list;
  return { items, isPending, isLoadingError, isFetchNextPageError, hasNextPage, fetchNextPage, refetch };
}
