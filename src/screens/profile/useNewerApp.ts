import { useQuery } from "@tanstack/react-query";

import { appVersion } from "@/core/appVersion";
import { compareVersions } from "@/robot-link/firmware/compareVersions";
import { getPackageList } from "@/robot-link/firmware/packages";

/** Checks for a newer version of this app when the page opens. */
export function useNewerApp() {
  const { data: newest, isFetching } = useQuery({
    queryKey: ["pad_app"],
    queryFn: async ({ signal }) => (await getPackageList("pad_app", { signal }))[0] ?? {},
    // The answer is not kept for the next visit, which may be much later.
    gcTime: 0,
  });
  const isNewer = !!newest?.version && compareVersions(appVersion, newest.version) > 0;
  return {
    newer: isNewer ? newest : undefined,
    isKnown: !!newest,
    isChecking: isFetching,
  };
}
