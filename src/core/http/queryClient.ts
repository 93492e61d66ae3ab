import { QueryClient } from "@tanstack/react-query";

/**
 * For what the cloud tells and screens only show. A read is one attempt, and offline it fails like any other: `request`
 * tells the user. Nothing is read unasked when the window or the internet comes back, as a failure would then take away
 * what the user looks at.
 */
export const queryClient = new QueryClient({
  defaultOptions: {
    queries: {
      retry: false,
      refetchOnWindowFocus: false,
      // This also keeps it from reading anew once the internet is back.
      networkMode: "always",
      // The replies are texts: they may stay, and need no timers that drop them.
      gcTime: Infinity,
    },
  },
});
