import { QueryClient } from "@tanstack/react-query";

/** The second cache, for reads that are known by an array key. */
export const queryClient = new QueryClient();
