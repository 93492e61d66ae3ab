import { QueryClient } from "@tanstack/react-query";

/**
 * For data from the cloud that screens only display. A query is tried once, also offline, and `request` reports the
 * failure. Nothing is refetched automatically when the window gets the focus or the internet returns: a failure
 * would replace what the user is looking at.
 */
export const queryClient = new QueryClient({
  defaultOptions: {
    queries: {
      retry: false,
      refetchOnWindowFocus: false,
      // This mode also prevents a refetch when the internet returns.
      networkMode: "always",
      // The replies are small texts, so all of them can stay in memory.
      gcTime: Infinity,
    },
  },
});
