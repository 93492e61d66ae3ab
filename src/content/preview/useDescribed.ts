import { useEffect, useState } from "react";

import { describedBy, readDescription } from "../works/description";
import type { WorkItem } from "../works/WorkItem";

/** The work, with all its videos and its music as soon as its description has been read. */
export function useDescribed(work?: WorkItem) {
  const [read, setRead] = useState<{ key: string; text: string }>();
  const { key = "", description } = work ?? {};
  useEffect(() => {
    if (!description) return;
    const controller = new AbortController();
    readDescription(description, controller.signal).then((text) => controller.signal.aborted || setRead({ key, text }));
    return () => controller.abort();
  }, [key, description]);
  return work?.description && read?.key === key ? describedBy(read.text, work) : work;
}
