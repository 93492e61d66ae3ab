import { useState } from "react";

import { pause, useFlow } from "@/core/flow";
import { useWhile } from "@/core/useWhile";

import { getKnowledgeFiles, type KnowledgeFile } from "../knowledgeApi";
import { resolveDocumentStatus } from "./documentRules";

const POLL_MS = 5_000;

type Listing = { group: string; state: "loading" | "ready" | "failed"; files: KnowledgeFile[] };

/** The documents of a group. They are polled while the service is still reading one of them. */
export function useDocuments(robot: string, group: string, onCount: (group: string, count: number) => void) {
  const [listing, setListing] = useState<Listing>();
  const reading = useFlow(async (step) => {
    // Documents that are reloaded stay visible. Otherwise, a long list would jump to its start.
    setListing((before) =>
      before?.group === group && before.state === "ready" ? before : { group, state: "loading", files: [] },
    );
    try {
      let files = await step(getKnowledgeFiles(robot, group));
      for (;;) {
        setListing({ group, state: "ready", files });
        onCount(group, files.length);
        if (!files.some(isParsing)) return;
        await step(pause(POLL_MS));
        const known = files;
        files = await step(getKnowledgeFiles(robot, group, { silent: true }).catch(() => known));
      }
    } catch (error) {
      console.warn("[config] the documents cannot be read", error);
      setListing({ group, state: "failed", files: [] });
    }
  });
  const [reloads, setReloads] = useState(0);
  useWhile(!!group, reading, [group, reloads].join());

  const isKnown = listing?.group === group;
  return {
    files: isKnown ? listing.files : [],
    state: !group ? "ready" : isKnown ? listing.state : "loading",
    /** Reloads the documents of the selected group, even if another one was selected when the caller was rendered. */
    read: () => setReloads((count) => count + 1),
  };
}

const isParsing = ({ status }: KnowledgeFile) => resolveDocumentStatus(status, false) === "parsing";
