import { useSearchParams } from "react-router";

/** The query of the route's address, which stands behind the "#", not the page's own. */
export function useQueryParams(): URLSearchParams {
  return useSearchParams()[0];
}
