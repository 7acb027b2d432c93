import { QueryClient } from "@tanstack/react-query";

/** The second cache, for reads that are known by an array key. */
export const queryClient = new QueryClient({
  // Without a network it would otherwise wait in silence, and send a change whenever the network returns.
  defaultOptions: { queries: { networkMode: "always", refetchOnReconnect: true }, mutations: { networkMode: "always" } },
});
